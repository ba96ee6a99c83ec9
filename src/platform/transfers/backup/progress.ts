// How the backup stands, and when listeners hear of it: at once of a flag, and of the counts four times a second.
import { SYNCING_THUMBNAIL_ID } from '@/config/constants';
import type { PickerAsset } from '../../photo-library/types';
import type { BackupProgress } from '../types';
import type { Totals } from './stored';

const PACE = 250;

const AT_REST = {
  isPaused: false,
  isScanning: false,
  isCompleted: false,
  isDeviceSelected: false,
  isDeviceConnected: false,
  isDeviceOffline: false,
  isDeviceFull: false,
  isLowPowerMode: false,
  isAccessDenied: false,
  isRootNotFound: false,
};

export type Flags = typeof AT_REST;
export type Progress = ReturnType<typeof createProgress>;

const none = () => ({ images: 0, videos: 0 });
const kindOf = ({ isVideo }: PickerAsset) => (isVideo ? 'videos' : 'images');

export function createProgress(tell: (record: BackupProgress) => void) {
  let flags = AT_REST;
  let left = none();
  let done = none();
  let isResumed = false;
  let lastStored: string = SYNCING_THUMBNAIL_ID;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const read = (): Required<BackupProgress> => ({
    ...flags,
    IsPaused: flags.isPaused,
    ImagesLeft: left.images,
    ImagesTotal: left.images + done.images,
    VideosLeft: left.videos,
    VideosTotal: left.videos + done.videos,
    ThumbnailFileId: lastStored,
  });

  function hush() {
    clearTimeout(timer);
    timer = undefined;
  }

  function tellNow() {
    hush();
    tell(read());
  }

  function beginAnew() {
    [done, isResumed, lastStored] = [none(), false, SYNCING_THUMBNAIL_ID];
  }

  function set(changes: Partial<Flags>) {
    if (Object.entries(changes).every(([name, value]) => flags[name as keyof Flags] === value)) return;
    // A run that was only interrupted goes on counting, so that its bar does not fall back.
    if (flags.isCompleted && changes.isCompleted === false) beginAnew();
    flags = { ...flags, ...changes };
    tellNow();
  }

  function add(items: readonly PickerAsset[]) {
    for (const item of items) left[kindOf(item)]++;
  }

  return {
    read,
    set,
    hush,
    /** For another destination, or none: nothing that was known holds any more. */
    reset(kept: Partial<Flags>) {
      left = none();
      beginAnew();
      set({ ...AT_REST, ...kept });
    },
    /** Is told with the end of the scan. */
    count(missing: readonly PickerAsset[]) {
      left = none();
      add(missing);
    },
    add,
    totals: (): Totals => ({ images: left.images + done.images, videos: left.videos + done.videos }),
    /**
     * What an earlier start of the app has sent of these counts too, so that the bar does not fall back. Only the first run
     * is told: what a later one no longer finds may lie in a folder that was taken out of the backup.
     */
    resume({ images, videos }: Totals = none()) {
      if (!isResumed) done = { images: Math.max(0, images - left.images), videos: Math.max(0, videos - left.videos) };
      isResumed = true;
    },
    countStored(item: PickerAsset, remoteId = lastStored) {
      left[kindOf(item)]--;
      done[kindOf(item)]++;
      lastStored = remoteId;
      timer ??= setTimeout(tellNow, PACE);
    },
  };
}
