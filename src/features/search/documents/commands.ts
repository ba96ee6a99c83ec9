// What can be done with the open document.
import { withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { IS_FILE_INFO } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { showOpenInAlert } from '@/features/files/copies/offers';
import { officeAppOf } from '@/features/files/copies/shareSheet';
import { type AskToDelete, deleteWording } from '@/features/files/explorer/confirmations';
import { openRename } from '@/features/files/naming/FileRename';
import { t } from '@/i18n/t';
import { close, getCurrentScene } from '@/navigation/nav';
import { permissions } from '@/platform/permissions';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { files } from '@/store/actions/content/files';
import { shareTab } from '@/store/actions/content/shareTab';
import { getActiveSharedTab, getFiles, getIsOffline, isShared } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';

/**
 * The deletion, rename and not-found flows below all leave the page through this one call, so the
 * scene and the reason string stay the same for them.
 */
export const closeDocument = () => close(sceneKeys.documentView, 'close-document-view');

/** The large button of a file that the app cannot show. It prefers the office app that the file is made for. */
export function openInItsApp(file: FileRecord) {
  // Being offline is checked before the permission, so nobody is asked about photos for an opening
  // that cannot go on.
  if (getIsOffline(store.getState())) {
    return showAlert({ title: t('offline-toast-header'), message: t('offline-alert-open-in'), noCancelButton: true });
  }
  // Both fields are read up front, because the callbacks below may run much later, once the
  // permission question is answered.
  const { id, mimeType } = file;
  withPhotoPermission({
    photosAlert: showOpenInAlert,
    // The third argument is false here and true in openIn. The flag in3rdPartyApp is true when
    // officeAppOf finds an app for the MIME type, and false when it finds none.
    onGranted: () =>
      store.dispatch(
        ui.onOpenLinkPressed(id, mimeType, false, { selectedFile: file, in3rdPartyApp: !!officeAppOf(mimeType) }),
      ),
    // After a refusal the permission is read again. The alert follows while it is still
    // 'undetermined'; with any other answer nothing more is shown from here.
    onRefused: async () => (await permissions.check('photo')) === 'undetermined' && showOpenInAlert(),
  });
}

/**
 * Leaving isSendCopy out passes undefined on to the action; the share menu passes true for its
 * second entry.
 */
export const openIn = (file: FileRecord, isSendCopy?: true) =>
  withPhotoPermission({
    photosAlert: showOpenInAlert,
    onGranted: () =>
      store.dispatch(ui.onOpenLinkPressed(file.id, file.mimeType, true, { selectedFile: file, isSendCopy })),
  });

/**
 * Nothing is deleted here directly. The caller's ask gets the wording and a callback, and the
 * deletion waits until that callback is run.
 */
export function askToDeleteDocument(file: FileRecord, ask: AskToDelete) {
  // Its link may have been sent from this very page.
  const now = getFiles(store.getState()).get(file.id) ?? file;
  // The file counts as shared if either the record handed in or the one now in the store says so.
  // Where the store no longer holds the id, both are the same record.
  ask(deleteWording({ count: 1, isShared: isShared(file) || isShared(now), isMedia: false }), () => {
    store.dispatch(files.onDeleteSelected(file.id, file.parentID));
    closeDocument();
  });
}

export const showShareMenu = (file: FileRecord) =>
  showOverflowSheet('documentView', [
    {
      text: t('send-link'),
      // The link is asked for by id, parent and MIME type, while the copy takes the same road as
      // openIn and its photo permission.
      action: () => store.dispatch(ui.onGetLinkPressed(file.id, file.parentID, file.mimeType)),
    },
    { text: t('send-copy'), action: () => openIn(file, true) },
  ]);

export function showMoreMenu(file: FileRecord, ask: AskToDelete) {
  // The document is closed before the rename opens, and the id alone is handed over, so the rename
  // doesn't depend on this page's record.
  const rename = () => {
    closeDocument();
    openRename(file.id);
  };
  showOverflowSheet('documentView', [
    { text: t('rename'), action: rename },
    { text: t('delete'), condition: IS_FILE_INFO, action: () => askToDeleteDocument(file, ask) },
  ]);
}

/** The box no longer has the file. The button leaves, and takes it out of the lists. */
export const tellGone = ({ id, parentID, network }: FileRecord) =>
  showAlert({
    title: t('pdf-not-found-title'),
    message: t('pdf-not-found-body', { productName: DEFAULT_DEVICE_NAME }),
    noCancelButton: true,
    // This runs on the press of the button, which may come after the user has moved on. In that
    // case neither the page nor the lists are touched.
    action: () => {
      if (getCurrentScene() !== sceneKeys.documentView) return;
      // A file with a network refreshes the active shared tab. One without is taken out by its id
      // and parent.
      closeDocument();
      // What somebody else shares is in none of the lists of this box.
      if (network) store.dispatch(shareTab.onSetAllowRefresh(getActiveSharedTab(store.getState())));
      else store.dispatch(files.onDeleteSelected404(id, parentID));
    },
  });
