export interface Connection {
  /** "wifi", "cellular", "none", "unknown" or another kind of network that the phone names. */
  readonly type: string;
  /** The generation of a cellular network, such as "4g". */
  readonly effectiveType?: string;
}

export type GetConnection = () => Promise<Connection>;

/** Until the returned function is called. A phone also tells the connection of the moment, and some more than once. */
export type OnConnectionChange = (listener: (connection: Connection) => void) => () => void;
