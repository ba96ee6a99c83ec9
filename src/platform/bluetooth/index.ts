/** The phone's radio, over which a new ulo box is set up. */
export interface Bluetooth {
  disconnect(peripheralId: string): Promise<void>;
}

/** The app sets up no box this way yet, so there is never a connection to end. */
export const bluetooth: Bluetooth = { disconnect: async () => {} };
