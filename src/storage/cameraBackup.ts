// How each person wants the photos of this phone backed up.
import { isRecent } from '@/platform/clock';
import { keyValue } from '@/platform/key-value';
import type { BackupFolder } from '@/store/state/app/settings';
import { oneRecord, recordEach, userList, userRecord } from './perUser';

export const {
  has: getBackUpStatus,
  set: setAutoCameraBackup,
  addAnew: beginAutoCameraBackup,
  toggle: toggleAutoCameraBackup,
  replace: setCameraBackUpArray,
} = userList('camera_auto_backup');

export const {
  ids: getUseCellDataForBackupIds,
  has: getUseCellDataForBackupStatus,
  set: setUseCellDataForBackup,
  addAnew: beginUseCellDataForBackup,
  toggle: toggleUseCellDataForBackup,
  replace: setUseCellDataForBackupArray,
} = userList('use_cell_data');

export const {
  ids: getUseLocationServicesForBackupIds,
  has: getUseLocationServicesForBackupStatus,
  set: setUseLocationForBackup,
  toggle: toggleUseLocationServicesForBackup,
  replace: setUseLocationServicesForBackupArray,
} = userList('use_location_services');

/** Earlier versions stored the bare id of the box. */
type StoredTarget = string | { readonly deviceId: string | null; readonly rootId?: string | null };

const targets = userRecord('camera_auto_backup_to', recordEach<StoredTarget>());

/** Where the person's photos go, whichever form it was stored in. Nothing when they have no such place. */
export async function getCameraBackUpToIds(userId: string): Promise<{ deviceId: string; rootId: string } | undefined> {
  const target = await targets.get(userId);
  const { deviceId, rootId } = typeof target === 'string' ? { deviceId: target, rootId: null } : (target ?? {});
  return deviceId ? { deviceId, rootId: rootId || 'root' } : undefined;
}

/** Null for both forgets the place. Places that cannot be read give way to a new one. */
export const setCameraBackUpToStorage = (userId: string, deviceId: string | null, rootId: string | null = 'root') =>
  targets.set(userId, { deviceId, rootId }, !!deviceId);

/** By the storage of the phone that holds them. */
type Folders = Readonly<Record<string, readonly BackupFolder[]>>;

const folders = userRecord('camera_auto_backup_folders', oneRecord<Folders>());

export const getCameraBackUpFolders = async (userId: string): Promise<Folders> =>
  (await folders.get(userId).catch(() => undefined)) ?? {};

export const setCameraBackFoldersStorage = folders.set;

const WISH = 'camera_auto_backup_wish';
/** In ms. Later the person no longer expects what they have not come back for. */
const WISH_HOLDS = 600_000;

/** The person is in the phone's settings to allow a backup all photos. An iPhone ends the app when they do. */
export const keepBackupWish = (userId: string) =>
  keyValue.set(WISH, JSON.stringify({ userId, at: Date.now() })).catch(() => {});

/** Whether this person still waits for their backup. Nobody is told so twice. */
export async function takeBackupWish(userId?: string): Promise<boolean> {
  const text = await keyValue.get(WISH).catch(() => null);
  if (!text) return false;
  await keyValue.remove(WISH).catch(() => {});
  const wish: { readonly userId: string; readonly at: number } = JSON.parse(text);
  return wish.userId === userId && isRecent(wish.at, WISH_HOLDS);
}
