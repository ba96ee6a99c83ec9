// The item on show with its circumstances: all that the rules for buttons, menus and removal ask about.
import { createSelector } from 'reselect';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { typeFromMimeType } from '@/store/mediaKinds';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { getCurrentFiles, getSelectedFileGroupId } from './currentFiles';

/** Whether the open album comes from a cloud import, which alone decides what is in it. */
function isSCIAlbum(state: RootState) {
  const album = select.getMediaAlbums(state)?.find(({ id }) => id === select.getSelectedAlbumId(state));
  return !!(album?.cloudFilesystemID && album.cloudProvider);
}

const getCircumstances = structured({
  file: (state: RootState) => getCurrentFiles(state)[select.getSelectedFileIndex(state) ?? -1],
  isAlone: (state: RootState) => getCurrentFiles(state).length === 1,
  target: select.getFileSliderTargetScene,
  fileGroupId: getSelectedFileGroupId,
  fileSystems: select.getFileSystems,
  isSCIAlbum,
});

/** Undefined while the viewer has nothing to show. */
export const getOnShow = createSelector([getCircumstances], ({ file, target, fileGroupId, ...around }) => {
  if (!file) return undefined;
  const kind = typeFromMimeType(file.mimeType);
  const isInAlbum = target === sceneKeys.albumPage;
  const isInPost = IS_ULO && target === sceneKeys.activity;
  return {
    file,
    /** The scene from which the viewer was opened. */
    target,
    fileGroupId,
    isImage: kind === 'image',
    isVideo: kind === 'video',
    isPhotoOrVideo: kind === 'image' || kind === 'video',
    isWritable: select.getIsWriteFilePermission(file, around.fileSystems),
    isInAlbum,
    isInImportedAlbum: !IS_PVO && isInAlbum && around.isSCIAlbum,
    isInPost,
    isWholePost: isInPost && around.isAlone,
    /** Somebody else shares it. The bar of a cast opens it from any page. */
    isOfOthers: !!file.network,
    shareTabOpened: target === sceneKeys.shareTab || target === sceneKeys.sharedAlbumPage,
  };
});

export type OnShow = NonNullable<ReturnType<typeof getOnShow>>;
