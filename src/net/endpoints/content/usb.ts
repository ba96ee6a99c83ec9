// The drive in the box's USB port. The box copies by itself; the app only starts, watches and stops it.

import { type Operation, USB_FIELDS } from '@/config/constants';
import type { UsbDriveRecord } from '@/store/state/box/usb';
import { ACCEPT_JSON, ask, askRaw, headerOf, type Question, timeoutWrapper, url } from '../../http';
import { having } from '../../readers';
import { accepted, fileUrl, pageOf, pageOfFiles } from './records';

export interface UsbCopyRecord {
  readonly id: string;
  readonly status?: 'running' | 'aborting' | 'aborted' | 'done' | 'error' | 'insufficientStorage';
  readonly copiedCount?: number;
  readonly totalBytes?: number;
  readonly storageType?: string;
  /** The drive's id, for a copy to the drive. */
  readonly destid?: string;
}

const STATUS_LIMIT = 10_000;

const headers = ACCEPT_JSON;

const volumes = pageOf('files', having<UsbDriveRecord>('id'));

/** The box's volumes. A drive is the one whose `storageType` is "usb". */
export const getUserDevices = (base: string, token: string, msgid = 'GET_USER_DEVICES_USB') =>
  ask('getUserDevicesUSB', `${base}/sdk/v2/filesSearch/parents?fields=${USB_FIELDS.join()}`, {
    token,
    msgid,
    headers,
    shape: volumes,
  });

export const getUsbStorageFiles = async (base: string, token: string, driveId: string, msgid: string) =>
  ask('getUsbStorageFiles', url`${base}/sdk/v2/filesSearch/parents?ids=${driveId}`, {
    token,
    msgid,
    headers,
    shape: pageOfFiles,
  });

interface Copy {
  /** All that are copied, where there is more than one. */
  readonly ids?: readonly string[];
  /** Without it the box copies into its root. */
  readonly destinationId?: string;
  readonly msgid: string;
}

/** Yields where the copy can be followed. A refused start fails, or an older, finished copy would be taken for this one. */
const start = async (operation: Operation, base: string, sourceId: string, question: Question) =>
  headerOf(
    accepted(await askRaw(operation, `${fileUrl(base, sourceId)}/copy`, { ...question, method: 'POST', headers })),
    'location',
  );

const copying =
  (operation: Operation) =>
  (base: string, token: string, sourceId: string, { ids, destinationId, msgid }: Copy) => {
    const body = JSON.stringify({ destinationParentID: destinationId, additionalSourceIDs: ids });
    return start(operation, base, sourceId, { token, msgid, body });
  };

export const startUSBCopy = (base: string, token: string, driveId: string, msgid: string) =>
  start('startUSBCopy', base, driveId, { token, msgid });

export const startCopyToUSB = copying('startCopyToUSB');
export const startCopyAllToUsb = copying('startCopyAllToUsb');
export const startUSBCopyFiles = copying('startUSBCopySelectedFiles');

export const getUSBCopyStatus = (base: string, token: string, location: string, msgid: string) =>
  ask('getUSBCopyStatus', base + location, { token, msgid, headers, shape: having<UsbCopyRecord>() });

export type CopiesStatus = Partial<UsbCopyRecord & { fileCopies: readonly UsbCopyRecord[]; runningCount: number }>;

const copies = pageOf('fileCopies', having<UsbCopyRecord>());

/** The first copy; else the summary while it counts running ones; else an empty record. */
export const getUSBCopiesStatus = async (base: string, token: string, msgid: string): Promise<CopiesStatus> => {
  const summary: CopiesStatus = await timeoutWrapper(
    STATUS_LIMIT,
    ask('getUSBCopiesStatus', `${base}/sdk/v1/fileCopies`, { token, msgid, headers, isToldOnce: true, shape: copies }),
  );
  const { fileCopies, runningCount } = summary;
  return fileCopies?.[0] ?? (runningCount && Number.isFinite(runningCount) ? summary : {});
};

export const cancelCopyToUSB = async (base: string, token: string, copyId: string, msgid: string) =>
  ask('cancelUSBCopy', url`${base}/sdk/v1/fileCopies/${copyId}`, { token, msgid, method: 'DELETE', headers });
