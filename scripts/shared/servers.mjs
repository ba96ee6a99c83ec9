import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { fail } from './command.mjs';
import { layOutPdfReader } from './pdfReader.mjs';
import { launch } from './run.mjs';

/** Starts a simulator that also serves the browser build, and waits until it tells its address. */
export async function startSimulator({ port = 0, web = process.env.APP_BUILD, ...options }) {
  const given = Object.entries({ port, web, ...options }).filter(([, value]) => value !== undefined);
  const args = given.flatMap(([name, value]) => [`--${name}`, String(value)]);
  const simulator = launch(process.execPath, ['--import', 'tsx', 'simulator/main.ts', ...args], {
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const ended = once(simulator, 'close').then(([code]) => code);
  const ready = once(simulator.stdout.setEncoding('utf8'), 'data').then(([address]) => address.trim());
  return {
    address: await Promise.race([ready, ended.then(complain)]),
    ended,
    stop() {
      simulator.kill();
      return ended;
    },
  };
}

function complain(code) {
  throw new Error(`The simulator ended with code ${code}.`);
}

/** Starts Expo's development server at a free port and gives its address. */
export async function startBundler() {
  layOutPdfReader();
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

export async function isPortFree(port) {
  const server = createServer().listen(port, '127.0.0.1');
  try {
    await once(server, 'listening');
    return true;
  } catch {
    return false;
  } finally {
    server.close();
  }
}

const OPENERS = { darwin: ['open'], win32: ['cmd', '/c', 'start', ''] };

/** Shows an address in the person's browser; where there is none to be had, the printed address has to do. */
export function openInBrowser(address) {
  const [command, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
  const opener = spawn(command, [...args, address], { stdio: 'ignore', detached: true });
  opener.on('error', () => {});
  opener.unref();
}
