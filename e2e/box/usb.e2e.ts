import type { Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

async function openFolders(page: Page, way: string) {
  await press(page, 'Menu');
  await expect(button(page, 'USB copy')).toBeEnabled();
  // The button acts only once its own look for the drive has been answered.
  await expect(async () => {
    if (!(await button(page, way).isVisible())) await button(page, 'USB copy').click({ timeout: 1000 });
    await expect(button(page, way)).toBeVisible({ timeout: 2000 });
  }).toPass();
  await press(page, way, 'Choose files or folders');
}

async function chooseFolder(page: Page, way: string, name: string) {
  await openFolders(page, way);
  await page.getByRole('checkbox', { name, exact: true }).click();
}

test('a folder goes to the drive and comes back with the same bytes', async ({ page, controls }) => {
  await controls.setDrive({ isPlugged: true });
  await controls.setCopies({ pace: 0 });
  const original = await controls.hashFiles({ folder: 'Documents' });
  expect(Object.keys(original).length).toBeGreaterThan(3);
  await openApp(page);

  await chooseFolder(page, 'Copy to drive', 'Documents');
  await press(page, 'Copy to USB drive', 'Copy now');
  await skipUntil(page.getByText('All files have been copied.'));
  await expectPresentable(page, 'usb-copied');
  await press(page, 'OK');

  await chooseFolder(page, 'Copy from drive', 'Documents');
  await press(page, 'Copy to…', 'Open Music', /^copy here$/i);
  await skipUntil(page.getByText('All files have been copied.'));
  expect(await controls.hashFiles({ folder: 'Music/Documents' })).toEqual(original);
});

test('the last of many folders can be chosen above the buttons of the phone', async ({ page, controls }) => {
  await controls.setDrive({ isPlugged: true });
  await page.setViewportSize({ width: 360, height: 568 });
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 24, bottom: 48 } });
  await openApp(page);
  await openFolders(page, 'Copy to drive');
  const last = page.getByRole('checkbox').last();
  await expect(last).toBeVisible();
  const end = () =>
    page.getByTestId('usb-files-list').evaluate((scroller) => {
      scroller.scrollTop = scroller.scrollHeight;
      const rows = [...scroller.querySelectorAll('[role="checkbox"]')];
      return Math.round(Math.max(...rows.map((one) => one.getBoundingClientRect().bottom)));
    });
  await expect.poll(end).toBe(568 - 48);
});
