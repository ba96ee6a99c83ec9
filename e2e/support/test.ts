import { test as base } from '@playwright/test';
import { startSimulator } from '../../scripts/shared/servers.mjs';
import { controlsAt } from '../../simulator/controls/remote';
import type { Controls } from '../../simulator/controls/table';
import { owner, type Person } from '../../simulator/family';
import type { Environment } from '../../simulator/start';
import type { Edition } from '../../src/config/build';
import { type Secrets, watchSecrets } from './secrets';
import { storageOf, storageOfNobody } from './signedIn';

export { expect } from '@playwright/test';

export interface World {
  /** Another edition for the tests of a file: `test.use({ edition: 'pvo' })`. */
  readonly edition: Edition;
  /** In "prod" the app hashes what it logs. */
  readonly env: Environment;
  /** Where the simulator of these tests answers, and the app with it. */
  readonly address: string;
  /** What a test can do to the world around the app. */
  readonly controls: Controls;
}

interface Watched {
  /** Who is signed in from the start: the owner, unless told. `test.use({ person: null })` is a first start. */
  readonly person: Person | null;
  /** With `person: null`: the browser has stored nothing, so the first run and the prompts are still to come. */
  readonly isFirstRun: boolean;
  /** What the page has complained of in its console so far. */
  readonly complaints: string[];
  /** Watches for tokens, and for the secrets that a test adds. `expectNoLeak` looks for them everywhere. */
  readonly secrets: Secrets;
}

/**
 * A test with a page and a box, which stands at its start again. Each of the workers that run side by side has a
 * simulator of its own.
 */
export const test = base.extend<Watched, World>({
  edition: ['crh', { scope: 'worker', option: true }],
  env: ['dev1', { scope: 'worker', option: true }],
  address: [
    async ({ edition, env }, use) => {
      const simulator = await startSimulator({ edition, env });
      await use(simulator.address);
      await simulator.stop();
    },
    { scope: 'worker' },
  ],
  controls: [({ address }, use) => use(controlsAt(address)), { scope: 'worker' }],
  person: [owner, { option: true }],
  isFirstRun: [false, { option: true }],
  // After `baseURL`, which clears the faults that the test before has left: they might refuse the sign-in.
  storageState: async ({ address, person, isFirstRun, baseURL: _ }, use) => {
    if (person) await use(await storageOf(person, address));
    else await use(isFirstRun ? undefined : storageOfNobody(address));
  },
  baseURL: async ({ address, controls }, use) => {
    await controls.reset();
    // Otherwise the offer to back up the phone covers the screen in the middle of a test.
    await controls.setPhone({ changes: { permissions: { photo: 'authorized' } } });
    await use(address);
  },
  complaints: async ({ page }, use) => {
    const complaints: string[] = [];
    page.on('console', (message) => {
      if (message.type() === 'error') complaints.push(`${message.text()} ${message.location().url}`);
    });
    page.on('pageerror', (error) => complaints.push(String(error)));
    await use(complaints);
  },
  secrets: ({ context, controls }, use) => use(watchSecrets(context, controls)),
});
