// What a press on a shared item, its menu and the add button do.
import { pickPhotosToUpload } from '@/components/prompts/menus';
import { withCameraPermission } from '@/components/prompts/permissionSteps';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { IS_FILE_INFO } from '@/config/flags';
import { onSaveToCameraRollUtil, SAVE_TEXT } from '@/features/files/copies/offers';
import { canSave, showPeople } from '@/features/files/explorer/commands';
import type { AskToDelete } from '@/features/files/explorer/confirmations';
import { openFile } from '@/features/files/list/host';
import { t } from '@/i18n/t';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { isAlbum, isFolder } from '@/store/selectors';
import type { SharedItemRecord } from '@/store/state/content/shareTab';
import { getCurrentSWMFolderId, getIsEditingAllowed, getIsSWMRoot } from './selectors';

const { fileInfo, imagePicker, sharedWithMe, ui } = actions;
const { dispatch } = store;

export function openItem(item: SharedItemRecord) {
  if (getCurrentScene() !== 'shareTab') return;
  if (isFolder(item.mimeType)) dispatch(sharedWithMe.onOpenFolder(item.id));
  else if (isAlbum(item.mimeType)) dispatch(sharedWithMe.onOpenAlbum(item.id));
  else openFile(item);
}

export async function showItemSheet(item: SharedItemRecord, askToDelete: AskToDelete) {
  const isSavable = await canSave(item);
  const state = store.getState();
  const mayEdit = getIsEditingAllowed(state);
  const { id: itemId, name: itemName, mimeType } = item;
  const proxyURL = item.network?.proxyURL;

  const leave = () =>
    dispatch(
      proxyURL
        ? sharedWithMe.onRemoveFromAccount({ itemId, mimeType, proxyURL })
        : sharedWithMe.onRemoveFromAccountErrored(itemId),
    );
  const rename = () => {
    dispatch(sharedWithMe.onSetSharedItemIdToRename(itemId));
    navToScene('renameSharedFile');
  };
  const warning = {
    title: t('private-share-delete-title'),
    infoDescription: t('private-share-delete-body', { itemName }),
    confirmText: t('private-share-delete-btn'),
  };
  showOverflowSheet('selectMode', [
    { text: t('people-with-access'), action: () => showPeople(item) },
    {
      text: t('file-info.title'),
      condition: IS_FILE_INFO,
      action: () => dispatch(fileInfo.onOpenFileInfoScene(itemId, item)),
    },
    { text: t(SAVE_TEXT), condition: isSavable, action: () => onSaveToCameraRollUtil({ item }) },
    { text: t('remove-from-my-account'), condition: getIsSWMRoot(state), action: leave },
    { text: t('rename'), condition: mayEdit, action: rename },
    {
      text: t('private-share-delete-btn'),
      condition: mayEdit,
      action: () => askToDelete(warning, () => dispatch(sharedWithMe.onDeleteSharedItem(itemId))),
    },
  ]);
}

export function showAddSheet() {
  const folderId = getCurrentSWMFolderId(store.getState());
  function takePhoto() {
    const taking = imagePicker.onStartedTakingPhoto(folderId);
    return withCameraPermission({ onGranted: () => dispatch(taking) });
  }
  showOverflowSheet('shareTab', [
    { text: t('action-upload-photos-videos'), action: pickPhotosToUpload },
    { text: t('action-take-photo'), action: takePhoto },
    { text: t('create-folder'), action: () => dispatch(ui.onCreateSharedFolderSelected()) },
  ]);
}
