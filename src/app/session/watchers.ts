/*
 * Gathers the watchers of the session's modules, from signing in and choosing a box to token
 * renewal and logout, into one flat list. It holds no logic or state of its own: each watcher
 * brings its own trigger and worker from the module that defines it.
 */
import { watchPhoneStillBound } from './clientUnRegister';
import { onDeviceSwitchedWatcher } from './deviceSwitch';
import { watchLoginSuccess } from './loginSuccess';
import { watchLogout, watchLogoutClearState, watchOtherTabs, watchPicturesOutdated } from './logout';
import { watchForEveryDevicesRequest } from './routing';
import { watchDevicesReceived } from './selection';
import { watchAuth0LoginSuccess, watchLoginPressed, watchRequestRefreshSettings } from './signIn';
import { watchReadFailed } from './tryingAgain';
import { watchForcePersist } from './upkeep/forcePersist';
import { watchBoxRestarted, watchBoxSilent } from './upkeep/missingLists';
import {
  watchConnectedWithOldToken,
  watchForNewTokenRefreshed,
  watchForNewTokenRenewAllData,
  watchForRefreshTokenError,
  watchForUnauthorizedAndGetNewToken,
} from './upkeep/refreshToken';
import { upkeepWatchers } from './upkeep/upkeep';

/**
 * Importing a watcher is not enough; it has to stand in this list as well. watchForcePersist and
 * upkeepWatchers are lists themselves and are spread, so that each entry stays a single watcher.
 */
export const sessionWatchers = [
  watchLoginPressed,
  watchAuth0LoginSuccess,
  watchRequestRefreshSettings,
  watchReadFailed,
  watchBoxRestarted,
  watchBoxSilent,
  watchForUnauthorizedAndGetNewToken,
  watchConnectedWithOldToken,
  watchForRefreshTokenError,
  watchForNewTokenRefreshed,
  watchForNewTokenRenewAllData,
  watchForEveryDevicesRequest,
  watchDevicesReceived,
  watchLoginSuccess,
  onDeviceSwitchedWatcher,
  watchLogout,
  watchLogoutClearState,
  watchPhoneStillBound,
  watchOtherTabs,
  ...watchForcePersist,
  watchPicturesOutdated,
  ...upkeepWatchers,
];
