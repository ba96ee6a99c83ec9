// The tracks of the list from which one was opened.
import { createSelector } from 'reselect';
import { SIZE_480_H } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { isPlayableAudio } from '@/features/files/selectors';
import * as box from '@/net/bound';
import { getFileExplorerFileSliderFiles, getFileSliderTargetScene } from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getShareTabEntries } from '../state/currentFiles';

export interface Track {
  readonly id: string;
  readonly title: string;
  readonly source: string;
  /** Its own cover, else the first picture of its folder, else empty. */
  readonly image: string;
  readonly metadata?: FileRecord['audio'];
}

const getFolderEntries = (state: RootState) =>
  (getFileSliderTargetScene(state) === sceneKeys.shareTab && getShareTabEntries(state)) ||
  getFileExplorerFileSliderFiles(state);

// A player sends no header, so every address carries the token, also on a box with an old firmware.
const getAddresses = structured({
  content: box.getGetOriginalDocumentSource,
  thumbnail: box.getGetThumbnailSource,
  sharedContent: box.getGetSharedContentURI,
  sharedThumbnail: box.getGetShareTabThumbnailSource,
});

/** Gives the track of a record. */
export const getTrackOf = createSelector([getFolderEntries, getAddresses], (entries, of) => {
  const contentOf = ({ id, network }: FileRecord) =>
    network ? of.sharedContent(network.proxyURL ?? '', id) : of.content(id);
  const coverOf = ({ id, network }: FileRecord) =>
    network
      ? of.sharedThumbnail(network.proxyURL ?? '', id, SIZE_480_H, undefined, undefined, true)
      : of.thumbnail(id, 480, 480, SIZE_480_H, undefined, undefined, true);
  const picture = entries.find(({ mimeType }) => mimeType.startsWith('image/'));
  const defaultCover = picture ? contentOf(picture) : '';

  return (file: FileRecord): Track => ({
    id: file.id,
    title: file.audio?.title || file.name,
    source: contentOf(file),
    image: file.image ? coverOf(file).uri : defaultCover,
    metadata: file.audio,
  });
});

export const getPlaylist = createSelector([getFolderEntries, getTrackOf], (entries, trackOf) =>
  entries.filter(isPlayableAudio).map(trackOf),
);
