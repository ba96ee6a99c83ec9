import type { Page, Response } from '@playwright/test';
import { openPhotos } from '../../e2e/signIn';
import { TIMELINE } from './selectors';

/** Opens the app anew and scrolls to the end of the timeline until so many photos are loaded. */
export async function loadPhotos(page: Page, wanted: number) {
  let loaded = 0;
  const count = async (response: Response) => {
    if (response.url().includes('/filesSearch/mediaTime')) loaded += (await response.json()).files.length;
  };
  page.on('response', count);
  await page.reload();
  await openPhotos(page);
  while (loaded < wanted) {
    await page.locator(TIMELINE).evaluate(scrollToEnd);
    await page.waitForTimeout(50);
  }
  page.off('response', count);
}

function scrollToEnd(list: Element) {
  list.scrollTop = list.scrollHeight;
}
