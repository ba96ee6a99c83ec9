import { getAndroidId, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { randomUUID } from 'expo-crypto';
import * as Phone from 'expo-device';
import { getLocales } from 'expo-localization';
import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from 'expo-secure-store';
import { Dimensions, PixelRatio, Platform } from 'react-native';
import type { Device } from './types';

const UNIQUE_ID = 'device-id';

/** iOS tells its own id only to those who wait, and a new one after every reinstallation. */
function keptId() {
  const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };
  try {
    const kept = getItem(UNIQUE_ID, options);
    if (kept) return kept;
    const made = randomUUID();
    setItem(UNIQUE_ID, made, options);
    return made;
  } catch {
    // An iPhone that was switched on may start the app before it is first unlocked, and keeps this closed until then.
    return '';
  }
}

let uniqueId = '';

const isIOS = Platform.OS === 'ios';

export const device: Device = {
  os: isIOS ? 'ios' : 'android',
  systemVersion: Phone.osVersion ?? '',
  apiLevel: Phone.platformApiLevel ?? 0,

  manufacturer: Phone.manufacturer ?? '',
  model: Phone.modelName ?? '',
  modelId: Phone.modelId ?? Phone.designName ?? '',
  name: Phone.deviceName ?? '',
  get uniqueId() {
    uniqueId ||= isIOS ? keptId() : getAndroidId();
    return uniqueId;
  },
  appVersion: nativeApplicationVersion,
  buildNumber: nativeBuildVersion,

  isTablet: Phone.deviceType === Phone.DeviceType.TABLET,
  get window() {
    const { width, height } = Dimensions.get('window');
    return { width, height };
  },
  get pixelRatio() {
    return PixelRatio.get();
  },
  get locale() {
    // Android adds the units and the first day of the week that somebody has chosen: "en-US-u-fw-mon-mu-fahrenhe".
    return (getLocales()[0]?.languageTag ?? '').replace(/-u-.*/, '');
  },
};
