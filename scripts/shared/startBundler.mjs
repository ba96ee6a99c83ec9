import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { fail } from './fail.mjs';
import { launch } from './launch.mjs';

/** Starts Expo's development server at a free port and gives its address. */
export async function startBundler() {
  const probe = createServer().listen(0);
  await once(probe, 'listening');
  const { port } = probe.address();
  await once(probe.close(), 'close');

  // With CI set it does not watch the files.
  const env = { EXPO_OFFLINE: '1', CI: undefined, BROWSER: 'none' };
  const args = ['node_modules/expo/bin/cli', 'start', '--web', '--port', String(port)];
  launch(process.execPath, args, { env, stdio: ['ignore', 'ignore', 'inherit'] }).on('close', (code) => {
    if (code) fail(`The bundler ended with code ${code}.`);
  });
  const address = `http://localhost:${port}`;
  while (!(await fetch(address).catch(() => undefined))?.ok) await wait(200);
  return address;
}
