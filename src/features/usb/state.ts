import { NOTIFICATION_EVENT_TYPE, OFFLINE_CONNECTIONS, syncExtensions } from '@/config/constants';
import type { CopiesStatus } from '@/net/endpoints/content/usb';
import { refusalOf } from '@/net/http/errors';
import type { Connection } from '@/platform/network-info/types';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { connectivityChanged, errored, started, succeeded } from '@/store/requests/outcomes';
import type { RootState } from '@/store/state';
import { usb as initial, type UsbCopyStatusRecord, type UsbDriveRecord, type UsbState } from '@/store/state/box/usb';
import type { PushData } from '@/store/state/content/notifications';
import type { FileRecord } from '@/store/state/content/records';
import { USB, USB_COPY_STARTS } from '@/store/types/box/usb';

export interface Volumes {
  readonly files?: readonly UsbDriveRecord[];
}

export const driveAmong = (volumes?: Volumes) => volumes?.files?.find(({ storageType }) => storageType === 'usb');

/** The push for whose sake the drive is read, if it was one. */
export const eventOf = (callLocation: unknown) => (callLocation as ActionRecord<string, PushData> | undefined)?.payload;

function driveOf(volumes: Volumes | undefined, { callLocation }: RequestMeta): UsbDriveRecord | null {
  if (volumes?.files) return driveAmong(volumes) ?? null;
  const { deviceId: id, deviceName: name, eventType } = eventOf(callLocation) ?? {};
  return id && name && eventType ? { id, name, eventType } : null;
}

const detected = when(USB.OPENED, (opening) => eventOf(opening)?.eventType === NOTIFICATION_EVENT_TYPE.USB_DETECTED);
const isOffline = ({ payload }: { readonly payload: Connection }) => OFFLINE_CONNECTIONS.includes(payload.type);
export const wentOffline = when(connectivityChanged, isOffline);
export const cameOnline = when(connectivityChanged, (told) => !isOffline(told));
const TO_DRIVE = { activity: USB.STATUS_USB_COPY, path: USB.COPY_TO_USB };
const FROM_DRIVE = { activity: USB.STATUS_USB_COPY, path: USB.COPY_FROM_USB };

const lost = (state: UsbState['opened']) => ({ ...state, connectionLost: true });

const USB_COPY_FINAL_STATUSES: readonly unknown[] = ['aborted', 'done', 'error', 'insufficientStorage'];

/** What has ended stays told without a network: to offer the copy anew would say that nothing has been copied. */
export const hasEnded = ({ status }: Pick<UsbCopyStatusRecord, 'status'>) => USB_COPY_FINAL_STATUSES.includes(status);

/** The job as it was read before. The box tells of an end only once. */
const earlierOf = ({ payload }: RequestMeta) => payload as CopiesStatus | undefined;

/** Also a copy that was cancelled or has failed leaves what it had copied by then. */
export const copyEnded = when(succeeded<CopiesStatus | null>({ activity: USB.STATUS_USB_COPY }), ({ payload, meta }) =>
  hasEnded({ status: payload?.status ?? earlierOf(meta)?.status ?? null }),
);

const notStarted =
  (startError: 'export' | 'import') =>
  (state: UsbState['opened'], { payload }: { readonly payload?: unknown }) =>
    refusalOf(payload) === undefined ? lost(state) : { ...state, startError };

const opened = reducer<UsbState['opened']>(
  initial.opened,
  on(succeeded<Volumes | undefined>({ activity: USB.OPENED }), (_, { payload, meta }) => ({
    connectionLost: false,
    usbDevice: driveOf(payload, meta),
  })),
  on(errored({ activity: [USB.COPY, USB.COPY_SELECTED_FILES_FROM_USB] }), notStarted('import')),
  on(errored({ activity: [USB.COPY_ALL_TO_USB, USB.COPY_TO_USB] }), notStarted('export')),
  on(errored({ activity: USB.OPENED }), lost),
  on(errored(TO_DRIVE), lost),
  on(errored(FROM_DRIVE), lost),
  on([USB.NOT_FOUND, USB.CONNECTION_LOST], lost),
  on(USB.EXPORT_READ_ERROR, (state) => ({ ...state, readError: 'export' })),
  on(USB.IMPORT_READ_ERROR, (state) => ({ ...state, readError: 'import' })),
  on(detected, (state) => ({ ...state, readError: null })),
  // A network that is back says nothing of the drive. Only the box does, when it is asked anew.
  on(wentOffline, (state, _, { usb }) => (hasEnded(usb.status) ? state : lost(state))),
);

type Reply = { readonly payload: CopiesStatus | null; readonly meta: RequestMeta };

function polled(state: UsbCopyStatusRecord, { payload, meta: { path } }: Reply): UsbCopyStatusRecord {
  const job = payload ?? {};
  return {
    status: job.status ?? null,
    anotherUsbCopyInProgress: !!job.runningCount,
    totalBytes: job.totalBytes || state.totalBytes,
    filesCopied: Number.isInteger(job.copiedCount) ? (job.copiedCount as number) : null,
    copyToUsbInProgress: path === USB.COPY_TO_USB,
    copyFromUsbInProgress: path === USB.COPY_FROM_USB,
    copyId: job.id ?? '',
    storageType: job.storageType ?? null,
  };
}

