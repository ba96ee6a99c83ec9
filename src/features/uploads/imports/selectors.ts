// Photos go to the place that the person was looking at when they opened the picker or the camera.
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';

export const getIsFromShareTab = (state: RootState) => select.getPrevImagePickerScene(state) === sceneKeys.shareTab;

export const getIsFromPhotos = (state: RootState) => select.getPrevImagePickerScene(state) === sceneKeys.mediaView;

/** What the person shares with others lies on their own box. */
const getIsSharedByMe = (state: RootState) => IS_PVO && getIsFromShareTab(state) && select.getIsSharedByMeTab(state);

/** The folder is another person's. */
export const getIsShared = (state: RootState) => getIsFromShareTab(state) && !getIsSharedByMe(state);

export function getUploadFolder(state: RootState): string | undefined {
  if (getIsSharedByMe(state)) return select.getSBMHistory(state).at(-1);
  if (getIsShared(state)) return select.getSWMHistory(state).at(-1);
  if (getIsFromPhotos(state)) return select.getRootFolderId(state);
  // The results of a search are no folder of the box. They lie over the one that was open.
  return select.getFilesHistory(state).findLast((id) => id !== SEARCH_FOLDER_ID);
}

export const getUploadDeviceId = (state: RootState): string | undefined =>
  getIsShared(state)
    ? select.getSWMFilesInfo(state)[getUploadFolder(state) ?? '']?.deviceId
    : select.getCurrentDeviceID(state);

/** The fields of `onLibraryItemsSelected` that say where to. */
const target = { selectedFolder: getUploadFolder, deviceId: getUploadDeviceId, isShared: getIsShared };
export const getUploadTarget = structured(target);

/** With the album on show, which may go while photos are picked for it. */
const pickerTarget = {
  ...target,
  selectedAlbumId: select.getSelectedAlbumId,
  sharedAlbumId: select.getShareTabAlbumId,
  sharedAlbumDeviceId: (state: RootState) => select.getShareTabAlbum(state)?.deviceId,
};
export const getPickerTarget = structured(pickerTarget);

export type PickerTarget = ReturnType<typeof getPickerTarget>;

/** All that the picker goes by when it ends. */
export const getImagePickerContext = structured({
  ...pickerTarget,
  activeShareTab: select.getActiveSharedTab,
  imagePickerPrevScene: select.getPrevImagePickerScene,
  isAddButtonDisabled: select.getIsAddButtonDisabled,
  isPipEnabled: select.getIsPipEnabled,
});
