import type { FeelError, FeelSuccess, FeelTap } from './types';

const TWO_TAPS = [40, 100, 40];
const THREE_TAPS = [60, 100, 40, 80, 50];
const ONE_TAP = 10;

export const feelSuccess: FeelSuccess = async () => void navigator.vibrate?.(TWO_TAPS);

export const feelError: FeelError = async () => void navigator.vibrate?.(THREE_TAPS);

export const feelTap: FeelTap = async () => void navigator.vibrate?.(ONE_TAP);
