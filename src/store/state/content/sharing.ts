import { OrderedMap } from 'immutable';
import { type CAN_EDIT, type CAN_VIEW, FILE_PERMISSION } from '@/config/constants';
import type { UserRecord } from '../app/users';
import type { PushData } from './notifications';
import type { PermissionUserRecord, PhoneContactRecord } from './people';
import type { FileRecord, PermissionRecord } from './records';
import type { SharedItemRecord } from './shareTab';

/** What the page for private sharing can grant: everything, to see, or to see and change. */
type GrantedPermission = typeof FILE_PERMISSION.OWNER | typeof CAN_VIEW | typeof CAN_EDIT;

export interface PrivateShareState {
  /** The push that tells the owner of somebody's wish for access. */
  readonly authorizationRequestData: PushData;
  readonly toBeSharedWithEmails: readonly string[];
  readonly toBeSharedWithPermission: GrantedPermission;
  readonly selectedItemsIDs: readonly string[];
  readonly isInitializeFinished: boolean;
  readonly phoneContacts: readonly PhoneContactRecord[];
  readonly deviceUsersInfo: readonly UserRecord[];
  readonly sharedWithUsersInfo: {
    readonly pageToken: string;
    readonly usersWithPermissionEntities: readonly PermissionRecord[];
    readonly filePermissionsUsersInfo: readonly PermissionUserRecord[];
    /** The folders above the item through which some have access, by id. */
    readonly sharedViaFolders: Readonly<Record<string, FileRecord | undefined>>;
  };
}

export const privateShare: PrivateShareState = {
  authorizationRequestData: {},
  toBeSharedWithEmails: [],
  toBeSharedWithPermission: FILE_PERMISSION.OWNER,
  selectedItemsIDs: [],
  isInitializeFinished: false,
  phoneContacts: [],
  deviceUsersInfo: [],
  sharedWithUsersInfo: {
    pageToken: '',
    usersWithPermissionEntities: [],
    filePermissionsUsersInfo: [],
    sharedViaFolders: {},
  },
};

export interface ShareState {
  /** The public link made last, until it was handed on. */
  readonly url: string;
  /** A copy of a file for another app or for printing. */
  readonly open: {
    /** Its path, with the name percent-encoded. */
    readonly url?: string;
    /** In place of a copy, the address from which a video streams. */
    readonly uri?: string;
    readonly in3rdPartyApp?: boolean | null;
    readonly mimeType?: string;
    /** The phone is full. */
    readonly error?: 'storage';
  };
}

export const share: ShareState = { url: '', open: { url: '', in3rdPartyApp: null } };

export interface PeopleWithAccessState {
  readonly item: Partial<SharedItemRecord>;
  readonly peopleWithAccessList: readonly PermissionUserRecord[];
  /** Kept until the accounts of their holders have arrived. */
  readonly usersWithPermissionEntities?: readonly PermissionRecord[];
  readonly errored: boolean;
}

export const peopleWithAccess: PeopleWithAccessState = { item: {}, peopleWithAccessList: [], errored: false };

/** The file of each permission that the change feed has told of. */
export const permissions = OrderedMap<string, { readonly id: string }>();

/** Somebody to share with. Only the users of the box have a `user_id`. */
export type SuggestionRecord =
  (UserRecord & { readonly showEmail?: undefined }) | (PhoneContactRecord & { readonly user_id?: undefined });

export interface ContactsSuggestionsState {
  readonly loaded: boolean;
  /** The users of the box, then the contacts. */
  readonly suggestions: readonly SuggestionRecord[];
  readonly deviceUsersInfo: readonly UserRecord[];
  readonly phoneContacts: readonly PhoneContactRecord[];
}

export const contactsSuggestions: ContactsSuggestionsState = {
  loaded: false,
  suggestions: [],
  deviceUsersInfo: [],
  phoneContacts: [],
};
