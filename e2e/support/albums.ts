import type { Page } from '@playwright/test';
import { choose, press } from './app';

export async function confirm(page: Page) {
  await page.clock.fastForward(500);
  await page.getByTestId('button-confirm-modal').click();
}

/** From the albums tab to the box's photos, which are then to be selected. */
export async function beginAlbum(page: Page) {
  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, /^Create an album/i);
  await choose(page, /^From your (?!phone)/);
}

export async function nameAlbum(page: Page, name: string) {
  await press(page, 'Create album');
  await page.getByRole('textbox').fill(name);
  await confirm(page);
}
