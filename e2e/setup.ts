import type { Page } from '@playwright/test';
import type { Controls } from '../simulator/controls/table';
import { partner } from '../simulator/family';
import { button, openApp, press, skipWhile } from './app';

/** A scan of Android, and a little more. */
const SCAN = 17_000;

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
  await press(page, 'Allow location access', 'Allow connection', 'Allow search');
  await heading(page, 'Searching for your ulo…').waitFor();
}

export const skipScanUntil = (page: Page, name: string) =>
  skipWhile(page, async () => !(await heading(page, name).isVisible()), SCAN);

export async function enterPassword(page: Page, password: string) {
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByLabel('Password', { exact: true }).press('Enter');
}
