// What the entries of the explorer's sheets and the buttons of its footer do, for one item and for a selection.
import { withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { FAMILY_SHARE_SOURCE } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { type TextKey, t } from '@/i18n/t';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getCanSaveToCameraRoll, getShareButtonLabel, onSaveToCameraRollUtil, SAVE_TEXT } from '../copies/offers';
import { getMoveRoot } from '../move/destination';
import { AFTER_SHEET, openRename } from '../naming/FileRename';
import { setSelectMode } from '../selectMode';
import { type AskToDelete, deleteLinkWarning, deleteWording, warnOnMove } from './confirmations';
import { getAbilities, isMediaFile, type MenuHost } from './menuHost';
import * as menus from './menus';

const { albums, familyTab, fileInfo, files, media, peopleWithAccess, privateShare, ui } = actions;
const { dispatch } = store;

// The sheet closes and the footer goes before anything else comes.
const CLEAR_AFTER = 150;
const RENAME_AFTER = 350;
const OPEN_AFTER = 500;

const TEXTS = {
  addToAlbum: 'album-add-to-existing',
  delete: 'delete',
  deleteLink: 'delete-share-link',
  info: 'file-info.title',
  invite: 'invite-to-collaborate',
  move: 'move',
  openIn: 'open-in',
  people: 'people-with-access',
  post: 'family-tab.post-to-kinfold',
  rename: 'rename',
  save: SAVE_TEXT,
  select: 'select',
  sendCopy: 'send-copy',
  sendLink: 'send-link',
} as const satisfies Record<string, TextKey>;

/** An item that somebody else has deleted meanwhile is passed over. */
export function getFirstSelected(state: RootState, host: MenuHost) {
  const records = select.getFiles(state);
  return records.get(host.getSelectedIds(state).find((id) => records.has(id)) ?? '');
}

const folderOf = (state: RootState, id: string) => select.getFiles(state).get(id)?.parentID;

export const canSave = async (item?: FileRecord) =>
  !!(item?.image || item?.video) && (await getCanSaveToCameraRoll(item));
const clearSelection = () => dispatch(ui.onClearSelectedDetail());

const openIn = ({ id, mimeType }: FileRecord, isSendCopy = false) =>
  withPhotoPermission({
    onGranted() {
      dispatch(ui.onOpenLinkPressed(id, mimeType, false, { isSendCopy }));
      clearSelection();
    },
  });

/** Select mode stays on: the albums tab ends it once an album is chosen. */
function pickAlbum(ids: readonly string[], { scene }: MenuHost) {
  if (!IS_ULO && select.getSearchActiveState(store.getState())) dispatch(files.onSearchToggled());
  navToScene('albumsTab');
  dispatch(media.onMediaRefreshAlbums());
  dispatch(albums.onSaveSelectedFiles(ids));
  dispatch(media.onOpenAlbumsFromSelectMode(scene));
}

function inviteTo(ids: string | readonly string[]) {
  dispatch(privateShare.onSetPrivateShareIDs(ids));
  setSelectMode('files', false);
  navToScene('createPrivateShare');
}

export function showPeople(item: FileRecord) {
  dispatch(peopleWithAccess.onPWASetItem(item));
  navToScene('peopleWithAccess');
}

/** The viewer lies over the list, and only the item that it shows has a menu. */
const isHiddenByViewer = (state: RootState, { id }: FileRecord) =>
  getCurrentScene() === 'fileSlider' && select.getSelectedFileId(state) !== id;

