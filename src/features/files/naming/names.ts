// What a file or a folder may be called.
import { PROJECT_TYPE } from '@/config/flags';
import { t } from '@/i18n/t';
import { isFolder } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';

export type Named = Partial<Pick<FileRecord, 'name' | 'extension' | 'mimeType'>>;

const FORBIDDEN = /[\\/:?*"“”<>|]/;

/** What to tell the person about a name that cannot be used; nothing for a good one. */
export function faultOfName(name: string, kind: 'file' | 'folder'): string | undefined {
  if (!name.trim()) return t(`rename-${kind}-no-empty`);
  return FORBIDDEN.test(name) ? t(`file-name-no-symbols.${PROJECT_TYPE}`) : undefined;
}

/** The end of a name that a rename leaves alone. A point in the name of a folder means nothing. */
export const keptExtension = ({ extension, mimeType }: Named): string => (isFolder(mimeType) ? '' : (extension ?? ''));

export const getFileNameFolderNameWithoutExtension = (item: Named): string | undefined =>
  item.name?.slice(0, item.name.length - keptExtension(item).length);
