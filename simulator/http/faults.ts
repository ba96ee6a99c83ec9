import { setTimeout } from 'node:timers/promises';
import type { Call } from './call';
import { json, page, type Reply } from './reply';

export interface Fault {
  /** A part of the path and query of the calls that meet it. */
  readonly match: string;
  /** The status they fail with; without one they are answered as ever. */
  readonly status?: number;
  /** A text is sent as a page, anything else as JSON. */
  readonly body?: unknown;
  readonly delayMs?: number;
  /** How many calls meet it; without a number, all until the next reset. */
  readonly times?: number;
}

export interface Faults {
  add(fault: Fault): void;
  clear(): void;
  /** Waits as long as the call has to, and yields the failure it has to get. */
  meet(call: Call): Promise<Reply | undefined>;
}

export function createFaults(wait: (ms: number) => Promise<unknown> = setTimeout): Faults {
  let pending: { readonly fault: Fault; left: number }[] = [];

  return {
    add: (fault) => {
      pending.push({ fault, left: fault.times ?? Number.POSITIVE_INFINITY });
    },
    clear: () => {
      pending = [];
    },
    meet: async (call) => {
      const address = `${call.path}?${call.query}`;
      const met = pending.find(({ fault }) => address.includes(fault.match));
      if (!met) return undefined;
      met.left--;
      pending = pending.filter(({ left }) => left > 0);
      const { delayMs, status, body = {} } = met.fault;
      if (delayMs) await wait(delayMs);
      if (!status) return undefined;
      return typeof body === 'string' ? page(body, status) : json(body, status);
    },
  };
}
