// While the app is away, owners may let the person into a box, take theirs from them or hand one over.
import { delay, put, select, take } from 'typed-redux-saga';
import { getUserDevices } from '@/net/endpoints/cloud/registry';
import { getAppState } from '@/platform/app-state';
import { store } from '@/store/access';
import { network } from '@/store/actions/app/connection';
import { when } from '@/store/match';
import { hasErrored, hasSucceeded } from '@/store/requests/outcomes';
import { getCurrentDeviceID, getIsOnline, getSelectedDeviceConnectionType, hasApprovedDevice } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { accepts, every, first, untilReset } from '@/store/workflows/watch';
import { updateDevices } from '../connection/deviceList';
import { connectivityChanged } from '../connection/state';
import { loggedIn } from '../session/signIn';
import { DELAYED_LOGIN } from '../session/state';

/** In milliseconds. The network of a phone that wakes up may carry nothing for the first seconds. */
const BEFORE_TRIES = [0, 2000, 10_000];
/** By then a box at home has answered, or its address has been left (`startPing`). */
const ANSWER_AWAITED = 1500;

/** The app has been away since the boxes were read. */
let isOutdated = false;

const isReachedDirectly = () =>
  !['proxyURL', '', undefined].includes(getSelectedDeviceConnectionType(store.getState()));

/** A box that answers at home is there, also while its way to the relay is cut. */
const readBoxes: typeof getUserDevices = async (...call) => {
  const devices = await getUserDevices(...call);
  const selected = getCurrentDeviceID(store.getState());
  const isMissed = ({ deviceId, cloudConnected }: DeviceRecord) => deviceId === selected && !cloudConnected;
  if (!devices.some(isMissed) || !isReachedDirectly()) return devices;
  await new Promise((resolve) => setTimeout(resolve, ANSWER_AWAITED));
  if (!isReachedDirectly()) return devices;
  return devices.map((device) => (isMissed(device) ? { ...device, cloudConnected: true } : device));
};

function* readAgain() {
  for (const pause of BEFORE_TRIES) {
    yield* delay(pause);
    if (!isOutdated || getAppState() !== 'active' || !(yield* select(getIsOnline))) return;
    const wasLetIn = yield* select(hasApprovedDevice);
    isOutdated = false;
    const list = yield* updateDevices(readBoxes);
    isOutdated ||= hasErrored(list);
    // The update leads nowhere. Whoever is let in now, or waits again, is led on as after a sign-in.
    const hasChanged = wasLetIn !== (yield* select(hasApprovedDevice));
    if (hasSucceeded(list) && list.payload.length > 0 && hasChanged) yield* loggedIn(DELAYED_LOGIN);
  }
}

const inFront = when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload === 'active');

export const boxesAfterAbsenceWatchers = [
  every(
    when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload === 'background'),
    function* () {
      isOutdated = true;
    },
  ),
  // The phone may start the app for the backup, hours or days before anybody opens it, which then is no return.
  every(REHYDRATE.DONE, function* () {
    if (getAppState() !== 'background') return;
    isOutdated = true;
    yield* take(accepts(inFront));
    yield* put(network.requestInternetConnectivityInfo());
  }),
  // The phone tells its network on each return.
  first(connectivityChanged, untilReset(readAgain)),
];
