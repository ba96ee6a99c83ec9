/*
 * Checks which scene the app opens on, given who is signed in, what the box list says and what was
 * kept from earlier use. A table of starts runs against three editions, each start in a browser
 * context of its own, so that no storage leaks into the next. The scene is checked twice, before
 * and after the list of boxes has arrived. A last test walks the browser's history between photos
 * and settings.
 */
import type { Page } from '@playwright/test';
import { owner, type Person, partner, personOf } from '../../simulator/family';
import { onboarding } from '../../src/store/state/box/onboarding';
import { button, openApp, openPhotos, photos, press, reopenApp, skipUntil, skipWhile } from '../support/app';
import { type Kept, storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const heading = (page: Page, name: string) => page.getByRole('heading', { name });
const tab = (page: Page) => page.getByRole('tab').first();

const EDITIONS = [
  { edition: 'ulo', family: 'ulo', setUp: 'Welcome, let’s find your ulo' },
  { edition: 'crh', family: 'cirrova', setUp: 'Before you proceed' },
  { edition: 'pvo', family: 'parvolo', setUp: 'No device on your account' },
] as const;

/**
 * Spreads the given fields over the app's own initial onboarding state, so a start names just what
 * differs from it.
 */
const boarding = (more: object): Kept => ({ slices: { onboarding: { ...onboarding, ...more } } });

for (const { edition, family, setUp } of EDITIONS) {
  // The edition is a worker-scoped fixture, so it is overridden with a tuple that repeats the
  // scope.
  test.extend({ edition: [edition, { scope: 'worker' }] })(
    `${edition} starts where each person belongs`,
    async ({ browser, address: baseURL, controls }) => {
      test.slow(); // six starts
      await controls.reset();
      const boxless = { ...personOf('ada@example.com'), firstName: 'Ada' };
      await controls.addPerson({ email: boxless.email, firstName: boxless.firstName });
      await controls.setMember({ person: partner.email, status: 'PENDING_APPROVAL' });
      // pvo sets up no box, so it keeps nothing of a set-up.
      const keepsSetUp = edition !== 'pvo';
      const consent = (page: Page) => heading(page, 'Share analytics?');

      // Who, the person, what storage holds, and the expected scene. For pvo the two kept set-ups
      // are ignored: the pending box ends at the analytics question and the new box at the tabs,
      // while ulo and crh show "Almost there" and the analytics question.
      const starts: [string, Person | null, Kept, (page: Page) => ReturnType<typeof tab>][] = [
        ['nobody signed in', null, {}, (page) => button(page, 'I agree')],
        ['no box', boxless, {}, (page) => heading(page, setUp)],
        [
          'a pending box',
          partner,
          boarding({ zephBoarding: { userFinishedPip: true } }),
          keepsSetUp ? (page) => heading(page, 'Almost there') : consent,
        ],
        [
          'a new box',
          owner,
          boarding({ attachedDevice: { deviceId: `${edition}-box-0001` } }),
          keepsSetUp ? consent : tab,
        ],
        [
          'a passcode',
          owner,
          { values: { [`passcode_${family}`]: '1234' } },
          (page) => page.getByText('Enter your passcode'),
        ],
        ['all is well', owner, {}, tab],
      ];

      for (const [who, person, kept, sceneOf] of starts) {
        await test.step(who, async () => {
          const storageState = person ? await storageOf(person, baseURL, kept) : undefined;
          const context = await browser.newContext({ baseURL, storageState });
          const page = await context.newPage();
          // The wait is created before the app opens, or a fast response would be missed. With
          // nobody signed in it is null, and awaiting it below does nothing.
          const isListed = person && page.waitForResponse(/\/device\/v1\/user\//);
          await openApp(page, sceneOf(page));
          // The list of boxes that arrives after the start must not lead elsewhere.
          await page.clock.fastForward(500);
          await isListed;
          await page.clock.fastForward(500);
          await expect(sceneOf(page)).toBeVisible();
          await context.close();
        });
      }
    },
  );
}

test('the browser’s back button is the app’s, also after it has left the app, and a reload returns to the tabs', async ({
  page,
}) => {
  // The listener is added before `history.back()`, which returns at once and moves later.
  // Resolving on `popstate` keeps the next step from running on the old entry.
  const back = async () => {
    await page.clock.fastForward(1000);
    await page.evaluate(
      () =>
        new Promise((moved) => {
          addEventListener('popstate', moved, { once: true });
          history.back();
        }),
    );
  };
  await openApp(page);
  await openPhotos(page);
  await press(page, 'Menu', 'Settings');
  // The tabs must be gone before going back, so that the photos seen afterwards are those returned
  // to.
  await skipWhile(page, () => tab(page).isVisible());
  await back();
  await skipUntil(photos(page).first());

  // This second step back starts from the photos and leaves the app's own scenes. The same round
  // through the settings must work again after it.
  await back();
  await press(page, 'Menu', 'Settings');
  await skipWhile(page, () => tab(page).isVisible());
  await back();
  await skipUntil(photos(page).first());

  await press(page, 'Menu', 'Settings');
  await reopenApp(page);
});
