/*
 * Builds the store actions for private sharing: choosing items, people and a permission, changing
 * the access of one person, and reporting how that ended. Requests carry data, while most outcomes
 * are bare types, so a handler of an outcome cannot tell from the action whose access was
 * concerned. Two smaller groups serve the list of people with access and the loading of phone
 * contacts.
 */
import type { CAN_EDIT, CAN_VIEW, PRIVATE_SHARE_NOT_SENT, REMOVE } from '@/config/constants';
import type { PermissionUserRecord, PhoneContactRecord } from '../../state/content/people';
import type { SharedItemRecord } from '../../state/content/shareTab';
import { CONTACTS_SUGGESTIONS, PEOPLE_WITH_ACCESS, PRIVATE_SHARE } from '../../types/content/sharing';
import { action } from '../action';

/**
 * Leaves out `REMOVE`, so access cannot be withdrawn through a permission that is meant to be
 * granted.
 */
type Granted = typeof CAN_VIEW | typeof CAN_EDIT;

/** What one person may do with an item from now on. */
interface AccessChange<Value> {
  /**
   * The type parameter separates the two uses: a change takes a `Granted` value, a removal just
   * `REMOVE`. Mixing them up is a compile error.
   */
  readonly userInfo: PermissionUserRecord;
  readonly itemID: string;
  readonly value: Value;
}

export const privateShare = {
  onChangePersonalPermissionType: (change: AccessChange<Granted>) =>
    action(PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE, change),
  /** The text of the address field. */
  onPrivateShareAddEmails: (emails: string) => action(PRIVATE_SHARE.ADD_EMAILS, emails),
  onPrivateShareInitialize: () => action(PRIVATE_SHARE.INITIALIZE),
  onPrivateShareInitializeFinished: () => action(PRIVATE_SHARE.INITIALIZE_FINISHED),
  onPrivateShareSent: () => action(PRIVATE_SHARE.SENT),
  // The reason is a key of the constant, not the value stored under it, so a handler can look the
  // value up by that key.
  onPrivateShareNotSent: (reason: keyof typeof PRIVATE_SHARE_NOT_SENT) => action(PRIVATE_SHARE.NOT_SENT, reason),
  // Removal and update have separate types for success and failure, four in all, and none has a
  // payload.
  onPrivateShareUserAccessNotRemoved: () => action(PRIVATE_SHARE.USER_ACCESS_REMOVED_NOT),
  onPrivateShareUserAccessNotUpdated: () => action(PRIVATE_SHARE.USER_ACCESS_UPDATED_NOT),
  onPrivateShareUserAccessRemoved: () => action(PRIVATE_SHARE.USER_ACCESS_REMOVED),
  onPrivateShareUserAccessUpdated: () => action(PRIVATE_SHARE.USER_ACCESS_UPDATED),
  onReceivePhoneContacts: (contacts: readonly PhoneContactRecord[]) =>
    action(PRIVATE_SHARE.ON_RECEIVE_PHONE_CONTACTS, contacts),
  onRemovePersonalPermissionType: (change: AccessChange<typeof REMOVE>) =>
    action(PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE, change),
  // A single id and a list are both allowed and pass through as they are. A handler must check
  // which one it has, since a string also has a length and can be iterated.
  onSetPrivateShareIDs: (ids: string | readonly string[]) => action(PRIVATE_SHARE.SET_ITEMS_IDS, ids),
  onSetPrivateShareFileGroupID: (fileGroupID: string) => action(PRIVATE_SHARE.SET_FILE_GROUP_ID, fileGroupID),
  onSetPrivateSharePermission: (permission: Granted) => action(PRIVATE_SHARE.SET_PERMISSION, permission),
};

export const peopleWithAccess = {
  onPWAClear: () => action(PEOPLE_WITH_ACCESS.CLEAR),
  onPWARefreshPWAList: () => action(PEOPLE_WITH_ACCESS.REFRESH_LIST),
  onPWASetItem: (item: SharedItemRecord) => action(PEOPLE_WITH_ACCESS.SET_ITEM, item),
};

export const contactsSuggestions = {
  onPhoneContactsLoaded: (contacts: readonly PhoneContactRecord[]) =>
    action(CONTACTS_SUGGESTIONS.PHONE_CONTACTS_LOADED, contacts),
  onLoadingFinished: () => action(CONTACTS_SUGGESTIONS.LOADING_FINISHED),
};
