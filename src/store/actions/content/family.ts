import type { FAMILY_SHARE_SOURCE } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type { ContactsPermission } from '../../state/content/family';
import type { InvitationRecord, PhoneContactRecord } from '../../state/content/people';
import { FAMILY_TAB, INVITE } from '../../types/content/family';
import { action } from '../action';

type PostSource = (typeof FAMILY_SHARE_SOURCE)[keyof typeof FAMILY_SHARE_SOURCE] | 'filesByGroupListView';

interface FeedRefresh {
  readonly isManualRefresh?: boolean;
  readonly isRefreshUnderTheHood?: boolean;
  readonly uploadsCount?: number;
}

export const familyTab = {
  onAddMemoryOpened: (isOpen: boolean) => action(FAMILY_TAB.ADD_MEMORY_OPENED, isOpen),
  onClearFamilyDetails: () => action(FAMILY_TAB.CLEAR_FAMILY_DETAILS),
  onClearInviteMembers: () => action(FAMILY_TAB.CLEAR_INVITE_MEMBERS),
  onContactsPermissions: (permission: ContactsPermission) => action(FAMILY_TAB.CONTACTS_PERMISSIONS, permission),
  /** True also loads the feed's people afresh. */
  onFamilyTabDetailsInit: (refreshesFeed?: boolean) => action(FAMILY_TAB.INITIALIZE_DETAILS, refreshesFeed),
  onFamilyTabDetailsInitErrored: () => action(FAMILY_TAB.INITIALIZE_DETAILS_ERRORED),
  onFamilyTabDetailsInitSucceeded: () => action(FAMILY_TAB.INITIALIZE_DETAILS_SUCCEEDED),
  onFamilyTabGetContactsFromPhone: () => action(FAMILY_TAB.GET_PHONE_CONTACTS),
  onFamilyTabInviteMembersInit: () => action(FAMILY_TAB.INITIALIZE_INVITE_MEMBERS),
  onGetFamilyPosts: () => action(FAMILY_TAB.GET_POSTS),
  onGetFTFPassed: (isPassed: boolean) => action(FAMILY_TAB.GET_FTF_PASSED, isPassed),
  onInviteFailed: () => action(FAMILY_TAB.INVITE_FAILED),
  onOpenFamilyPost: (postId: string, itemId: string) => action(FAMILY_TAB.OPEN_FAMILY_POST, { postId, itemId }),
  onPostToFamily: (source: PostSource, fileIds: string | readonly string[]) =>
    action(FAMILY_TAB.POST_TO_FAMILY, fileIds, { source }),
  onPostToFamilyFailed: () => action(FAMILY_TAB.POST_TO_FAMILY_FAILED),
  onReceivePhoneContacts: (contacts: readonly PhoneContactRecord[]) =>
    action(FAMILY_TAB.PHONE_CONTACTS_RECEIVED, contacts),
  onRefreshFamilyTab: ({ isManualRefresh, isRefreshUnderTheHood, uploadsCount }: FeedRefresh) =>
    action(FAMILY_TAB.REFRESH, { isRefresh: true, isManualRefresh, isRefreshUnderTheHood, uploadsCount }),
  onRemoveFileFromMemory: (postId: string, itemId: string) =>
    action(FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, { postId, itemId }),
  onRemoveInvite: (invitation: InvitationRecord) => action(FAMILY_TAB.REMOVE_INVITE, invitation),
  onRemoveMemory: (postId: string) => action(FAMILY_TAB.REMOVE_MEMORY, postId),
  onScrollThresholdReachedFamily: () => action(FAMILY_TAB.THRESHOLD_REACHED),
  onSetFTFPassed: () => action(FAMILY_TAB.SET_FTF_PASSED),
  /** The text of the address field. */
  onSetInviteEmails: (emails: string) => action(FAMILY_TAB.SET_INVITE_EMAILS, emails),
};

/** The dialog that invites people to the box. */
export const invite = {
  onAddInviteEmails: (emails: string) => action(INVITE.ON_ADD_INVITE_EMAILS, { emails }),
  /** Some of the addresses belong to people who use the box already. */
  onDeviceUserEmailEntered: (scene: SceneKey | '') => action(INVITE.DEVICE_USER_EMAIL_ENTERED, { scene }),
  onInviteSendEmail: () => action(INVITE.SEND_EMAIL),
  /** Without an address the dialog has just opened. */
  onSelectContact: (email?: string) => action(INVITE.CONTACT_SELECTED, { email }),
};
