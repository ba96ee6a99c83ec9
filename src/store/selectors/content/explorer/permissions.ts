import { FILE_PERMISSION, FOLDER_MIME_TYPE, FOLDER_MIME_TYPE_1 } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { FileSystemRecord } from '../../../state/content/files';
import type { FileRecord } from '../../../state/content/records';

const { OWNER, READ_1, USB_READ, USB_WRITE } = FILE_PERMISSION;

/** A network share that can only be read has the same right as such a USB drive, so it counts as both. */
export const permissionsOf = (value: string | undefined) => ({
  isWriteAll: value === OWNER,
  isReadAll: value === READ_1,
  isWriteUSB: value === USB_WRITE,
  isReadUSB: value === USB_READ,
});

type FilePermissions = ReturnType<typeof permissionsOf>;

const everything = permissionsOf(OWNER);

type Item = Partial<FileRecord>;
type FileSystems = readonly FileSystemRecord[] | null;

/** What the signed-in person may do with an item: what its network share allows, and everything outside of shares. */
export function getFilePermissionsObject({ storageType, storageID }: Item, fileSystems: FileSystems): FilePermissions {
  if (!IS_PVO || storageType !== 'filesystem' || !storageID) return everything;
  return permissionsOf(fileSystems?.find(({ id }) => id === storageID)?.permValue);
}

export const isWritable = ({ isWriteAll, isWriteUSB }: FilePermissions): boolean => isWriteAll || isWriteUSB;
export const isReadOnly = ({ isReadAll, isReadUSB }: FilePermissions): boolean => isReadAll || isReadUSB;

export const getIsWriteFilePermission = (item: Item, fileSystems: FileSystems): boolean =>
  isWritable(getFilePermissionsObject(item, fileSystems));

export const isFolder = (mimeType: string | undefined): boolean =>
  mimeType === FOLDER_MIME_TYPE || mimeType === FOLDER_MIME_TYPE_1;

export const isReadOnlyFolder = (item: Item, fileSystems: FileSystems): boolean =>
  isFolder(item.mimeType) && isReadOnly(getFilePermissionsObject(item, fileSystems));
