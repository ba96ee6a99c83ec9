// The pages behind the settings on which no journey stops.
import type { Locator, Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil } from '../support/app';
import { heading } from '../support/setup';
import { test } from '../support/test';

test.use({ edition: 'ulo' });
test.slow();

const BACK = /^Back$/;

async function visit(page: Page, scene: string, way: (string | RegExp)[], shown: Locator) {
  await press(page, ...way);
  await skipUntil(shown);
  await expectPresentable(page, scene);
}

test('the pages about the app are presentable', async ({ page }) => {
  await openApp(page);
  await visit(page, 'themes', ['Menu', 'Settings', 'Theme'], button(page, 'Choose color'));
  await visit(page, 'about', [BACK, 'Open about page'], heading(page, 'About'));
  await visit(page, 'open-source', [/open.source/i], page.getByText(/^Copyright ©/));
});

test('the pages about the box are presentable', async ({ page }) => {
  await openApp(page);
  await press(page, 'Menu', 'Settings', /^Open the settings for/);
  await skipUntil(button(page, /^Network/));
  await visit(page, 'wifi-advanced', [/^Network/, 'Advanced information'], page.getByText('RSSI'));
  await visit(page, 'analytics', [BACK, BACK, /analytics/i], page.getByText(/^Analytics helps us/));
  await visit(page, 'user-detail', [BACK, /who uses/i, 'Show details for Jonas'], page.getByText('Role'));
});
