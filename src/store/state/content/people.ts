import type { UserRecord } from '../app/users';
import type { PermissionRecord } from './records';

/** One e-mail address of a phone contact. */
export interface PhoneContactRecord {
  readonly recordID?: string;
  readonly givenName?: string;
  readonly middleName?: string;
  readonly familyName?: string;
  readonly emailAddresses?: readonly { readonly email: string }[];
  readonly thumbnailPath?: string;
  readonly email: string;
  /** The contact has several addresses: the name alone does not tell them apart. */
  readonly showEmail?: boolean;
  readonly userFullName: string;
  readonly picture?: string;
}

/** A person with access to an item, and the right that gives it. */
export interface PermissionUserRecord extends UserRecord, PermissionRecord {
  /** Also a user of the selected box. */
  readonly isDeviceUser?: boolean;
  /** The right is being taken away. */
  readonly permissionRemoved?: boolean;
}

/** Somebody who asks for access to an album or a folder. */
export interface AccessRequestRecord {
  readonly requestorId: string;
  /** Where the owner answers. */
  readonly requestAccessUrl: string;
}

/** A pending invitation to the box. */
export interface InvitationRecord {
  readonly invitationId: string;
  readonly email: string;
}
