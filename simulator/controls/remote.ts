import type { Controls } from './table';

async function ask(url: string, name: string, input: unknown = {}): Promise<unknown> {
  const reply = await fetch(`${url}/simulator/controls/${name}`, { method: 'POST', body: JSON.stringify(input) });
  const { result, message } = await reply.json();
  if (!reply.ok) throw new Error(`The simulator refused "${name}": ${message}`);
  return result;
}

/** The controls of the simulator at an address. Only their types are loaded here, and none of the simulator. */
export const controlsAt = (url: string) =>
  new Proxy({} as Controls, {
    // With a `then` it would be taken for a promise.
    get: (_, name) =>
      typeof name === 'string' && name !== 'then' ? (input?: unknown) => ask(url, name, input) : undefined,
  });
