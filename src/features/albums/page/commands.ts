// What the menus and buttons of an album's page do.

import type { SheetEntry } from '@/components/prompts/menus';
import { whenOnline } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { INTERACTIONS_SOURCE, PATH } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import { setSelectMode } from '@/features/files/selectMode';
import { toggleReaction } from '@/features/interactions/toggleReaction';
import { linkRemoval } from '@/features/viewer/actions/removal';
import { type TextKey, t } from '@/i18n/t';
import { getCurrentScene, isOpen, navToScene, pop } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { FileGroupRecord } from '@/store/state/content/records';
import { isImported } from '../album';
import { getOpenAlbum } from '../selectors';
import { albumDeletion, type Editing } from '../view/editing';
import { getFilesOnShow, getIsCreator, getTotal } from './selectors';

const { albums, albumShare, detailView, importItems, interactions } = actions;
const { dispatch } = store;

/** The page keeps its pictures while it slides away. */
export const CLEAR_DELAY = 300;

const isOnShow = () => getCurrentScene() === 'albumPage';

export function closeAlbum(scene: SceneKey = 'albumPage', leave: () => void = pop) {
  if (getCurrentScene() !== scene) return;
  // A notification can open an album over the page for picking photos, which goes on afterwards.
  if (!isOpen('mediaViewSelect')) setSelectMode('photos', false);
  leave();
  dispatch(albums.onClearSelectedAlbumDataLater(CLEAR_DELAY));
}

export function deleteAlbum(lastFileIds?: readonly string[]) {
  dispatch(albums.onDeleteAlbum(lastFileIds && { lastFileIds }));
  closeAlbum();
}

export function openItem(id: string) {
  if (isOnShow()) dispatch(detailView.onItemSelectedById(id));
}

export function refreshAlbum() {
  dispatch(albums.onGetAlbumShared());
  dispatch(albums.onRefreshAlbumData());
}

export function openSharePage() {
  if (!isOnShow()) return;
  dispatch(albumShare.onAlbumShareInit(select.getSelectedAlbumId(store.getState())));
  navToScene('albumShare');
}

/** A choice counts for nothing when the network has gone since its menu opened. */
const entry = (text: TextKey, action: () => unknown, condition = true): SheetEntry => ({
  text: t(text),
  condition,
  action: () => select.getIsOnline(store.getState()) && action(),
});

function themedLinkOf({ count, files = [] }: Partial<FileGroupRecord>) {
  const countOf = (kind: string) => files.filter(({ mimeType }) => mimeType?.startsWith(kind)).length;
  return { appTheme: true, album: true, count, photos: countOf('image/'), videos: countOf('video/') };
}

export function showShareSheet(editing: Editing) {
  const state = store.getState();
  const album = getOpenAlbum(state);
  const sendLink = entry('send-link', () => dispatch(albums.onGetAlbumShareLink()));
  const sendThemedLink = () => dispatch(albums.onGetAlbumShareLink(themedLinkOf(album)));
  const removeLink = () => editing.ask(linkRemoval(albums.onRemoveAlbumShareLinks()));
  const entries = [
    entry('holiday-theme.send-link', sendThemedLink, !!select.getAppThemeEnabled(state)),
    sendLink,
    entry('remove-link-album', removeLink, select.getAlbumShared(state)),
    entry('invite-to-collaborate', openSharePage, !IS_PVO),
  ];
  showOverflowSheet('albumShare', isImported(album) ? [sendLink] : entries);
}

function menuOf(editing: Editing): SheetEntry[] {
  const state = store.getState();
  const share = entry('album-share', () => showShareSheet(editing));
  const sort = () => showOverflowSheet('sortAlbumsPage');
  if (isImported(getOpenAlbum(state))) return [entry('albums-sorting.sort-photos', sort), share];

  const { length } = getFilesOnShow(state);
  const addPhotos = () => dispatch(importItems.onShowChooseImportSource({ isImportAndAddPhotoToAlbum: true }));
  const askToDelete = () =>
    getTotal(store.getState()) === 0
      ? deleteAlbum()
      : editing.ask(albumDeletion('remove-album-description', deleteAlbum));
  return [
    share,
    entry('select-and-edit', () => editing.select(), length > 0),
    entry('album-add-photos', addPhotos),
    entry('rename', editing.rename),
    entry('set-cover', editing.pickCover, length > 1),
    entry('albums-sorting.sort-photos', sort, length > 1 && !!select.getIsFileGroupsSortAvailable(state)),
    entry(
      select.getAlbumAvatarsEnabled(state) ? 'hide-people' : 'show-people',
      () => dispatch(albums.onToggleAvatarsVisibility()),
      (select.getAlbumSharedWithUsers(state)?.length ?? 0) > 1,
    ),
    entry('delete-album', askToDelete, getIsCreator(state)),
  ];
}

export const showAlbumMenu = (editing: Editing) =>
  whenOnline(
    () => showOverflowSheet('albumView', menuOf(editing)),
    'offline-alert-album-menu-text',
    'offline-toast-header',
  );

export const react = (album: FileGroupRecord, name: string) => toggleReaction({ item: album, path: PATH.albums }, name);

const commentsOf = ({ id }: FileGroupRecord) => ({ fileGroupID: id, sceneName: PATH.albums });

export function openComments(album: FileGroupRecord, isFromCommentBtn?: boolean) {
  const opened = { ...commentsOf(album), mediaType: t('mediaType.album'), isFromCommentBtn };
  dispatch(interactions.onInteractionsViewVisibility(true, opened));
}

export const closeComments = (album: FileGroupRecord) =>
  dispatch(interactions.onInteractionsViewVisibility(false, commentsOf(album)));

export const setDescription = (album: FileGroupRecord, text: string) =>
  dispatch(interactions.onSetFileGroupDescription(album.id, text, album, INTERACTIONS_SOURCE.ALBUMS));
