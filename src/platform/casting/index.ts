import type { Casting } from './types';

/** The phone's build cannot cast yet, so it finds no television. */
export const casting: Casting = {
  getCastState: async () => 'NoDevicesAvailable',
  onCastStateChange: () => () => {},
  endSession: async () => {},
};
