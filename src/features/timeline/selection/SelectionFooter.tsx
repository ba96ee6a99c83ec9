import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { isIOS } from '@/config/checks';
import { getCanSaveToCameraRoll, onSaveToCameraRollUtil } from '@/features/files/copies/offers';
import { deleteLinkWarning, type Warning } from '@/features/files/explorer/confirmations';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { areAlbumsAvailable, getDeleteModalVisible, getFileSystems, getIsWriteFilePermission } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { type SelectionHost, shareEntries } from './shareEntries';
import { deleteWarning } from './warnings';

const { albums, files, media, ui } = actions;

/** The phone answers later, so an answer counts only for the file that it was asked about. */
function useSavable(file?: FileRecord) {
  const [savable, setSavable] = useState<FileRecord>();
  useEffect(() => {
    if (file) getCanSaveToCameraRoll(file).then((canSave) => canSave && setSavable(file));
  }, [file]);
  return savable?.id === file?.id ? file : undefined;
}

/** A question keeps the selection that it was worded for: a page that arrives meanwhile adds nothing to it. */
interface Question {
  readonly warning: Warning;
  readonly onConfirm: () => void;
  /** The store knows of this one, so that the back button can close it. */
  readonly deletesFiles?: boolean;
}

const tellDialogIsHidden = () => void store.dispatch(ui.onDeleteModalIsVisible(false));

function useQuestion() {
  const [question, setQuestion] = useState<Question>();
  const isDeleteDialogVisible = useSelector(getDeleteModalVisible);
  // Also when select mode ends beneath the dialog, as it does when the network goes.
  const isAsking = !!question;
  useEffect(() => (isAsking ? tellDialogIsHidden : undefined), [isAsking]);

  const ask = (asked: Question) => {
    if (asked.deletesFiles) store.dispatch(ui.onDeleteModalIsVisible(true));
    setQuestion(asked);
  };
  const close = () => setQuestion(undefined);
  const confirm = () => {
    question?.onConfirm();
    close();
  };
  const dialog = question && (isDeleteDialogVisible || !question.deletesFiles) && (
    <ModalDialog
      warningModal
      {...question.warning}
      cancelText={t('cancel')}
      confirmAction={confirm}
      cancelAction={close}
    />
  );
  return { ask, dialog };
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
  const { ask, dialog } = useQuestion();
  const only = selected.length === 1 ? selected[0] : undefined;
  const savable = useSavable(only);
  const isWritable = selected.every((file) => getIsWriteFilePermission(file, fileSystems));
  const ids = selected.map(({ id }) => id);

  const askToDeleteLinks = () =>
    ask({
      warning: deleteLinkWarning(),
      onConfirm() {
        host.leaveSelectMode();
        store.dispatch(ui.onDeleteShareLinkMedia({ name: only?.name, ids }));
      },
    });
  const askToDelete = () =>
    ask({
      warning: deleteWarning(selected),
      deletesFiles: true,
      onConfirm() {
        store.dispatch(files.onDeleteMultipleSelected(ids));
        host.leaveSelectMode();
      },
    });
  const share = () => showOverflowSheet('mediaPage', shareEntries(selected, host, askToDeleteLinks));
  const addToAlbum = () => {
    store.dispatch(media.onOpenAlbumsFromSelectMode('mediaView'));
    store.dispatch(media.onMediaRefreshAlbums());
    store.dispatch(albums.onSaveSelectedFiles(ids));
    navToScene('albumsTab');
    host.leaveSelectMode();
  };

  return (
    <>
      <FooterToolbar>
        {isWritable && <FooterToolbarButton text={t('share')} iconSrc="share" onPress={share} />}
        {hasAlbums && (
          <FooterToolbarButton text={t('album-add-to-existing')} iconSrc="add-to-album" onPress={addToAlbum} />
        )}
        {isWritable && <FooterToolbarButton text={t('delete')} iconSrc="delete" onPress={askToDelete} />}
        {savable && (
          <FooterToolbarButton
            text={t(isIOS ? 'save-to-camera-roll' : 'save-to-device')}
            iconSrc="save"
            onPress={() => onSaveToCameraRollUtil({ item: savable })}
          />
        )}
      </FooterToolbar>
      {dialog}
    </>
  );
}
