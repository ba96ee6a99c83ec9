/*
 * Opens the app with the `prod` environment and checks its way in and out. Each edition gets a
 * simulator of its own and is followed only as far as the landing page. The other tests sign in,
 * reopen the app and sign out, or break off halfway through the sign-in. Besides what is on show,
 * they look at the complaints gathered, the stored state and the page's content.
 */
import { startSimulator } from '../../scripts/shared/servers.mjs';
import { owner } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import {
  acceptLicence,
  button,
  openPhotos,
  press,
  reopenApp,
  signIn,
  signInButton,
  signOut,
  skipUntil,
  storedState,
} from '../support/app';
import { expect, test } from '../support/test';

test.use({ env: 'prod', person: null });

for (const edition of ['ulo', 'crh', 'pvo']) {
  test(`${edition} opens with its licence, accessible and without a complaint`, async ({ page, complaints }) => {
    // The edition is chosen when a simulator starts, hence one for each test, opened by its full
    // address. The `finally` stops it even after a failed check.
    const simulator = await startSimulator({ edition });
    try {
      // Installed ahead of the first load, so that the app's earliest timers already run on the
      // test's clock.
      await page.clock.install();
      await page.goto(simulator.address);
      await skipUntil(button(page, 'I agree'));
      await expect(page.getByText(/licen[cs]e agreement/i).first()).toBeVisible();
      await expectPresentable(page, `licence-${edition}`);
      await press(page, 'I agree');
      await skipUntil(signInButton(page));
      await expectPresentable(page, `landing-${edition}`);
      expect(complaints).toEqual([]);
    } finally {
      await simulator.stop();
    }
  });
}

test('a person signs in, sees the photos of their box, comes back to them, and signs out', async ({
  page,
  complaints,
  secrets,
}) => {
  await signIn(page);
  await openPhotos(page);
  // Once the address is stored, the search for leaks has a signed-in state to look at, and its
  // absence after the sign-out means something.
  await expect.poll(() => storedState(page)).toContain(owner.email);
  await secrets.expectNoLeak(page);
  expect(await page.content()).not.toContain('access_token');

  await reopenApp(page);
  await openPhotos(page);

  await signOut(page);
  await expect.poll(() => storedState(page)).not.toContain(owner.email);
  await reopenApp(page, signInButton(page));
  expect(complaints).toEqual([]);
});

test('the app opens again after a reload in the middle of the sign-in', async ({ page }) => {
  await acceptLicence(page);
  // The popup is awaited from before the click. Its "Continue" is only waited for and never
  // pressed, so the sign-in is still open when the app is loaded again.
  const identity = page.waitForEvent('popup');
  await signInButton(page).click();
  await (await identity).getByRole('button', { name: 'Continue' }).waitFor();

  await reopenApp(page, signInButton(page));
});
