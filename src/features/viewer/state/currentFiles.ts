// The list that the viewer pages through. It follows the scene from which the viewer was opened.
import { createSelector } from 'reselect';
import { SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { isViewable } from '@/features/files/selectors';
import { getShownMedia } from '@/features/timeline/selectors';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';

type Files = readonly FileRecord[];
type Known = Partial<FileRecord>;

const NONE: Files = [];

/** An entry that its box has not told of yet has no id. */
const isTold = (entry: Known | undefined): entry is FileRecord => !!entry?.id && !!entry.mimeType;

const isSharedMedia = (file: FileRecord) => !select.isAlbum(file.mimeType) && isViewable(file);

/** What somebody else shares is not among the records, so the cast keeps its own. */
export const getCastFile = createSelector(
  [select.getFiles, select.getSelectedFileId, select.getCastVideo],
  (records, id, video) => {
    const file = records.get(id || '') ?? (video?.id === id ? video : undefined);
    return file ? [file] : NONE;
  },
);

const getPostFiles = (state: RootState) =>
  select.getFamilyPostsSelector(state)?.find(({ id }) => id === select.getSelectedFamilyPostId(state))?.files;

export const getChosenFiles = createSelector([select.getSelectedMediaFiles, select.getFiles], (chosen, records) =>
  chosen.flatMap((id) => (typeof id === 'string' && records.get(id)) || []),
);

function getAlbumFiles(state: RootState) {
  const loaded = select.getSelectedAlbumFiles(state);
  const album = select.getAllAlbumsData(state)?.[select.getSelectedAlbumId(state)];
  return album?.files ?? (loaded.length > 0 ? loaded : getChosenFiles(state));
}

/** The cached first page may be older than the store's records, and then stands for itself. */
const getTimelineFiles = createSelector(
  [getShownMedia, select.getMediaFiles, select.getFiles, (state: RootState) => state.media.removedItems],
  (shown = NONE, loaded, records, removed) => {
    const isCached = shown !== loaded;
    return shown.flatMap((file) => records.get(file.id) ?? (isCached && !removed.includes(file.id) ? file : []));
  },
);

/** A group keeps records of its own, to which not all that happens to a file is told. */
const getGroupFiles = createSelector([select.getFilesByGroup, select.getFiles], (files, records) =>
  files?.map((file) => records.get(file.id) ?? file),
);

const getSharedWithMeEntries = createSelector([select.getSWMHistory, select.getSWMFolders], (history, folders) => {
  const entries: object[] = [...(folders[history.at(-1) ?? '']?.values() ?? [])];
  return entries.filter(isTold);
});

const getSharedByMeEntries = createSelector(
  [select.getSBMHistory, select.getFolders, select.getFiles],
  (history, folders, records) =>
    [...(folders.get(history.at(-1) ?? '') ?? [])].map((id) => records.get(id)).filter(isTold),
);

/** All that lies in the open folder of the share tab. */
export function getShareTabEntries(state: RootState): Files | undefined {
  const tab = select.getActiveSharedTab(state);
  if (tab === SHARED_WITH_ME_TAB) return getSharedWithMeEntries(state);
  return tab === SHARED_BY_ME_TAB ? getSharedByMeEntries(state) : undefined;
}

const getShareTabFiles = createSelector(
  [getShareTabEntries, select.getFileExplorerFileSliderFiles],
  (entries, explorerFiles) => entries?.filter(isSharedMedia) ?? explorerFiles,
);

const getExplorerMedia = createSelector([select.getFileExplorerFileSliderFiles], (files) => files.filter(isViewable));

const FILES_OF: Readonly<Record<string, (state: RootState) => Files | null | undefined>> = {
  [sceneKeys.activity]: IS_ULO ? getPostFiles : getExplorerMedia,
  [sceneKeys.albumPage]: getAlbumFiles,
  [sceneKeys.albumsTab]: () => NONE,
  [sceneKeys.audioPlayer]: getExplorerMedia,
  [sceneKeys.fileExplorer]: getExplorerMedia,
  [sceneKeys.filesByGroupListView]: getGroupFiles,
  [sceneKeys.mediaView]: getTimelineFiles,
  [sceneKeys.sharedAlbumPage]: select.getShareTabAlbumItems,
  [sceneKeys.shareTab]: getShareTabFiles,
};

function getListedFiles(state: RootState): Files {
  if (select.getCastFileSliderOpen(state)) return getCastFile(state);
  const getList = FILES_OF[select.getFileSliderTargetScene(state) ?? ''] ?? select.getFileExplorerFileSliderFiles;
  return getList(state) ?? NONE;
}

/** What is being deleted is out of sight before the box has answered, or it would invite to be deleted once more. */
export const getCurrentFiles = createSelector([getListedFiles], (files) =>
  files.some(({ isBeingDeleted }) => isBeingDeleted) ? files.filter(({ isBeingDeleted }) => !isBeingDeleted) : files,
);

const NO_FILE: Known = {};

/** An empty record while nothing is on show. */
export const getSelectedFile = (state: RootState): Known =>
  getCurrentFiles(state)[select.getSelectedFileIndex(state) ?? -1] ?? NO_FILE;

/** Without a family feed, the explorer is the first tab. */
export function getIsLaunchedFromFileExplorer(state: RootState) {
  const scene = select.getFileSliderTargetScene(state);
  return scene === sceneKeys.fileExplorer || (!IS_ULO && scene === sceneKeys.activity);
}

const GROUP_OF: Readonly<Record<string, (state: RootState) => string | undefined>> = {
  [sceneKeys.activity]: select.getSelectedFamilyPostId,
  [sceneKeys.albumPage]: select.getSelectedAlbumId,
  [sceneKeys.sharedAlbumPage]: select.getShareTabAlbumId,
};

/**
 * The album or post that the item on show belongs to; empty when there is none. The scene tells, and not the active
 * item, which may be that of an earlier viewer or of a notification.
 */
export const getSelectedFileGroupId = (state: RootState) =>
  GROUP_OF[select.getFileSliderTargetScene(state) ?? '']?.(state) || '';
