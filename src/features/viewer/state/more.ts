// Asks for more of the list beneath the viewer, which by itself does so only when it is scrolled.
import { useEffect } from 'react';
import { SBM_ROOT, SCROLL_DOWN, SCROLL_UP, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';

const { albums, files, media, search, sharedByMe, sharedWithMe } = actions;

type NextPage = (state: RootState) => ActionRecord | undefined;

const ofExplorer: NextPage = (state) => files.onScrollThresholdReached(select.getSelectedFolder(state));

const ofShareTab: NextPage = (state) => {
  const tab = select.getActiveSharedTab(state);
  const id = (tab === SHARED_BY_ME_TAB ? select.getSBMHistory(state) : select.getSWMHistory(state)).at(-1) ?? '';
  if (tab === SHARED_WITH_ME_TAB) return sharedWithMe.onScrollThresholdReachedShareTab(id);
  if (tab !== SHARED_BY_ME_TAB) return ofExplorer(state);
  return id === SBM_ROOT ? sharedByMe.onScrollThresholdReachedSBMRoot() : files.onScrollThresholdReached(id, true);
};

/** By the scene from which the viewer or the player was opened; any other shows a folder of the explorer. */
const NEXT_PAGES: Readonly<Record<string, NextPage>> = {
  [sceneKeys.activity]: IS_ULO ? () => undefined : ofExplorer,
  [sceneKeys.albumPage]: () => albums.onMediaGetMoreAlbumFiles(),
  [sceneKeys.filesByGroupListView]: (state) =>
    select.getFilesByGroupPageToken(state) ? search.onThresholdReachedFilesFromGroups() : undefined,
  [sceneKeys.mediaView]: (state) =>
    select.getMediaPageToken(state) ? media.onScrollThresholdReachedMedia(SCROLL_DOWN) : undefined,
  [sceneKeys.sharedAlbumPage]: () => sharedWithMe.onGetAlbumItems(),
  [sceneKeys.shareTab]: ofShareTab,
};

function askForMore() {
  const state = store.getState();
  if (select.getCastFileSliderOpen(state)) return;
  const next = (NEXT_PAGES[select.getFileSliderTargetScene(state) ?? ''] ?? ofExplorer)(state);
  if (next) store.dispatch(next);
}

/** Only the photos, from a month that was jumped to, go on above their first. */
export function askForNewer() {
  const state = store.getState();
  if (select.getCastFileSliderOpen(state) || select.getFileSliderTargetScene(state) !== sceneKeys.mediaView) return;
  if (select.getMediaPrevToken(state)) store.dispatch(media.onScrollThresholdReachedMedia(SCROLL_UP));
}

/**
 * Asks again with each page, as that may have brought nothing to show, and with each item that comes on, as the page may
 * have failed.
 */
export function useMore(
  isWanted: boolean,
  items: readonly unknown[],
  idOnShow: string | undefined,
  ask: () => void = askForMore,
) {
  useEffect(() => {
    if (isWanted && items.length > 0 && idOnShow) ask();
  }, [isWanted, items, idOnShow, ask]);
}
