import { readPhone } from '../simulatedPhone';
import type { Biometrics } from './types';

/** A browser has no sensor unless the simulator gives it one. */
export const biometrics: Biometrics = {
  isAvailable: async () => (readPhone('sensor') ?? 'none') !== 'none',
  authenticate: async () => readPhone('sensor') === 'recognises',
};
