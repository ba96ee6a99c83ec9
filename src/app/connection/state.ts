import { OFFLINE_CONNECTIONS } from '@/config/constants';
import type { RequestMeta } from '@/store/actions/app/requests';
import { on, reducer } from '@/store/reducer';
import { connectivityChanged } from '@/store/requests/outcomes';
import {
  type ConnectionInfoState,
  type NetworkState,
  network as noAddress,
  connectionInfo as notYetKnown,
} from '@/store/state/app/connection';
import { NETWORK } from '@/store/types/app/connection';
import { REHYDRATE, SESSION } from '@/store/types/app/session';

/** Whether an answer is a list of the person's boxes. The one that only brings the stored list up to date has a path of its own. */
export const isDeviceList = ({ meta }: { readonly meta?: RequestMeta }) =>
  meta?.path === 'devices' || meta?.activity === SESSION.UPDATE_DEVICE;

export const checkIsOnline = (connectionType: string) => !OFFLINE_CONNECTIONS.includes(connectionType);

/** The network that the phone is on. */
export const connectionInfo = reducer<ConnectionInfoState>(
  notYetKnown,
  // What was stored tells of the network in which the app was closed.
  on(REHYDRATE.DONE, () => notYetKnown),
  on(connectivityChanged, (_, { payload }) => ({
    connectionType: payload.type,
    effectiveConnectionType: payload.effectiveType ?? 'unknown',
    isOnline: checkIsOnline(payload.type),
  })),
);

/** The address at which the box is called, and which of its addresses answered their last ping. */
export const network = reducer<NetworkState>(
  noAddress,
  // The box may have moved while the app was closed, so no address is known to answer.
  on(REHYDRATE.DONE, (state) => ({ ...state, availableDeviceUrlTypes: noAddress.availableDeviceUrlTypes })),
  on(NETWORK.URL_TYPE_PING_DONE, (state, { payload: { urlType, isPingDeviceSuccessful } }) => ({
    ...state,
    availableDeviceUrlTypes: { ...state.availableDeviceUrlTypes, [urlType]: isPingDeviceSuccessful },
  })),
  on(NETWORK.UPDATE_DEVICE_URL, (state, { payload: { currentUrl, urlType, internalNetworkSSID } }) => ({
    ...state,
    currentDeviceUrl: currentUrl,
    urlType,
    internalNetworkSSID,
  })),
  on(NETWORK.SWITCH_TO_PROXY_DEVICE_URL, (state, { payload: { currentUrl, urlType } }) => ({
    ...state,
    currentDeviceUrl: currentUrl,
    urlType,
    internalNetworkSSID: '',
  })),
  on(SESSION.LOGOUT, () => noAddress),
);
