import { onDeviceSwitchedWatcher } from './deviceSwitch';
import { watchForcePersist } from './forcePersist';
import { watchLoginSuccess } from './loginSuccess';
import { watchLogout, watchLogoutClearState, watchOtherTabs, watchPicturesOutdated } from './logout';
import {
  watchForNewTokenRefreshed,
  watchForNewTokenRenewAllData,
  watchForRefreshTokenError,
  watchForUnauthorizedAndGetNewToken,
} from './refreshToken';
import { watchForEveryDevicesRequest } from './routing';
import { watchAuth0LoginSuccess, watchLoginPressed, watchReadFailed, watchRequestRefreshSettings } from './signIn';
import { upkeepWatchers } from './upkeep';

export const sessionWatchers = [
  watchLoginPressed,
  watchAuth0LoginSuccess,
  watchRequestRefreshSettings,
  watchReadFailed,
  watchForUnauthorizedAndGetNewToken,
  watchForRefreshTokenError,
  watchForNewTokenRefreshed,
  watchForNewTokenRenewAllData,
  watchForEveryDevicesRequest,
  watchLoginSuccess,
  onDeviceSwitchedWatcher,
  watchLogout,
  watchLogoutClearState,
  watchOtherTabs,
  ...watchForcePersist,
  watchPicturesOutdated,
  ...upkeepWatchers,
];
