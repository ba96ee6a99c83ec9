import { buildForBrowser } from '../../scripts/shared/buildForBrowser.mjs';
import { startSimulator } from '../../scripts/shared/servers.mjs';
import { test as base } from './test';

async function buildGallery() {
  process.env.GALLERY = '1';
  return buildForBrowser().finally(() => delete process.env.GALLERY);
}

/** A test on the gallery of components, in place of the app. */
export const test = base.extend({
  address: [
    async ({ edition }, use) => {
      const simulator = await startSimulator({ edition, web: await buildGallery() });
      await use(simulator.address);
      await simulator.stop();
    },
    { scope: 'worker', timeout: 600_000 },
  ],
});
