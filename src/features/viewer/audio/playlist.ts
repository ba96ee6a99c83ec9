// The tracks of the list from which one was opened.
import { createSelector } from 'reselect';
import { SIZE_480_H } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { isPlayableAudio } from '@/features/files/selectors';
import { getContentOf } from '@/net/itemBox';
import { getFileExplorerFileSliderFiles, getFileSliderTargetScene } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getShareTabEntries } from '../state/currentFiles';

export interface Track {
  readonly id: string;
  readonly title: string;
  readonly source: string;
  /** Its own cover, else the first picture of its folder, else empty. */
  readonly image: string;
  /** The file that the cover is of: one song after the other may show the same. */
  readonly coverId: string | undefined;
  readonly metadata?: FileRecord['audio'];
}

/** All that lies in the open folder. Unlike the tracks it stays the same when the box gets another address. */
export const getFolderEntries = (state: RootState) =>
  (getFileSliderTargetScene(state) === sceneKeys.shareTab && getShareTabEntries(state)) ||
  getFileExplorerFileSliderFiles(state);

/** A player sends no header, so every address carries the token, also on a box with an old firmware. */
const COVER = { frame: { width: 480, height: 480 }, withToken: true };

/** Gives the track of a record. */
export const getTrackOf = createSelector([getFolderEntries, getContentOf], (entries, contentOf) => {
  const picture = entries.find(({ mimeType }) => mimeType.startsWith('image/'));
  const defaultCover = picture ? contentOf(picture).whole() : '';

  return (file: FileRecord): Track => ({
    id: file.id,
    title: file.audio?.title || file.name,
    source: contentOf(file).whole(),
    image: file.image ? contentOf(file).thumbnail(SIZE_480_H, COVER).uri : defaultCover,
    coverId: (file.image ? file : picture)?.id,
    metadata: file.audio,
  });
});

export const getPlaylist = createSelector([getFolderEntries, getTrackOf], (entries, trackOf) =>
  entries.filter(isPlayableAudio).map(trackOf),
);
