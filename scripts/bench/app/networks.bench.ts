import { expect } from '../../../e2e/support/test';
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';

const ROUNDS = 5;
const NETWORKS = Array.from({ length: 200 }, (_, at) => ({
  name: `Network ${at}`,
  capabilities: '[WPA2-PSK-CCMP][ESS]',
  level: at % 5,
}));

bench.use({ edition: 'ulo' });

bench('networks', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const { id: box } = await controls.unpackBox();
  await controls.setWifiNetworks({ box, networks: NETWORKS });
  for (const name of ['location', 'bluetooth_connect', 'bluetooth_scan'] as const) {
    await controls.setPermission({ name, status: 'authorized' });
  }
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await expect(async () => {
    await page.getByRole('button', { name: 'Settings', exact: true }).click({ timeout: 1000 });
    await page.getByTestId('settings-list').waitFor({ timeout: 2000 });
  }).toPass();
  await page.getByRole('button', { name: 'Add another ulo' }).click({ delay: 400 });
  await page.getByRole('button', { name: 'We found your ulo' }).click({ timeout: 30_000 });

  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await page.getByRole('button', { name: 'Refresh' }).evaluate(refreshUntilShown));
  }
  report('From the last read to the list of 200 networks', middle(times), 'ms', under(100));
});

/** Runs in the page: from the box's mark for the end of its list until a frame with the rows has been painted. */
async function refreshUntilShown(refresh: HTMLElement) {
  let lastRead = 0;
  globalThis.__PHONE__?.listen((message) => {
    if ('event' in message && (message.detail as { value?: number[] }).value?.length === 2)
      lastRead = performance.now();
  });
  refresh.click();
  do await new Promise(requestAnimationFrame);
  while (!lastRead || !document.querySelector('[data-testid="networks"] [role="button"]'));
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - lastRead;
}
