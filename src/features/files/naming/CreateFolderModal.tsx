import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { showAlert } from '@/components/prompts/showAlert';
import { isAndroid } from '@/config/checks';
import { FOLDER_MIME_TYPE, ITEM_NAME_MAX_LENGTH, SHARED_BY_ME_TAB } from '@/config/constants';
import { t } from '@/i18n/t';
import { getCurrentScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { drafts } from '@/store/actions/content/drafts';
import { files } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useDraft } from '@/store/useDraft';
import { isExplorerScene } from '../explorer/scene';
import { faultOfName } from './names';

interface NewFolderDialogProps {
  readonly title: string;
  /** In which the folder is made. */
  readonly parentId: string;
  /** Whether a folder is being made. */
  readonly getIsBusy: (state: RootState) => unknown;
  /** Gets a name that the box can take. */
  readonly onSubmit: (name: string) => void;
  readonly onCancel: () => void;
}

/** Asks for the name of a new folder. A name that will not do stays in the field, under an alert. */
export function NewFolderDialog({ title, parentId, getIsBusy, onSubmit, onCancel }: NewFolderDialogProps) {
  const draftName = `folder name ${parentId}` as const;
  const [draft, type] = useDraft(draftName);
  const confirm = (text: string) => {
    // The return key may come twice before this is drawn again.
    if (getIsBusy(store.getState())) return;
    const name = text.trim();
    const message = faultOfName(name, 'folder');
    if (message) showAlert({ title: t('create-folder-error-title'), message, noCancelButton: true, cancelable: true });
    else {
      store.dispatch(drafts.onSend(draftName, name));
      onSubmit(name);
    }
  };
  const cancel = () => {
    onCancel();
    if (isAndroid) Keyboard.dismiss();
  };
  return (
    <ModalDialog
      inputModal
      title={title}
      draft={draft?.text}
      inputOnChange={type}
      placeholder={t('new-folder')}
      confirmText={t('create')}
      maxLength={ITEM_NAME_MAX_LENGTH}
      validate={(text) => !!text.trim()}
      showButtonSpinner={!!useSelector(getIsBusy)}
      confirmAction={confirm}
      cancelAction={cancel}
    />
  );
}

function folderOnShow(state: RootState): string | undefined {
  const scene = getCurrentScene();
  if (isExplorerScene(scene)) return select.getSelectedFolder(state);
  if (scene === 'fileMove') return select.getMoveFilesHistory(state).at(-1);
  const list = select.getActiveShareTabScene(state);
  const getPath = list === SHARED_BY_ME_TAB ? select.getSBMHistory : select.getSWMHistory;
  return list ? getPath(state).at(-1) : undefined;
}

/** Makes a folder on the selected box, inside the one that the person is looking at. */
export function CreateFolderModal() {
  const [parentId] = useState(() => folderOnShow(store.getState()) ?? '');
  return (
    <NewFolderDialog
      title={t('create-folder')}
      parentId={parentId}
      getIsBusy={select.getCreateFolderStartRequest}
      onSubmit={(name) => store.dispatch(files.onCreateFolder(parentId, name, FOLDER_MIME_TYPE))}
      onCancel={() => store.dispatch(ui.onCreateFolderCancelled())}
    />
  );
}
