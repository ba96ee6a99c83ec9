/*
 * Builds the actions about how the phone reaches the box and about changes of the phone's call
 * state. An address travels as one object, so its URL, kind and network name arrive together.
 */
import type { ConnectionType } from '@/config/constants';
import type { CallStateEvent } from '@/platform/call-state/types';
import { NETWORK, TELEPHONY } from '../../types/app/connection';
import { action } from '../action';

interface DeviceAddress {
  readonly currentUrl: string;
  readonly urlType: ConnectionType;
  readonly internalNetworkSSID: string;
}

export const network = {
  // Has the same payload as `onSwitchDeviceToProxy`; handlers can tell the two apart only by type.
  onUpdateDeviceUrl: (address: DeviceAddress) => action(NETWORK.UPDATE_DEVICE_URL, address),
  // Carries the failed pings too, with `isPingDeviceSuccessful` false.
  onUrlTypePingDone: (result: { urlType: ConnectionType; isPingDeviceSuccessful: boolean }) =>
    action(NETWORK.URL_TYPE_PING_DONE, result),
  onSwitchDeviceToProxy: (address: DeviceAddress) => action(NETWORK.SWITCH_TO_PROXY_DEVICE_URL, address),
  pingDeviceConnection: () => action(NETWORK.START_DEVICE_PING),
  requestInternetConnectivityInfo: () => action(NETWORK.CONNECTIVITY_REQUEST),
};

export const telephony = {
  onTelephonyChanged: (event: CallStateEvent) => action(TELEPHONY.LISTEN_CALL_STATE, event),
};
