import { expect, type Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { partner } from '../../simulator/family';
import { button, openApp, press, skipUntil, skipWhile } from './app';
import { leaveAndReturn } from './passcode';

/** A scan of Android, and a little more. */
const SCAN = 17_000;
export const FOUND = 'We found your ulo';

export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

/** The partner has no box any more, and a new one stands beside their phone. */
export async function unpackBox(controls: Controls) {
  await controls.setMember({ person: partner.id, status: 'NONE' });
  await controls.setPeripheral({ isAdvertising: false });
  return (await controls.unpackBox()).id;
}

/** Opens the app and grants what it asks for, until the first scan runs. */
export async function openSetUp(page: Page) {
  await openApp(page, button(page, 'Allow location access'));
  await allowSearch(page);
}

export async function allowSearch(page: Page) {
  await press(page, 'Allow location access', 'Allow connection', 'Allow search');
  await heading(page, 'Searching for your ulo…').waitFor();
}

export const skipScanUntil = (page: Page, name: string) =>
  skipWhile(page, async () => !(await heading(page, name).isVisible()), SCAN);

/** From the running scan to the networks that the box sees. */
export async function chooseFoundBox(page: Page) {
  await skipScanUntil(page, FOUND);
  await press(page, FOUND);
  await skipUntil(button(page, /^Lindholm/));
}

export async function enterPassword(page: Page, password: string) {
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByLabel('Password', { exact: true }).press('Enter');
}

/** From the page with the reset button until the box has told its serial number. */
export async function joinBox(page: Page, controls: Controls, box?: string) {
  await press(page, 'Continue', 'Continue');
  await heading(page, 'Connect directly to your ulo').waitFor();
  await controls.joinAccessPoint({ box });
  await returnUntil(page, 'Device connected');
}

/** The page hears of a new network a moment after the control has answered, so one return may come too early. */
export const returnUntil = (page: Page, name: string) =>
  expect(async () => {
    await leaveAndReturn(page);
    await heading(page, name).waitFor({ timeout: 3000 });
  }).toPass();

/** From the tabs to the first page on the way to the box's logs. */
export async function openDeviceLogs(page: Page) {
  await press(page, 'Menu', /^Settings$/, 'Open about page', 'Send logs from your ulo', 'Allow location access');
  await heading(page, 'Please follow these steps').waitFor();
}
