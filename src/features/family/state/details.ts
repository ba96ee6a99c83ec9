// The list of the family: the users of the box with their accounts, then the pending invitations.

import { carrying } from '@/store/match';
import { getFullName } from '@/store/people/names';
import { on, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import type { DeviceUser, UserRecord } from '@/store/state/app/users';
import { type FamilyMember, type FamilyTabState, familyTab } from '@/store/state/content/family';
import type { InvitationRecord } from '@/store/state/content/people';
import { SETTINGS } from '@/store/types/app/settings';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import {
  accountsReceived,
  firstOfEach,
  invitationsReceived,
  REMOVAL,
  usersReceived,
  WITHDRAWAL,
  type Withdrawal,
  withdrawalSucceeded,
} from './people';

/**
 * `deviceUsers` mixes members and invitations, told apart by `isInviteSent`. `deviceUsersTemp`
 * holds the box's users until their accounts arrive, since a member is listed only once both are
 * known.
 */
type Details = FamilyTabState['familyDetails'];

/**
 * A withdrawal that fails with this status found no invitation, so there is nothing to put back in
 * the list.
 */
const NOT_FOUND = 404;

const withdrawalErrored = carrying<undefined, Withdrawal>(WITHDRAWAL.errored);

/** Whoever has joined meanwhile, or been invited anew, stays. */
const withoutInvitation = (state: Details, { invitationId }: InvitationRecord): Details => ({
  ...state,
  deviceUsers: state.deviceUsers.filter((entry) => !entry.isInviteSent || entry.invitationId !== invitationId),
});

/** An address is listed once, and as a member if it is one. */
function withInvitations(entries: readonly FamilyMember[], invitations: readonly InvitationRecord[]): FamilyMember[] {
  // Entries that are already listed win over invitations. Of three invitations, two to one email
  // and one to a member's, a single entry is added.
  const unlisted = firstOfEach(invitations, 'email').filter(({ email }) => !entries.some((one) => one.email === email));
  return [
    ...entries,
    ...unlisted.map(({ email, invitationId }) => ({ email, invitationId, isInviteSent: true as const })),
  ];
}

/**
 * Rebuilds all members from the users received last, so those have to be stored before the
 * accounts come. A user without an account in this answer drops out, even if listed before; hence
 * the accounts must be those of the whole family.
 */
function withMembers(state: Details, accounts: readonly UserRecord[]): Details {
  const members = state.deviceUsersTemp.flatMap((user) => {
    const account = accounts.find(({ user_id }) => user_id === user.userId);
    if (!account) return [];
    const { profile_picture_data, profile_picture } = account.user_metadata ?? {};
    // `||` and not `??`, so that an empty picture also gives way to the next source.
    const profile_image = profile_picture_data || profile_picture || account.picture;
    return { ...user, ...account, profile_image, userFullName: getFullName(account) };
  });
  // The invitations are taken out and merged in again after the members, so one whose email now
  // belongs to a member disappears.
  const invitations = state.deviceUsers.filter((entry) => entry.isInviteSent === true);
  return { ...state, deviceUsers: withInvitations(firstOfEach(members, 'user_id'), invitations) };
}

/**
 * Builds the handler for either outcome. The list is left alone, so a failed refresh keeps whoever
 * was already shown.
 */
const ended = (isSucceeded: boolean) => (state: Details) => ({
  ...state,
  isLoading: false,
  isErrored: !isSucceeded,
  isSucceeded,
});

/**
 * Loading is flagged only while the list is empty; a later refresh runs behind the entries already
 * there. Removals and withdrawals change the list at once, before the box answers, and the errored
 * handlers put the entry back.
 */
export const familyDetails = reducer<Details>(
  familyTab.familyDetails,
  on(FAMILY_TAB.INITIALIZE_DETAILS, (state) => ({
    ...state,
    isLoading: state.deviceUsers.length === 0,
    isErrored: false,
    isSucceeded: false,
  })),
  on(FAMILY_TAB.INITIALIZE_DETAILS_ERRORED, ended(false)),
  on(FAMILY_TAB.INITIALIZE_DETAILS_SUCCEEDED, ended(true)),
  on(FAMILY_TAB.CLEAR_FAMILY_DETAILS, () => familyTab.familyDetails),

  on(usersReceived, (state, { payload }) => (payload?.length ? { ...state, deviceUsersTemp: payload } : state)),
  // The creators of a page of posts are only some of the family.
  on(accountsReceived, (state, { payload, meta }) =>
    payload?.length && !meta.isCreatorsLookUp ? withMembers(state, payload) : state,
  ),
  on(invitationsReceived, (state, { payload = [], meta }) => {
    // Without the flag the answer only sets the count from before an invitation, and the list
    // stays as it is. With it, the invitations in the list are replaced by those received.
    if (!meta.isInvitesCounter) return { ...state, invitesCounterBeforeInvite: payload.length };
    // An invitation may have been taken back, or sent anew, on another phone.
    const members = state.deviceUsers.filter((entry) => !entry.isInviteSent);
    // An empty answer keeps the former count: after 3, a payload of 0 leaves 3, though the list
    // itself loses its invitations.
    const invitesCounterAfterInvite = payload.length || state.invitesCounterAfterInvite;
    return { ...state, deviceUsers: withInvitations(members, payload), invitesCounterAfterInvite };
  }),
  on(errored({ activity: INVITE.GET_INVITES }), (state, { meta }) =>
    meta.isInvitesCounter ? state : { ...state, invitesCounterBeforeInvite: 0 },
  ),

  on(FAMILY_TAB.REMOVE_INVITE, (state, { payload }) => withoutInvitation(state, payload)),
  // The list may have come meanwhile, with the invitation.
  on(withdrawalSucceeded, (state, { meta }) => withoutInvitation(state, meta.inviteInfo)),
  on(withdrawalErrored, (state, { meta }) =>
    meta.error?.status === NOT_FOUND
      ? state
      : { ...state, deviceUsers: withInvitations(state.deviceUsers, [meta.inviteInfo]) },
  ),

  on(SETTINGS.REMOVE_USER_FROM_DEVICE, (state, { payload }) => ({
    ...state,
    deviceUsers: state.deviceUsers.filter((entry) => entry.isInviteSent || entry.userId !== payload.userId),
    userToRemoveFromDevice: payload,
  })),
  on(succeeded(REMOVAL), (state) => ({ ...state, userToRemoveFromDevice: null })),
  on(errored(REMOVAL), (state, { meta }) => {
    // The request's own user comes first, because the state remembers just one removal: a second
    // one started meanwhile would have overwritten the first.
    const user = (meta.user as DeviceUser | undefined) ?? state.userToRemoveFromDevice;
    if (!user) return state;
    // A refresh may have listed the person again in the meantime.
    const isListed = state.deviceUsers.some((entry) => !entry.isInviteSent && entry.userId === user.userId);
    // Whoever is put back goes to the end, behind the invitations too, not to their former place.
    // If already listed, only the remembered removal is cleared.
    return { ...state, userToRemoveFromDevice: null, deviceUsers: [...state.deviceUsers, ...(isListed ? [] : [user])] };
  }),
);
