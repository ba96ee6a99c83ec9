// Whom to suggest while an address is typed: the users of the box, and the phone's contacts.
import { all, call, put, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { DEVICE_ATTACHMENT_STATES } from '@/config/constants';
import { getRequestContext } from '@/net/binder';
import { getDeviceUsers } from '@/net/endpoints/cloud/registry';
import { permissions } from '@/platform/permissions';
import { error } from '@/store/actions/app/diagnostics';
import { contactsSuggestions, privateShare } from '@/store/actions/content/sharing';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getDeviceService } from '@/store/selectors';
import { CONTACTS_SUGGESTIONS } from '@/store/types/content/sharing';
import { guarded } from '@/store/workflows/watch';
import { lookUpUsers } from '../accounts';
import { readContactEntries } from '../contacts';

/** What asks a page to load. Who has refused their contacts is not asked again by one that loads anew by itself. */
export interface Loading {
  readonly meta?: { readonly isByItself?: boolean };
}

/** iOS asks only once. Android may ask again after a refusal. */
export function* getPermissionStatusContacts({ meta }: Loading = {}) {
  try {
    const status = yield* call(() => permissions.check('contacts'));
    const mayAsk = status === 'undetermined' || (status === 'denied' && !isIOS && !meta?.isByItself);
    return (mayAsk ? yield* call(() => permissions.request('contacts')) : status) === 'authorized';
  } catch (caught) {
    yield* put(error.onCatch(caught));
    return false;
  }
}

type Announce = typeof privateShare.onReceivePhoneContacts | typeof contactsSuggestions.onPhoneContactsLoaded;

const loadingContacts = (announce: Announce) =>
  guarded(function* (loading?: Loading) {
    if (yield* getPermissionStatusContacts(loading)) yield* put(announce(yield* call(readContactEntries)));
  });

export const getDeviceContactsForSuggestions = loadingContacts(privateShare.onReceivePhoneContacts);
const loadPhoneContacts = loadingContacts(contactsSuggestions.onPhoneContactsLoaded);

/** The two activities tell for which page the users and their profiles are meant. */
export const loadingApprovedUsers = (listing: string, profiles: string, msgid = profiles) =>
  guarded(function* () {
    const { deviceId = '', token = '' } = yield* select(getRequestContext);
    const registry = (yield* select(getDeviceService)) ?? '';
    const meta = { activity: listing, path: listing };
    const users = yield* requestSequence([getDeviceUsers, registry, deviceId, token, listing], meta);
    if (!hasSucceeded(users)) return;
    const approved = (users.payload ?? []).filter(({ status }) => status === DEVICE_ATTACHMENT_STATES.APPROVED);
    const ids = approved.flatMap(({ userId }) => userId || []);
    if (ids.length > 0) yield* lookUpUsers(ids, { activity: profiles, path: profiles }, msgid);
  });

const { GET_DEVICE_USERS_IDS, GET_DEVICE_USERS_INFO } = CONTACTS_SUGGESTIONS;
const loadDeviceUsersInfo = loadingApprovedUsers(GET_DEVICE_USERS_IDS, GET_DEVICE_USERS_INFO);

export function* getContactsSuggestions(loading?: Loading) {
  yield* all([call(loadDeviceUsersInfo), call(loadPhoneContacts, loading)]);
  yield* put(contactsSuggestions.onLoadingFinished());
}
