// What sharing asks of the account service: who is behind an id, and who behind an address.
import { put, select } from 'typed-redux-saga';
import type { PRIVATE_SHARE_NOT_SENT } from '@/config/constants';
import { getAuth0UserDataViaEmailId } from '@/net/endpoints/cloud/account';
import { isGone } from '@/net/http';
import { getReadPeople } from '@/net/people';
import { addUntold, getUntold, removeUntold } from '@/storage/untold';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { drafts } from '@/store/actions/content/drafts';
import { memory } from '@/store/memory';
import { wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthServiceOld, getToken } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import type { EntityRecord } from '@/store/state/content/records';

/** The profiles reach the slice that listens for the activity. */
export function* lookUpUsers(
  ids: readonly string[],
  meta: RequestMeta & { readonly activity: string },
  msgid = meta.activity,
) {
  yield* requestSequence([yield* select(getReadPeople), ids, msgid], meta);
}

export const distinctAddresses = (emails: readonly string[]) => [...new Set(emails.map((one) => one.toLowerCase()))];

/** An address without an account is answered too, as a pre-user. */
export function* lookUpAddresses(emails: readonly string[], activity: string) {
  const [accounts = '', token = ''] = [yield* select(getAuthServiceOld), yield* select(getToken)];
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
