// Where the backup folder of this phone lies, and which folders may hold the same files.
import { IS_PVO } from '@/config/flags';
import { getCameraRootIdAutoBackupTo, getFileSystems, getRootFolderId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import type { DuplicateFolders } from '@/store/state/content/uploads';

/** How the backup folder of every iPhone is called, after the phone's own name. */
export const BACKUP_NAME = 'Camera Roll Backup';

export const getBackupParentId = (state: RootState) =>
  (IS_PVO ? getCameraRootIdAutoBackupTo(state) : getRootFolderId(state)) ?? '';

/** The network share that takes the backup, on pvo. */
export const getBackupFileSystemName = (state: RootState) =>
  getFileSystems(state)?.find(({ rootID }) => rootID === getCameraRootIdAutoBackupTo(state))?.name ?? '';

/**
 * The other backup folders among what a search has found, if there are any. They are compared with the parent that the
 * box names for the phone's own folder, because the app may know that parent only as "root". What is moved into a folder
 * in the trash would go with it.
 */
export function duplicatesOf(
  own: FileRecord,
  matches: readonly { readonly file: FileRecord }[],
): DuplicateFolders | undefined {
  const others = matches
    .map(({ file }) => file)
    .filter(({ trashed }) => !trashed)
    .filter(({ id, parentID, name }) => parentID === own.parentID && id !== own.id && name?.includes(BACKUP_NAME));
  return others.length > 0 && !own.trashed ? { originalABFolder: own, otherABFolders: others } : undefined;
}
