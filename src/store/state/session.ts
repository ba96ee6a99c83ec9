export interface DeviceNetwork {
  readonly proxyURL?: string;
  readonly internalURL?: string;
  readonly internalDNSName?: string;
  readonly portForwardURL?: string;
  readonly localIpAddress?: string;
  readonly lastSSID?: string;
}

/** A box of the signed-in user, as the device registry describes it. */
export interface DeviceRecord {
  readonly deviceId: string;
  readonly name: string;
  readonly type: string;
  /** The number of `type` in `NAS_DEVICE_TYPE`. */
  readonly ENUM_DEVICE_TYPE?: number;
  readonly apiVersion?: string;
  readonly firmware?: { readonly wiri?: string };
  readonly attachedStatus: 'APPROVED' | 'PENDING_APPROVAL';
  readonly ownerAccess?: boolean;
  readonly cloudConnected?: boolean;
  readonly network: DeviceNetwork;
}

export interface UserMetadata {
  readonly first_name?: string;
  readonly last_name?: string;
  readonly time_zone_name?: string;
}

export interface UserRecord {
  readonly user_id?: string;
  readonly email?: string;
  readonly nickname?: string;
  readonly user_metadata: UserMetadata;
}

export interface TokenSet {
  /** The bearer token of every call. */
  readonly idToken?: string;
  readonly refreshToken?: string;
  /** Seconds since the epoch after which the token counts as expired, ten minutes before it is. */
  readonly expiresIn?: number;
}

export const LOGGED_OUT = 'LOGGED_OUT';

export interface SessionState {
  readonly currentDeviceID: string;
  readonly devices: readonly DeviceRecord[];
  /** `LOGGED_OUT`, or an id that is fresh at each sign-in. */
  readonly sessionId: string;
  readonly user: UserRecord;
  readonly token?: TokenSet;
}

export const session: SessionState = {
  currentDeviceID: '',
  devices: [],
  sessionId: LOGGED_OUT,
  user: { user_metadata: {} },
};

/** The addresses of the cloud services, received from the configuration service. */
export interface ServiceUrls {
  readonly accessRequestsUrl?: string;
  readonly appCatalogUrl?: string;
  readonly auth?: string;
  readonly authCloud?: string;
  readonly authRedirectUrl?: string;
  readonly client?: string;
  readonly config?: string;
  readonly device?: string;
  readonly deviceNetwork?: string;
  readonly ota?: string;
  readonly productServiceUrl?: string;
  readonly share?: string;
  readonly sharedFiles?: string;
  readonly sumoLogicUrl?: string;
  readonly webViewUrl?: string;
  /** Milliseconds since the epoch after which the map is stale. */
  readonly expirationTime?: number;
}

export const context: ServiceUrls = {};
