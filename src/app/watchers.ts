import { watchEndOfLife } from '@/features/remoteConfig/endOfLife/workflows';
import { watchRemoteMessage } from '@/features/remoteConfig/message/workflows';
import { watchCheckAppUpdateAvailable } from '@/features/remoteConfig/update/workflows';
import {
  watchMediaRequestErred,
  watchOlderMediaRequestErred,
  watchRefreshMedia,
  watchSrollThreshholdReachedMediaBottom,
} from '@/features/timeline/workflows';
import { watchAndroidBackButtonPressed } from '@/navigation/backButton';
import { watchSignedOutRoute, watchStartRoute } from '@/navigation/startRoute';
import type { Workflow } from '@/store/workflows/watch';
import { watchAppearance } from './appearance/watchAppearance';
import { watchConnectionChanged, watchConnectionRequested } from './connection/workflows';
import { watchLanguageRestored, watchSetAppLanguage } from './language/workflows';
import { watchForEveryDevicesRequest } from './session/devicesRoute';
import { watchForcePersist } from './session/forcePersist';
import { watchLoginSuccess } from './session/loginSuccess';
import { watchLogout, watchPicturesOutdated } from './session/logout';
import { watchForUnauthorizedAndGetNewToken } from './session/refreshToken';
import { watchAuth0LoginSuccess, watchLoginPressed } from './session/signIn';
import { watchEULAAgreement } from './start/licence';
import { watchConnectionChangedContext, watchDeviceSwitchedContext } from './start/serviceUrls';

/** Every watcher of the app, started once, in this order: of two that take the same action the earlier has it first. */
export const watchers: readonly Workflow[] = [
  watchEULAAgreement,
  watchAppearance,
  watchSetAppLanguage,
  watchLanguageRestored,
  watchConnectionRequested,
  watchConnectionChanged,
  watchConnectionChangedContext,
  watchDeviceSwitchedContext,
  watchCheckAppUpdateAvailable,
  ...watchEndOfLife,
  ...watchRemoteMessage,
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
