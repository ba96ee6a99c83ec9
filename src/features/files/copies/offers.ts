// What every list and viewer needs to offer saving and sharing.
import { goToSettings, showPhotosAlert, withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { isIOS } from '@/config/checks';
import {
  androidSupportedFileExtentions,
  iOSAppleProRawExtension,
  iOSNewSupportedFileExtentions,
  iOSSupportedAudioCodec,
  iOSSupportedFileExtentions,
  iOSSupportedVideoCodecLevelOrLess,
} from '@/config/constants';
import { getIsHeicSupportedDevice, isDeviceSupportAppleProRAW } from '@/config/content/playback';
import { isAndroidVersion10orHigher } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { permissions } from '@/platform/permissions';
import { photoLibrary } from '@/platform/photo-library';
import { store } from '@/store/access';
import { detailView } from '@/store/actions/content/viewer';
import { typeFromMimeType } from '@/store/mediaKinds';
import type { FileRecord } from '@/store/state/content/records';
import { setSelectMode } from '../selectMode';

export const SAVE_TEXT = isIOS ? 'save-to-camera-roll' : 'save-to-device';

/**
 * All fields are optional, so that a record known only in part can be judged too.
 */
type Judged = Partial<Pick<FileRecord, 'extension' | 'mimeType' | 'video'>>;

/**
 * Expects the extension in lower case, as its caller passes it. A film must also pass on its codec
 * values, not just on its extension.
 */
function fitsIOS(extension: string, { video, mimeType }: Judged) {
  // The first list holds for all iPhones, while the other two count only if the device supports
  // them.
  const isKnown =
    iOSSupportedFileExtentions.includes(extension) ||
    (getIsHeicSupportedDevice() && iOSNewSupportedFileExtentions.includes(extension)) ||
    (isDeviceSupportAppleProRAW() && iOSAppleProRawExtension.includes(extension));
  // Without video details, or for QuickTime, the extension alone decides.
  if (!video || mimeType === 'video/quicktime') return isKnown;
  // A missing level becomes infinity, which is above any limit, so the film is refused.
  const { videoCodecLevel = Number.POSITIVE_INFINITY, audioCodec = '' } = video;
  return isKnown && videoCodecLevel <= iOSSupportedVideoCodecLevelOrLess && iOSSupportedAudioCodec.includes(audioCodec);
}

/** Whether the phone's library takes this file. One that cannot be judged is not taken. */
export async function getCanSaveToCameraRoll(file: Judged = {}): Promise<boolean> {
  const extension = file.extension?.toLowerCase() ?? '';
  if (isIOS) return fitsIOS(extension, file);
  if (androidSupportedFileExtentions.includes(extension)) return true;
  // Only the formats of the newer iOS list are left to ask about, and only from Android 10 on. A
  // phone that fails to answer counts as one that cannot.
  if (!isAndroidVersion10orHigher || !iOSNewSupportedFileExtentions.includes(extension)) return false;
  return photoLibrary.canEncodeHeic().catch(() => false);
}

/** Asks for the permission, then for the save. `isSelectMode` is that of a list of files, which the save ends. */
export async function onSaveToCameraRollUtil({ item, isSelectMode }: { item: FileRecord; isSelectMode?: boolean }) {
  // Serves both ways to a permission. The selection ends only here, so whoever refuses keeps the
  // files selected.
  const onGranted = () => {
    store.dispatch(detailView.onSaveToCameraRoll(item));
    if (isSelectMode) setSelectMode('files', false);
  };
  const ask = async () => {
    if (await permissions.mayAddPhotos()) return onGranted();
    return withPhotoPermission({ onGranted, onRefused: showPhotosAlert });
  };
  // Never rejects: a failure on the way gives false, and any other end undefined, so callers need
  // no catch.
  return ask().then(
    () => undefined,
    () => false,
  );
}

/**
 * Completes the text keys below, so both of them must exist with either ending.
 */
const SYSTEM = isIOS ? 'ios' : 'android';

/** Said to whoever opens a file in another app and has refused access. It names what the phone's settings call it. */
export const showOpenInAlert = () =>
  showAlert({
    title: t(`access-needed-to-open-in-${SYSTEM}`),
    message: t(`access-needed-to-open-in-messaging-${SYSTEM}`, { productName: DEFAULT_DEVICE_NAME }),
    approveLabel: t('go-to-settings'),
    action: goToSettings,
    cancelable: true,
  });

/**
 * Needs an entry for each kind that typeFromMimeType can return, since the lookup has no fallback.
 * Audio shares the label for files of no known kind.
 */
const SHARE_LABELS = {
  image: 'share-photo',
  video: 'share-video',
  folder: 'share-folder',
  audio: 'share-file',
} as const;

export function getShareButtonLabel(mimeType?: string) {
  const kind = typeFromMimeType(mimeType);
  return t(kind ? SHARE_LABELS[kind] : 'share-file');
}
