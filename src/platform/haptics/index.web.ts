import type { FeelSuccess } from './types';

const TWO_TAPS = [40, 100, 40];

export const feelSuccess: FeelSuccess = async () => void navigator.vibrate?.(TWO_TAPS);
