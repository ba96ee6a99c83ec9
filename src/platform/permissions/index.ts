import { getCameraPermissionsAsync, type PermissionResponse, requestCameraPermissionsAsync } from 'expo-image-picker';
import { type GranularPermission, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { Linking, PermissionsAndroid } from 'react-native';
import { phoneSystem } from '@/config/checks';
import { keyValue } from '../key-value';
import type { PermissionName, PermissionStatus, Permissions } from './types';

type Steps = Readonly<Record<'check' | 'request', () => Promise<PermissionStatus>>>;

function statusOf({ granted, status }: PermissionResponse): PermissionStatus {
  if (granted) return 'authorized';
  return status === 'undetermined' ? 'undetermined' : 'denied';
}

const keyOf = (name: PermissionName) => `permission_${name}`;

const MEDIA_LOCATION = 'android.permission.ACCESS_MEDIA_LOCATION';
/** iOS and Android before 10 give the places in photos along with the photos. */
const guardsPlaces = phoneSystem.apiLevel >= 29;
const ANSWERS = { granted: 'authorized', denied: 'denied', never_ask_again: 'restricted' } as const;

const mediaLocation: Steps = {
  async check() {
    if (!guardsPlaces || (await PermissionsAndroid.check(MEDIA_LOCATION))) return 'authorized';
    // Android only says yes or no. Whether it was ever asked is known from what the app has noted.
    const noted = await keyValue.get(keyOf('media_location'));
    if (!noted) return 'undetermined';
    return noted === 'restricted' ? 'restricted' : 'denied';
  },
  request: async () => (guardsPlaces ? ANSWERS[await PermissionsAndroid.request(MEDIA_LOCATION)] : 'authorized'),
};

const KINDS: GranularPermission[] = ['photo', 'video'];

const STEPS: Readonly<Record<PermissionName, Steps>> = {
  photo: {
    check: () => getPermissionsAsync(false, KINDS).then(statusOf),
    request: () => requestPermissionsAsync(false, KINDS).then(statusOf),
  },
  camera: {
    check: () => getCameraPermissionsAsync().then(statusOf),
    request: () => requestCameraPermissionsAsync().then(statusOf),
  },
  media_location: mediaLocation,
};

export const permissions: Permissions = {
  check: (name) => STEPS[name].check(),
  request: (name) => STEPS[name].request(),
  record: (name, status) => keyValue.set(keyOf(name), status),
  openSettings: () => Linking.openSettings(),
};
