// The ways out of the viewer.
import { showAlert } from '@/components/prompts/showAlert';
import { BROWSING, LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { close, getCurrentScene, jump, navToScene, pop, popTo, refresh } from '@/navigation/nav';
import { store } from '@/store/access';
import { localytics } from '@/store/actions/app/diagnostics';
import { files } from '@/store/actions/content/files';
import { sharedWithMe, shareTab } from '@/store/actions/content/shareTab';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import { getActiveSharedTab, getFileSliderTargetScene, getFilesHistory, getSearchFromPage } from '@/store/selectors';
import { getIsLaunchedFromFileExplorer, getSelectedFile } from './state/currentFiles';

const isOnShow = () => getCurrentScene() === sceneKeys.fileSlider;

/** Without the payload the store would keep the index, and the cast's list of one for every later viewer. */
export const popViewer = () => close(sceneKeys.fileSlider, 'close-file-slider');

/** Closes the viewer at the person's wish. */
export function closeViewer() {
  if (!isOnShow()) return;
  const { mimeType } = getSelectedFile(store.getState());
  store.dispatch(localytics.onBrowsingEnd(BROWSING.ON_ITEM_END));
  popViewer();
  if (mimeType?.startsWith('image/')) localyticsSingleEventTag(LOCALYTICS_EVENT_TYPE.notification_photo_browser_closed);
  if (mimeType?.startsWith('video/')) localyticsSingleEventTag(LOCALYTICS_EVENT_TYPE.notification_video_player_closed);
}

interface NotFound {
  readonly title: string;
  readonly message: string;
  readonly onConfirm?: () => void;
}

/** Tells that the box no longer has the item on show. The button leaves the viewer, and has its folder read again. */
export function showNotFound({ title, message, onConfirm }: NotFound) {
  const action = () => {
    onConfirm?.();
    if (!isOnShow()) return;
    popViewer();
    const state = store.getState();
    const folder = getFilesHistory(state).last();
    if (folder && getIsLaunchedFromFileExplorer(state)) store.dispatch(files.onRefreshRequested(folder));
    if (getCurrentScene() === sceneKeys.shareTab) store.dispatch(shareTab.onSetAllowRefresh(getActiveSharedTab(state)));
    if (getCurrentScene() === sceneKeys.sharedAlbumPage) store.dispatch(sharedWithMe.onGetAlbumItems(true));
  };
  showAlert({ title, message, action, noCancelButton: true, cancelable: true });
}

/** Lets the viewer begin to leave before the next scene comes. */
const SEARCH_DELAY = 100;

/** Leaves the viewer for the files that carry a tag. */
export function searchByTag(tag: string) {
  const target = getFileSliderTargetScene(store.getState());
  store.dispatch(files.onTagSelected(tag));
  popViewer();
  setTimeout(() => {
    if (target === sceneKeys.albumPage) pop();
    if (target === sceneKeys.fileExplorer) refresh();
    if (!IS_ULO) jump(sceneKeys.activity);
    else if (target === sceneKeys.filesByGroupListView) popTo(sceneKeys.fileExplorer);
    else navToScene(sceneKeys.fileExplorer);
    store.dispatch(files.onSearchShowed(getSearchFromPage(store.getState()) || sceneKeys.fileSlider));
    store.dispatch(files.onSearchStringChanged(tag));
  }, SEARCH_DELAY);
}
