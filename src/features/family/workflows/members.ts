// Who belongs to the family. The registry knows the users and the invitations, the account service their names.
import { put, select } from 'typed-redux-saga';
import { getInvites, removeInvite } from '@/net/endpoints/cloud/invitations';
import { getDeviceUsers } from '@/net/endpoints/cloud/registry';
import { getReadPeople, outdatePeople } from '@/net/people';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import { familyTab } from '@/store/actions/content/family';
import { createChanges } from '@/store/lists/pages';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getDeviceOwnerAccess,
  getDeviceServiceCredentials,
  getIsOnline,
  getSelectedDeviceId,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceUserRecord } from '@/store/state/app/users';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { isMember } from '../state/people';

const PATH = 'familyTabInit';

/** What every call to the registry about the selected box needs. */
export function getRegistryAccess(state: RootState) {
  const { deviceUrl = '', idToken = '' } = getDeviceServiceCredentials(state);
  return { registry: deviceUrl, token: idToken, deviceId: getSelectedDeviceId(state) ?? '' };
}

/** `isCreatorsLookUp` tells that the ids are those of some posts' creators, and not the whole family. */
export function* auth0DeviceUserDataFamilyTab(userIds: readonly string[], { isCreatorsLookUp = false } = {}) {
  if (userIds.length === 0) return undefined;
  const activity = FAMILY_TAB.GET_DEVICE_USER_DATA;
  return yield* requestSequence([yield* select(getReadPeople), userIds, activity], {
    activity,
    path: 'auth0DeviceUserDataFamilyTab',
    isCreatorsLookUp,
  });
}

const getAllUserDetailsFamilyTab = (users: readonly DeviceUserRecord[]) =>
  auth0DeviceUserDataFamilyTab(users.filter(isMember).map(({ userId }) => userId));

/** Reads the users of the box with their accounts. The list is empty after a failure; offline or cancelled there is none. */
export function* getUsersByDeviceFamilyTab(isUsersCounter = false) {
  if (!(yield* select(getIsOnline))) return undefined;
  const { registry, deviceId, token } = yield* select(getRegistryAccess);
  if (!registry || !deviceId) return [];

  const activity = FAMILY_TAB.GET_DEVICE_USERS;
  const meta = { activity, path: PATH, isUsersCounter };
  const outcome = yield* requestSequence([getDeviceUsers, registry, deviceId, token, activity], meta);
  if (wasCancelled(outcome)) return undefined;
  const users = (hasSucceeded(outcome) && outcome.payload) || [];
  const accounts = yield* getAllUserDetailsFamilyTab(users);
  return wasCancelled(accounts) ? undefined : users;
}

const withdrawals = createChanges();

/** A slow withdrawal must not strike an invitation that the same person is sent after it. */
export const changeInvitations = <Result>(change: () => Promise<Result>) => inTurn('invitations', change);

export function* getInvitationsList(isInvitesCounter = false) {
  const { registry, deviceId, token } = yield* select(getRegistryAccess);
  const userId = (yield* select(getUserId)) ?? '';
  const activity = INVITE.GET_INVITES;
  const meta = { activity, path: PATH, isInvitesCounter };
  const list = () => withdrawals.readSettled(() => getInvites(registry, deviceId, userId, token, activity));
  return yield* requestSequence([list], meta);
}

export function* getFamilyDetailsData() {
  const isOwner = yield* select(getDeviceOwnerAccess);
  outdatePeople();
  const users = yield* getUsersByDeviceFamilyTab();
  if (!users) return;
  // Who has been read is not asked for again, and a failure gets a second try.
  const accounts = yield* getAllUserDetailsFamilyTab(users);
  const last = isOwner && hasSucceeded(accounts) ? yield* getInvitationsList(true) : accounts;
  if (hasSucceeded(last)) yield* put(familyTab.onFamilyTabDetailsInitSucceeded());
  else if (!wasCancelled(last)) yield* put(familyTab.onFamilyTabDetailsInitErrored());
}

export function* onRemoveInvite({ payload: inviteInfo }: ActionOf<typeof FAMILY_TAB.REMOVE_INVITE>) {
  const { registry, deviceId, token } = yield* select(getRegistryAccess);
  const activity = FAMILY_TAB.REMOVE_INVITE;
  const withdraw = () =>
    changeInvitations(() => removeInvite(registry, deviceId, inviteInfo.invitationId, token, activity));
  yield* request(activity, [withdraw], { activity, path: 'removeInvite', inviteInfo });
  withdrawals.end();
}
