import type { Page } from '@playwright/test';
import { partner } from '../../simulator/family';
import { HOME_PASSWORD } from '../../simulator/wifi/station';
import { expectPresentable } from '../support/accessibility';
import { press, skipUntil } from '../support/app';
import { chooseFoundBox, enterPassword, FOUND, heading, openSetUp, skipScanUntil, unpackBox } from '../support/setup';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo', person: partner });

async function openNetworks(page: Page) {
  await openSetUp(page);
  await chooseFoundBox(page);
}

test('a person without a box sets one up over Bluetooth, with a wrong password first', async ({ page, controls }) => {
  const box = await unpackBox(controls);
  await openNetworks(page);
  await expectPresentable(page, 'wifi-networks');
  await press(page, /^Lindholm/);
  await enterPassword(page, 'cardamom-buns');
  await expect(page.getByText('The password for “Lindholm” didn’t work.')).toBeVisible();
  await press(page, /^OK$/);

  await enterPassword(page, HOME_PASSWORD);
  await expect.poll(() => controls.readPeripheral({ box })).toMatchObject({ joined: 'Lindholm' });
  await skipUntil(page.getByTestId('link-to-do-not-share'));
  await expect.poll(() => controls.readPeripheral({ box })).toMatchObject({ isConnected: false });
  await expect(page.getByText('Let’s try again')).toBeHidden();
});

test('a box that is unplugged while it joins leads to an alert and a new search', async ({ page, controls }) => {
  const box = await unpackBox(controls);
  // It stays on the joining screen for as long as the test needs.
  await controls.setPeripheral({ box, isMute: true });
  await openNetworks(page);
  await press(page, /^Lindholm/);
  await enterPassword(page, HOME_PASSWORD);
  await expect.poll(() => controls.readPeripheral({ box })).toHaveProperty('attempt');
  await controls.unplug({ box });

  await press(page, /^search again$/i);
  await expect(heading(page, 'Searching for your ulo…')).toBeVisible();
  await controls.plug({ box });
  await skipScanUntil(page, FOUND);
});
