import { onPhoneChange, readPhone } from '../simulatedPhone';
import type { Power } from './types';

/** A browser does not tell a page that power is being saved, so the simulator plays the phone. */
export const power: Power = {
  isLowPowerMode: async () => !!readPhone('isLowPowerMode'),
  onChange: (listener) => onPhoneChange('isLowPowerMode', listener),
};
