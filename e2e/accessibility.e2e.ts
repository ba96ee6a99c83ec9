import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { owner } from '../simulator/family';
import { openApp, openPhotos } from './app';
import { expect, test } from './test';

test.use({ person: owner, reducedMotion: 'reduce' });

/** Under an empty or unseen layer axe passes over the contrast of a text without a word. */
const NO_VEILS = 'div:not([role]):empty, [style*="opacity: 0;"] { display: none !important }';

async function faultsOf(page: Page) {
  const style = await page.addStyleTag({ content: NO_VEILS });
  const { violations } = await new AxeBuilder({ page }).disableRules('region').analyze(); // an app has no landmarks
  await style.evaluate((element: HTMLElement) => element.remove());
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

test('the photos and the side menu can be used with a screen reader', async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  await expect(page.getByTestId('timeline').getByRole('img').first()).toBeVisible();
  expect(await faultsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Menu' }).click();
  expect(await faultsOf(page)).toEqual([]);
});
