/** Whether the cloud is asked for the boxes on the phone's network. */
export const SORELO_DISCOVERY_FLAG: boolean = true;
export const MAX_PING_DEVICES = 100;

// In milliseconds.
export const TIMEOUT_BEFORE_LOCAL_DISCOVERY = 15_000;
export const TIMEOUT_FOR_LOCAL_DISCOVERY = 10_000;
