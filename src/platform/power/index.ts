import { addBatteryStateListener, addLowPowerModeListener, BatteryState, getPowerStateAsync } from 'expo-battery';
import { isIOS } from '@/config/checks';
import type { Power } from './types';

const ENOUGH = 0.2;

/** Android saves power for as long as the person wants it to, with some makers also while the phone is plugged in. */
async function isLowPowerMode() {
  const { batteryLevel, batteryState, lowPowerMode } = await getPowerStateAsync();
  return lowPowerMode && (isIOS || (batteryState === BatteryState.UNPLUGGED && batteryLevel < ENOUGH));
}

export const power: Power = {
  isLowPowerMode,
  onChange(listener) {
    let latest = isLowPowerMode();
    /** Android tells of its battery all the time, and few of these events change anything here. */
    async function look() {
      const before = latest;
      latest = isLowPowerMode();
      const now = await latest;
      if (now !== (await before)) listener(now);
    }
    const subscriptions = [addLowPowerModeListener(look), addBatteryStateListener(look)];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  },
};
