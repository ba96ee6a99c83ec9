export interface UserMetadata {
  readonly first_name?: string;
  readonly last_name?: string;
  readonly profile_picture?: string;
  /** The address of the uploaded picture, or the picture itself as a data URL. */
  readonly profile_picture_data?: string;
  readonly time_zone_name?: string;
  /** The person agreed to the analytics of the product-improvement programme. */
  readonly client_pip_accepted?: boolean;
  readonly privacy_statement_version?: string;
  /** The data before the first change that the account service has not confirmed yet. */
  readonly metadata_snapshot?: UserMetadata;
}

/** A person as the account service and the identity service describe them. */
export interface UserRecord {
  readonly user_id?: string;
  readonly email?: string;
  readonly nickname?: string;
  readonly clientID?: string;
  readonly picture?: string;
  /** Invited by e-mail and without an account yet. */
  readonly isPreUser?: boolean;
  readonly userFullName?: string;
  readonly profile_image?: string;
  readonly user_metadata: UserMetadata;
}

/** A person's attachment to a box. */
export interface DeviceUserRecord {
  readonly userId: string;
  readonly status: 'APPROVED' | 'DENIED' | 'PENDING_APPROVAL';
  /** The owner of the box. */
  readonly adminFlag?: boolean;
}

/** A user of the box as the pages show them, with what is known of the account and the bytes used on the box. */
export type DeviceUser = DeviceUserRecord & Partial<UserRecord> & { readonly storageUsed?: number };
