// What a person is asked before something of a selection is deleted.
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';

export interface Warning {
  readonly title: string;
  readonly infoDescription: string;
  readonly additionalDescription?: string;
  readonly confirmText: string;
}

/** The title, the message and the addition. */
const DELETE_TEXTS = {
  shared: {
    one: [
      'delete-shared-file-alert-title',
      'delete-shared-file-alert-message',
      `delete-shared-file-confirm-description.${PROJECT_TYPE}`,
    ],
    several: [
      'delete-shared-files-alert-title',
      'delete-shared-files-alert-message',
      'delete-files-confirm-description',
    ],
  },
  unshared: {
    one: ['delete-file-explorer', `delete-file-description.${PROJECT_TYPE}`, 'delete-file-confirm-description'],
    several: ['delete-files', `delete-files-description.${PROJECT_TYPE}`, 'delete-files-confirm-description'],
  },
} as const;

export function deleteWarning(files: readonly Pick<FileRecord, 'privatelyShared' | 'publiclyShared'>[]): Warning {
  const isShared = files.some(({ privatelyShared, publiclyShared }) => privatelyShared || publiclyShared);
  const [title, message, addition] =
    DELETE_TEXTS[isShared ? 'shared' : 'unshared'][files.length > 1 ? 'several' : 'one'];
  return {
    title: t(title, { count: files.length }),
    infoDescription: t(message, { productName: DEFAULT_DEVICE_NAME }),
    additionalDescription: t(addition),
    confirmText: t('delete'),
  };
}

export const deleteLinkWarning = (): Warning => ({
  title: t('delete-share-link-title'),
  infoDescription: t('delete-share-link-message'),
  confirmText: t('delete-share-link-confirm'),
});
