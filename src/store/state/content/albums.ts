import type { PageToken } from '../../lists/rules';
import type { UserRecord } from '../app/users';
import type { AlbumsSortKey, SortOrder } from './files';
import type { AccessRequestRecord } from './people';
import type { FileGroupRecord, FileRecord, PermissionRecord } from './records';
import type { LibraryItem } from './uploads';

export interface AlbumsState {
  /** The selected box has albums. */
  readonly available: boolean;
  /** As the albums tab shows them; null until they are known. */
  readonly albums: readonly FileGroupRecord[] | null;
  /** By id, with the files of those that were opened. */
  readonly allAlbums: Readonly<Record<string, FileGroupRecord | undefined>> | null;
  /** Empty once all albums are listed. */
  readonly pageToken?: PageToken;
  /** As the list was last asked for. */
  readonly sorting: { readonly order?: SortOrder; readonly orderBy?: AlbumsSortKey };
  /** An answer that comes late may still hold them. */
  readonly deletedAlbums: readonly string[];
  /** Those that the person has deleted. No news of them bring them back, unless the box refuses. */
  readonly ownDeletions: readonly string[];
  /** By key, those that are being taken out of their album. */
  readonly leavingFiles: readonly string[];
  readonly albumsErrored: boolean;
  readonly albumsTabDataLoading: boolean;

  readonly selectedAlbumId: string;
  readonly selectedAlbumName: string;
  readonly selectedAlbumFiles: readonly FileRecord[];
  readonly selectedAlbumPageToken?: PageToken;
  readonly selectedAlbumPreviewID: string;
  readonly selectedAlbumPreviewFile: Partial<FileRecord>;
  readonly albumDataRefreshing: boolean;
  readonly albumsDataLoading: boolean;
  readonly albumsDataLoadingErrored: boolean;
  readonly albumRefreshing: boolean;
  readonly albumsFilesLoading: boolean;
  readonly albumFilesErrored: boolean;
  /** A further page of them could not be loaded. */
  readonly moreFilesErrored: boolean;
  /** The files load behind a spinner over the whole screen. */
  readonly showSpinner: boolean;

  /** Chosen for an album: the ids of files on the box, or items of the phone. */
  readonly filesToAdd: readonly (string | LibraryItem)[];
  /** Files of the box are on their way into an album, */
  readonly addFilesStarted: boolean;
  /** which is this one. */
  readonly addingFilesTo: string;
  readonly creatingAnAlbumMode: boolean;
  readonly albumCreationStarted: boolean;
  readonly albumCreationErrored: boolean;
  readonly seenFtueModal: boolean;

  /** The open album has a public link. */
  readonly albumShared: boolean;
  readonly albumShareStarted: boolean;
  /** Null until they were looked up. */
  readonly albumSharedWithUsers: readonly UserRecord[] | null;
  /** How many people ask for access to the open album. */
  readonly albumAccessRequests: number;
  /** The albums with an unread request for access. */
  readonly albumsBreadcrumbs: Readonly<Record<string, boolean | undefined>>;
  readonly albumsShares: Readonly<Record<string, readonly PermissionRecord[] | undefined>>;
  readonly albumAvatarsEnabled: boolean;
}

export const albums: AlbumsState = {
  available: false,
  albums: null,
  allAlbums: null,
  sorting: {},
  deletedAlbums: [],
  ownDeletions: [],
  leavingFiles: [],
  albumsErrored: false,
  albumsTabDataLoading: false,

  selectedAlbumId: '',
  selectedAlbumName: '',
  selectedAlbumFiles: [],
  selectedAlbumPreviewID: '',
  selectedAlbumPreviewFile: {},
  albumDataRefreshing: false,
  albumsDataLoading: false,
  albumsDataLoadingErrored: false,
  albumRefreshing: false,
  albumsFilesLoading: false,
  albumFilesErrored: false,
  moreFilesErrored: false,
  showSpinner: false,

  filesToAdd: [],
  addFilesStarted: false,
  addingFilesTo: '',
  creatingAnAlbumMode: false,
  albumCreationStarted: false,
  albumCreationErrored: false,
  seenFtueModal: false,

  albumShared: false,
  albumShareStarted: false,
  albumSharedWithUsers: null,
  albumAccessRequests: 0,
  albumsBreadcrumbs: {},
  albumsShares: {},
  albumAvatarsEnabled: true,
};

/** Somebody on the page where an album is shared. */
export interface AlbumPerson extends UserRecord, Partial<Pick<AccessRequestRecord, 'requestAccessUrl'>> {
  /** The person's access is being taken away. */
  readonly permissionRemoved?: boolean;
}

export interface AlbumShareState {
  readonly selectedFileGroupID: string;
  readonly toBeSharedWithEmails: readonly string[];
  readonly isInitializeFinished: boolean;
  readonly sharedWithUsersInfo: {
    /** Those that people hold; links are left out. */
    readonly fileGroupPermissions: readonly PermissionRecord[];
    /** By user id, those who have access and those who ask for it. */
    readonly usersWithAccess: Readonly<Record<string, AlbumPerson | undefined>>;
    readonly accessRequestors: readonly AccessRequestRecord[];
    readonly isAccessRequestOnGoing: boolean;
  };
}

export const albumShare: AlbumShareState = {
  selectedFileGroupID: '',
  toBeSharedWithEmails: [],
  isInitializeFinished: false,
  sharedWithUsersInfo: {
    fileGroupPermissions: [],
    usersWithAccess: {},
    accessRequestors: [],
    isAccessRequestOnGoing: false,
  },
};
