import { once } from 'node:events';
import { launch } from './launch.mjs';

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
