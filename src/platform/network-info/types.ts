export interface Connection {
  /** "wifi", "cellular", "none", "unknown" or another kind of network that the phone names. */
  readonly type: string;
  /** The generation of a cellular network, such as "4g". */
  readonly effectiveType?: string;
}

export type GetConnectionInfo = () => Promise<Connection>;

/** The name of the Wi-Fi that the phone is in; `UNKNOWN_SSID` outside one, and where the app may not read it. */
export type GetSSID = () => Promise<string>;
export const UNKNOWN_SSID = '<unknown ssid>';

/** The phone's own address in its network; empty where it does not tell one. */
export type GetIPAddress = () => Promise<string>;

/** Until the returned function is called. A phone also tells the connection of the moment, and some more than once. */
export type OnConnectionChange = (listener: (connection: Connection) => void) => () => void;

/**
 * Sends all of the app's traffic over the Wi-Fi, or ends that. Android would otherwise pass over a Wi-Fi without
 * Internet, such as the box's own; iOS needs no telling.
 */
export type ForceWifiUsage = (isForced: boolean) => Promise<void>;
