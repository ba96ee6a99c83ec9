import type { OrderedMap } from 'immutable';
import { PRIVATE_SHARE_ROOT, SBM_ROOT } from '@/config/constants';
import type { DeviceNetwork } from '../box/devices';
import type { FileGroupRecord, FileRecord } from './records';

/** The way to a box that shares something. */
export interface SharedDeviceContext {
  readonly cloudConnected?: boolean | number;
  readonly network?: DeviceNetwork;
  readonly errored?: boolean;
}

/** An item that the share service names: a file or folder, or an album. The box that holds it tells the rest. */
export interface SharedParentRecord {
  readonly fileID?: string;
  readonly fileGroupID?: string;
  readonly deviceID: string;
  readonly deviceNetwork?: SharedDeviceContext;
}

/** A shared file, folder or album. */
export type SharedItemRecord = FileRecord &
  Partial<FileGroupRecord> & {
    /** The person's right on a folder, once that is known. */
    readonly value?: string;
    /** What the box has of an album whose name or cover the person has changed. */
    readonly onBox?: Partial<Pick<FileGroupRecord, 'name' | 'previewFileID'>>;
  };

export interface SharedWithMeState {
  readonly sharedFiles: readonly SharedParentRecord[];
  readonly sharedFilesInfo: Readonly<Record<string, SharedItemRecord | undefined>>;
  readonly devicesContext: Readonly<Record<string, SharedDeviceContext | undefined>>;
  /** Of folders and albums; null before the first page, empty after the last. */
  readonly pageTokens: Readonly<Record<string, string | null | undefined>>;
  readonly history: readonly string[];
  /** The rows of each folder by id, in order. What the box has not told of yet is shown as a placeholder. */
  readonly folders: Readonly<
    Record<string, OrderedMap<string, SharedItemRecord | SharedParentRecord> | null | undefined>
  >;
  /** The open album; null once it was left. */
  readonly album: Partial<SharedItemRecord> | null;
  readonly albumItems: readonly FileRecord[];
  readonly albumItemsLoadedOnce: boolean;
  /** A list may name them until their box has deleted them, and for a while after. */
  readonly deletedAlbums: readonly string[];
  readonly errored: boolean | null;
  /** Nothing has arrived since the list was reset. */
  readonly rootPristine: boolean;
  readonly isErrorDialogVisible: boolean;
  readonly renameItemId: string;
}

export const sharedWithMe: SharedWithMeState = {
  sharedFiles: [],
  sharedFilesInfo: {},
  devicesContext: {},
  pageTokens: { [PRIVATE_SHARE_ROOT]: null },
  history: [PRIVATE_SHARE_ROOT],
  folders: { [PRIVATE_SHARE_ROOT]: null },
  album: {},
  albumItems: [],
  albumItemsLoadedOnce: false,
  deletedAlbums: [],
  errored: null,
  rootPristine: true,
  isErrorDialogVisible: false,
  renameItemId: '',
};

/** Its items are in `files`, and their order in `folders`. */
export interface SharedByMeState {
  readonly history: readonly string[];
  readonly pageTokens: Readonly<Record<string, string | null | undefined>>;
  readonly errored: boolean;
  readonly selected: readonly string[];
}

export const sharedByMe: SharedByMeState = {
  history: [SBM_ROOT],
  pageTokens: { [SBM_ROOT]: null },
  errored: false,
  selected: [],
};
