// The folders of an Android phone that can be backed up besides the camera's.
import { useEffect, useState } from 'react';
import { folderName, storageName } from '@/features/uploads/picker/AlbumPicker';
import { t } from '@/i18n/t';
import { onAppStateChange } from '@/platform/app-state';
import { transfers } from '@/platform/transfers';
import type { StorageFolders } from '@/platform/transfers/types';
import type { BackupFolder } from '@/store/state/app/settings';

/** Undefined until the first reading has ended. They are read again on each return, as a card may have been put in. */
export function usePhoneFolders(isWanted = true) {
  const [found, setFound] = useState<readonly StorageFolders[]>();
  useEffect(() => {
    if (!isWanted) return;
    const read = () => transfers.getAutoBackupFolders().then(setFound, () => setFound((known) => known ?? []));
    read();
    return onAppStateChange((state) => state === 'active' && read());
  }, [isWanted]);
  return found;
}

/** Names the chosen folders that the phone still has, and until that is known all of them. */
export function getBackupFolders(
  chosen: Readonly<Record<string, readonly BackupFolder[]>>,
  found?: readonly StorageFolders[],
) {
  const present = found && new Set(found.flatMap(([, folders]) => folders.map(({ path }) => path)));
  const names = Object.entries(chosen).flatMap(([storage, folders]) =>
    folders
      .filter(({ path }) => !present || present.has(path))
      .map(({ title }) => `${storageName(storage)} / ${folderName(storage, title)}`),
  );
  return names.join(', ') || t('no-folders-yet');
}
