// Asking for the photos and the camera, and what to say when the phone refuses.
import { Linking } from 'react-native';
import { isAndroid, isAndroidSdk34OrAbove, isIOS } from '@/config/checks';
import { DEFAULT_APP_NAME } from '@/config/constants';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { onAppStateChange } from '@/platform/app-state';
import { permissions } from '@/platform/permissions';
import { keepBackupWish, takeBackupWish } from '@/storage/cameraBackup';
import { store } from '@/store/access';
import { getUserId } from '@/store/selectors';
import { showOpenAlert } from './alertQueue';
import { showAlert } from './showAlert';

/** Opens the first of the addresses that iOS takes. */
async function openOnIOS(address: string, ...others: readonly string[]): Promise<void> {
  if (!isIOS) return;
  try {
    if (await Linking.canOpenURL(address)) return void (await Linking.openURL(address));
  } catch {
    // Without another address the person stays where they are, and can still find the settings themselves.
  }
  const [next, ...rest] = others;
  if (next) await openOnIOS(next, ...rest);
}

const APP_PAGE = 'app-settings:';

export const openAppSettings = () => openOnIOS(APP_PAGE);

/** iOS may refuse all of its settings but the app's own page. */
export const openPhoneSettings = () => openOnIOS('App-Prefs:root', APP_PAGE);

/** Leads to the app's page in the phone's settings, on either system. */
export const goToSettings = () => (isIOS ? openAppSettings() : permissions.openSettings().catch(() => {}));

const alertRefused = (title: string, message: string, cancelable = true, action: () => unknown = goToSettings) =>
  showAlert({ title, message, approveLabel: t('go-to-settings'), action, cancelable });

export const showPhotosAlert = () =>
  alertRefused(
    t('photos-access-needed'),
    t(isAndroidSdk34OrAbove ? 'photos-access-needed-messaging-android-sdk-34' : 'photos-access-needed-messaging', {
      productName: DEFAULT_DEVICE_NAME,
    }),
  );

/** An iPhone ends the app when the person changes its access there, and the next start takes up the wish. */
async function allowPhotosInSettings(onAllowed: () => unknown) {
  await keepBackupWish(getUserId(store.getState()) ?? '');
  const stopListening = onAppStateChange(async (state) => {
    if (state !== 'active') return;
    stopListening();
    await takeBackupWish();
    if (await permissions.seesAllPhotos()) onAllowed();
  });
  return goToSettings();
}

interface PhotosWanted {
  readonly cancelable?: boolean;
  /** Who comes back from the settings with all photos allowed need not ask for the backup again. */
  readonly onAllowed: () => unknown;
}

/** Only the phone's settings can let the backup see the photos now. */
export const showPermissionsAlert = ({ cancelable, onAllowed }: PhotosWanted) =>
  alertRefused(
    t('photo-access-needed'),
    t(isAndroidSdk34OrAbove ? 'photo-access-needed-messaging-android-sdk-34' : 'photo-access-needed-messaging', {
      productName: DEFAULT_DEVICE_NAME,
    }),
    cancelable,
    () => allowPhotosInSettings(onAllowed),
  );

const showCameraAlert = () =>
  alertRefused(t('camera-access-needed'), t('camera-access-needed-messaging', { productName: DEFAULT_DEVICE_NAME }));

/** Without location access Android does not tell which Wi-Fi it is in. */
export const showLocationAlert = () => alertRefused(t('location-access-needed'), t('location-access-needed-softap'));

/** Whether the person lets the app ask for the places in their photos. Every way out of the alert answers. */
export const alertMediaLocationPermission = () =>
  new Promise<boolean>((resolve) => {
    const decline = () => resolve(false);
    showAlert({
      title: t('media-location'),
      message: t('media-location-messaging', { productName: DEFAULT_APP_NAME }),
      action: () => resolve(true),
      cancelAction: decline,
      actionDismiss: decline,
      actionDropped: decline,
      cancelable: true,
    });
  });

async function askForPlaces(): Promise<void> {
  const status = await permissions.check('media_location');
  if (status === 'restricted') return;
  if (status === 'authorized') return permissions.record('media_location', status);
  const isWanted = await alertMediaLocationPermission();
  await permissions.record('media_location', isWanted ? await permissions.request('media_location') : 'denied');
}

let asking: Promise<void> | undefined;

/**
 * Android strips the places from photos unless this is granted. Uploading goes on either way. Whoever needs to know
 * meanwhile waits for the same answer.
 */
export async function checkMediaLocationPermission(): Promise<void> {
  if (isIOS) return;
  if (asking) showOpenAlert();
  asking ??= askForPlaces().finally(() => {
    asking = undefined;
  });
  return asking;
}

interface PermissionStep {
  /** What the permission was needed for. */
  readonly onGranted: () => unknown;
  /** The person has just said no to the phone's question. They know, so by default nothing more is said. */
  readonly onRefused?: () => unknown;
  /** Said in place of the usual alert when only the phone's settings can help. */
  readonly photosAlert?: () => unknown;
  readonly cameraAlert?: () => unknown;
}

/** Lets the phone ask for its photos, whatever was answered before. */
export async function requestPhotos({ onGranted, onRefused, photosAlert = showPhotosAlert }: PermissionStep) {
  const person = getUserId(store.getState());
  const answer = await permissions.request('photo');
  // The phone's question outlives a sign-out, and what the photos were needed for does not.
  if (getUserId(store.getState()) !== person) return;
  if (answer === 'authorized') return onGranted();
  // Android leaves it undetermined where it has not shown its question.
  return isAndroid && answer === 'undetermined' ? photosAlert() : onRefused?.();
}

/** Lets whoever shows the app only some of their photos add others. The phone offers that whenever it is asked again. */
export async function offerMorePhotos(): Promise<void> {
  if (await permissions.seesAllPhotos()) return;
  if ((await permissions.check('photo')) === 'authorized') await permissions.request('photo');
}

/** Goes on once the app may read the phone's photos. */
export async function withPhotoPermission(step: PermissionStep): Promise<unknown> {
  const { onGranted, photosAlert = showPhotosAlert } = step;
  const status = await permissions.check('photo');
  if (status === 'authorized') return onGranted();
  return status === 'undetermined' ? requestPhotos(step) : photosAlert();
}

/** Goes on once the app may take a photo, which needs the camera and the phone's photos. */
export async function withCameraPermission(step: PermissionStep): Promise<unknown> {
  const { onGranted, onRefused, photosAlert = showPhotosAlert, cameraAlert = showCameraAlert } = step;
  const [camera, photo] = await Promise.all([permissions.check('camera'), permissions.check('photo')]);
  const isPhotoSettled = photo === 'authorized' || photo === 'denied';
  if (camera === 'authorized' && photo === 'authorized') return onGranted();
  if (isPhotoSettled && (camera === 'authorized' || camera === 'denied')) return cameraAlert();

  const hasCamera = (await permissions.request('camera')) === 'authorized';
  if (!isPhotoSettled || camera !== 'undetermined') return hasCamera ? requestPhotos(step) : cameraAlert();
  if (!hasCamera) return onRefused?.();
  return photo === 'authorized' ? onGranted() : photosAlert();
}
