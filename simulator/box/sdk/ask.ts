import type { Person } from '../../family';
import type { Call } from '../../http/call';
import { json, Refusal, type Reply } from '../../http/reply';
import type { Group, Item } from '../../library/items';
import type { Library } from '../../library/library';
import type { Caller } from '../../library/rights';
import { type Order, sortKeys } from '../../library/tree';
import type { World } from '../../world/world';
import type { Box } from '../box';

/** A call to the content of a box, by somebody who is known. */
export interface Ask extends Call {
  readonly world: World;
  readonly box: Box;
  readonly library: Library;
  readonly caller: Caller;
  /** The caller's account. */
  readonly person: Person;
  /** The JSON object that was sent; without one it has no members. */
  readonly sent: Readonly<Record<string, unknown>>;
}

export const done: Reply = { status: 204, headers: {}, body: '' };
export const created = (location: string): Reply => ({ status: 201, headers: { location }, body: '' });

export const refusal = (status: number, key: string, message: string) => new Refusal(json({ key, message }, status));

export const badParameter = (name: string) => refusal(400, 'badRequest', `The parameter "${name}" cannot be read`);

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

export const readOrder = (call: Call): Order => ({
  orderBy: readChoice(call, 'orderBy', sortKeys, 'name'),
  isDescending: isDescending(call),
});

export const isDescending = (call: Call, otherwise: 'asc' | 'desc' = 'asc'): boolean =>
  readChoice(call, 'order', ['asc', 'desc'], otherwise) === 'desc';

/** How many files of each group are wanted: the second of a pair of limits. */
export const readInnerLimit = (call: Call, otherwise = 20): number => Number(readList(call, 'limit')?.[1] ?? otherwise);

/** A page of a list, by counting. Folders and the timeline, which change while they are read, know better. */
export function pageOf<T>(call: Call, all: readonly T[]) {
  const from = Number(readToken(call) ?? 0);
  const to = from + readLimit(call, 100);
  return { page: all.slice(from, to), pageToken: to < all.length ? writeToken(to) : '' };
}

/** A member of the body that has to be a text if it is there. */
export function sentText({ sent }: Ask, name: string): string | undefined {
  if (sent[name] !== undefined && typeof sent[name] !== 'string') throw badParameter(name);
  return sent[name];
}

export function required<T>(value: T | undefined, name: string): T {
  if (!value) throw badParameter(name);
  return value;
}

/** Without the members that have no value, so that they overwrite nothing. */
export const given = <T extends object>(changes: T) =>
  Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)) as Partial<T>;

export function found<T>(thing: T | undefined, what: string): T {
  if (thing === undefined) throw refusal(404, 'notFound', `There is no such ${what}`);
  return thing;
}

/** `root` stands for the caller's own folder. A guest has one only to upload what is to join an album. */
export function itemOf({ library, caller, params }: Ask, id: unknown = params.id): Item {
  if (id !== 'root') return found(library.tree.find(id as string), 'file');
  const mayAddTo = (group: Group) => library.rights.may(caller, 'add', group);
  if (!caller.isMember && ![...library.groups.values()].some(mayAddTo)) throw forbidden();
  return library.rootOf(caller.id);
}

export const groupOf = ({ library, params }: Ask, id: unknown = params.group): Group =>
  found(library.groups.get(id as string), 'album or post');

export const forbidden = () => refusal(403, 'forbidden', 'You have no right to this');