export async function showItemSheet(host: MenuHost, item: FileRecord, askToDelete: AskToDelete): Promise<void> {
  const isSavable = await canSave(item);
  const state = store.getState();
  if (isHiddenByViewer(state, item)) return;

  const { id, parentID, mimeType, name = '' } = item;
  const { isReadUSB, isWriteUSB } = select.getFilePermissionsObject(item, select.getFileSystems(state));
  const { isShared, ...place } = host.getItemFacts(state, item);
  const facts: menus.Facts = {
    ...getAbilities(state),
    ...place,
    isMedia: isMediaFile(item),
    isFolder: select.isFolder(mimeType),
    hasLink: !!item.publiclyShared,
    hasPeople: !!item.privatelyShared,
    isOnUsb: isReadUSB || isWriteUSB,
    isSavable,
  };
  const doomed = { count: 1, isMedia: facts.isMedia, isShared };

  const commands = {
    info: () => dispatch(fileInfo.onOpenFileInfoScene(id)),
    select: () => dispatch(ui.onSelectButtonPressed('threeDotsSelectMode')),
    shareMenu: () => show(menus.itemShareMenu(facts)),
    sendLink: () => dispatch(ui.onGetLinkPressed(id, parentID, mimeType)),
    post: () => dispatch(familyTab.onPostToFamily(FAMILY_SHARE_SOURCE.FILES, id)),
    invite: () => inviteTo(id),
    addToAlbum() {
      pickAlbum([id], host);
      setSelectMode('files', true);
      clearSelection();
      dispatch(host.onSelect(item));
    },
    deleteLink: () => askToDelete(deleteLinkWarning(), () => dispatch(ui.onDeleteShareLink(id, parentID, name))),
    openIn: () => openIn(item),
    people: () => showPeople(item),
    save: () => onSaveToCameraRollUtil({ item }),
    rename: () => openRename(id),
    move: () =>
      warnOnMove(!select.getIsRoot(state) && !!item.privatelyShared, () => {
        dispatch(files.onMoveSingleFileSelected({ itemId: id, folderId: getMoveRoot(state, id) }));
        setTimeout(() => navToScene('fileMove'), AFTER_SHEET);
      }),
    delete: () => askToDelete(deleteWording(doomed), () => dispatch(host.onDelete(state, item))),
  };
  function show(entries: readonly (keyof typeof commands)[]): void {
    const textOf = (entry: keyof typeof commands) =>
      entry === 'shareMenu' ? getShareButtonLabel(mimeType) : t(TEXTS[entry]);
    showOverflowSheet(
      host.scene,
      entries.map((entry) => ({ text: textOf(entry), action: commands[entry] })),
    );
  }
  show(host.menus.itemSheet(facts));
}

/** The selection is read once, at the press: what joins it while a sheet or a question is open is left alone. */
export function pressFooterButton(host: MenuHost, button: menus.FooterButton, askToDelete: AskToDelete): unknown {
  const state = store.getState();
  const item = getFirstSelected(state, host);
  if (!item) return undefined;
  const ids = host.getSelectedIds(state);
  const folderId = host.getFolderId(state);
  const facts = { ...host.getSelectionFacts(state), isSavable: false };

  const commands = {
    sendLink() {
      dispatch(ui.onGetLinkPressed(ids, folderId));
      clearSelection();
    },
    deleteLink: () =>
      askToDelete(deleteLinkWarning(), () => {
        const linked = host.getLinkedIds(state);
        dispatch(ui.onDeleteShareLink(linked, folderId, select.getFiles(state).get(linked[0] ?? '')?.name));
        clearSelection();
      }),
    invite: () => inviteTo(ids),
    post() {
      dispatch(familyTab.onPostToFamily(FAMILY_SHARE_SOURCE.FILES, ids));
      setSelectMode('files', false);
    },
    sendCopy: () => openIn(item, true),
    openIn: () =>
      withPhotoPermission({
        onGranted() {
          setTimeout(clearSelection, CLEAR_AFTER);
          setTimeout(() => dispatch(ui.onOpenLinkPressed(item.id, item.mimeType)), OPEN_AFTER);
        },
      }),
    save: () => onSaveToCameraRollUtil({ item, isSelectMode: true }),
    rename() {
      dispatch(files.onRenameSelectedFileSelected(ids));
      clearSelection();
      setTimeout(() => navToScene('fileRename'), RENAME_AFTER);
    },
    move: () =>
      warnOnMove(!select.getIsRoot(state) && select.getItemsArePrivatelyShared(state), () => {
        dispatch(files.onMoveMultiplyFilesSelected({ selectedFileIds: ids, folderId: getMoveRoot(state, item.id) }));
        clearSelection();
        navToScene('fileMove');
      }),
  };
  const show = (entries: readonly (keyof typeof commands)[]) =>
    showOverflowSheet(
      'selectMode',
      entries.map((entry) => ({ text: t(TEXTS[entry]), action: commands[entry] })),
    );
  const share = () => show(menus.selectionShareSheet(facts));

  const buttons: Record<menus.FooterButton, () => unknown> = {
    sharePhotoVideo: share,
    shareGeneric: share,
    addToAlbum: () => pickAlbum(ids, host),
    moveSelected: commands.move,
    renameSelected: commands.rename,
    saveToCamera: commands.save,
    openIn: () => openIn(item),
    async more() {
      if (host.isOnShow()) show(host.menus.moreSheet({ ...facts, isSavable: await canSave(item) }));
    },
    deleteSelected() {
      askToDelete(deleteWording({ count: ids.length, ...host.getDoomed(state) }), () => {
        // What has moved to another folder since the question came up is not to be deleted there.
        const left = ids.filter((id) => folderOf(store.getState(), id) === folderOf(state, id));
        dispatch(files.onDeleteMultipleSelected(left, folderId));
        clearSelection();
      });
    },
  };
  return buttons[button]();
}
