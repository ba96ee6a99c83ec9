import { delay, put, select, spawn } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { IS_FORCE_UPDATE_ON, IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { crashReporterConfig } from '@/features/diagnostics/workflows';
import { getPopUpsJson } from '@/features/remoteConfig/files';
import { getAppThemeConfig } from '@/features/remoteConfig/season/workflows';
import { checkAppForUpdates } from '@/features/remoteConfig/update/workflows';
import { pullNewestMedia } from '@/features/timeline/workflows';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentDeviceObject } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';
import { guarded, latest, throttled, type Workflow } from '@/store/workflows/watch';
import { chooseDeviceAddress } from '../connection/addressChoice';
import { checkConfigURLExpiration } from '../start/serviceUrls';

const start = (step: Workflow) => spawn(guarded(step));

const listed = succeeded<DeviceRecord[]>({ path: 'devices' });

/** A list of boxes has come, or a box that the list called offline has answered after all. */
const mayBeReachable: typeof listed = {
  types: [...listed.types, SESSION.DEVICE_PINGED_ONLINE],
  test: (action, state) => !listed.types.includes(action.type) || listed.test(action, state),
};

/** Starts the services of a signed-in person once their box can be reached. What can wait does, to spread the load. */
export const watchLoginSuccess = throttled(250, mayBeReachable, function* () {
  const { attachedStatus, cloudConnected } = yield* select(getCurrentDeviceObject);
  if (attachedStatus !== 'APPROVED' || !cloudConnected) return;
  yield* put(settingsActions.onAppLaunched());
  yield* start(crashReporterConfig);
  if (IS_FORCE_UPDATE_ON) yield* start(checkAppForUpdates);
  yield* start(chooseDeviceAddress);
  yield* start(pullNewestMedia);
  if (!IS_PVO) yield* start(getAppThemeConfig);
  yield* delay(2000);
  yield* start(checkConfigURLExpiration);
  yield* delay(isIOS ? 11_000 : 8_000);
  if (!IS_PVO) yield* start(getPopUpsJson);
});

/** Someone who has just signed in goes on into the app when one of their boxes is theirs to use. */
export const watchForEveryDevicesRequest = latest(
  succeeded<DeviceRecord[]>({ path: 'devices' }),
  function* ({ payload }) {
    const hasBox = payload.some(({ attachedStatus }) => attachedStatus === 'APPROVED');
    if (hasBox && getCurrentScene() === sceneKeys.landing) navToScene(sceneKeys.activity);
  },
);
