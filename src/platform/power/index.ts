import { addLowPowerModeListener, isLowPowerModeEnabledAsync } from 'expo-battery';
import type { Power } from './types';

export const power: Power = {
  isLowPowerMode: () => isLowPowerModeEnabledAsync(),
  onChange(listener) {
    const subscription = addLowPowerModeListener(({ lowPowerMode }) => listener(lowPowerMode));
    return () => subscription.remove();
  },
};
