/** The state is 0 without a call, and above 0 while one rings or has been taken. */
export interface CallStateEvent {
  readonly data?: { readonly state?: number };
}

/** Tells when a telephone call begins or ends, until the returned function is called. */
export type OnCallStateChange = (listener: (event: CallStateEvent) => void) => () => void;
