// The way to the folder on show, in the explorer and in the two lists of the share tab: as a line of text and as levels.
import { createSelector } from 'reselect';
import { isAndroid } from '@/config/checks';
import { FS_ROOT, SBM_ROOT, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';

/** One level of a path. It is told by its kind and never by its name, which a folder may share with a list. */
export interface PathEntry {
  readonly kind: 'device' | 'fileSystem' | 'sharedRoot' | 'folder';
  readonly id: string;
  /** Empty while the record has not arrived. */
  readonly name: string;
  /** The model of a box. */
  readonly type?: string;
}

const foldersOf = (history: readonly string[], find: (id: string) => { name?: string } | undefined) =>
  history.slice(1).map((id): PathEntry => ({ kind: 'folder', id, name: find(id)?.name ?? '' }));

const sharedRoot = (name: string): PathEntry => ({ kind: 'sharedRoot', id: 'sharedRoot', name });
const textOf = (entries: readonly PathEntry[]) => entries.map(({ name }) => name).join('/');

const getDeviceEntry = createSelector(
  [select.getCurrentDeviceObject],
  ({ deviceId = '', name = '', type }): PathEntry => ({ kind: 'device', id: deviceId, name, type }),
);

const getLevels = createSelector(
  [getDeviceEntry, select.getFilesHistory, select.getSelectedFileSystem, select.getFiles],
  (device, history, fileSystem, files): readonly PathEntry[] => {
    if (history.last() === FS_ROOT) return [device];
    const root: PathEntry = { kind: 'fileSystem', id: history.first(''), name: fileSystem?.name ?? '' };
    return [device, root, ...foldersOf(history.toArray(), (id) => files.get(id))];
  },
);

const getLevelsSBM = createSelector(
  [getDeviceEntry, select.getSBMHistory, select.getFiles, () => t('shared-by-me')],
  (device, history, files, title) => [device, sharedRoot(title), ...foldersOf(history, (id) => files.get(id))],
);

const getLevelsSWM = createSelector(
  [select.getSWMHistory, select.getSWMFilesInfo, () => t('shared-with-me')],
  (history, items, title) => [sharedRoot(title), ...foldersOf(history, (id) => items[id])],
);

/** A person's own folder is named by their id, which tells them nothing. */
export const getHistoryPath = createSelector([getLevels, select.getUserId], (levels, userId) => {
  const own = levels.slice(0, -1).find(({ name }) => name === userId);
  return textOf(levels.filter((level) => level !== own));
});

const getHistoryPathSBM = createSelector([getLevelsSBM], ([, ...levels]) =>
  levels.length === 1 ? `${textOf(levels)}/` : textOf(levels),
);

const getHistoryPathSWM = createSelector([getLevelsSWM], textOf);

export function getIsShowHistoryPath(state: RootState): boolean {
  const history = select.getFilesHistory(state);
  return history.size > 1 || (history.size === 1 && history.first() === select.getSelectedFileSystem(state)?.rootID);
}

export function getShareByMeTabFolderName(state: RootState): string {
  const folder = select.getSBMHistory(state).at(-1) ?? SBM_ROOT;
  if (folder === SBM_ROOT) return t('share-tab-nav-bar');
  const name = select.getFiles(state).get(folder)?.name ?? '';
  return name && isAndroid ? ` ${name} ` : name;
}

export function getShareTabFolderName(state: RootState): string {
  const tab = select.getActiveSharedTab(state);
  if (tab === SHARED_WITH_ME_TAB) return select.getShareWithMeTabFolderName(state);
  return tab === SHARED_BY_ME_TAB ? getShareByMeTabFolderName(state) : '';
}

const isOpenedFrom = (tab: string) => (state: RootState) =>
  select.getPrevHistoryPathScene(state) === sceneKeys.shareTab && select.getActiveSharedTab(state) === tab;

/** All that the bars and the dropdown know of paths. */
export const getPathBarState = structured({
  historyPath: getHistoryPath,
  historyPathSBM: getHistoryPathSBM,
  historyPathSWM: getHistoryPathSWM,
  historyPathWithInfo: getLevels,
  historyPathWithInfoSBM: getLevelsSBM,
  historyPathWithInfoSWM: getLevelsSWM,
  isShowHistoryPath: getIsShowHistoryPath,
  isShowHistoryPathSBM: (state) => select.getSBMHistory(state).length > 1,
  isShowHistoryPathSWM: (state) => select.getSWMHistory(state).length > 1,
  isShowHistorySBMSelectMode: (state) => select.getSBMHistory(state).length > 0 && !!select.getSelectModeVisible(state),
  sbmTabActive: isOpenedFrom(SHARED_BY_ME_TAB),
  shareTabFolderName: getShareTabFolderName,
  swmTabActive: isOpenedFrom(SHARED_WITH_ME_TAB),
});

/** The levels of the list from which the dropdown was opened. */
export function getHistoryPathInfo(state: RootState): readonly PathEntry[] {
  const bar = getPathBarState(state);
  if (bar.sbmTabActive) return bar.historyPathWithInfoSBM;
  return bar.swmTabActive ? bar.historyPathWithInfoSWM : bar.historyPathWithInfo;
}
