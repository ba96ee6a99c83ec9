// The owner invites people from two places: a dialog of the settings, and the family's own screen.
import { sceneKeys } from '@/config/sceneKeys';
import { parseMultipleEmails, parseMultipleEmailsPrivateShare } from '@/store/people/emails';
import { on, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import { type FamilyTabState, familyTab, type InviteState, invite as initial } from '@/store/state/content/family';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';

export const INVITING = { activity: INVITE.EMAIL_STATUS, path: 'invite' };

/**
 * Whoever has typed a name, and then picks that person, wants the address in its place. What stands before a comma is
 * somebody else, and what has a dot may be an address that lacks its "@": neither must go without a word.
 */
const withoutName = (text: string | null) => text?.replace(/(^|[ ,])[^ ,.@][^,.@]*$/, '$1').trim() ?? null;

/** Once an address has been typed, a pick follows that text and so takes the place of the pick before it. */
function withPicked(state: InviteState, address: string): InviteState {
  const manualEmails = withoutName(state.manualEmails);
  const base = manualEmails || withoutName(state.emails) || '';
  const emails = parseMultipleEmails(base).includes(address) ? base : `${base} ${address}`.trim();
  return { ...state, emails, manualEmails, showSpinner: false };
}

export const invite = reducer<InviteState>(
  initial,
  on(INVITE.CONTACT_SELECTED, (state, { payload }) => (payload.email ? withPicked(state, payload.email) : initial)),
  on(INVITE.ON_ADD_INVITE_EMAILS, (_, { payload: { emails } }) => ({ ...initial, emails, manualEmails: emails })),
  on(INVITE.SEND_EMAIL, (state) => ({ ...state, showSpinner: true })),
  // Whatever has been typed since has ended the spinner, and stays. An invitation given up for another leaves it on.
  on(succeeded(INVITING), (state) => (state.showSpinner ? initial : state)),
  on(errored(INVITING), (state) => ({ ...state, showSpinner: false })),
  on(INVITE.USER_NOT_DEVICE_OWNER, (state) => ({ ...state, showSpinner: false })),
);

export const inviteMembers = reducer<FamilyTabState['inviteMembers']>(
  familyTab.inviteMembers,
  on([FAMILY_TAB.INITIALIZE_INVITE_MEMBERS, FAMILY_TAB.CLEAR_INVITE_MEMBERS], () => familyTab.inviteMembers),
  on(FAMILY_TAB.CONTACTS_PERMISSIONS, (state, { payload }) => ({ ...state, contactsPermission: payload })),
  on(FAMILY_TAB.PHONE_CONTACTS_RECEIVED, (state, { payload }) => ({
    ...state,
    phoneContacts: payload,
    areContactsRead: true,
    // An empty list tells nothing of the permission.
    contactsPermission: payload.length > 0 ? ('authorized' as const) : state.contactsPermission,
  })),
  // The screen moves on when a result arrives, so every try begins without one.
  on(FAMILY_TAB.SET_INVITE_EMAILS, (state, { payload }) =>
    payload ? { ...state, emailsToInvite: parseMultipleEmailsPrivateShare(payload), isInviteSuccessful: null } : state,
  ),
  on(succeeded(INVITING), (state) => ({ ...state, isInviteSuccessful: true })),
  on(errored(INVITING), (state) => ({ ...state, isInviteSuccessful: false })),
  on(FAMILY_TAB.INVITE_FAILED, (state) => ({ ...state, isInviteSuccessful: false })),
  on(INVITE.DEVICE_USER_EMAIL_ENTERED, (state, { payload }) =>
    payload.scene === sceneKeys.familyTabInvite ? { ...state, isInviteSuccessful: null } : state,
  ),
);
