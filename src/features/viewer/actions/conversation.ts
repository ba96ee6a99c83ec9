// The description, the comments and the reactions of the item on show.

import { sceneKeys } from '@/config/sceneKeys';
import { toggleReaction } from '@/features/interactions/toggleReaction';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import { getShareTabAlbum } from '@/store/selectors';
import type { OnShow } from '../state/onShow';

const itemOf = ({ file, fileGroupId }: OnShow) => ({
  fileGroupID: fileGroupId,
  fileID: file.id,
  sceneName: sceneKeys.fileSlider,
});

/** The comments of an album that somebody else shares lie on that person's box. */
function sharedAlbumOf({ target }: OnShow) {
  const album = target === sceneKeys.sharedAlbumPage ? getShareTabAlbum(store.getState()) : undefined;
  return album && { deviceId: album.deviceId ?? '', network: { proxyURL: album.network?.proxyURL ?? '' } };
}

export function openInteractionsView(onShow: OnShow, isFromCommentBtn?: boolean) {
  const mediaType = t(onShow.isVideo ? 'mediaType.video' : 'mediaType.image');
  const opened = { ...itemOf(onShow), mediaType, isFromCommentBtn, sharedAlbumData: sharedAlbumOf(onShow) };
  store.dispatch(interactions.onInteractionsViewVisibility(true, opened));
}

export const closeInteractionsView = (onShow: OnShow) =>
  store.dispatch(interactions.onInteractionsViewVisibility(false, itemOf(onShow)));

export const setDescription = ({ file, target, fileGroupId, isOfOthers }: OnShow, text: string) =>
  store.dispatch(
    // What the person shares lies on their own box.
    isOfOthers
      ? interactions.onSetSharedFileDescription(file.id, text, target, file)
      : interactions.onSetFileDescription(file.id, text, target, file, fileGroupId),
  );

export const react = ({ file, target, fileGroupId }: OnShow, name: string) =>
  toggleReaction({ item: file, groupId: fileGroupId, path: target }, name);
