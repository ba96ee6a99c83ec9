/*
 * Wraps each simulated call state in the event shape that listeners expect.
 */
import { onPhoneEvent } from '../simulatedPhone';
import type { OnCallStateChange } from './types';

export const onCallStateChange: OnCallStateChange = (listener) =>
  onPhoneEvent('call', (state) => listener({ data: { state } }));
