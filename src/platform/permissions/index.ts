import { getPermissionsAsync as checkContacts, requestPermissionsAsync as requestContacts } from 'expo-contacts';
import { getCameraPermissionsAsync, type PermissionResponse, requestCameraPermissionsAsync } from 'expo-image-picker';
import {
  getForegroundPermissionsAsync,
  type LocationPermissionResponse,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import {
  type GranularPermission,
  getPermissionsAsync,
  presentPermissionsPicker,
  requestPermissionsAsync,
} from 'expo-media-library';
import { Linking, type Permission, PermissionsAndroid } from 'react-native';
import { isIOS, phoneSystem } from '@/config/checks';
import { inOrderOfCalls } from '../inOrderOfCalls';
import { keyValue } from '../key-value';
import type { PermissionName, PermissionStatus, Permissions } from './types';

type Steps = Readonly<Record<'check' | 'request', () => Promise<PermissionStatus>>>;

function statusOf({ granted, status }: PermissionResponse): PermissionStatus {
  if (granted) return 'authorized';
  return status === 'undetermined' ? 'undetermined' : 'denied';
}

/** A rough place is not enough: with it no phone tells the name of the Wi-Fi, nor Android of boxes nearby. */
const isRough = ({ granted, android, ios }: LocationPermissionResponse) =>
  granted && (android?.accuracy === 'coarse' || ios?.accuracy === 'reduced');

function locationStatusOf(response: LocationPermissionResponse): PermissionStatus {
  if (isRough(response)) return 'denied';
  return response.granted || response.canAskAgain ? statusOf(response) : 'restricted';
}

/** Android asks whoever gave a rough place once more for the exact one, and does not tell when it no longer does. */
async function requestLocation(): Promise<PermissionStatus> {
  const before = await getForegroundPermissionsAsync();
  const answer = await requestForegroundPermissionsAsync();
  return isRough(before) && isRough(answer) ? 'restricted' : locationStatusOf(answer);
}

const keyOf = (name: PermissionName) => `permission_${name}`;

const ANSWERS = { granted: 'authorized', denied: 'denied', never_ask_again: 'restricted' } as const;

/** A permission that Android has known since an API level. Before that, and on iOS, there is nothing to ask for here. */
function androidSteps(name: PermissionName, permission: Permission, since: number): Steps {
  const isGuarded = phoneSystem.apiLevel >= since;
  return {
    async check() {
      if (!isGuarded || (await PermissionsAndroid.check(permission))) return 'authorized';
      // Android only says yes or no. Whether it was ever asked is known from what the app has noted.
      const noted = await keyValue.get(keyOf(name));
      if (!noted) return 'undetermined';
      return noted === 'restricted' ? 'restricted' : 'denied';
    },
    request: async () => (isGuarded ? ANSWERS[await PermissionsAndroid.request(permission)] : 'authorized'),
  };
}

const KINDS: GranularPermission[] = ['photo', 'video'];

/** Whoever shows the app only some photos can add others: Android offers that when it is asked, an iPhone only so. */
async function requestPhotos(): Promise<PermissionStatus> {
  const { accessPrivileges } = await getPermissionsAsync(false, KINDS);
  if (isIOS && accessPrivileges === 'limited') await presentPermissionsPicker();
  return requestPermissionsAsync(false, KINDS).then(statusOf);
}

const STEPS: Readonly<Record<PermissionName, Steps>> = {
  photo: {
    check: () => getPermissionsAsync(false, KINDS).then(statusOf),
    request: requestPhotos,
  },
  camera: {
    // Whoever has allowed it "only this time" counts as having said no the next time, and is to be asked again.
    async check() {
      const { granted, canAskAgain } = await getCameraPermissionsAsync();
      if (granted) return 'authorized';
      return canAskAgain ? 'undetermined' : 'denied';
    },
    request: () => requestCameraPermissionsAsync().then(statusOf),
  },
  contacts: {
    check: () => checkContacts().then(statusOf),
    request: () => requestContacts().then(statusOf),
  },
  media_location: androidSteps('media_location', 'android.permission.ACCESS_MEDIA_LOCATION', 29),
  location: {
    check: () => getForegroundPermissionsAsync().then(locationStatusOf),
    request: requestLocation,
  },
  // iOS asks when Bluetooth is started.
  bluetooth_connect: androidSteps('bluetooth_connect', 'android.permission.BLUETOOTH_CONNECT', 31),
  bluetooth_scan: androidSteps('bluetooth_scan', 'android.permission.BLUETOOTH_SCAN', 31),
  // iOS is asked by the push service.
  notification: androidSteps('notification', 'android.permission.POST_NOTIFICATIONS', 33),
};

const ask: Permissions['request'] = (name) => STEPS[name].request();
const askInTurn = inOrderOfCalls()(ask);

export const permissions: Permissions = {
  check: (name) => STEPS[name].check(),
  async seesAllPhotos() {
    const { granted, accessPrivileges } = await getPermissionsAsync(false, KINDS);
    return granted && accessPrivileges !== 'limited';
  },
  mayAddPhotos: async () => isIOS && (await getPermissionsAsync(true)).granted,
  // Android tells an answer only to whoever has asked last. Anybody before, and all whom they keep waiting, would hear none.
  request: isIOS ? ask : askInTurn,
  record: (name, status) => keyValue.set(keyOf(name), status).catch(() => {}),
  openSettings: () => Linking.openSettings(),
};
