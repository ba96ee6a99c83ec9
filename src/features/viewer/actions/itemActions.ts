// What the toolbar and its two menus do with the item on show.

import { withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { FAMILY_SHARE_SOURCE } from '@/config/constants';
import { IS_PVO, IS_ULO, PRINT_WITH_SPROCKET } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { getCanSaveToCameraRoll, onSaveToCameraRollUtil, SAVE_TEXT } from '@/features/files/copies/offers';
import { openRename } from '@/features/files/naming/FileRename';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { getAppThemeEnabled, getFiles, getSearchActiveState } from '@/store/selectors';
import { popViewer } from '../leaving';
import { getIsLaunchedFromFileExplorer } from '../state/currentFiles';
import type { OnShow } from '../state/onShow';
import { type Confirmation, itemLinkRemoval, itemRemoval } from './removal';

const { albums, familyTab, fileInfo, media, ui } = actions;

/** Puts a question on the screen. */
export type Ask = (question: Confirmation) => void;

/** The album page keeps its pictures until it is out of sight. */
const CLEAR_ALBUM_DELAY = 1000;

const withPhotos = (action: ActionRecord) => withPhotoPermission({ onGranted: () => store.dispatch(action) });

export const openIn = ({ file }: OnShow, isSendCopy?: boolean) =>
  withPhotos(ui.onOpenLinkPressed(file.id, file.mimeType, true, { selectedFile: file, isSendCopy }));

export const openFileInfo = ({ file }: OnShow) =>
  store.dispatch(fileInfo.onOpenFileInfo({ fileId: file.id, open: true }));

export const askToDelete = (onShow: OnShow, ask: Ask) => ask(itemRemoval(onShow, store.getState()));

function rename({ file }: OnShow) {
  popViewer();
  openRename(file.id);
}

export function addToAlbum({ file, isInAlbum }: OnShow) {
  store.dispatch(albums.onSaveSelectedFiles([file.id]));
  popViewer();
  store.dispatch(media.onMediaRefreshAlbums());
  store.dispatch(media.onOpenAlbumsFromSelectMode(sceneKeys.fileSlider));
  navToScene(sceneKeys.albumsTab);
  if (isInAlbum) store.dispatch(albums.onClearSelectedAlbumDataLater(CLEAR_ALBUM_DELAY));
}

export function showShareSheet(onShow: OnShow) {
  const { file, fileGroupId, isPhotoOrVideo, isInPost } = onShow;
  const sendLink = (appTheme?: true) => () =>
    store.dispatch(ui.onGetLinkPressed(file.id, file.parentID, file.mimeType, { fileGroupId, appTheme }));

  showOverflowSheet('fileSlider', [
    { text: t('holiday-theme.send-link'), condition: !!getAppThemeEnabled(store.getState()), action: sendLink(true) },
    { text: t('send-link'), action: sendLink() },
    {
      text: t('family-tab.post-to-kinfold'),
      condition: IS_ULO && isPhotoOrVideo && !isInPost,
      action: () => store.dispatch(familyTab.onPostToFamily(FAMILY_SHARE_SOURCE.SIV, file.id)),
    },
    { text: t('send-copy'), action: () => openIn(onShow, true) },
  ]);
}

export async function showMoreSheet(onShow: OnShow, ask: Ask) {
  const { file, target, isWritable, isImage, isPhotoOrVideo } = onShow;
  const canSave = !!(file.image ?? file.video) && (await getCanSaveToCameraRoll(file));
  const state = store.getState();
  // Albums and posts keep records of their own, which are not told of every link.
  const { publiclyShared } = getFiles(state).get(file.id) ?? file;
  const isInFolder = getIsLaunchedFromFileExplorer(state) || (IS_PVO && target === sceneKeys.shareTab);

  showOverflowSheet('fileSlider', [
    {
      text: t('rename'),
      condition: isInFolder && isWritable && !getSearchActiveState(state),
      action: () => rename(onShow),
    },
    {
      text: t('delete-share-link'),
      condition: !!publiclyShared && isWritable,
      action: () => ask(itemLinkRemoval(onShow)),
    },
    { text: t('file-info.title'), action: () => openFileInfo(onShow) },
    { text: t(SAVE_TEXT), condition: canSave, action: () => onSaveToCameraRollUtil({ item: file }) },
    { text: t('open-in'), condition: isPhotoOrVideo, action: () => openIn(onShow, false) },
    {
      text: t('engagements.print-with-sprocket.title'),
      condition: isImage && PRINT_WITH_SPROCKET,
      action: () => withPhotos(ui.onPrintFileWith(file.id, file.mimeType)),
    },
    {
      // The bar of a cast opens its video over the feed, too, and then out of no post.
      text: t(onShow.isInAlbum || (onShow.isInPost && onShow.fileGroupId) ? 'remove-album-btn' : 'delete'),
      condition: isWritable && !onShow.isInImportedAlbum,
      action: () => askToDelete(onShow, ask),
    },
  ]);
}
