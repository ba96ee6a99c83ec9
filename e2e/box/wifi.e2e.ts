import type { Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { answerAlert, button, openApp, openPhotos, press, skipUntil, skipWhile } from '../support/app';
import { enterPassword, heading } from '../support/setup';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo', env: 'prod' });
test.slow();

const NETWORK = /^Bergström/;
const PASSWORD = 'not-for-you';

test.beforeEach(async ({ controls }) => {
  for (const name of ['location', 'bluetooth_connect', 'bluetooth_scan'] as const)
    await controls.setPermission({ name, status: 'authorized' });
});

async function openWifiPage(page: Page) {
  await openApp(page);
  await press(page, 'Menu', 'Settings', /^Open the settings for/);
  await skipUntil(button(page, /^Network/));
  await press(page, /^Network/);
  await expect(button(page, 'Advanced information')).toBeVisible();
}

test('the box moves to another network, with a wrong password first, and still shows its photos', async ({
  page,
  controls,
  secrets,
}) => {
  await controls.setConsent({ accepted: true });
  await openWifiPage(page);
  await expectPresentable(page, 'wifi-info');
  await press(page, /^Network/);
  await answerAlert(page, /continue/i);
  await skipUntil(heading(page, 'Wi-Fi connected'));
  await press(page, 'Continue', NETWORK);
  await enterPassword(page, secrets.add('Wi-Fi password', 'cardamom-buns'));
  await answerAlert(page, /^OK$/);
  await enterPassword(page, secrets.add('Wi-Fi password', PASSWORD));
  await expect(page.getByText('now connected to Bergström 5G')).toBeVisible();
  await press(page, 'Continue');
  await expect(button(page, 'Advanced information')).toBeVisible();
  await expect(button(page, /^Network.*Bergström 5G/)).toBeVisible();

  await press(page, /^Back$/, /^Back$/, /^Back$/);
  // The phone has stayed on the old network. The app takes the relay, and the forwarded port once that has answered.
  const fromAfar = page.waitForResponse((reply) => /\/(relay|forwarded)\/.*\/content/.test(reply.url()) && reply.ok());
  await openPhotos(page);
  await fromAfar;
  await secrets.expectNoLeak(page);
});

test('a box whose network has gone is brought back from the settings', async ({ page, controls }) => {
  await controls.removeWifiNetwork({ name: 'Lindholm' });
  await openApp(page);
  await press(page, 'Menu', 'Settings');
  const offline = page.getByLabel('Device is offline');
  await skipUntil(offline);
  await press(page, /^Open the settings for/);
  await answerAlert(page, /continue/i);
  await skipUntil(button(page, 'Switch Wi-Fi'));
  await press(page, 'Switch Wi-Fi', NETWORK);
  await enterPassword(page, PASSWORD);
  await expect(heading(page, 'Wi-Fi connected')).toBeVisible();
  await press(page, 'Continue');
  await expect(button(page, /^Open the settings for/)).toBeVisible();
  await expect(offline).toBeHidden();
});

test('the wizard ends well, and the next time comes to the light of a box that stays off', async ({
  page,
  controls,
}) => {
  async function shutDown() {
    const accepted = page.waitForResponse(
      (response) => response.request().method() === 'PUT' && /v1\/device$/.test(response.url()),
    );
    await press(page, /^Troubleshooting$/, 'Get started', /^Shut down$/);
    expect((await accepted).ok()).toBe(true);
    await skipWhile(page, async () => !(await button(page, 'Next').isVisible()), 20_000);
    await controls.unplug({});
  }

  await openWifiPage(page);
  await shutDown();
  await expectPresentable(page, 'wifi-troubleshooting');
  await controls.setHardware({ signal: 70 });
  await controls.plug({});
  await press(page, 'Next', 'Next', 'Next', 'Next');
  await skipUntil(page.getByText('is now: Good'));
  await press(page, /^OK$/);

  await shutDown();
  await press(page, 'Next', 'Next', 'Next', 'Next');
  await expect(page.getByText('Waiting for your ulo')).toBeVisible();
  await page.clock.fastForward(120_000);
  await skipUntil(page.getByTestId('blinking-light'));
});
