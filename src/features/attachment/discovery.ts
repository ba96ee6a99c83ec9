// The registry knows which boxes share the phone's network. Only a box itself tells its codes.
import { all, call, delay, put, select } from 'typed-redux-saga';
import { MAX_PING_DEVICES, SORELO_DISCOVERY_FLAG, SUPPORTED_DEVICE_TYPES } from '@/config/constants';
import { getLocalDevices, localPingDevice } from '@/net/endpoints/cloud/attachment';
import { softApLogsPrepareAndSend } from '@/net/logs/records';
import { onBoarding } from '@/store/actions/box/onboarding';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getDeviceServiceCredentials, getDevices } from '@/store/selectors';
import type { LocalDeviceRecord } from '@/store/state/box/onboarding';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { guarded, latest, untilReset } from '@/store/workflows/watch';
import { listedIn } from './state';

const { GET_LOCAL_DEVICES: LIST, PING_LOCAL_DEVICE: PING } = ONBOARDING;
const SETTLE_TIME = 3500;
const MODELS: readonly unknown[] = SUPPORTED_DEVICE_TYPES;

/** Nothing for a box without an address: the ping carries the token, and must not go to just any host. */
export function addressOf({ network }: LocalDeviceRecord): string | undefined {
  if (network?.internalURL === 'http://') return undefined;
  return network?.internalURL || (network?.localIpAddress ? `http://${network.localIpAddress}` : undefined);
}

function* pingIndividualDevices(devices: readonly LocalDeviceRecord[], token: string) {
  const addresses = devices.flatMap((device) => addressOf(device) ?? []).slice(0, MAX_PING_DEVICES);
  const ping = (address: string, index: number) =>
    requestSequence([localPingDevice, address, token, PING], { activity: PING, path: `${PING}_${index}` });
  yield* all(addresses.map((address, index) => call(ping, address, index)));
}

function* search() {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const outcome = yield* requestSequence([getLocalDevices, deviceUrl, idToken, LIST], { activity: LIST, path: LIST });
  if (wasCancelled(outcome)) return;
  const listed = hasSucceeded(outcome) && listedIn(outcome.payload);
  if (!listed) return softApLogsPrepareAndSend('localDiscoveryResultsFailed', { error: outcome.payload });

  const own = (yield* select(getDevices)).map(({ deviceId }) => deviceId);
  const ofEdition = listed.filter(({ type }) => MODELS.includes(type));
  const unknown = ofEdition.filter(({ deviceId }) => !own.includes(deviceId));
  softApLogsPrepareAndSend('localDiscoveryResults', {
    allDevicesLength: listed.length,
    familySpecificDevicesLength: ofEdition.length,
    filteredDevicesLength: unknown.length,
  });
  yield* pingIndividualDevices(unknown, idToken);
}

function* getLocalDevicesFromNetwork({ payload: isRetry = false }: { readonly payload?: boolean }) {
  if (!SORELO_DISCOVERY_FLAG) return;
  // Also a search that has thrown comes to its end, or the screen would wait for ever.
  yield* guarded(search)();
  yield* delay(SETTLE_TIME);
  yield* put(onBoarding.onGetLocalDevicesDone(isRetry));
}

/** The end of a second search opens the code entry, which must not happen to somebody who has signed out. */
export const watchStartLocalDevicesDiscovery = latest(LIST, untilReset(getLocalDevicesFromNetwork));
