import type { Call } from '../http/call';
import { json, Refusal } from '../http/reply';

export const refusal = (status: number, key: string, message: string) => new Refusal(json({ key, message }, status));

const badParameter = (name: string) => refusal(400, 'badRequest', `The parameter "${name}" cannot be read`);

export const readList = ({ query }: Call, name: string): string[] | undefined => query.get(name)?.split(',');

/** A number of items; the second of a pair such as `20,50` speaks of what lies within them. */
export function readLimit({ query }: Call, otherwise: number): number {
  const limit = query.has('limit') ? Number.parseInt(query.get('limit') as string, 10) : otherwise;
  if (!(limit > 0)) throw badParameter('limit');
  return limit;
}

export function readTime({ query }: Call, name: string, otherwise: number): number {
  const time = query.has(name) ? Date.parse(query.get(name) as string) : otherwise;
  if (Number.isNaN(time)) throw badParameter(name);
  return time;
}

export function readChoice<T extends string>({ query }: Call, name: string, choices: readonly T[], otherwise: T): T {
  const value = query.get(name) ?? otherwise;
  const choice = choices.find((known) => known === value);
  if (!choice) throw badParameter(name);
  return choice;
}

/** Page tokens mean something to the box alone. */
export const writeToken = (value: unknown): string =>
  value === undefined ? '' : Buffer.from(JSON.stringify(value)).toString('base64url');

/** What `writeToken` wrote. An empty token is as good as none. */
export function readToken<T>({ query }: Call): T | undefined {
  const token = query.get('pageToken');
  if (!token) return undefined;
  try {
    return JSON.parse(Buffer.from(token, 'base64url').toString());
  } catch {
    throw badParameter('pageToken');
  }
}
