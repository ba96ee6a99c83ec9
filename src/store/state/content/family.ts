import type { DeviceUser, DeviceUserRecord, UserRecord } from '../app/users';
import type { InvitationRecord, PhoneContactRecord } from './people';
import type { PostRecord } from './records';
import type { LibraryItem } from './uploads';

/** A post whose files are still on their way from the phone. */
export interface OptimisticPostRecord extends Omit<PostRecord, 'name' | 'cTime' | 'files'> {
  readonly cTime: string;
  readonly estCount: number;
  readonly files: readonly (LibraryItem & { readonly mimeType: string })[];
  readonly uploading: true;
}

/** Somebody on the list of the family: a user of the box, or a pending invitation. */
export type FamilyMember =
  (DeviceUser & { readonly isInviteSent?: undefined }) | (InvitationRecord & { readonly isInviteSent: true });

/** As the phone tells it. */
export type ContactsPermission = 'authorized' | 'denied' | 'restricted' | 'undetermined';

export interface FamilyTabState {
  readonly familyDetails: {
    readonly deviceUsers: readonly FamilyMember[];
    /** Waits for the data of the accounts. */
    readonly deviceUsersTemp: readonly DeviceUserRecord[];
    readonly isLoading: boolean | null;
    readonly isErrored: boolean | null;
    readonly isSucceeded: boolean | null;
    readonly invitesCounterBeforeInvite: number | null;
    readonly invitesCounterAfterInvite: number | null;
    /** Put back when the removal fails. */
    readonly userToRemoveFromDevice: DeviceUser | null;
  };
  readonly inviteMembers: {
    readonly isInviteSuccessful: boolean | null;
    readonly contactsPermission: ContactsPermission | null;
    readonly phoneContacts: readonly PhoneContactRecord[];
    readonly areContactsRead?: boolean;
    readonly emailsToInvite: readonly string[] | null;
  };
  readonly posts: {
    readonly addPostViewOpened: boolean;
    readonly errored: boolean;
    /** Of the next page: empty after the last one, and null for posts that were stored. */
    readonly pageToken: string | null;
    /** Newest first; null until the first page has arrived. */
    readonly posts: readonly PostRecord[] | null;
    readonly uploadingPosts: readonly OptimisticPostRecord[] | null;
    /** Zero until the box's users have been read, and null when that has failed. */
    readonly deviceUsersCount: number | null;
    readonly invitesCounter: number;
    /** The owner knows what the feed is. */
    readonly isFTFPassed: boolean;
    /** The users of the box and everybody who posted, by id. */
    readonly deviceUsersObject: Readonly<Record<string, UserRecord | undefined>>;
    readonly deviceUsersArray: readonly UserRecord[];
    readonly invitedUsersArray: readonly InvitationRecord[];
    /** The post whose files are open in the viewer. */
    readonly selectedPost: string;
    readonly deletingPost: string;
    /** By key, the posts and their photos that this phone has removed: true once the box has done it. */
    readonly removals: Readonly<Record<string, boolean>>;
    /** The next data of accounts replaces what is there. */
    readonly isRefreshingDeviceUserData: boolean;
    readonly userToRemoveFromDevice: DeviceUser | null;
  };
}

export const familyTab: FamilyTabState = {
  familyDetails: {
    deviceUsers: [],
    deviceUsersTemp: [],
    isLoading: null,
    isErrored: null,
    isSucceeded: null,
    invitesCounterBeforeInvite: null,
    invitesCounterAfterInvite: null,
    userToRemoveFromDevice: null,
  },
  inviteMembers: { isInviteSuccessful: null, contactsPermission: null, phoneContacts: [], emailsToInvite: null },
  posts: {
    addPostViewOpened: false,
    errored: false,
    pageToken: '',
    posts: null,
    uploadingPosts: null,
    deviceUsersCount: 0,
    invitesCounter: 0,
    isFTFPassed: false,
    deviceUsersObject: {},
    deviceUsersArray: [],
    invitedUsersArray: [],
    selectedPost: '',
    deletingPost: '',
    removals: {},
    isRefreshingDeviceUserData: false,
    userToRemoveFromDevice: null,
  },
};

/** The dialog that invites people to the box. */
export interface InviteState {
  /** As its field shows them, with blanks between. */
  readonly emails: string | null;
  /** As the person typed them. */
  readonly manualEmails: string | null;
  readonly showSpinner: boolean;
}

export const invite: InviteState = { emails: null, manualEmails: null, showSpinner: false };
