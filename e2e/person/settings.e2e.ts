/*
 * Covers the settings that change who may see what: the passcode with its fingerprint, the
 * sign-out after too many misses, invitations and the change of box. The passcode tests share
 * helpers that set a code, leave the app and type on the lock, and they depend on order, since
 * each step starts from the lock state the former one left.
 */
import type { Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { openApp, openPhotos, photos, press, reopenApp, signInButton, skipUntil, storedState } from '../support/app';
import { leaveAndReturn, lock, setPasscode, typeCode } from '../support/passcode';
import { expect, test } from '../support/test';

test.slow();

const CODE = '0417';
/**
 * 15 minutes, or 900,000 ms. The test below moves the clock one second beyond it.
 */
const GRACE = 15 * 60_000;

const toggle = (page: Page, name: string) => page.getByRole('switch', { name });

/**
 * The bar back at 0 means that the wrong digits are cleared. Without this wait the next code could
 * be typed into a half-filled entry.
 */
async function miss(page: Page) {
  await typeCode(page, '1111');
  await expect(page.getByRole('progressbar', { name: /passcode/ })).toHaveAttribute('aria-valuenow', '0');
}

/** Notes a frame in which the tabs are there and the lock is missing, or still fading in. */
function watchForTabs() {
  // Runs inside the page, so it can use nothing from this module. The key labelled 7 stands for
  // the lock: the mark is set if tabs exist while that key is absent or lies within an element
  // being animated.
  const look = () => {
    const key = document.querySelector('[aria-label="7"]');
    const isFading = document.getAnimations().some(({ effect }) => (effect as KeyframeEffect).target?.contains(key));
    if (document.querySelector('[role="tab"]') && (!key || isFading)) document.documentElement.dataset.sawTabs = 'yes';
  };
  // Looks on the next animation frame after a change, so that it judges what is about to be
  // painted. The mark stays on the root element once set.
  new MutationObserver(() => requestAnimationFrame(look)).observe(document, { childList: true, subtree: true });
}

test('a passcode locks the app on leaving and at the start, until it is turned off', async ({ page, controls }) => {
  await controls.setSensor({ sensor: 'finger' });
  await openApp(page);
  await press(page, 'Menu', 'Settings');
  await setPasscode(page, CODE);
  await expectPresentable(page, 'settings');

  await leaveAndReturn(page);
  await miss(page);
  await expectPresentable(page, 'passcode-lock');
  await typeCode(page, CODE);
  await toggle(page, 'Fingerprint').click();
  await press(page, 'OK');

  // Sets the date forward without firing timers, as if the phone had lain idle for the whole time.
  await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + GRACE + 1000);
  await leaveAndReturn(page);
  await skipUntil(page.getByText('Put your finger on the sensor'));
  await controls.touchSensor({ outcome: 'SUCCESS' });
  await skipUntil(toggle(page, 'Fingerprint'));

  // The restart is to come back to the settings, so that scene must be stored first. `\W+` spans
  // the quotes and the colon between key and value.
  await expect.poll(() => storedState(page)).toMatch(/prevScene\W+settings/);
  // Takes effect from the next document on, so it has to precede the reopening.
  await page.addInitScript(watchForTabs);
  await reopenApp(page, lock(page));
  await press(page, 'Use passcode');
  await expect(page.locator('html')).not.toHaveAttribute('data-saw-tabs');
  await typeCode(page, CODE);

  await toggle(page, 'Set passcode').click();
  await typeCode(page, CODE);
  await expect(toggle(page, 'Set passcode')).not.toBeChecked();
  await leaveAndReturn(page);
  await expect(toggle(page, 'Fingerprint')).toBeDisabled();
});

test('ten misses sign the person out', async ({ page }) => {
  await openApp(page);
  await press(page, 'Menu', 'Settings');
  await setPasscode(page, CODE);
  await leaveAndReturn(page);
  for (let misses = 0; misses < 9; misses++) await miss(page);
  await expect(page.getByText(/After 10 wrong passcodes/)).toBeVisible();
  // The tenth miss is typed directly, because it leads to the sign-in and not back to an empty
  // bar.
  await typeCode(page, '1111');
  await skipUntil(signInButton(page));
});

test('the owner invites two people, hears of a refusal, and moves to a second box', async ({ page, controls }) => {
  await controls.addBox({ name: 'Cabin', photos: 4 });
  await openApp(page);
  await press(page, 'Menu', 'Settings', 'Add user');
  await page.getByRole('textbox').fill('ann@example.com');
  await press(page, /select contacts/, 'Aunt Greta');
  await expect(page.getByRole('textbox')).toHaveValue('ann@example.com greta@example.com');
  await expectPresentable(page, 'invitation');
  await press(page, 'Send invitations');
  await expect.poll(() => controls.readInvitations({})).toEqual(['ann@example.com', 'greta@example.com']);

  await controls.addFault({ match: '/invitation', status: 403 });
  await press(page, 'Add user');
  await page.getByRole('textbox').fill('bo@example.com');
  await press(page, 'Send invitations');
  await skipUntil(page.getByText(/Error sending email/));
  // The refused address stays in the field, so nothing has to be typed again.
  await expect(page.getByRole('textbox')).toHaveValue('bo@example.com');

  await press(page, 'Cancel', /Cabin/);
  await expect(page.getByText(/^Connecting/)).toBeVisible();
  await skipUntil(page.getByText('The app now shows your content from Cabin.'));
  await press(page, 'OK', /^Back$/);
  await openPhotos(page);
  await expect(photos(page)).toHaveCount(4);
});
