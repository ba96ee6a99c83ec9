import { useEffect, useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { createSelector } from 'reselect';
import { Dialog } from '@/components/dialogs/Dialog';
import { statusPathOf } from '@/features/files/workflows/listing';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { CopyToUSBConfirmModal } from '../dialog/CopyToUSBConfirmModal';
import { CloseButton } from '../dialog/parts';
import { useConfirmationEndsWithHost } from '../dialog/USB';
import { firstPagePathOf } from '../workflows/drive';
import { SelectionScreen } from './SelectionScreen';

const { files, ui, usb } = actions;
const { dispatch } = store;

/** The screen slides away before the dialog comes. */
const BEFORE_DIALOG = 500;
const NONE = [] as const;

const getDriveEntries = createSelector(
  [select.getValidFilesAndFoldersUsb, select.getSelectedFolderUSB],
  (entries, folderId) => entries.filter(({ parentID }) => parentID === folderId),
);

const toggleOnDrive = (id: string, isSelected: boolean) => dispatch(usb.onUSBFileSelected(id, isSelected));
const deselectOnDrive = () => void dispatch(usb.onAllFilesDeselected());

/** Chooses among what lies at the top of the drive. The picker of a folder comes next, and takes the selection over. */
export function CopyFromUSB() {
  const driveId = useSelector(select.getUsbID);
  const selected = useSelector(select.getUsbSelectedFilesIds);

  // Before the first frame, which would otherwise call the drive empty.
  useLayoutEffect(() => {
    if (!driveId) return undefined;
    // A swipe closes the screen without a word, and leaves its selection behind.
    deselectOnDrive();
    dispatch(usb.onUsbPulFiles(driveId));
    return () => void dispatch(usb.onClearUsbFiles());
  }, [driveId]);

  const pickFolder = () => {
    close('copyFromUSB');
    // A picker that was swiped away has kept its folder.
    dispatch(files.onMoveCancelled());
    navToScene('fileMove', { copyFromUSB: true, numberOfSelectedFiles: selected.size, direction: 'horizontal' });
  };
  const refresh = () => {
    dispatch(usb.onOpened());
    if (driveId) dispatch(usb.onUsbPulFiles(driveId));
  };
  return (
    <SelectionScreen
      scene="copyFromUSB"
      title={t('usb-copy.open-select-files-title')}
      items={useSelector(getDriveEntries)}
      isRoot={useSelector(select.getFilesHistory).size === 1}
      path={firstPagePathOf(driveId)}
      pageToken={useSelector(select.getUsbPageToken)}
      hasFailed={useSelector(select.getHasUsbListingFailed)}
      selected={selected}
      isAllSelected={useSelector(select.getUsbCopySelectAll)}
      onToggle={toggleOnDrive}
      onDeselectAll={deselectOnDrive}
      onNearEnd={() => dispatch(usb.onLoadUsbFiles())}
      onRefresh={refresh}
      button={[t('copy-to'), pickFolder]}
    />
  );
}

const toggleOnBox = (id: string) => dispatch(files.onRowSelected(id));
const deselectOnBox = () => void dispatch(ui.onClearSelectedDetail());

function leave() {
  close('copyToUSB');
  deselectOnBox();
}

function copySelection() {
  // The copy reads the selection, so that is emptied only afterwards.
  dispatch(usb.onCopyToUsb());
  leave();
  setTimeout(() => navToScene('USB'), BEFORE_DIALOG);
}

/** Chooses among what lies in the root, wherever the explorer stands. It borrows the explorer's selection. */
export function CopyToUSB() {
  const rootId = useSelector(select.getRootFolderId);
  const selected = useSelector(select.getSelectedFileIds);
  const isConfirming = useSelector(select.getCopyToUsbShowModal);
  useConfirmationEndsWithHost();
  useEffect(() => {
    deselectOnBox();
    return deselectOnBox;
  }, []);

  return (
    <SelectionScreen
      scene="copyToUSB"
      title={t('usb-export.usb-copy-files-title')}
      items={useSelector(select.getValidFilesAndFoldersForCopyToUsb) ?? NONE}
      isRoot
      path={statusPathOf(rootId)}
      pageToken={useSelector((state: RootState) => select.getFolderPageToken(state, rootId))}
      hasFailed={useSelector((state: RootState) => select.getHasListingFailed(state, rootId))}
      selected={selected}
      onToggle={toggleOnBox}
      onDeselectAll={deselectOnBox}
      onNearEnd={() => dispatch(files.onScrollThresholdReached(rootId))}
      onRefresh={() => dispatch(files.onRefreshRequested(rootId))}
      button={[t('usb-export.copy-overflow-button'), () => dispatch(usb.onCopyToUsbShowModal(true))]}
    >
      {isConfirming && selected.size > 0 && (
        <Dialog
          title={t('usb-export.copy-to-title')}
          right={<CloseButton label={t('cancel')} onPress={leave} />}
          onEscape={() => dispatch(usb.onCopyToUsbShowModal(false))}
        >
          <CopyToUSBConfirmModal itemsCount={selected.size} onCopyToUsb={copySelection} />
        </Dialog>
      )}
    </SelectionScreen>
  );
}
