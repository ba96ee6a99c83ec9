import { watchForcePersist } from './forcePersist';
import { watchForEveryDevicesRequest, watchLoginSuccess } from './loginSuccess';
import { watchLogout, watchOtherTabs, watchPicturesOutdated } from './logout';
import { watchForUnauthorizedAndGetNewToken } from './refreshToken';
import { watchAuth0LoginSuccess, watchLoginPressed } from './signIn';

export const sessionWatchers = [
  watchLoginPressed,
  watchAuth0LoginSuccess,
  watchForUnauthorizedAndGetNewToken,
  watchForEveryDevicesRequest,
  watchLoginSuccess,
  watchLogout,
  watchOtherTabs,
  ...watchForcePersist,
  watchPicturesOutdated,
];
