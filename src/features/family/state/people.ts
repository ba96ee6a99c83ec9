// What the feed knows of people: how many belong to the family or are invited, and the accounts of all who appear in it.
import { carrying } from '@/store/match';
import { getAvatarSource, getNonGeneratedAvatar } from '@/store/people/avatars';
import { getFullName } from '@/store/people/names';
import { on, type Rule } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import type { DeviceUser, DeviceUserRecord, UserRecord } from '@/store/state/app/users';
import type { InvitationRecord } from '@/store/state/content/people';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { INTERACTIONS } from '@/store/types/content/interactions';
import type { FeedState } from './feed';

type Accounts = readonly UserRecord[];

export const usersReceived = succeeded<readonly DeviceUserRecord[] | undefined>({
  activity: FAMILY_TAB.GET_DEVICE_USERS,
});
export const accountsReceived = succeeded<Accounts | undefined>({ activity: FAMILY_TAB.GET_DEVICE_USER_DATA });
export const invitationsReceived = succeeded<readonly InvitationRecord[] | undefined>({ activity: INVITE.GET_INVITES });
export type Withdrawal = { readonly inviteInfo: InvitationRecord; readonly error?: { readonly status?: number } };
export const WITHDRAWAL = requestTypes(FAMILY_TAB.REMOVE_INVITE);
export const withdrawalSucceeded = carrying<unknown, Withdrawal>(WITHDRAWAL.succeeded);
export const REMOVAL = { activity: SETTINGS.USER_REMOVED_FROM_DEVICE };

/** Who waits for the owner's approval counts as one of the family already. */
export const isMember = ({ status }: DeviceUserRecord) => status === 'APPROVED' || status === 'PENDING_APPROVAL';

export const firstOfEach = <Item>(items: readonly Item[], key: keyof Item) =>
  items.filter((item, index) => items.findIndex((other) => other[key] === item[key]) === index);

const completed = (account: UserRecord): UserRecord => ({
  ...account,
  profile_image: getNonGeneratedAvatar(account) ?? undefined,
  userFullName: getFullName(account),
});

const byId = (accounts: Accounts) => Object.fromEntries(accounts.map((account) => [account.user_id, account]));

const withAccounts = (state: FeedState, accounts: Accounts): FeedState => ({
  ...state,
  deviceUsersArray: firstOfEach([...state.deviceUsersArray, ...accounts], 'user_id'),
  deviceUsersObject: { ...state.deviceUsersObject, ...byId(accounts) },
});

/** Somebody who has left the family is still named on their posts. */
function withCreatorsOnly(state: FeedState): FeedState {
  const creators = (state.posts ?? []).flatMap((post) => state.deviceUsersObject[post.creatorEntity?.id ?? ''] ?? []);
  return { ...state, deviceUsersArray: [], deviceUsersObject: byId(creators) };
}

function withFreshAvatars(state: FeedState, accounts: Accounts): FeedState {
  const deviceUsersObject = { ...state.deviceUsersObject };
  const deviceUsersArray = state.deviceUsersArray.map((known) => {
    const fresh = accounts.find(({ user_id }) => user_id === known.user_id);
    const profile_image = fresh && getAvatarSource(fresh);
    if (!fresh?.user_id || !profile_image) return known;
    const changes = { profile_image, user_metadata: fresh.user_metadata };
    deviceUsersObject[fresh.user_id] = { ...deviceUsersObject[fresh.user_id], ...changes };
    return { ...known, ...changes };
  });
  return { ...state, deviceUsersArray, deviceUsersObject };
}

/** The person has changed their own name or picture. */
function withOwnChange(state: FeedState, { user_id = '', user_metadata: changes }: Partial<UserRecord>): FeedState {
  const known = state.deviceUsersObject[user_id];
  if (!known || !changes) return state;
  const changed = { ...known, user_metadata: { ...known.user_metadata, ...changes } };
  const profile_image = changes.profile_picture_data ?? known.profile_image;
  const account = { ...changed, profile_image, userFullName: getFullName(changed) };
  return {
    ...state,
    deviceUsersArray: state.deviceUsersArray.map((each) => (each.user_id === user_id ? account : each)),
    deviceUsersObject: { ...state.deviceUsersObject, [user_id]: account },
  };
}

export const peopleRules: readonly Rule<FeedState>[] = [
  // Whoever has followed an invitation leaves the list of these, and must be counted here by then.
  on(usersReceived, (state, { payload, meta }) => {
    if (!payload?.length) return state;
    const isRefreshingDeviceUserData = state.isRefreshingDeviceUserData || !!meta.isUsersCounter;
    return { ...state, deviceUsersCount: payload.filter(isMember).length, isRefreshingDeviceUserData };
  }),
  on(invitationsReceived, (state, { payload = [], meta }) =>
    meta.isInvitesCounter
      ? { ...state, invitesCounter: payload.length, invitedUsersArray: firstOfEach(payload, 'email') }
      : state,
  ),
  on(withdrawalSucceeded, (state, { meta: { inviteInfo } }) => {
    const left = state.invitedUsersArray.filter(({ invitationId }) => invitationId !== inviteInfo.invitationId);
    return { ...state, invitesCounter: left.length, invitedUsersArray: left };
  }),
  on(accountsReceived, (state, { payload, meta }) => {
    if (!payload?.length) return state;
    const accounts = payload.map(completed);
    if (meta.isCreatorsLookUp) return withAccounts(state, accounts);
    const kept = state.isRefreshingDeviceUserData ? withCreatorsOnly(state) : state;
    return { ...withAccounts(kept, accounts), isRefreshingDeviceUserData: false };
  }),
  on(
    succeeded<Accounts | undefined>({ activity: INTERACTIONS.GET_COMMENTS_CREATOR_INFO_BY_AUTH0_ID }),
    (state, { payload }) =>
      payload?.length ? { ...withAccounts(state, payload.map(completed)), isRefreshingDeviceUserData: false } : state,
  ),
  on(succeeded<{ readonly data?: UserRecord } | undefined>({ activity: SESSION.UPDATE_USER }), (state, { payload }) =>
    withOwnChange(state, payload?.data ?? {}),
  ),
  on(succeeded<Accounts | undefined>({ activity: ALBUMS.GET_ALBUM_SHARE_USERS }), (state, { payload }) =>
    payload?.length ? withFreshAvatars(state, payload) : state,
  ),

  on(SETTINGS.REMOVE_USER_FROM_DEVICE, (state, { payload }) => ({
    ...state,
    userToRemoveFromDevice: payload,
    deviceUsersArray: state.deviceUsersArray.filter(({ user_id }) => user_id !== payload.userId),
  })),
  on(succeeded(REMOVAL), (state) => ({ ...state, userToRemoveFromDevice: null })),
  on(errored(REMOVAL), (state, { meta }) => {
    const user = (meta.user as DeviceUser | undefined) ?? state.userToRemoveFromDevice;
    if (!user) return state;
    // A refresh may have listed the person again in the meantime.
    const people = [...state.deviceUsersArray, { user_metadata: {}, ...user, user_id: user.userId }];
    return { ...state, deviceUsersArray: firstOfEach(people, 'user_id'), userToRemoveFromDevice: null };
  }),
];
