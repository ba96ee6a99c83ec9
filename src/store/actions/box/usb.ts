import type { FileRecord } from '../../state/content/records';
import { USB } from '../../types/box/usb';
import { action } from '../action';

export const usb = {
  onBackToStart: (resetStatus?: boolean) => action(USB.USB_COPY_CLEAR_STATUS, { resetStatus }),
  onCopy: () => action(USB.COPY),
  onCancel: () => action(USB.CANCEL),
  onOpened: () => action(USB.OPENED),
  onFinishedByOther: () => action(USB.FINISHED_BY_OTHER),
  onUSBtoBackground: () => action(USB.BACKGROUND),
  onUsbPulFiles: (folderId: string) => action(USB.PULL_USB_FILES, folderId),
  /** `isSelected` tells how it was before the press. */
  onUSBFileSelected: (id: string, isSelected: boolean) => action(USB.FILE_SELECTED, { id, isSelected }),
  onAllFilesSelected: (ids: readonly string[]) => action(USB.ALL_FILES_SELECTED, ids),
  onAllFilesSelectedPagination: (files: readonly FileRecord[]) => action(USB.ALL_FILES_SELECTED_PAGINATION, files),
  onAllFilesDeselected: () => action(USB.ALL_FILES_DESELECTED),
  onClearUsbFiles: () => action(USB.CLEAR_USB_FILES),
  onCopySelectedFilesFromUsb: () => action(USB.COPY_SELECTED_FILES_FROM_USB),
  onLoadUsbFiles: () => action(USB.LOAD_MORE_FILES_FROM_USB),
  onCopyToUsbShowModal: (isVisible: boolean) => action(USB.COPY_TO_USB_SHOW_MODAL, isVisible),
  onCopyToUsb: () => action(USB.COPY_TO_USB),
  onCopyAllToUsb: () => action(USB.COPY_ALL_TO_USB),
  onClearCopyToUsbStatus: () => action(USB.USB_COPY_CLEAR_STATUS),
  onCancelCopyToUSB: () => action(USB.CANCEL_COPY_TO_USB),
};
