import { expect } from '../../../e2e/support/test';
import { bench } from '../support/bench';
import { under } from '../support/figures';

const BOXES = 100;

bench('discovery', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  for (let number = 0; number < BOXES; number++) await controls.addNewBox({ isSilent: number % 2 === 0 });
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  for (const [name, next] of [
    ['Menu', 'Settings'],
    ['Settings', 'Add another device'],
    ['Add another device', 'Continue'],
  ] as const) {
    // A press that follows too soon on another is dropped as a double tap.
    await expect(async () => {
      await button(name).click({ timeout: 1000 });
      await button(next).waitFor({ timeout: 2000 });
    }).toPass();
  }

  const took = await button('Continue').evaluate(pressUntilListed);
  await expect(button(/^Continue: /)).toHaveCount(BOXES / 2);
  report('Search among 100 boxes, half of them silent', took / 1000, 's', under(12));
});

/** Runs in the page: how long it takes until the found boxes are on show. */
async function pressUntilListed(start: HTMLElement) {
  const pressed = performance.now();
  start.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector('[data-testid="not-my-device"]'));
  return performance.now() - pressed;
}
