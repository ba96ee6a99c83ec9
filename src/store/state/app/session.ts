import { LOGGED_OUT } from '@/config/constants';
import type { DeviceRecord } from '../box/devices';
import type { UserRecord } from './users';

/**
 * What the sign-in page, the sign-up page and the refresh of a token yield: two tokens, each under the identity provider's
 * name and under the session's. Every call carries the `id_token`.
 */
export interface Credentials {
  readonly accessToken: string;
  readonly refreshToken: string;
  readonly id_token: string;
  readonly refresh_token: string;
}

export interface TokenSet {
  readonly idToken?: string;
  readonly refreshToken?: string;
  /** Seconds since the epoch after which the token counts as expired, ten minutes before it is. */
  readonly expiresIn?: number;
}

/** The signed-in person. */
export interface SessionUser extends UserRecord {
  /** The country, by its English name. */
  readonly region?: string;
  /** The offset of the person's time zone, such as "+02:00". */
  readonly timeZoneGMT?: string;
  /** A change of the account is on its way. */
  readonly processing?: boolean;
}

export interface SessionState {
  readonly currentDeviceID: string;
  readonly devices: readonly DeviceRecord[];
  /** `LOGGED_OUT`, or an id that is fresh at each sign-in. */
  readonly sessionId: string;
  /** The person is signing out. What is stored already says that nobody is signed in. */
  readonly isEnding?: boolean;
  readonly user: SessionUser;
  readonly token?: TokenSet;
  /** The day on which the person was last asked to allow notifications, as "YYYY-MM-DD". */
  readonly notificationPermissionShownDate?: string;
}

export const session: SessionState = {
  currentDeviceID: '',
  devices: [],
  sessionId: LOGGED_OUT,
  user: { user_metadata: {} },
};

export interface CreateAccountState {
  /** The new account, which becomes the session once it has a first name. */
  readonly preSession: Credentials | null;
  /** The name is being saved. False after a refusal, and null again once the account has it. */
  readonly updatingUserRequest: boolean | null;
}

export const createAccountA0: CreateAccountState = { preSession: null, updatingUserRequest: null };
