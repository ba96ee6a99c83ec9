export type PermissionName =
  | 'photo'
  | 'camera'
  | 'contacts'
  | 'media_location'
  | 'notification'
  | 'location'
  | 'bluetooth_connect'
  | 'bluetooth_scan';

/** A permission that was never asked for is "undetermined"; for a "restricted" one the phone will not ask again. */
export type PermissionStatus = 'authorized' | 'denied' | 'restricted' | 'undetermined';

export interface Permissions {
  check(name: PermissionName): Promise<PermissionStatus>;
  /** "photo" is also authorized when the person has given access to only some of them. */
  seesAllPhotos(): Promise<boolean>;
  /** An iPhone can let an app add photos and see none, for which "photo" is denied. */
  mayAddPhotos(): Promise<boolean>;
  /** Lets the phone ask the person, if it still may. */
  request(name: PermissionName): Promise<PermissionStatus>;
  /** Notes an answer that the phone does not keep itself. It grants nothing. */
  record(name: PermissionName, status: PermissionStatus): Promise<void>;
  /** The app's page in the phone's settings. */
  openSettings(): Promise<void>;
}
