import type { ConnectionType } from '@/config/constants';

export interface ConnectionInfoState {
  /** As the phone reports it: "wifi", "cellular", "none", "unknown" or another kind. */
  readonly connectionType: string | null;
  readonly effectiveConnectionType: string | null;
  readonly isOnline: boolean;
}

export const connectionInfo: ConnectionInfoState = {
  connectionType: null,
  effectiveConnectionType: null,
  isOnline: true,
};

export interface NetworkState {
  /** Did the last ping of that kind of address reach the box? */
  readonly availableDeviceUrlTypes: Readonly<Record<ConnectionType, boolean>>;
  readonly currentDeviceUrl: string | null;
  readonly urlType: ConnectionType | '';
  /** The home network on which a local address was chosen. */
  readonly internalNetworkSSID: string | null;
}

export const network: NetworkState = {
  availableDeviceUrlTypes: { proxyURL: true, internalDNSName: false, internalURL: false, portForwardURL: false },
  currentDeviceUrl: null,
  urlType: '',
  internalNetworkSSID: null,
};
