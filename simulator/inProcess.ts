import { controlsOf } from './controls/table';
import type { Call } from './http/call';
import { createFaults } from './http/faults';
import { bytesOf, hangUp, Refusal, silence } from './http/reply';
import { PHONE_COOKIE } from './phones/phones';
import { createWorld, type SimulatorOptions } from './start';
import { socketClassFor } from './wifi/inProcessSocket';

export const ADDRESS = 'http://simulator.test';
/** What the boxes give as their address in the home network. */
const BOXES = 'http://127.0.0.1';

export interface Asked {
  readonly method: string;
  readonly address: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: Buffer;
  readonly at: number;
}

/** Half of the bytes, and then the error of a line that has gone dead. */
const cutOff = (bytes: Buffer) =>
  new ReadableStream({
    start: (stream) => stream.enqueue(bytes.subarray(0, bytes.length >> 1)),
    pull: (stream) => stream.error(new TypeError('Failed to fetch')),
  });

export type InProcess = Awaited<ReturnType<typeof startInProcess>>;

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
  const { handler, world, build } = await createWorld(ADDRESS, { photos: 40, ...options }, createFaults(wait));
  const phone = world.phones.of('test');

  async function answer(url: string, { method = 'GET', headers: given, body: sent }: RequestInit) {
    const { origin, pathname: path, search, searchParams: query } = new URL(url);
    if (origin !== ADDRESS && origin !== BOXES) throw new TypeError(`Nobody answers at ${origin}`);
    // A request turns every kind of body into the bytes, and the content type, that would travel.
    const request = new Request(url, { method, headers: given, body: sent });
    const headers = Object.fromEntries(request.headers);
    const received = Buffer.from(await request.arrayBuffer());
    asked.push({ method, address: path + search, headers, body: received, at: Date.now() });
    const call: Call = {
      method: method === 'HEAD' ? 'GET' : method,
      path,
      query,
      headers: { ...headers, cookie: `${PHONE_COOKIE}=${phone.id}` },
      params: {},
      text: async () => received.toString(),
      bytes: async () => received,
      chunks: () => [received],
    };
    const reply = await (async () => handler(call))().catch((error) =>
      error instanceof Refusal ? error.reply : Promise.reject(error),
    );
    if (reply === hangUp) throw new TypeError('Failed to fetch');
    if (reply === silence) return undefined;
    const bytes = await bytesOf(reply.body);
    const content = bytes.length && method !== 'HEAD' ? (reply.isCut ? cutOff(bytes) : (bytes as BodyInit)) : null;
    return new Response(content, { status: reply.status, headers: reply.headers as HeadersInit });
  }

  const fetch = (url: string, init: RequestInit = {}) =>
    new Promise<Response>((resolve, reject) => {
      init.signal?.throwIfAborted();
      init.signal?.addEventListener('abort', () => reject(init.signal?.reason));
      working++;
      answer(url, init)
        .then((response) => response && resolve(response), reject)
        .finally(() => working--);
    });

  /** Signs somebody in on the hosted page, and gives the address that it comes back with. */
  async function passSignIn(page: string, email: string) {
    const body = `${new URL(page).searchParams}&${new URLSearchParams({ email })}`;
    return (await fetch(`${ADDRESS}/identity/authorize`, { method: 'POST', body })).headers.get('location');
  }

  return {
    world,
    build,
    /** The phone that every call of `fetch` comes from. */
    phone,
    faults: world.faults,
    controls: controlsOf(world),
    fetch,
    WebSocket: socketClassFor(world, phone),
    passSignIn,
    /** From now on the calls whose path and query hold a text get this: a text as a page, nothing as 404, else JSON. */
    answer(match: string, body: unknown) {
      world.faults.add({ match, body, status: body === undefined ? 404 : 200 });
    },
    isAtWork: () => working > 0,
    countRequests: () => asked.length,
    /** The calls so far whose path and query hold a text. */
    requests: (part = '') => asked.filter(({ address }) => address.includes(part)),
  };
}
