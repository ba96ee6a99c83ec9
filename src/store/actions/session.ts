/*
 * Builds the actions for signing in, signing out and renewing the token.
 */
import { SESSION } from '../types/session';
import { action } from './action';

export const session = {
  onInitDeviceNotCloudConnected: () => action(SESSION.INIT_DEVICE_NOT_CLOUD_CONNECTED),
  /** Opens the hosted sign-in page. */
  onLoginPressed: () => action(SESSION.LOGIN_PRESSED),
  onLogout: () => action(SESSION.LOGOUT),
  onLogoutClearState: () => action(SESSION.LOGOUT_CLEAR_STATE),
  // The path and operation travel in `meta`, apart from the payload, and may be left out.
  onRefreshToken: (payload?: unknown, meta?: { path: string; operation?: string }) =>
    action(SESSION.REFRESH_TOKEN, payload, meta),
};
