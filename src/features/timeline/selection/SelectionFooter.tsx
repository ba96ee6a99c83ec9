/*
 * Draws the toolbar for the selected photos and carries out what is pressed there. Which buttons
 * appear depends on write permission, on whether albums are available, and on the phone's answer
 * for a single file. The handlers keep the ids of the render they were made in, so dialogs and
 * dispatches work on that selection. Both kinds of deletion go through one dialog and leave select
 * mode only once it is confirmed.
 */
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { isIOS } from '@/config/checks';
import { getCanSaveToCameraRoll, onSaveToCameraRollUtil } from '@/features/files/copies/offers';
import { deleteLinkWarning, deletePhotosWording, useDeleteDialog } from '@/features/files/explorer/confirmations';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { areAlbumsAvailable, getFileSystems, getIsWriteFilePermission } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { type SelectionHost, shareEntries } from './shareEntries';

const { albums, files, media, ui } = actions;

/** The phone answers later, so an answer counts only for the file that it was asked about. */
function useSavable(file?: FileRecord) {
  const [savable, setSavable] = useState<FileRecord>();
  useEffect(() => {
    if (file) getCanSaveToCameraRoll(file).then((canSave) => canSave && setSavable(file));
  }, [file]);
  // With A answered and B now selected the ids differ, so nothing is offered until B has its own
  // answer. The current record is returned, not the stored one, so a newer copy of the same file
  // is the one saved.
  return savable?.id === file?.id ? file : undefined;
}

interface Props {
  /** At least one. */
  readonly selected: readonly FileRecord[];
  readonly host: SelectionHost;
}

/** What can be done with selected photos. Its dialogs cover its parent, so it comes last there. */
export function SelectionFooter({ selected, host }: Props) {
  const fileSystems = useSelector(getFileSystems);
  const hasAlbums = useSelector(areAlbumsAvailable);
  const { askToDelete, deleteDialog } = useDeleteDialog();
  const only = selected.length === 1 ? selected[0] : undefined;
  const savable = useSavable(only);
  // One file without write permission is enough to take sharing and deletion away from the whole
  // selection.
  const isWritable = selected.every((file) => getIsWriteFilePermission(file, fileSystems));
  const ids = selected.map(({ id }) => id);

  // A question keeps the selection that it was worded for: a page that arrives meanwhile adds nothing to it.
  const deleteLinks = () =>
    askToDelete(deleteLinkWarning(), () => {
      host.leaveSelectMode();
      store.dispatch(ui.onDeleteShareLinkMedia({ name: only?.name, ids }));
    });
  const deleteFiles = () =>
    askToDelete(deletePhotosWording(selected), () => {
      // The ids were fixed when the question was asked, so leaving select mode afterwards takes
      // nothing from the deletion.
      store.dispatch(files.onDeleteMultipleSelected(ids));
      host.leaveSelectMode();
    });
  const share = () => showOverflowSheet('mediaPage', shareEntries(selected, host, deleteLinks));
  const addToAlbum = () => {
    store.dispatch(media.onOpenAlbumsFromSelectMode('mediaView'));
    store.dispatch(media.onMediaRefreshAlbums());
    // The ids go into the store before the scene changes and before select mode ends.
    store.dispatch(albums.onSaveSelectedFiles(ids));
    navToScene('albumsTab');
    host.leaveSelectMode();
  };

  const deletion = isWritable && <FooterToolbarButton text={t('delete')} iconSrc="delete" onPress={deleteFiles} />;
  const isOfGroup = host.scene === 'filesByGroupListView';

  return (
    <>
      <FooterToolbar>
        {isWritable && <FooterToolbarButton text={t('share')} iconSrc="share" onPress={share} />}
        {isOfGroup && deletion}
        {hasAlbums && (
          <FooterToolbarButton text={t('album-add-to-existing')} iconSrc="add-to-album" onPress={addToAlbum} />
        )}
        {!isOfGroup && deletion}
        {savable && (
          <FooterToolbarButton
            text={t(isIOS ? 'save-to-camera-roll' : 'save-to-device')}
            iconSrc="save"
            onPress={() => onSaveToCameraRollUtil({ item: savable })}
          />
        )}
      </FooterToolbar>
      {deleteDialog}
    </>
  );
}
