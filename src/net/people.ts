// Who people are. The account service sends a picture of some 50 KB with each of them, so whatever shows people reads them
// here, where nobody who is known or on their way is asked for again.
import { createSelector } from 'reselect';
import { isRecent } from '@/platform/clock';
import { memory } from '@/store/memory';
import { getAuthServiceOld, getToken } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import { SESSION } from '@/store/types/app/session';
import { getAuth0UserDataViaUserId } from './endpoints/cloud/account';

interface Reading {
  readonly answer: Promise<readonly UserRecord[]>;
  readonly askedAt: number;
  readonly visit: object;
  isDone: boolean;
}

/** In ms. By then people may have another name or picture. */
const FRESH = 3_600_000;
/** In ms. What takes longer may be lost with the line, so whoever comes then asks for themselves. */
const PATIENCE = 15_000;
/** Their ids stand in the address, which must not grow too long. */
const MOST_AT_ONCE = 100;

/** By user id, the reading that each was asked for in last. People are the same on each box. */
const readings = memory(() => new Map<string, Reading>(), [SESSION.LOGOUT_CLEAR_STATE]);

/** Another after each switch. Who leaves a box because the network hangs must not wait for what hangs. */
const visit = memory(() => ({}));

function isCurrent(reading?: Reading) {
  if (!reading || (!reading.isDone && reading.visit !== visit.current)) return false;
  return isRecent(reading.askedAt, reading.isDone ? FRESH : PATIENCE);
}

/** For whoever wants to see people as they are now. Those on their way are. */
export function outdatePeople() {
  for (const [id, { isDone }] of readings.current) if (isDone) readings.current.delete(id);
}

/** For a change of one of them, which an answer on its way may not know of. */
export const forgetPeople = () => readings.forget();

function read(ids: readonly string[], ask: () => Reading['answer']) {
  const { current } = readings;
  // Asked a moment later, so that the request does not end with the workflow that asks: others may wait for it too.
  const answer = Promise.resolve().then(ask);
  const reading: Reading = { answer, askedAt: Date.now(), visit: visit.current, isDone: false };
  for (const id of ids) current.set(id, reading);
  const end = (accounts: readonly UserRecord[]) => {
    reading.isDone = true;
    // Whoever is invited gets an account.
    const lasting = new Set(accounts.flatMap(({ user_id, isPreUser }) => (isPreUser ? [] : user_id)));
    for (const id of ids) if (!lasting.has(id) && current.get(id) === reading) current.delete(id);
  };
  reading.answer.then(end, () => end([]));
}

/** Yields whom the service knows of these people. */
export const getReadPeople = createSelector(
  [getAuthServiceOld, getToken],
  (service = '', token = '') =>
    async (userIds: readonly string[], msgid: string): Promise<readonly UserRecord[]> => {
      const ids = [...new Set(userIds)];
      const missing = ids.filter((id) => !isCurrent(readings.current.get(id)));
      for (let start = 0; start < missing.length; start += MOST_AT_ONCE) {
        const some = missing.slice(start, start + MOST_AT_ONCE);
        read(some, () => getAuth0UserDataViaUserId(service, token, some.join(), msgid));
      }
      const answers = await Promise.all(ids.map((id) => readings.current.get(id)?.answer));
      return ids.flatMap((id, index) => answers[index]?.find(({ user_id }) => user_id === id) ?? []);
    },
);
