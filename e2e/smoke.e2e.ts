import { startSimulator } from '../scripts/shared/servers.mjs';
import { expect, test } from './test';

for (const edition of ['ulo', 'crh', 'pvo']) {
  test(`${edition} opens with its licence and without a complaint`, async ({ page, complaints }) => {
    const simulator = await startSimulator({ edition });
    await page.goto(simulator.address);
    await expect(page.getByText(/licen[cs]e agreement/i).first()).toBeVisible();
    await expect(page.getByRole('button', { name: 'I agree' })).toBeVisible();
    expect(complaints).toEqual([]);
    await simulator.stop();
  });
}
