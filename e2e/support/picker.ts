import type { Page } from '@playwright/test';
import { button, choose, press, skipUntil } from './app';

export const pickerGrid = (page: Page) => page.getByTestId('picker-grid');
export const pickerMarks = (page: Page) => pickerGrid(page).getByRole('checkbox');

/** From the files tab, for the folder on show. */
export async function openPicker(page: Page) {
  await page.clock.fastForward(500);
  await page.getByTestId('file-explorer-action-button').click();
  await choose(page, /^Upload/);
  await skipUntil(button(page, 'Upload'));
}

/** Picks all photos of the newest day and sends them: of today, unless midnight has just passed. */
export async function uploadToday(page: Page) {
  await page.clock.fastForward(500);
  await pickerGrid(page)
    .getByRole('button', { name: /^Select all, / })
    .first()
    .click();
  await press(page, 'Upload');
}
