/*
 * Walks through the first run, from the licence to a photo in the box, and then through its pages
 * on a small sideways tablet. In the first test the controls play the phone: they put one photo in
 * its library and settle how a request for access is answered. Access is refused, then granted
 * from outside the app, and the photo must reach the box before a reopened app is checked for
 * repeated hints.
 */
import { expectPresentable } from '../support/accessibility';
import {
  acceptLicence,
  acceptPrivacyStatement,
  button,
  openPhotos,
  passHostedPage,
  press,
  reopenApp,
  SIGN_IN,
  skipUntil,
  skipUntilPolled,
  storedState,
} from '../support/app';
import { leaveAndReturn } from '../support/passcode';
import { heading } from '../support/setup';
import { expect, test } from '../support/test';

const TURN_ON = 'Turn on auto backup';

test.slow();
test.use({ person: null, isFirstRun: true });

test('photo access is refused and then granted, a photo reaches the box, and nothing is shown twice', async ({
  page,
  controls,
}) => {
  await controls.fillPhoneLibrary({ photos: 1 });
  // Access is still open here, and the answer to the app's question will be no, which leads to the
  // page with "Open settings". The location of media is granted beforehand, so only the photos are
  // in question.
  await controls.setPermission({ name: 'photo', status: 'undetermined', answer: 'denied' });
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await acceptLicence(page);
  await acceptPrivacyStatement(page);
  await passHostedPage(page, /^sign in/i);
  await skipUntil(heading(page, /send you notifications/));
  await press(page, 'Continue', TURN_ON, 'Continue');
  await expect(button(page, 'Open settings')).toBeVisible();
  await expectPresentable(page, 'first-run-photo-access');

  await controls.setPermission({ name: 'photo', status: 'authorized' });
  // One return may come too early for the app to notice the grant, so leaving and returning are
  // repeated together. The limit of one second ends a vain look soon enough for another round.
  await expect(async () => {
    await leaveAndReturn(page);
    await expect(button(page, 'Continue')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await press(page, 'Continue');
  await skipUntil(heading(page, 'Browse your photos'));
  await press(page, /^got it$/i);
  // A read that fails counts as an empty folder, so the polling goes on until there is something
  // to read. Exactly one file is wanted: a photo sent twice would give 2 and never pass.
  const onBox = () => controls.readFolder({ folder: 'Web Browser Camera Backup' }).catch(() => []);
  await skipUntilPolled(page, async () => (await onBox()).length === 1);

  // The mark must be stored before the app is reopened, or the reopened app could not know of it.
  // `\W+` spans the quotes and the colon, as in `"filterPhotosTab":true`.
  await expect.poll(() => storedState(page)).toMatch(/filterPhotosTab\W+true/);
  await reopenApp(page);
  await openPhotos(page);
  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, 'Menu');
  // A count of 0 holds at once when a banner is merely late, so a second passes and the menu has
  // to show first.
  await page.clock.fastForward(1000);
  await expect(button(page, 'Settings')).toBeVisible();
  await expect(page.getByTestId('dialog-banner')).toHaveCount(0);
});

test.describe('on a small tablet held sideways', () => {
  test.use({ viewport: { width: 960, height: 600 } });

  test('the pages of the first run show the button that leads on', async ({ page }) => {
    // Ratio 1 asks for the whole button: one that is cut off by the edge of the window fails.
    async function expectWayOn(testID: string) {
      await skipUntil(page.getByTestId(testID));
      await expect(page.getByTestId(testID)).toBeInViewport({ ratio: 1 });
    }
    await acceptLicence(page);
    // What the system's bars leave. The app takes a window that is lower from the start for a phone's.
    await page.setViewportSize({ width: 960, height: 528 });
    await press(page, /get started/i);
    await expectWayOn('link-to-sign-in-continue');
    await press(page, /^Back$/);
    await passHostedPage(page, SIGN_IN);
    await expectWayOn('privacy-statement-continue');
    await page.getByTestId('privacy-statement-continue').click();
    await expectWayOn('link-to-continue-2');
    await press(page, 'Continue');
    await expectWayOn('link-to-start-backup');
  });
});
