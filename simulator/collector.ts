// The three outside services that the app reports to. None asks for a token or a consent, so that a leak shows.
import type { Call } from './http/call';
import { json } from './http/reply';
import type { Routes } from './http/routes';
import type { World } from './world/world';

export const receivers = ['logs', 'analytics', 'crashes'] as const;
export type Receiver = (typeof receivers)[number];

/** One POST, as it came. */
export interface Received {
  readonly at: number;
  readonly headers: Call['headers'];
  readonly text: string;
}

/** A simulator may run for days. */
const KEPT = 2000;

export const collector = () => ({
  received: { logs: [], analytics: [], crashes: [] } as Record<Receiver, Received[]>,
  /** Whether the configuration service leaves out the address of the log collector. */
  isWithheld: false,
});

export const collectorUrl = (world: World) =>
  world.state(collector).isWithheld ? undefined : `${world.url}/collector/logs`;

export function collectorRoutes(world: World): Routes {
  const keep = (receiver: Receiver) => async (call: Call) => {
    const text = await call.text();
    const { received } = world.state(collector);
    received[receiver] = [...received[receiver].slice(1 - KEPT), { at: Date.now(), headers: call.headers, text }];
    return json({});
  };
  return {
    'POST /logs': keep('logs'),
    'POST /analytics': keep('analytics'),
    'POST /crashes/api/:project/envelope/': keep('crashes'),
  };
}
