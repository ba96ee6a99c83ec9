import { onPhoneChange, readPhone, writePhone } from '../simulatedPhone';
import type { Casting } from './types';

/** The simulator plays the television. */
export const casting: Casting = {
  getCastState: async () => readPhone('castState') ?? 'NoDevicesAvailable',
  onCastStateChange: (listener) => onPhoneChange('castState', listener),
  endSession: async () => writePhone('castState', 'NotConnected'),
};
