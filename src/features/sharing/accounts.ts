// What sharing asks of the account service: who is behind an id, and who behind an address.
import { put, select } from 'typed-redux-saga';
import type { PRIVATE_SHARE_NOT_SENT } from '@/config/constants';
import { getAuth0UserDataViaEmailId, getAuth0UserDataViaUserId, lastTold } from '@/net/endpoints/cloud/account';
import { isGone } from '@/net/http';
import { addUntold, getUntold, removeUntold } from '@/storage/untold';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { drafts } from '@/store/actions/content/drafts';
import { memory } from '@/store/memory';
import { wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthServiceOld, getToken, getUserId } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import type { EntityRecord } from '@/store/state/content/records';

function* getAccountService() {
  return [(yield* select(getAuthServiceOld)) ?? '', (yield* select(getToken)) ?? ''] as const;
}

/** In ms. For so long the names and pictures of others are taken to be what they were. */
const FRESH = 600_000;

/** The same few people share most albums, and with each account the cloud sends a picture of some 50 KB. */
async function readProfiles(
  read: (ids: string) => Promise<readonly UserRecord[]>,
  ids: readonly string[],
  ownId?: string,
) {
  const held = ids.flatMap((id) => {
    const { account, readAt = 0 } = lastTold.current.get(id) ?? {};
    // The person may change their own here at any time, and whoever is invited gets an account.
    const isLasting = account && id !== ownId && !account.isPreUser;
    return isLasting && Math.abs(Date.now() - readAt) < FRESH ? account : [];
  });
  const missing = ids.filter((id) => !held.some(({ user_id }) => user_id === id));
  const found = missing.length > 0 ? await read(missing.join()) : [];
  const placeOf = ({ user_id: id = '' }: UserRecord) => ids.indexOf(id);
  return [...held, ...found].sort((one, other) => placeOf(one) - placeOf(other));
}

/** The profiles reach the slice that listens for the activity. */
export function* lookUpUsers(
  ids: readonly string[],
  meta: RequestMeta & { readonly activity: string },
  msgid = meta.activity,
) {
  const [accounts, token] = yield* getAccountService();
  const ownId = yield* select(getUserId);
  const read = (missing: string) => getAuth0UserDataViaUserId(accounts, token, missing, msgid);
  yield* requestSequence([readProfiles, read, ids, ownId], meta);
}

export const distinctAddresses = (emails: readonly string[]) => [...new Set(emails.map((one) => one.toLowerCase()))];

/** An address without an account is answered too, as a pre-user. */
export function* lookUpAddresses(emails: readonly string[], activity: string) {
  const [accounts, token] = yield* getAccountService();
  const query = emails.map(encodeURIComponent).join('&email=');
  return yield* requestSequence([getAuth0UserDataViaEmailId, accounts, token, query, activity], { activity, path: '' });
}

export const entityOf = ({ user_id: id = '', isPreUser }: UserRecord): EntityRecord => ({
  id,
  type: isPreUser ? 'preUser' : 'user',
});

/** The turn in which access is taken away, and in which an invitation looks who has it. */
export const ACCESS = 'access';

/** The ids of the permissions that have been taken away. */
export const removed = memory(() => new Set<string | undefined>());

/** A list that was read before a removal still has who is gone. */
export const withoutRemoved = <Permission extends { readonly id?: string }>(list: readonly Permission[] = []) =>
  list.filter(({ id }) => !removed.current.has(id));

interface Verdict {
  readonly data?: { readonly action?: string };
}

const ANSWERED: Verdict = { data: { action: 'answered' } };

/** Answers a request for access. One that is gone the person has answered on another phone, which need not be the same. */
export const orAnswered = (sent: Promise<Verdict>) => sent.catch((failure) => isGone(failure) && ANSWERED);

export const wasAnswered = (verdict: unknown) => verdict === ANSWERED;

type Whom = readonly [itemIds: readonly string[], userIds: readonly string[]];

const pairsOf = ([itemIds, userIds]: Whom) =>
  itemIds.flatMap((itemId) => userIds.map((userId) => `${itemId} ${userId}`));

/**
 * A right is granted before the share service tells of it. Whose invitation fails in between, or is cut off by the end of the
 * app, holds the right without knowing it, so the next invitation must not pass them over.
 */
export const invited = {
  begin: (inviterId: string, ...whom: Whom) => addUntold(inviterId, pairsOf(whom)).catch(() => {}),
  end: (inviterId: string, ...whom: Whom) => removeUntold(inviterId, pairsOf(whom)).catch(() => {}),
  /** Yields a test for whether some of the people are still to be told of some of the items. */
  async readUntold(inviterId: string) {
    const untold = new Set(await getUntold(inviterId).catch(() => []));
    return (...whom: Whom) => pairsOf(whom).some((pair) => untold.has(pair));
  },
};

/** How an invitation has ended. */
export type Ending = keyof typeof PRIVATE_SHARE_NOT_SENT | 'SENT' | 'CANCELLED';

/** A request that was cancelled ends the invitation without a word. */
export const failure = (outcome: ActionRecord, reason: Ending): Ending =>
  wasCancelled(outcome) ? 'CANCELLED' : reason;

/** The addresses that were typed for an item stay on its page unless its people have the right now. */
export function* tellAddresses(itemId: string, text: string, ending: Ending) {
  yield* put(drafts.onAnswer(`invitation ${itemId}`, text, ending === 'SENT' || ending === 'SENT_PARTIALLY'));
}
