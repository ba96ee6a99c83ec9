// From which box an item comes, and how to reach it and its content there.
import { createSelector } from 'reselect';
import type { ThumbnailSize } from '@/config/constants';
import { getCurrentDeviceID, getDevices } from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getDeviceUri } from './binder';
import * as bound from './bound';

/** Only the record of an item that somebody else shares names its box, and the way there. */
export type Placed = Partial<Pick<FileRecord, 'deviceId' | 'network'>>;

/** The box of an item. Its address is empty while that is not known. */
export const getBoxOf = createSelector(
  [getCurrentDeviceID, getDeviceUri],
  (selectedId, selectedUrl = '') =>
    ({ deviceId, network }: Placed) => {
      const isSelected = !network && (!deviceId || deviceId === selectedId);
      return isSelected
        ? { isSelected, id: selectedId, url: selectedUrl }
        : { isSelected, id: deviceId, url: network?.proxyURL ?? '' };
    },
);

/** Empty for a box that the person does not use: nobody tells its name. */
export function getBoxNameOf(state: RootState, item: Placed): string {
  const { id } = getBoxOf(state)(item);
  return getDevices(state).find(({ deviceId }) => deviceId === id)?.name ?? '';
}

const getCalls = structured({
  thumbnail: bound.getGetThumbnailSource,
  original: bound.getGetOriginalSource,
  whole: bound.getGetOriginalDocumentSource,
  video: bound.getGetVideoSource,
  videoForApps: bound.getOpenInVideo,
  copyForApps: bound.getOpenIn,
  sharedThumbnail: bound.getGetShareTabThumbnailSource,
  sharedOriginal: bound.getGetSharedFileOriginalURI,
  sharedWhole: bound.getGetSharedContentURI,
  sharedVideo: bound.getGetShareTabVideoSource,
  sharedVideoForApps: bound.getGetSharedVideo,
  sharedCopyForApps: bound.getGetSharedFileOpenIn,
});

type Calls = ReturnType<typeof getCalls>;

interface Wanted {
  readonly frame?: { readonly width: number; readonly height: number };
  readonly previewHeight?: number;
  readonly tempSizeMax?: number;
  /** For a view that sends no header. */
  readonly withToken?: boolean;
}

const onSelectedBox = (calls: Calls, id: string) => ({
  thumbnail: (size?: ThumbnailSize, { frame, previewHeight, withToken }: Wanted = {}) =>
    calls.thumbnail(id, { ...frame, size, previewHeight, withToken }),
  original: (size?: number) => calls.original(id, { size }),
  whole: () => calls.whole(id),
  video: () => calls.video(id),
  videoForApps: () => calls.videoForApps(id),
  copyForApps: (name: string, file: Partial<FileRecord>) => calls.copyForApps(id, name, file),
});

const onOtherBox = (calls: Calls, url: string, id: string): ReturnType<typeof onSelectedBox> => ({
  thumbnail: (size, { previewHeight, tempSizeMax, withToken } = {}) =>
    calls.sharedThumbnail(url, id, { size, previewHeight, tempSizeMax, withToken }),
  original: () => calls.sharedOriginal(url, id),
  whole: () => calls.sharedWhole(url, id),
  video: () => calls.sharedVideo(url, id),
  videoForApps: () => calls.sharedVideoForApps(url, id),
  copyForApps: (name, file) => calls.sharedCopyForApps(url, id, name, file),
});

/** Where the content of a file is loaded from, be it shown, played, saved or handed to another app. */
export const getContentOf = createSelector([getBoxOf, getCalls], (boxOf, calls) => {
  return (file: Placed & Pick<FileRecord, 'id'>) => {
    const { isSelected, url } = boxOf(file);
    return isSelected ? onSelectedBox(calls, file.id) : onOtherBox(calls, url, file.id);
  };
});
