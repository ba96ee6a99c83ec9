/*
 * Takes up the family introduction where an app that was closed inside it would go on, by way of a
 * stored state that is laid into the browser before the app opens. One test follows the clips to
 * the end and invites a guest; the other checks on a low, wide screen that the page after the
 * clips shows both ways on.
 */
import { owner } from '../../simulator/family';
import { finishedBy } from '../../src/app/testing/introduced';
import { onboarding } from '../../src/store/state/box/onboarding';
import { openApp, press, skipUntil } from '../support/app';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const GUEST = 'gran@example.com';

test.use({
  edition: 'ulo',
  // The app has ended inside the introduction.
  storageState: async ({ address, baseURL: _ }, use) => {
    // The app's own onboarding slice is spread first and one flag is set over it, so the rest of
    // the stored state keeps the shape that the app expects.
    const zephBoarding = { ...onboarding.zephBoarding, kinfoldPage: true };
    const slices = { finishedFtue: finishedBy([]), onboarding: { ...onboarding, zephBoarding } };
    await use(await storageOf(owner, address, { slices }));
  },
});
test.slow();

test('the clips play one at a time, and an invitation ends the introduction', async ({ page, controls }) => {
  await openApp(page, page.getByRole('heading', { name: /^Almost done/ }));
  const video = page.locator('video');
  for (let clip = 1; clip <= 5; clip++) {
    // The locator takes no more than one element, so two videos on the page at once would fail
    // here. The pattern is open at its end, which is enough for five clips: clip-1 would also
    // match a clip-10.
    await expect(video).toHaveAttribute('src', new RegExp(`clip-${clip}`));
    // A time above zero shows that the clip really plays and is not just in place.
    await expect.poll(() => video.evaluate((element: HTMLVideoElement) => element.currentTime)).toBeGreaterThan(0);
    await expect(video).toBeInViewport({ ratio: 0.99 });
    await press(page, 'Next');
  }

  await press(page, 'Invite someone');
  await page.getByRole('textbox').fill(GUEST);
  // Closed at both ends, so that it cannot mean “Invite someone”, which begins with the same word.
  await press(page, /^Invite$/);
  await skipUntil(page.getByRole('heading', { name: 'All set!' }));
  await skipUntil(page.getByRole('tab').first());
  // Searches the whole answer as text, so the test does not depend on how an invitation is built.
  expect(JSON.stringify(await controls.readInvitations())).toContain(GUEST);
});

test.describe('on a small tablet held sideways', () => {
  test.use({ viewport: { width: 960, height: 600 } });

  test('whoever invites nobody sees the way on', async ({ page }) => {
    await openApp(page, page.getByRole('heading', { name: /^Almost done/ }));
    // What the system's bars leave.
    await page.setViewportSize({ width: 960, height: 528 });
    // Five presses for the five clips. After them both buttons must lie wholly within the 528
    // pixels that are left, 72 fewer than at the start.
    await press(page, 'Next', 'Next', 'Next', 'Next', 'Next');
    await expect(page.getByTestId('invite-someone')).toBeInViewport({ ratio: 1 });
    await expect(page.getByTestId('later')).toBeInViewport({ ratio: 1 });
  });
});
