import { Readable } from 'node:stream';
import { setTimeout } from 'node:timers/promises';
import type { Call } from './call';
import { bytesOf, hangUp, json, page, type Reply, silence } from './reply';
import type { Answer, Handler } from './routes';

export interface Fault {
  /** A part of the path and query of the calls that meet it. */
  readonly match: string;
  /** Only calls of this method meet it. */
  readonly method?: string;
  /** The status they fail with; without one they are answered as ever. */
  readonly status?: number;
  /** A text is sent as a page, anything else as JSON. */
  readonly body?: unknown;
  readonly delayMs?: number;
  /** The call is neither carried out nor ever answered. */
  readonly isSilent?: boolean;
  /** The call is carried out, but the line goes dead in the middle of the reply. */
  readonly isCut?: boolean;
  /** The reply comes bit by bit, and takes so long. */
  readonly trickleMs?: number;
  /** It is met by the parts of a batch, and not by whole calls. A part can only wait and fail. */
  readonly isPart?: boolean;
  /** How many calls meet it; without a number, all until the next reset. */
  readonly times?: number;
}

const TRICKLE_STEPS = 20;

type Asking = Pick<Call, 'method' | 'path' | 'query'>;

export interface Faults {
  /** Those that calls can still meet, each with the times it has left. */
  readonly pending: readonly Fault[];
  add(fault: Fault): void;
  clear(): void;
  /** A pause on the simulator's clock, which in a whole-app test is that of the test. */
  wait(ms: number): Promise<unknown>;
  /** What a call gets: the handler's answer, or what a fault makes of it. */
  around(call: Call, handler: Handler): Promise<Answer>;
  /** Waits as long as a part of a batch has to, and yields the failure it has to get. */
  meetPart(part: Asking): Promise<Reply | undefined>;
}

export function createFaults(wait: (ms: number) => Promise<unknown> = setTimeout): Faults {
  let pending: readonly Fault[] = [];

  async function meet({ method, path, query }: Asking, isPart: boolean): Promise<Fault | undefined> {
    const address = `${path}?${query}`;
    const met = pending.find(
      (fault) => address.includes(fault.match) && (fault.method ?? method) === method && !!fault.isPart === isPart,
    );
    pending = pending
      .map((fault) => (fault === met && fault.times ? { ...fault, times: fault.times - 1 } : fault))
      .filter(({ times }) => times !== 0);
    if (met?.delayMs) await wait(met.delayMs);
    return met;
  }

  function failureOf(fault: Fault | undefined): Reply | undefined {
    if (!fault?.status) return undefined;
    const { status, body = {} } = fault;
    return typeof body === 'string' ? page(body, status) : json(body, status);
  }

  async function trickle(reply: Reply, ms: number): Promise<Reply> {
    const bytes = await bytesOf(reply.body);
    const size = Math.ceil(bytes.length / TRICKLE_STEPS);
    async function* bits() {
      for (let start = 0; start < bytes.length; start += size) {
        await wait(ms / TRICKLE_STEPS);
        yield bytes.subarray(start, start + size);
      }
    }
    const headers = { ...reply.headers, 'content-length': bytes.length };
    return { ...reply, headers, body: { open: () => Readable.from(bits()) } };
  }

  return {
    wait,
    get pending() {
      return pending;
    },
    add: (fault) => {
      if (fault.times !== 0) pending = [...pending, fault];
    },
    clear: () => {
      pending = [];
    },
    around: async (call, handler) => {
      const fault = await meet(call, false);
      if (fault?.isSilent) return silence;
      const answer = failureOf(fault) ?? (await handler(call));
      if (fault?.trickleMs && typeof answer === 'object') return trickle(answer, fault.trickleMs);
      if (!fault?.isCut || typeof answer !== 'object') return answer;
      return answer.body === '' ? hangUp : { ...answer, isCut: true };
    },
    meetPart: async (part) => failureOf(await meet(part, true)),
  };
}
