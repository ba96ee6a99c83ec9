import { personOf } from '../../simulator/family';
import { onboarding } from '../../src/store/state/box/onboarding';
import { expectPresentable } from '../support/accessibility';
import {
  answerAlert,
  button,
  openApp,
  openDevicePage,
  openPhotos,
  photos,
  press,
  pullDown,
  skipUntil,
  skipUntilPolled,
} from '../support/app';
import { heading } from '../support/setup';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

test.slow();

test('somebody waits at the gate, is let in by the owner, and is removed again', async ({
  page,
  browser,
  controls,
  address,
}) => {
  const ada = { ...personOf('ada@example.com'), firstName: 'Ada' };
  await controls.askToJoin({ person: ada.email, firstName: 'Ada', lastName: 'Berg' });
  const kept = { slices: { onboarding: { ...onboarding, zephBoarding: { userFinishedPip: true } } } };
  const phone = await browser.newContext({ baseURL: address, storageState: await storageOf(ada, address, kept) });
  const guest = await phone.newPage();
  await openApp(guest, heading(guest, /Almost there/));
  await expectPresentable(guest, 'join-gate');

  await openApp(page);
  await openDevicePage(page);
  await expectPresentable(page, 'device');
  await press(page, /who uses/i);
  await skipUntil(button(page, 'Open the request from Ada'));
  await expectPresentable(page, 'users');
  await press(page, 'Open the request from Ada', 'Approve request');
  await expect(page.getByText(/added Ada/)).toBeVisible();
  await expectPresentable(page, 'request-approved');
  await press(page, 'Cancel');

  await pullDown(guest);
  await skipUntil(guest.getByRole('tab').first());

  await press(page, 'Show details for Ada', 'Remove Ada from the device');
  const removed = page.waitForResponse((response) => response.request().method() === 'DELETE');
  await answerAlert(page, /yes, remove/i);
  expect((await removed).ok()).toBe(true);
  await expect(button(page, 'Show details for Jonas')).toBeVisible();
  await expect(button(page, 'Show details for Ada')).toBeHidden();
  await phone.close();
});

test('a switch leaves nothing of the old box', async ({ page, controls }) => {
  await controls.addBox({ name: 'Cabin', photos: 3 });
  await openApp(page);
  await openPhotos(page);
  await press(page, 'Menu', 'Settings', 'Open the settings for Cabin');
  await skipUntilPolled(page, () => page.getByRole('alertdialog').isVisible());
  await page.getByRole('alertdialog').getByRole('button').click();
  await press(page, /^Back$/);
  await openPhotos(page);
  await expect(photos(page)).toHaveCount(3);
});

test('an erase that the box refuses shows its toast and signs nobody out', async ({ page, controls }) => {
  await controls.addFault({ match: '/sdk/v1/device', method: 'DELETE', status: 500 });
  await openApp(page);
  await openDevicePage(page);
  await press(page, /factory settings/);
  await answerAlert(page, /continue/i);
  const code = await page.getByTestId('verify-code').innerText();
  await expectPresentable(page, 'verify-action');
  await page.setViewportSize({ width: 360, height: 480 });
  for (const id of ['verify-code', 'typed-code']) await expect(page.getByTestId(id)).toBeInViewport({ ratio: 1 });
  for (const digit of code) await page.getByRole('button', { name: digit, exact: true }).click();
  await skipUntil(page.getByTestId('factory-reset'));
  await page.getByTestId('factory-reset').click();
  await expect(page.getByText(/restart .* try again/i)).toBeVisible();
  await press(page, 'Close');
  await expect(button(page, 'Edit device name')).toBeVisible();
});
