import type { Fault } from '../../simulator/http/faults';
import { acceptLicence, openPhotos, pressSignIn } from '../support/app';
import { test } from '../support/test';

// The configuration names the services that a first sign-in needs.
test.use({ person: null });

const SERVICE = '/config/v1/config';
const FILES = '/remote-config/';

const faults: readonly (readonly [string, Omit<Fault, 'match'>])[] = [
  ['down', { status: 503 }],
  ['slow', { delayMs: 50_000 }],
  ['wrong', { status: 200, body: ['maintenance'] }],
];

for (const [name, fault] of faults) {
  test(`with the configuration ${name} the app opens, and works from the next connection on`, async ({
    page,
    context,
    controls,
  }) => {
    for (const match of [SERVICE, FILES]) await controls.addFault({ match, ...fault });
    await acceptLicence(page);

    await controls.clearFaults();
    const configured = page.waitForResponse((reply) => reply.url().includes(SERVICE) && reply.ok());
    await context.setOffline(true);
    await context.setOffline(false);
    await configured;
    await pressSignIn(page);
    await openPhotos(page);
  });
}
