// What the backup card makes of the transfer manager's records.
import { isIOS } from '@/config/checks';
import { type CARD, CONNECTION, DEFAULT_DEVICE_NAME, SYNCING_THUMBNAIL_ID } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { type TextKey, t } from '@/i18n/t';
import type { BackupProgress } from '@/platform/transfers/types';
import type { ActionRecord } from '@/store/actions/action';
import { autoBackupNotification, backupActions } from '@/store/actions/content/uploads';

export type CardType = keyof typeof CARD;

export const filesLeft = ({ ImagesLeft = 0, VideosLeft = 0 }: BackupProgress) => ImagesLeft + VideosLeft;
export const filesTotal = ({ ImagesTotal = 0, VideosTotal = 0 }: BackupProgress) => ImagesTotal + VideosTotal;

/** From 0 to 1. */
export const shareDone = (progress: BackupProgress) =>
  filesLeft(progress) && filesTotal(progress) ? 1 - filesLeft(progress) / filesTotal(progress) : 0;

export const isSyncing = (progress: BackupProgress) =>
  progress.ThumbnailFileId === SYNCING_THUMBNAIL_ID && filesTotal(progress) !== filesLeft(progress);

/** A full box stops the backup too, but then that is what the person needs to know. */
export const isOnHold = ({ isPaused, isDeviceFull }: BackupProgress) => !!isPaused && !isDeviceFull;

export const isMiscounted = (record: BackupProgress) =>
  Math.min(record.ImagesLeft ?? 0, record.VideosLeft ?? 0) < 0 || filesLeft(record) > filesTotal(record);

/** What a record says anew even where it leaves it out. */
const NOT_CARRIED_OVER = { ImagesLeft: 0, ImagesTotal: 0, VideosLeft: 0, VideosTotal: 0, isAccessDenied: undefined };

/** What is worth hearing while nobody looks at the card. */
const STATES = [
  'isAccessDenied',
  'isCompleted',
  'isScanning',
  'isDeviceConnected',
  'isDeviceSelected',
  'isLowPowerMode',
] as const;

interface Hearing {
  /** The card has asked for the record, so it may tell of half an hour ago. */
  readonly isAnswer?: boolean;
  /** The menu is closed, or the app in the background. */
  readonly isQuiet: boolean;
  /** What the store knows already. */
  readonly isStarted: boolean;
  readonly isAccessDeniedError: boolean;
}

/** The card's progress after a record and what the store is to be told of it, or nothing for a record that is dropped. */
export function takeRecord(before: BackupProgress, record: BackupProgress, hearing: Hearing) {
  const heard = { ...NOT_CARRIED_OVER, ...record, isCompleted: record.isScanning ? false : record.isCompleted };
  if (hearing.isQuiet && STATES.every((state) => heard[state] === before[state])) return undefined;

  const actions: ActionRecord[] = [];
  const isStopped = !!(record.isAccessDenied || record.isRootNotFound);
  if (IS_PVO && isStopped !== hearing.isAccessDeniedError)
    actions.push(
      isStopped ? backupActions.onSetBackupFolderAccessDenied() : backupActions.onSetBackupFolderAccessEnabled(),
    );
  // A full box ends the person's own uploads, for which there may be room again.
  const news = hearing.isAnswer ? { ...record, isDeviceFull: false } : record;
  if (news.isDeviceFull || !hearing.isStarted) actions.push(autoBackupNotification.onAutoBackupProgress(news));
  if (!before.isCompleted && heard.isCompleted && filesLeft(record) === 0)
    actions.push(autoBackupNotification.onAutoBackupCompleteReceived(!!(before.ImagesLeft || before.VideosLeft)));

  const isEmptyPause = record.IsPaused && filesTotal(record) === 0;
  return { progress: isEmptyPause ? before : { ...before, ...heard }, actions };
}

export interface Circumstances {
  /** Null until the phone's storage has been read. */
  readonly isAutoBackupEnabled?: boolean | null;
  readonly useCellDataSettings?: boolean | null;
  readonly connectionType?: string | null;
  readonly isErrorStateWasShown?: boolean;
}

export function cardType(progress: BackupProgress, circumstances: Circumstances): CardType {
  const { isAutoBackupEnabled, useCellDataSettings, connectionType, isErrorStateWasShown } = circumstances;
  const waitsForWifi = connectionType === CONNECTION.CELLULAR_CONNECTION && !useCellDataSettings;
  const hasItemsLeft = progress.ImagesLeft || progress.VideosLeft;
  const rules: readonly (readonly [applies: unknown, type: CardType])[] = [
    [isAutoBackupEnabled && waitsForWifi, 'CELL_CONNECTION_WARNING'],
    [isAutoBackupEnabled && !progress.isDeviceConnected, 'CONNECTING_TO_DEVICE'],
    [!progress.isDeviceConnected || !progress.isDeviceSelected, 'PREPARING_BACKUP'],
    [progress.isDeviceOffline, 'DEVICE_IS_OFFLINE'],
    [progress.isLowPowerMode, 'LOW_POWER'],
    [progress.isDeviceFull, 'DEVICE_FULL'],
    [progress.isScanning || typeof isAutoBackupEnabled !== 'boolean', 'PREPARING_BACKUP'],
    [progress.isCompleted && hasItemsLeft && !isErrorStateWasShown, 'BACKUP_COMPLETE_WITH_ERRORS'],
    [progress.isCompleted, 'BACKUP_COMPLETE'],
    [hasItemsLeft, 'BACKING_UP'],
  ];
  return rules.find(([applies]) => applies)?.[1] ?? 'PREPARING_BACKUP';
}

const HEADINGS: Readonly<Record<CardType, (progress: BackupProgress, productName: string) => string>> = {
  CELL_CONNECTION_WARNING: () => t('auto-backup-card.cellular-warning.title'),
  CONNECTING_TO_DEVICE: () => t('auto-backup-card.connecting-to-device.title'),
  DEVICE_IS_OFFLINE: () => t('device-offline'),
  LOW_POWER: () => t(`auto-backup-card.low-power-mode-${isIOS ? 'ios' : 'android'}.title`),
  DEVICE_FULL: (_, productName) => t('auto-backup-card.device-full.title', { productName }),
  PREPARING_BACKUP: () => t('auto-backup-card.preparing.title'),
  BACKUP_COMPLETE: (_, productName) => t('auto-backup-card.complete.title', { productName }),
  BACKUP_COMPLETE_WITH_ERRORS: () => t('auto-backup-card.complete-with-errors.title'),
  BACKING_UP(progress) {
    const left = t('auto-backup-card.progress-left', { uploaded: Math.abs(filesLeft(progress)) });
    return isSyncing(progress) ? `${left} ${t('syncing')}` : left;
  },
};

interface Destination {
  /** The name of the box to which the photos go, for somebody who has several. */
  readonly place?: string;
  /** What keeps that box from answering. Whoever reads that it is offline may unplug it. */
  readonly work?: TextKey;
}

export function cardHeading(type: CardType, progress: BackupProgress, isOnline: boolean, { place, work }: Destination) {
  if (!isOnline) return t('auto-backup-card.offline');
  const isAway = type === 'DEVICE_IS_OFFLINE';
  const heading = isAway && work ? t(work) : HEADINGS[type](progress, place || DEFAULT_DEVICE_NAME);
  // Without a name it would be read as the box on show, which is there.
  return isAway && place ? `${place}: ${heading}` : heading;
}
