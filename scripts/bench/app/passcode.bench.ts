import { storedState } from '../../../e2e/support/app';
import { lock, setPasscode, typeCode } from '../../../e2e/support/passcode';
import { expect } from '../../../e2e/support/test';
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';

const ROUNDS = 3;

bench('passcode', async ({ page, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await expect(async () => {
    await page.getByRole('button', { name: 'Settings', exact: true }).click({ timeout: 1000 });
    await page.getByTestId('settings-list').waitFor({ timeout: 2000 });
  }).toPass();
  await setPasscode(page, '0417');
  await expect.poll(() => storedState(page)).toMatch(/set\W+true/);

  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.reload();
    await lock(page).waitFor();
    await page.waitForLoadState('networkidle');
    await typeCode(page, '041');
    times.push(await page.getByRole('button', { name: '7', exact: true }).evaluate(pressUntilUncovered));
  }
  report('From the fourth right digit to the uncovered scene', middle(times), 'ms', under(100));
});

/** Runs in the page: how long it takes until a frame without the key has been painted. */
async function pressUntilUncovered(key: HTMLElement) {
  const pressed = performance.now();
  key.click();
  do await new Promise(requestAnimationFrame);
  while (key.isConnected);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - pressed;
}
