// The description, the comments and the reactions of the item on show.
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { showStillToCome } from '@/navigation/PlaceholderScreen';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import { getSWMFilesInfo, getUserId } from '@/store/selectors';
import { places } from '../places';
import type { OnShow } from '../state/onShow';

const itemOf = ({ file, fileGroupId }: OnShow) => ({
  fileGroupID: fileGroupId,
  fileID: file.id,
  sceneName: sceneKeys.fileSlider,
});

/** The comments of an album that somebody else shares lie on that person's box. */
function sharedAlbumOf({ target, fileGroupId }: OnShow) {
  const album = target === sceneKeys.sharedAlbumPage ? getSWMFilesInfo(store.getState())[fileGroupId] : undefined;
  return album && { deviceId: album.deviceId ?? '', network: { proxyURL: album.network?.proxyURL ?? '' } };
}

export function openInteractionsView(onShow: OnShow, isFromCommentBtn?: boolean) {
  if (!places.InteractionsView) return showStillToCome(t('engagements.siv.add-description-title'));
  const mediaType = t(onShow.isVideo ? 'mediaType.video' : 'mediaType.image');
  const opened = { ...itemOf(onShow), mediaType, isFromCommentBtn, sharedAlbumData: sharedAlbumOf(onShow) };
  store.dispatch(interactions.onInteractionsViewVisibility(true, opened));
}

export const closeInteractionsView = (onShow: OnShow) =>
  store.dispatch(interactions.onInteractionsViewVisibility(false, itemOf(onShow)));

export const setDescription = ({ file, target, fileGroupId, shareTabOpened }: OnShow, text: string) =>
  store.dispatch(
    shareTabOpened
      ? interactions.onSetSharedFileDescription(file.id, text, target, file)
      : interactions.onSetFileDescription(file.id, text, target, file, fileGroupId),
  );

/** A person holds one reaction at most: another kind takes its place, and the same kind takes it back. */
export function react({ file, target, fileGroupId: group }: OnShow, name: string) {
  const { id, myReactions: held = [], network } = file;
  const [path, userId, url] = [target ?? '', getUserId(store.getState()), network?.proxyURL] as const;
  const remove = (kind: string) =>
    group
      ? interactions.onDeleteFileInFileGroupReaction(group, id, kind, path, userId, url)
      : interactions.onDeleteFileGroupReaction(group, kind, path, userId, file, url);
  const create = (kind: string) =>
    group
      ? interactions.onCreateFileInFileGroupReaction(group, id, kind, path, userId, url, file)
      : interactions.onCreateFileGroupReaction(group, kind, path, userId, file, url);

  for (const kind of held) store.dispatch(remove(kind));
  if (!held.includes(name)) store.dispatch(create(name));
}
