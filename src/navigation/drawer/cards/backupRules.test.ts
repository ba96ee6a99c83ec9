import { expect, test } from 'vitest';
import type { BackupProgress } from '@/platform/transfers/types';
import { autoBackupNotification } from '@/store/actions/content/uploads';
import { type CardType, type Circumstances, cardType, takeRecord } from './backupRules';

const ready = { isDeviceConnected: true, isDeviceSelected: true };
const running = { ...ready, ImagesLeft: 3, ImagesTotal: 9 };
const watched = { isQuiet: false, isStarted: true, isAccessDeniedError: false };
const { onAutoBackupCompleteReceived, onAutoBackupProgress } = autoBackupNotification;

test.each<[CardType, BackupProgress, Circumstances?]>([
  ['CELL_CONNECTION_WARNING', {}, { connectionType: 'cellular' }],
  ['BACKING_UP', running, { connectionType: 'cellular', useCellDataSettings: true }],
  ['CONNECTING_TO_DEVICE', { ...running, isDeviceConnected: false }],
  ['PREPARING_BACKUP', {}, { isAutoBackupEnabled: false, connectionType: 'cellular' }],
  ['PREPARING_BACKUP', { ...running, isDeviceSelected: false, isDeviceFull: true }],
  ['DEVICE_IS_OFFLINE', { ...running, isDeviceOffline: true, isLowPowerMode: true }],
  ['LOW_POWER', { ...running, isLowPowerMode: true, isDeviceFull: true }],
  ['DEVICE_FULL', { ...running, isDeviceFull: true, isScanning: true }],
  ['PREPARING_BACKUP', { ...running, isScanning: true }],
  ['PREPARING_BACKUP', running, { isAutoBackupEnabled: null }],
  ['BACKUP_COMPLETE', { ...ready, isCompleted: true }],
  ['BACKUP_COMPLETE_WITH_ERRORS', { ...running, isCompleted: true }],
  ['BACKUP_COMPLETE', { ...running, isCompleted: true }, { isErrorStateWasShown: true }],
  ['PREPARING_BACKUP', ready],
])('the card is %s for %j and %j', (type, progress, circumstances) => {
  expect(cardType(progress, { isAutoBackupEnabled: true, ...circumstances })).toBe(type);
});

test('while nobody looks, a count is dropped and a change of state is taken', () => {
  const quiet = { ...watched, isQuiet: true };
  expect(takeRecord(running, { ...running, ImagesLeft: 2 }, quiet)).toBeUndefined();
  expect(takeRecord(running, { ...running, ImagesLeft: 2, isLowPowerMode: true }, quiet)?.progress.ImagesLeft).toBe(2);
});

test.each<[string, BackupProgress, BackupProgress, unknown[]]>([
  ['nothing of a run that it knows', running, running, []],
  ['of a full box', running, { isDeviceFull: true }, [onAutoBackupProgress({ isDeviceFull: true })]],
  ['of the end of a run', running, { isCompleted: true }, [onAutoBackupCompleteReceived(true)]],
  ['of an end with nothing to do', ready, { isCompleted: true }, [onAutoBackupCompleteReceived(false)]],
  ['of no end twice', { isCompleted: true }, { isCompleted: true }, []],
  ['of no end during a scan', running, { isCompleted: true, isScanning: true }, []],
  ['of no end with items left', running, { ...running, isCompleted: true }, []],
])('the store is told %s', (_, before, record, actions) => {
  expect(takeRecord(before, record, watched)?.actions).toEqual(actions);
});

test('an empty pause leaves the card as it is, and still tells the store of a run', () => {
  const taken = takeRecord(running, { IsPaused: true }, { ...watched, isStarted: false });
  expect(taken).toEqual({ progress: running, actions: [onAutoBackupProgress({ IsPaused: true })] });
});
