import { List, Map, Set } from 'immutable';
import { FS_ROOT, ROOT_FOLDER, SBM_ROOT } from '@/config/constants';
import { IS_MOSAIC_GRID, IS_PVO } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import type { UserRecord } from '../app/users';
import type { FileRecord } from './records';
import type { SharedItemRecord } from './shareTab';

/** Every file and folder that the box has told of, by id. */
export const files = Map<string, FileRecord>();

/** The ids in each folder, as far as they have been listed; null before that. */
export const folders = Map<string, List<string> | null>([
  [ROOT_FOLDER, null],
  [SBM_ROOT, null],
]);

export interface FolderListing {
  /** Of the next page: nothing before the first one, and empty after the last. */
  readonly pageToken?: string;
  /** Whether the box sorts it. Pages in different orders would not fit together. */
  readonly isSorted?: boolean;
  /** The last page that was asked for did not come. */
  readonly hasFailed: boolean;
}

/** How far each folder has been listed. */
export const folderListings = Map<string, FolderListing>();

/** The way to the folder on show, from the root down. */
export const history = List<string>([IS_PVO ? FS_ROOT : ROOT_FOLDER]);

interface SelectedItem {
  readonly name: string;
  readonly isFolder: boolean;
  readonly mimeType: string;
}

export interface FileExplorerState {
  readonly deleteModalVisible: boolean;
  /** The item whose menu was opened last. */
  readonly overflowSelected: string;
  readonly search: {
    readonly show: boolean;
    readonly searchString: string;
    /** The text of the results on show. */
    readonly searchStringRequested: string;
    readonly pending: boolean;
    readonly refreshing: boolean;
    readonly pageToken: string;
    /** The scene from which the search was opened. */
    readonly searchFromPage: SceneKey | '';
  };
  readonly selected: Set<string>;
  /** What the texts on the selection name: the item whose menu is open, or the rows selected. Of several rows the name is empty. */
  readonly selectedDetails:
    | { readonly single: SelectedItem }
    | { readonly multiply: { readonly name: string; readonly count: number } }
    | null;
}

export const fileExplorer: FileExplorerState = {
  deleteModalVisible: false,
  overflowSelected: '',
  search: {
    show: false,
    searchString: '',
    searchStringRequested: '',
    pending: false,
    refreshing: false,
    pageToken: '',
    searchFromPage: '',
  },
  selected: Set<string>(),
  selectedDetails: null,
};

/** The item whose new name is being asked for. */
export const rename: string | null = null;

export interface MoveFilesState {
  readonly filesArr: readonly string[];
  /** The way through the folders to choose from. */
  readonly history: readonly string[];
}

export const moveFiles: MoveFilesState = { filesArr: [], history: [] };

export interface GeoLocationRecord {
  readonly altitude: string | null;
  readonly city: string | null;
  readonly country: string | null;
  readonly latitude?: number;
  readonly longitude?: number;
  readonly state: string | null;
  /** The phone's own answer to where that is. */
  readonly revLookup?: {
    readonly street?: string;
    readonly city?: string;
    readonly state?: string;
    readonly country?: string;
  };
}

export interface FileInfoState {
  readonly showFileInfo: boolean;
  readonly fileId: string;
  readonly showSpinner: boolean;
  /** The folders above the item. */
  readonly fileAncestors: readonly FileRecord[] | null;
  readonly fileAncestorsErrored: boolean;
  readonly fileAncestorsSpinner: boolean;
  readonly geoLocationInfo: Partial<GeoLocationRecord>;
  readonly peopleWithAccess: readonly UserRecord[];
  /** The item itself when somebody else shares it. */
  readonly swmFileInfo: Partial<SharedItemRecord>;
}

export const fileInfo: FileInfoState = {
  showFileInfo: false,
  fileId: '',
  showSpinner: false,
  fileAncestors: null,
  fileAncestorsErrored: false,
  fileAncestorsSpinner: false,
  geoLocationInfo: {},
  peopleWithAccess: [],
  swmFileInfo: {},
};

/** A network share of the box. */
export interface FileSystemRecord {
  readonly id: string;
  readonly name: string;
  readonly path?: string;
  readonly rootID: string;
  /** The volume that it lies on. */
  readonly volID?: string;
  readonly cTime?: string;
  readonly stats?: { readonly firstScanStatus?: string };
  /** What the signed-in person may do with its root folder. */
  readonly permValue?: string;
}

export interface FileSystemsState {
  /** Null until they are listed, and while they are listed afresh. */
  readonly fileSystemsList: readonly FileSystemRecord[] | null;
  readonly selectedFileSystem: FileSystemRecord | null;
  readonly fileSystemsListErrored: boolean;
}

export const fileSystems: FileSystemsState = {
  fileSystemsList: null,
  selectedFileSystem: null,
  fileSystemsListErrored: false,
};

export type SortOrder = 'asc' | 'desc';
export type FilesSortKey = 'name' | 'mTime' | 'size' | 'type';
export type AlbumsSortKey = 'cTime' | 'mTime' | 'addedTime';

export interface MultiSortState {
  readonly fileExplorer: { readonly order: SortOrder; readonly orderBy: FilesSortKey };
  readonly albumsTab: { readonly order?: SortOrder; readonly orderBy: AlbumsSortKey };
  readonly albumsPage: { readonly order: SortOrder; readonly orderBy: AlbumsSortKey };
  /** Whether the box sorts files, and albums; null until it was asked. */
  readonly isMultiSortAvailable: boolean | null;
  readonly isFileGroupsSortAvailable: boolean | null;
  readonly mediaGridView: { readonly mosaicGridView: boolean };
}

export const multiSort: MultiSortState = {
  fileExplorer: { order: 'asc', orderBy: 'name' },
  albumsTab: { orderBy: 'cTime' },
  albumsPage: { order: 'desc', orderBy: 'cTime' },
  isMultiSortAvailable: IS_PVO || null,
  isFileGroupsSortAvailable: null,
  mediaGridView: { mosaicGridView: IS_MOSAIC_GRID },
};
