import { OrderedMap, OrderedSet } from 'immutable';
import type { FileRecord } from '../content/records';

/** The drive in the box: from the list of its storages, or from the message that told of it. */
export interface UsbDriveRecord {
  readonly id: string;
  readonly name: string;
  readonly storageType?: string;
  readonly eventType?: string;
}

export interface UsbCopyStatusRecord {
  /** "running", "aborting", "aborted", "done", "error", "insufficientStorage", or what else the box tells. */
  readonly status: string | null;
  readonly anotherUsbCopyInProgress: boolean;
  readonly totalBytes: number;
  readonly filesCopied: number | null;
  readonly copyToUsbInProgress: boolean;
  readonly copyFromUsbInProgress: boolean;
  readonly copyId: string;
  readonly storageType: string | null;
}

export interface UsbState {
  readonly copy: { readonly usbCopyID: string } | null;
  readonly copyToUsbShowModal: boolean;
  readonly opened: {
    readonly connectionLost?: boolean;
    readonly readError?: 'export' | 'import' | null;
    /** The box has refused to start this copy. */
    readonly startError?: 'export' | 'import';
    readonly usbDevice?: UsbDriveRecord | null;
  };
  readonly status: UsbCopyStatusRecord;
  /** The folders listed, oldest first. */
  readonly usbCopyHistory: readonly string[];
  readonly usbCopyProcessStarted: boolean | null;
  readonly usbFiles: OrderedMap<string, FileRecord>;
  /** How far they have been listed. The token is missing before the first page, and empty after the last. */
  readonly usbListing: { readonly pageToken?: string; readonly hasFailed: boolean };
  /** In the order in which they were selected. */
  readonly usbSelectedFiles: OrderedSet<string>;
}

export const usb: UsbState = {
  copy: null,
  copyToUsbShowModal: false,
  opened: {},
  status: {
    status: null,
    anotherUsbCopyInProgress: false,
    totalBytes: 0,
    filesCopied: null,
    copyToUsbInProgress: false,
    copyFromUsbInProgress: false,
    copyId: '',
    storageType: null,
  },
  usbCopyHistory: [],
  usbCopyProcessStarted: null,
  usbFiles: OrderedMap<string, FileRecord>(),
  usbListing: { hasFailed: false },
  usbSelectedFiles: OrderedSet<string>(),
};
