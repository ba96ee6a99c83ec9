import { readFile } from 'node:fs/promises';
import { createFaults } from './http/faults';
import { hangUp, Refusal } from './http/reply';
import { createWorld, type SimulatorOptions } from './start';

const ADDRESS = 'http://simulator.test';

export interface Asked {
  readonly method: string;
  readonly address: string;
  readonly body: string;
  readonly at: number;
}

/** The simulator without a port: a `fetch` that goes straight to its handler, on whatever clock the caller has. */
export async function startInProcess(options: SimulatorOptions = {}) {
  const asked: Asked[] = [];
  let working = 0;

  /** A call that waits for the clock is not at work: whoever waits for the calls would never move the clock. */
  const wait = async (ms: number) => {
    working--;
    await new Promise((resolve) => setTimeout(resolve, ms));
    working++;
  };
  const { handler, ...world } = await createWorld(ADDRESS, { photos: 40, ...options }, createFaults(wait));

  async function answer(url: string, { method = 'GET', headers: given, body: sent }: RequestInit) {
    const { origin, pathname: path, search, searchParams: query } = new URL(url);
    if (origin !== ADDRESS) throw new TypeError(`Nobody answers at ${origin}`);
    const text = String(sent ?? '');
    asked.push({ method, address: path + search, body: text, at: Date.now() });
    const headers = Object.fromEntries(new Headers(given));
    const reply = await (async () =>
      handler({ method, path, query, headers, params: {}, text: async () => text }))().catch((error) =>
      error instanceof Refusal ? error.reply : Promise.reject(error),
    );
    if (reply === hangUp) throw new TypeError('Failed to fetch');
    const { body, status } = reply;
    const bytes =
      typeof body === 'object' && 'file' in body
        ? (await readFile(body.file)).subarray(body.start, body.end + 1)
        : body;
    return new Response(bytes.length ? (bytes as BodyInit) : null, { status, headers: reply.headers as HeadersInit });
  }

  const fetch = (url: string, init: RequestInit = {}) =>
    new Promise<Response>((resolve, reject) => {
      init.signal?.throwIfAborted();
      init.signal?.addEventListener('abort', () => reject(init.signal?.reason));
      working++;
      answer(url, init)
        .then(resolve, reject)
        .finally(() => working--);
    });

  /** Signs somebody in on the hosted page, and gives the address that it comes back with. */
  async function passSignIn(page: string, email: string) {
    const body = `${new URL(page).searchParams}&${new URLSearchParams({ email })}`;
    return (await fetch(`${ADDRESS}/identity/authorize`, { method: 'POST', body })).headers.get('location');
  }

  return {
    ...world,
    fetch,
    passSignIn,
    plug(isPlugged: boolean) {
      world.box.isPlugged = isPlugged;
    },
    isAtWork: () => working > 0,
    /** The calls so far whose path and query hold a text. */
    requests: (part = '') => asked.filter(({ address }) => address.includes(part)),
  };
}
