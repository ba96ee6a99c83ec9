// What the viewer looks after for as long as it is open.
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { BROWSING } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock, pop } from '@/navigation/nav';
import { lockToPortrait, unlockAllOrientations } from '@/platform/orientation';
import { store } from '@/store/access';
import { localytics } from '@/store/actions/app/diagnostics';
import { fileInfo } from '@/store/actions/content/files';
import { chromecast, detailView } from '@/store/actions/content/viewer';
import {
  getAreActionsVisible,
  getCastFileSliderOpen,
  getCirrovaExtensionWasOpen,
  getCurrentAppState,
  getFileSliderTargetScene,
  getFullScreenOpen,
  getShowFileInfo,
} from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { popViewer } from './leaving';

/** A list that is only being read again is back within this time. */
const EMPTY_DELAY = 350;

export const turnTo = (selectedIdx: number) =>
  store.dispatch(detailView.onItemSelected({ selectedIdx, refresh: true }, { activity: BROWSING.ON_NEXT_ITEM }));

/** When the list changes under the viewer, it stays with the file on show, and else within the list. */
export function usePage(files: readonly FileRecord[], index: number | null) {
  const isPlayerOpen = useSelector(getFullScreenOpen);
  const last = useRef({ index, id: files[index ?? -1]?.id });
  const { id } = last.current;
  // No page was turned, and yet another file stands there.
  const hasListChanged = index !== null && index === last.current.index && files[index]?.id !== id;
  const newPlace = hasListChanged ? files.findIndex((file) => file.id === id) : -1;
  const isMoved = newPlace >= 0;
  const page = isMoved ? newPlace : Math.min(index ?? -1, files.length - 1);

  useLayoutEffect(() => {
    // The store would close the player at the news of another index, so that waits until the video is over.
    if (page < 0 || (isPlayerOpen && page !== index)) return;
    last.current = { index: page, id: files[page]?.id };
    if (page !== index) store.dispatch(detailView.onItemSelected({ selectedIdx: page, refresh: true, isMoved }));
  }, [files, index, page, isMoved, isPlayerOpen]);
  return page;
}

export function useCloseWhenEmpty(isEmpty: boolean) {
  useEffect(() => {
    if (!isEmpty) return undefined;
    const timer = setTimeout(() => {
      popViewer();
      if (getFileSliderTargetScene(store.getState()) === sceneKeys.albumPage) pop();
    }, EMPTY_DELAY);
    return () => clearTimeout(timer);
  }, [isEmpty]);
}

/** A link or an emptied list takes the viewer away at any moment. The next one must not inherit what was open in it. */
function tidyUp() {
  if (getSceneBeneathLock() === sceneKeys.fileSlider) return;
  const state = store.getState();
  if (getShowFileInfo(state)) store.dispatch(fileInfo.onCloseFileInfo());
  if (getCastFileSliderOpen(state)) store.dispatch(chromecast.onChromeCastFileSliderOpenStatus());
}

export const useTidyingUp = () => useEffect(() => tidyUp, []);

/** A phone may be turned only in the viewer and over a document. */
export function useFreeOrientation(isFocused: boolean) {
  const isAway = useSelector(getCurrentAppState) === 'background';
  // The page of a share lies over it, and holds the phone upright.
  const isSharing = !!useSelector(getCirrovaExtensionWasOpen);
  useEffect(() => {
    if (isFocused && !isAway && !isSharing) unlockAllOrientations();
  }, [isFocused, isAway, isSharing]);
  useEffect(() => (isTablet ? undefined : lockToPortrait), []);
}

/**
 * Tells analytics of each item, and brings the bars back over all but photos: on a video no tap would, and of any other
 * file there is nothing else to see.
 */
export function useArrivals(file: FileRecord | undefined) {
  const activity = useRef<string>(BROWSING.SLIDER_MOUNTED);
  const arrive = useEffectEvent((_id?: string) => {
    if (!file) return;
    const { mimeType, extension, image, video } = file;
    if ((video || !image) && !getAreActionsVisible(store.getState())) store.dispatch(detailView.onMediaTap());
    if (mimeType && extension) {
      const viewed = { mimeType, fileExtension: extension.toUpperCase(), selectedFile: file };
      store.dispatch(localytics.onBrowsingStart(viewed, { activity: activity.current }));
    }
    activity.current = BROWSING.ON_NEXT_ITEM;
  });
  useEffect(() => arrive(file?.id), [file?.id]);
}
