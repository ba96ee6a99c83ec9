import { PROJECT_TYPE } from '@/config/flags';
import { deleteWording, type Warning } from '@/features/files/explorer/confirmations';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';

/** The explorer's question before a deletion, with a word of its own about a single photo that is shared. */
export function deleteWarning(files: readonly Pick<FileRecord, 'privatelyShared' | 'publiclyShared'>[]): Warning {
  const isShared = files.some(({ privatelyShared, publiclyShared }) => privatelyShared || publiclyShared);
  const warning = deleteWording({ count: files.length, isShared, isMedia: true });
  if (!isShared || files.length > 1) return warning;
  return { ...warning, additionalDescription: t(`delete-shared-file-confirm-description.${PROJECT_TYPE}`) };
}
