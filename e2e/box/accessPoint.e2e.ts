/*
 * Follows two tasks that need the access point of the box itself: setting up a box that the
 * Bluetooth search cannot find, and fetching its logs to upload them later. Both join the access
 * point through the same helper and go on from there with another network. Page time is skipped by
 * hand, while the simulated box answers at its own pace, so the tests wait for the box before they
 * let the clock jump.
 */
import { partner } from '../../simulator/family';
import { HOME_PASSWORD } from '../../simulator/wifi/station';
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil, skipWhile } from '../support/app';
import {
  enterPassword,
  heading,
  joinBox,
  openDeviceLogs,
  openSetUp,
  returnUntil,
  skipScanUntil,
  unpackBox,
} from '../support/setup';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo', env: 'prod' });

test.describe('without a box', () => {
  test.use({ person: partner });

  test('a box that Bluetooth cannot see is set up over its access point', async ({ page, controls, secrets }) => {
    test.slow();
    const box = await unpackBox(controls);
    // A box that does not advertise is missed by the scan, which leads to the questions about its
    // light and the reset.
    await controls.setPeripheral({ box, isAdvertising: false });
    await openSetUp(page);
    await skipWhile(page, async () => !(await heading(page, /Is it turned on/).isVisible()), 40_000);
    await press(page, 'Continue', 'Steady light');
    await skipScanUntil(page, 'Let’s try resetting your ulo');

    await joinBox(page, controls, box);
    await expectPresentable(page, 'access-point-connected');
    await press(page, 'Continue', /^Lindholm/);
    // The password is registered as a secret before it is typed, so that the check for leaks at
    // the end covers it.
    await enterPassword(page, secrets.add('Wi-Fi password', HOME_PASSWORD));
    // The box must have joined before the clock jumps, as skipped page time does not make it any
    // faster.
    await expect.poll(() => controls.readPeripheral({ box })).toMatchObject({ joined: 'Lindholm' });
    await page.clock.fastForward(35_000);
    await skipUntil(button(page, 'Steady light'));

    // The search has ten seconds, which must not be skipped before the box has answered.
    const pinged = page.waitForResponse((reply) => reply.url().includes(box) && reply.request().method() === 'GET');
    // The wait for the reply is already running when the button is pressed, so even a quick answer
    // is caught.
    await press(page, 'Steady light');
    await page.clock.fastForward(15_000);
    // The response event comes with the headers; finished() waits for the body as well.
    await (await pinged).finished();
    const choice = page.getByTestId(`choose-${box}`);
    await skipWhile(page, async () => !(await choice.isVisible()), 12_000);
    await choice.click();
    await skipUntil(page.getByTestId('link-to-do-not-share'));
    await secrets.expectNoLeak(page);
  });
});

test('the logs of the box reach the storage unchanged, though it refuses them at first', async ({ page, controls }) => {
  // The fault holds for one request, so the first upload is refused and the second goes through.
  await controls.addFault({ match: '/storage/logs', status: 403, body: 'Access denied', times: 1 });
  await openApp(page);
  await openDeviceLogs(page);
  await joinBox(page, controls);
  await press(page, /^Download$/);
  await heading(page, 'All done').waitFor();
  await press(page, 'Continue');

  // The phone changes to an ordinary Wi-Fi network before it returns to the app and the upload is
  // tried.
  await controls.setNetwork({ type: 'wifi' });
  await returnUntil(page, 'Upload failed');
  await expect(page.getByText('Access denied')).toBeVisible();
  await expectPresentable(page, 'device-logs-refused');
  await press(page, 'Upload again');
  await expect(page.getByText('The device logs have been uploaded.')).toBeVisible();
  // An array in toMatchObject must also agree in length, so exactly one archive may be stored and
  // the refused try must have left none.
  expect(await controls.readStoredArchives()).toMatchObject([await controls.readBoxLogs()]);
});
