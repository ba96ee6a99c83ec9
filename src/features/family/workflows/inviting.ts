// The owner invites people to the box by e-mail, and may pick them from the phone's contacts.
import { call, put, select } from 'typed-redux-saga';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { readContactEntries } from '@/features/sharing/contacts';
import { askForContacts } from '@/features/sharing/emails';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { sendInvite } from '@/net/endpoints/cloud/invitations';
import { permissions } from '@/platform/permissions';
import { action } from '@/store/actions/action';
import { familyTab, invite } from '@/store/actions/content/family';
import { parseMultipleEmails } from '@/store/people/emails';
import { inLocaleOrder } from '@/store/people/names';
import { wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentSceneName,
  getDeviceOwnerAccess,
  getEmailsToInvite,
  getFDetailsUsers,
  getInviteUserEmails,
} from '@/store/selectors';
import { INVITE } from '@/store/types/content/family';
import { INVITING } from '../state/invite';
import { getInvitationsList, getRegistryAccess } from './members';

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

/** Members are spared an invitation. `onAllMembers` is called when that leaves nobody. */
function* sendInvitations(entered: readonly string[], onAllMembers?: () => void) {
  if (entered.length === 0) return;
  if (!(yield* select(getDeviceOwnerAccess))) return void (yield* put(action(INVITE.USER_NOT_DEVICE_OWNER)));

  const members = (yield* select(getFDetailsUsers)).filter(({ isInviteSent }) => !isInviteSent);
  const kept = entered.filter((address) => !members.some(({ email }) => email === address));
  if (kept.length < entered.length) yield* put(invite.onDeviceUserEmailEntered(yield* select(getCurrentSceneName)));
  if (kept.length === 0) return void (onAllMembers && (yield* call(onAllMembers)));

  const { registry, deviceId, token } = yield* select(getRegistryAccess);
  const msgid = `${INVITING.activity}_invite`;
  const outcome = yield* requestSequence([sendInvite, registry, deviceId, [...new Set(kept)], token, msgid], INVITING);
  if (!wasCancelled(outcome)) yield* getInvitationsList(true);
}

/** From the family's own screen. */
export function* inviteMembersSubroutine() {
  try {
    yield* sendInvitations((yield* select(getEmailsToInvite)) ?? [], () => close(sceneKeys.familyTabInvite));
  } catch (caught) {
    yield* put(familyTab.onInviteFailed());
    throw caught;
  }
}

/** From the dialog of the settings. */
export function* sendEmailInvite() {
  const text = yield* select(getInviteUserEmails);
  if (text) yield* sendInvitations(parseMultipleEmails(text));
}
