import type { Biometrics } from './types';

/** The phone's build does not reach the sensor yet, so only the passcode unlocks it. */
export const biometrics: Biometrics = {
  isAvailable: async () => false,
  authenticate: async () => false,
};
