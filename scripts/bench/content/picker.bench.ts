/*
 * Times how long the photo picker takes to open on a phone with 50,000 photos. A round holds the
 * action button down until its menu is there, hands the Upload entry to pressUntilPhotos inside
 * the page, and goes back. The middle of the three times is what gets reported.
 */
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';

const ROUNDS = 3;

bench('picker', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  await controls.fillPhoneLibrary({ photos: 50_000, aDay: 14, hasVideos: true });
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await page.getByRole('tab').first().click();

  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.getByTestId('file-explorer-action-button').click({ delay: 400 });
    times.push(await page.getByRole('menuitem', { name: /^Upload/ }).evaluate(pressUntilPhotos));
    await page.waitForLoadState('networkidle');
    await page.goBack();
    // The next round looks for the same test ids, so a grid still in place would end its wait at
    // once.
    await page.getByTestId('picker-grid').waitFor({ state: 'detached' });
  }
  report('Opening the picker on 50,000 photos', middle(times), 'ms', under(500));
});

/** Runs in the page: how long it takes until a frame with the first photo has been painted. */
async function pressUntilPhotos(entry: HTMLElement) {
  const pressed = performance.now();
  entry.click();
  // A picture that is absent gives undefined and one that is still loading gives 0, so both keep
  // the loop going.
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector<HTMLImageElement>('[data-testid="picker-photo"] img')?.naturalWidth);
  // The loop ends inside a frame, and a timer set there runs after that frame's paint.
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - pressed;
}
