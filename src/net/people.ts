// Who people are. The account service sends a picture of some 50 KB with each of them, so whatever shows people reads them
// here, where nobody who is known or on their way is asked for again. The phone keeps them for its next start.
import { createSelector } from 'reselect';
import { vault } from '@/platform/vault';
import { memory } from '@/store/memory';
import { getAuthServiceOld, getToken } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import { getAuth0UserDataViaUserId } from './endpoints/cloud/account';

type Accounts = readonly UserRecord[];

/** Both by user id. */
interface People {
  readonly known: Map<string, { readonly account: UserRecord; readonly readAt: number }>;
  readonly asked: Map<string, { readonly answer: Promise<Accounts>; readonly askedAt: number }>;
}

const ENTRY = 'people';
const MINUTE = 60_000;
/** In ms. */
export const DAY = 1440 * MINUTE;
/** In ms. What takes longer may be lost with the line, so whoever comes then asks for themselves. */
const PATIENCE = 15_000;

const people = memory(() => ({ recalled: undefined as Promise<People> | undefined }));

const recall = (): Promise<People> =>
  (people.current.recalled ??= vault
    .get(ENTRY)
    .then((stored) => new Map(JSON.parse(stored ?? '[]')) as People['known'])
    .catch(() => new Map())
    .then((known) => ({ known, asked: new Map() })));

/** The clock may have been put back since. */
const isWithin = (age: number, time = 0) => Math.abs(Date.now() - time) < age;

/** For whoever wants to see people as they are now. Those on their way are. */
export async function outdatePeople() {
  (await recall()).known.clear();
}

/** For a change of one of them, which an answer on its way may not know of, and for the end of a session. */
export function forgetPeople() {
  people.forget();
  return vault.remove(ENTRY).catch(() => {});
}

async function ask({ known, asked }: People, ids: readonly string[], answer: Promise<Accounts>) {
  const { current } = people;
  for (const id of ids) asked.set(id, { answer, askedAt: Date.now() });
  const accounts = await answer.catch(() => []);
  for (const id of ids.filter((one) => asked.get(one)?.answer === answer)) {
    asked.delete(id);
    const account = accounts.find(({ user_id }) => user_id === id);
    // Whoever is invited gets an account.
    if (account && !account.isPreUser) known.set(id, { account, readAt: Date.now() });
  }
  const lasting = [...known].filter(([, { readAt }]) => isWithin(DAY, readAt));
  if (people.current === current) await vault.set(ENTRY, JSON.stringify(lasting)).catch(() => {});
}

/** Yields whom the service knows of these people, as they were at most `age` ms ago. */
export const getReadPeople = createSelector(
  [getAuthServiceOld, getToken],
  (service = '', token = '') =>
    async (userIds: readonly string[], msgid: string, age = 10 * MINUTE): Promise<Accounts> => {
      // From here on a request no longer ends with the workflow that asks, as others may wait for it too.
      const all = await recall();
      const ids = [...new Set(userIds)];
      const unknown = ids.filter((id) => !isWithin(age, all.known.get(id)?.readAt));
      const missing = unknown.filter((id) => !isWithin(PATIENCE, all.asked.get(id)?.askedAt));
      if (missing.length > 0) void ask(all, missing, getAuth0UserDataViaUserId(service, token, missing.join(), msgid));
      const told = ids.flatMap((id) => (unknown.includes(id) ? [] : (all.known.get(id)?.account ?? [])));
      const answers = await Promise.all(unknown.map((id) => all.asked.get(id)?.answer ?? []));
      const found = [...told, ...answers.flat()];
      return ids.flatMap((id) => found.find(({ user_id }) => user_id === id) ?? []);
    },
);
