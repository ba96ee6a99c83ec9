// The owner invites people to the box by e-mail, and may pick them from the phone's contacts.
import { call, fork, put, select } from 'typed-redux-saga';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { readContactEntries } from '@/features/sharing/contacts';
import { askForContacts } from '@/features/sharing/emails';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { getInvites, sendInvite } from '@/net/endpoints/cloud/invitations';
import { writeOrLook } from '@/net/http';
import { permissions } from '@/platform/permissions';
import type { ActionOf } from '@/store/actions';
import { action } from '@/store/actions/action';
import { drafts } from '@/store/actions/content/drafts';
import { familyTab, invite } from '@/store/actions/content/family';
import { memory } from '@/store/memory';
import { parseMultipleEmails, withoutAddresses } from '@/store/people/emails';
import { inLocaleOrder } from '@/store/people/names';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getCurrentSceneName,
  getDeviceOwnerAccess,
  getEmailsToInvite,
  getFDetailsUsers,
  getInvitedUsers,
  getInviteUserEmails,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { newMembersOf } from '@/store/state/content/drafts';
import { type FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { INVITING } from '../state/invite';
import { changeInvitations, getInvitationsList, getRegistryAccess } from './members';

export function* getInviteFamilyMembersData() {
  yield* put(familyTab.onContactsPermissions(yield* call(() => permissions.check('contacts'))));
  yield* getInvitationsList();
}

export function* getPhoneContactsOnAuthorized() {
  const entries = (yield* call(readContactEntries)).map((entry) => ({ ...entry, showEmail: true }));
  yield* put(familyTab.onReceivePhoneContacts(entries.sort((a, b) => inLocaleOrder(a.userFullName, b.userFullName))));
}

export function* getPhoneContactsOnPress() {
  const whyAccess = t('private-share-invite-contacts-not-granted-msg', { productName: DEFAULT_DEVICE_NAME });
  if (yield* call(askForContacts, whyAccess)) yield* getPhoneContactsOnAuthorized();
}

/** All addresses that were invited, in turn. */
const invited = memory((): string[] => []);

/** What sends a mail to these addresses, once it is their turn. */
function getInvitation(state: RootState, emails: readonly string[]) {
  const { registry, deviceId, token } = getRegistryAccess(state);
  const userId = getUserId(state) ?? '';
  const known = new Set(getInvitedUsers(state).map(({ invitationId }) => invitationId));
  const msgid = `${INVITING.activity}_invite`;
  const { current: done } = invited;
  const { length: doneBefore } = done;

  /** Nobody gets a second mail because an answer was lost. */
  async function look() {
    const listed = (await getInvites(registry, deviceId, userId, token, msgid)) ?? [];
    const sent = listed.filter(({ invitationId }) => !known.has(invitationId)).map(({ email }) => email.toLowerCase());
    return emails.every((email) => sent.includes(email.toLowerCase())) || undefined;
  }
  async function send() {
    // An invitation that was on its way at the press may have gone to some of them.
    const due = emails.filter((email) => !done.includes(email, doneBefore));
    const write = () => sendInvite(registry, deviceId, due, token, msgid);
    if (due.length > 0) await writeOrLook<unknown>(write, look);
    done.push(...due);
  }
  return () => changeInvitations(send);
}

/** Members are spared an invitation. `onAllMembers` is called when that leaves nobody. Tells whether the text is done with. */
function* sendInvitations(entered: readonly string[], onAllMembers?: () => unknown) {
  if (entered.length === 0) return false;
  if (!(yield* select(getDeviceOwnerAccess))) {
    yield* put(action(INVITE.USER_NOT_DEVICE_OWNER));
    return false;
  }

  const members = (yield* select(getFDetailsUsers)).filter(({ isInviteSent }) => !isInviteSent);
  const guests = entered.filter((address) => !members.some(({ email }) => email === address));
  if (guests.length < entered.length) yield* put(invite.onDeviceUserEmailEntered(yield* select(getCurrentSceneName)));
  if (guests.length === 0) {
    if (onAllMembers) yield* call(onAllMembers);
    return true;
  }

  const send = yield* select(getInvitation, [...new Set(guests)]);
  const outcome = yield* requestSequence([send], INVITING);
  // The field does not wait for the list with those who have been invited, or a press meanwhile would invite them anew.
  if (!wasCancelled(outcome)) yield* fork(getInvitationsList, true);
  return hasSucceeded(outcome);
}

/** From the family's own screen. */
export function* inviteMembersSubroutine({ payload: text }: ActionOf<typeof FAMILY_TAB.SET_INVITE_EMAILS>) {
  const emails = (yield* select(getEmailsToInvite)) ?? [];
  const draftName = newMembersOf(yield* select(getCurrentDeviceID));
  try {
    const isDone = yield* sendInvitations(emails, () => close(sceneKeys.familyTabInvite));
    yield* put(drafts.onAnswer(draftName, text, isDone));
  } catch (caught) {
    yield* put(familyTab.onInviteFailed());
    throw caught;
  }
}

/** From the dialog of the settings. */
export function* sendEmailInvite() {
  const text = yield* select(getInviteUserEmails);
  function* empty() {
    yield* put(invite.onSelectContact());
  }
  if (!text || !(yield* sendInvitations(parseMultipleEmails(text), empty))) return;
  // Who was typed meanwhile waits for an invitation of their own.
  const typed = (yield* select(getInviteUserEmails)) ?? '';
  const left = withoutAddresses(typed, text);
  if (left !== typed) yield* put(invite.onAddInviteEmails(left));
}
