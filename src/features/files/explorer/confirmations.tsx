// The questions before something is deleted, or moved out of the sight of others.
import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { showAlert } from '@/components/prompts/showAlert';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { ui } from '@/store/actions/app/ui';
import { getDeleteModalVisible, isShared } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';

export interface Warning {
  readonly title: string;
  readonly infoDescription: string;
  readonly additionalDescription?: string;
  readonly confirmText: string;
}

interface Doomed {
  readonly count: number;
  // Each holds when it does for any of the items.
  readonly isShared: boolean;
  readonly isMedia: boolean;
}

export function deleteWording({ count, isShared, isMedia }: Doomed): Warning {
  const files = count > 1 ? 'files' : 'file';
  const plainTitle = count > 1 ? t('delete-files', { count }) : t('delete-file-explorer');
  return {
    title: isShared ? t(`delete-shared-${files}-alert-title`) : plainTitle,
    infoDescription: isShared
      ? t(`delete-shared-${files}-alert-message`)
      : t(`delete-${files}-description.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME }),
    additionalDescription: isMedia ? t(`delete-${files}-confirm-description`) : '',
    confirmText: t('delete'),
  };
}

/** The same question where only photos are on show, with a word of its own about a single one that is shared. */
export function deletePhotosWording(photos: readonly Partial<FileRecord>[]): Warning {
  const areShared = photos.some(isShared);
  const wording = deleteWording({ count: photos.length, isShared: areShared, isMedia: true });
  if (!areShared || photos.length > 1) return wording;
  return { ...wording, additionalDescription: t(`delete-shared-file-confirm-description.${PROJECT_TYPE}`) };
}

export const deleteLinkWarning = (): Warning => ({
  title: t('delete-share-link-title'),
  infoDescription: t('delete-share-link-message'),
  confirmText: t('delete-share-link-confirm'),
});

export type AskToDelete = (warning: Warning, action: () => void) => void;

/** A screen's delete dialog. The store knows that it is open, for the sake of the bars and of the back button. */
export function useDeleteDialog() {
  const { onDeleteModalIsVisible } = useActions(ui);
  const isVisible = useSelector(getDeleteModalVisible);
  const [question, setQuestion] = useState<Warning & { readonly action: () => void }>();

  const askToDelete = useCallback<AskToDelete>(
    (warning, action) => {
      onDeleteModalIsVisible(true);
      setQuestion({ ...warning, action });
    },
    [onDeleteModalIsVisible],
  );
  // A question that was given up must not come back when another screen asks its own.
  useEffect(() => {
    if (!isVisible) setQuestion(undefined);
  }, [isVisible]);
  const isOpen = isVisible && !!question;
  useEffect(() => (isOpen ? () => void onDeleteModalIsVisible(false) : undefined), [isOpen, onDeleteModalIsVisible]);

  const close = () => onDeleteModalIsVisible(false);
  const deleteDialog = isOpen && (
    <ModalDialog
      warningModal
      title={question.title}
      infoDescription={question.infoDescription}
      additionalDescription={question.additionalDescription}
      confirmText={question.confirmText}
      cancelText={t('cancel')}
      confirmAction={() => {
        question.action();
        close();
      }}
      cancelAction={close}
    />
  );
  return { askToDelete, deleteDialog };
}

/** People can lose a shared item when it leaves its folder, so that asks first. */
export function warnOnMove(leavesSharing: boolean, action: () => void): void {
  if (!leavesSharing) {
    action();
    return;
  }
  showAlert({
    title: t('move-shared-warning-title'),
    message: t('move-shared-warning-message'),
    approveLabel: t('move'),
    action,
    cancelable: true,
  });
}
