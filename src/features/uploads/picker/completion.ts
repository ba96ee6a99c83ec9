// What becomes of the picked photos depends on the scene from which the picker was opened.
import { IMAGE_PICKER_PREVIEW, LOCALYTICS_EVENT_TYPE, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { IS_IMPORT_DISABLED, IS_PVO, IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { close, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import type { LibraryItem } from '@/store/state/content/uploads';
import { getImagePickerContext, type PickerTarget } from '../imports/selectors';

const { albums, imagePicker, importItems, media, selectUploadFolder } = actions;
const { dispatch } = store;

/** How many previews were opened, and how many of them showed or failed. */
export type PreviewCounts = Record<'opened' | 'loaded' | 'failed', number>;

export const leavePicker = () => close(sceneKeys.imagePicker);

/**
 * `completePicking` passes the store's context with the fields of the picker's target laid over
 * it.
 */
type Context = ReturnType<typeof getImagePickerContext>;
/**
 * Whether the picker closes is up to the function itself: some are wrapped in `thenLeave`, others
 * navigate on or just dispatch.
 */
type HandOver = (items: readonly LibraryItem[], context: Context) => void;

const thenLeave =
  (handOver: HandOver): HandOver =>
  (items, context) => {
    // The items are dispatched before the scene closes. If this throws, the picker stays open.
    handOver(items, context);
    leavePicker();
  };

const upload = thenLeave((items, { selectedFolder, deviceId, isShared }) =>
  dispatch(imagePicker.onLibraryItemsSelected({ selectedFolder, deviceId, isShared, items, isCamera: false })),
);

/**
 * Not wrapped in `thenLeave`: it dispatches the question and does not close the picker itself.
 */
const askWhatFor: HandOver = (items) => dispatch(importItems.onShowImportToSource({ items, isFromCameraRoll: true }));

const post = thenLeave((items) => dispatch(importItems.onImportAndCreatePost({ items })));

/**
 * Under any other tab nothing is dispatched and the picker just closes. `upload` closes it by
 * itself, so either branch does so once.
 */
const uploadToListOnShow: HandOver = (items, context) =>
  context.activeShareTab === SHARED_BY_ME_TAB || context.activeShareTab === SHARED_WITH_ME_TAB
    ? upload(items, context)
    : leavePicker();

/**
 * The files and the mode go into the store before the navigation, so that the next scene can find
 * them there. The picker is not closed here.
 */
const createAlbum: HandOver = (items) => {
  dispatch(albums.onSaveSelectedFiles(items));
  dispatch(albums.onCreatingAlbumMode(true));
  dispatch(media.onOpenAlbumsFromSelectMode(''));
  navToScene(IS_PVO ? sceneKeys.selectUploadFolderPage : sceneKeys.albumPageCameraRoll);
};

/**
 * No folder is known yet, so the files wait in the store, and the navigation carries just the
 * album's id.
 */
const askForFolder: HandOver = (items, { selectedAlbumId }) => {
  dispatch(albums.onSaveSelectedFiles(items));
  navToScene(sceneKeys.selectUploadFolderPage, { albumId: selectedAlbumId });
};

const addToAlbum = thenLeave((items, { selectedAlbumId }) =>
  dispatch(importItems.onAlbumOptimisticUpdate(items, selectedAlbumId)),
);

const addToSharedAlbum = thenLeave((items, { sharedAlbumId: fileGroupId = '', sharedAlbumDeviceId }) =>
  dispatch(importItems.onSharedAlbumOptimisticUpdate({ items, fileGroupId, deviceId: sharedAlbumDeviceId })),
);

/** From any other scene they are uploaded. With `isOnce` the picker takes no second press. */
const ROUTES: { readonly [Scene in SceneKey]?: { readonly handOver: HandOver; readonly isOnce?: true } } = {
  [sceneKeys.drawerOpen]: { handOver: IS_IMPORT_DISABLED ? upload : askWhatFor },
  [sceneKeys.activity]: { handOver: IS_ULO ? post : upload, isOnce: true },
  [sceneKeys.shareTab]: { handOver: IS_PVO ? uploadToListOnShow : upload },
  [sceneKeys.albumsTab]: { handOver: createAlbum, isOnce: true },
  [sceneKeys.albumPage]: { handOver: IS_PVO ? askForFolder : addToAlbum, isOnce: true },
  [sceneKeys.sharedAlbumPage]: { handOver: addToSharedAlbum },
};

function tagPreviews({ opened, loaded, failed }: PreviewCounts, isUploaded: boolean) {
  // The context is read at the moment of tagging, and without `isPipEnabled` nothing is sent.
  // Otherwise counts of 3, 2 and 1 on a cancelled picker go out as '3', '2', '1' and 'NO'.
  if (!getImagePickerContext(store.getState()).isPipEnabled) return;
  localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.notification_image_picker_preview_media, {
    [IMAGE_PICKER_PREVIEW.count]: String(opened),
    [IMAGE_PICKER_PREVIEW.successLoaded]: String(loaded),
    [IMAGE_PICKER_PREVIEW.errorLoading]: String(failed),
    [IMAGE_PICKER_PREVIEW.upload]: isUploaded ? 'YES' : 'NO',
  });
}

export function completePicking(items: readonly LibraryItem[], target: PickerTarget, previews: PreviewCounts) {
  // Comes before the check for a locked button, so the history is cleared even when the press is
  // then ignored.
  if (IS_PVO) dispatch(selectUploadFolder.onClearUploadFolderHistory());
  // The target is spread last, so what was settled at opening wins over what the store says now.
  const context = { ...getImagePickerContext(store.getState()), ...target };
  // Set by an earlier press on an `isOnce` route, and lifted by `releaseAddButton`.
  if (context.isAddButtonDisabled) return;

  // A missing previous scene and one without a route both give an empty record, hence `upload` and
  // no lock. From `sceneKeys.albumsTab` it is `createAlbum` with the lock.
  const { handOver = upload, isOnce } = (context.imagePickerPrevScene && ROUTES[context.imagePickerPrevScene]) || {};
  // The lock goes on before the hand-over, since a route such as `createAlbum` navigates without
  // closing the picker, whose button could then be pressed again.
  if (isOnce) dispatch(imagePicker.onAddButtonDisabled(true));
  tagPreviews(previews, true);
  handOver(items, context);
}

export function cancelPicking(previews: PreviewCounts) {
  tagPreviews(previews, false);
  dispatch(imagePicker.onCancelled());
  leavePicker();
}

/** For when the picker has gone, so that the next one takes a press again. */
export function releaseAddButton() {
  // The check spares the store a needless action when no lock was set.
  if (getImagePickerContext(store.getState()).isAddButtonDisabled) dispatch(imagePicker.onAddButtonDisabled(false));
}
