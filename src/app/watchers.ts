import {
  watchMediaRequestErred,
  watchOlderMediaRequestErred,
  watchRefreshMedia,
  watchSrollThreshholdReachedMediaBottom,
} from '@/features/timeline/workflows';
import { watchAndroidBackButtonPressed } from '@/navigation/backButton';
import { watchSignedOutRoute, watchStartRoute } from '@/navigation/startRoute';
import type { Workflow } from '@/store/workflows/watch';
import { watchConnectionChanged, watchConnectionRequested } from './connection/workflows';
import { watchForEveryDevicesRequest } from './session/devicesRoute';
import { watchForcePersist } from './session/forcePersist';
import { watchLoginSuccess } from './session/loginSuccess';
import { watchLogout, watchPicturesOutdated } from './session/logout';
import { watchForUnauthorizedAndGetNewToken } from './session/refreshToken';
import { watchAuth0LoginSuccess, watchLoginPressed } from './session/signIn';
import { watchEULAAgreement } from './start/licence';

/** Every watcher of the app, started once, in this order: of two that take the same action the earlier has it first. */
export const watchers: readonly Workflow[] = [
  watchEULAAgreement,
  watchConnectionRequested,
  watchConnectionChanged,
  watchLoginPressed,
  watchAuth0LoginSuccess,
  watchForUnauthorizedAndGetNewToken,
  watchForEveryDevicesRequest,
  watchLoginSuccess,
  watchLogout,
  ...watchForcePersist,
  watchPicturesOutdated,
  watchStartRoute,
  watchSignedOutRoute,
  watchAndroidBackButtonPressed,
  watchRefreshMedia,
  watchSrollThreshholdReachedMediaBottom,
  watchMediaRequestErred,
  watchOlderMediaRequestErred,
];