function checked(state: UsbCopyStatusRecord, { payload, meta }: Reply, { usb }: RootState): UsbCopyStatusRecord {
  const job = payload ?? {};
  const earlier = earlierOf(meta);
  if (!earlier && !job.status) return state;
  const [destination, driveId] = [job.destid ?? earlier?.destid, usb.opened.usbDevice?.id];
  return {
    ...state,
    // Nobody has followed a copy that has ended while the app was closed.
    ...(destination && driveId && { copyToUsbInProgress: destination === driveId }),
    // The end is told once, and whoever asked at the same time may have heard it.
    status: job.status ?? earlier?.status ?? (hasEnded(state) ? state.status : null),
    anotherUsbCopyInProgress: !!job.runningCount,
    storageType: job.storageType ?? null,
  };
}

const status = reducer<UsbCopyStatusRecord>(
  initial.status,
  on(succeeded<CopiesStatus>(TO_DRIVE), polled),
  on(succeeded<CopiesStatus>(FROM_DRIVE), polled),
  on(succeeded<CopiesStatus>({ path: USB.COPY_TO_USB_CHECK }), checked),
  on(USB.FINISHED_BY_OTHER, () => ({ ...initial.status, status: 'done' })),
  on(errored({ activity: USB.STATUS_USB_COPY }), ({ status }) =>
    status === 'insufficientStorage' ? { ...initial.status, status } : initial.status,
  ),
  on(USB.USB_COPY_CLEAR_STATUS, () => initial.status),
  on(detected, () => initial.status),
  on(wentOffline, (state) => (hasEnded(state) ? state : initial.status)),
);

const { stfolder, hvsync, spotLightV100, trashes } = syncExtensions;
const HIDDEN: readonly unknown[] = [stfolder, hvsync, spotLightV100, trashes];

/** Computers leave their own files on a drive, which nobody wants to copy. */
const isShown = ({ name, extension }: FileRecord) => !!name && !name.startsWith('.') && !HIDDEN.includes(extension);

const LISTING = { activity: USB.PULL_USB_FILES };
export const pageListed = succeeded<{ readonly files?: readonly FileRecord[]; readonly pageToken?: string }>(LISTING);

const usbFiles = reducer(
  initial.usbFiles,
  on(pageListed, (files, { payload }) =>
    (payload.files ?? []).reduce((all, file) => (isShown(file) ? all.set(file.id, file) : all.delete(file.id)), files),
  ),
  on(USB.CLEAR_USB_FILES, () => initial.usbFiles),
);

const usbListing = reducer<UsbState['usbListing']>(
  initial.usbListing,
  on([USB.PULL_USB_FILES, USB.CLEAR_USB_FILES], () => initial.usbListing),
  on(started(LISTING), ({ pageToken }) => ({ pageToken, hasFailed: false })),
  on(errored(LISTING), ({ pageToken }) => ({ pageToken, hasFailed: true })),
  on(pageListed, (_, { payload }) => ({ pageToken: payload.pageToken ?? '', hasFailed: false })),
);

const NO_IDS = initial.usbSelectedFiles;

const usbSelectedFiles = reducer(
  NO_IDS,
  on(USB.FILE_SELECTED, (ids, { payload: { id, isSelected } }) => (isSelected ? ids.delete(id) : ids.add(id))),
  on(USB.ALL_FILES_SELECTED, (_, { payload }) => NO_IDS.union(payload)),
  on(USB.ALL_FILES_DESELECTED, () => NO_IDS),
  on(USB.ALL_FILES_SELECTED_PAGINATION, (ids, { payload }) => NO_IDS.union([...payload.map(({ id }) => id), ...ids])),
);

export const usb = record<UsbState>({
  copy: reducer(
    initial.copy,
    on(succeeded<string>({ activity: USB_COPY_STARTS }), (_, { payload }) => ({ usbCopyID: payload })),
  ),
  copyToUsbShowModal: reducer(
    initial.copyToUsbShowModal,
    on(USB.COPY_TO_USB_SHOW_MODAL, (_, { payload }) => payload),
  ),
  opened,
  status,
  usbCopyHistory: reducer(
    initial.usbCopyHistory,
    on(USB.PULL_USB_FILES, (history, { payload }) => [...history, payload]),
  ),
  usbCopyProcessStarted: reducer<boolean | null>(
    initial.usbCopyProcessStarted,
    on(started({ activity: USB_COPY_STARTS }), () => true),
    on(errored({ activity: USB_COPY_STARTS }), () => false),
    on(succeeded({ activity: [USB.CANCEL, ...USB_COPY_STARTS] }), () => false),
    on(USB.BACKGROUND, () => false),
  ),
  usbFiles,
  usbListing,
  usbSelectedFiles,
});
