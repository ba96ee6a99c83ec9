import type { ACCESS_REQUESTS_TYPES } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type { AccessRequestRecord } from '../../state/content/people';
import type { FileGroupRecord, PermissionRecord } from '../../state/content/records';
import type { LibraryItem } from '../../state/content/uploads';
import { ALBUM_SHARE, ALBUMS } from '../../types/content/albums';
import { action } from '../action';

type KnownAlbum = Pick<FileGroupRecord, 'id'> & Partial<FileGroupRecord>;

/** Asks for a link that opens in the season's theme. */
interface ThemedLink {
  readonly appTheme?: boolean;
  readonly album?: boolean;
  readonly count?: number;
  readonly photos?: number;
  readonly videos?: number;
}

/** Of the open album unless it names another. `heroShot` is the new cover. */
interface AlbumEdit {
  readonly id?: string;
  readonly name?: string;
  readonly heroShot?: string;
  readonly refresh?: boolean;
}

interface AlbumDeletion {
  /** Nobody has asked for it, but nothing seems to be left in the album. */
  readonly isEmptied?: boolean;
  /** The album goes only because nothing else is in it. Others may have added to it since. */
  readonly lastFileIds?: readonly string[];
}

export const albums = {
  /** Without an album, to the open one. */
  onAddFilesToAlbum: (filesIDs: readonly string[], albumID?: string) =>
    action(ALBUMS.ADD_FILES_TO_ALBUM, { filesIDs, albumID }),
  onAddFilesToExistingAlbum: (filesIDs: readonly string[], albumData: FileGroupRecord) =>
    action(ALBUMS.ADD_FILES_TO_EXISTING_ALBUM, { filesIDs, albumData }),
  onAlbumCreationError: () => action(ALBUMS.ALBUM_CREATION_ERROR),
  onAlbumCreationStarted: (isStarted: boolean) => action(ALBUMS.ALBUM_CREATION_STARTED, isStarted),
  onAlbumsAvailable: (isAvailable: boolean) => action(ALBUMS.AVAILABLE, isAvailable),
  onClearSelectedAlbumData: (payload?: unknown) => action(ALBUMS.CLEAR_SELECTED_ALBUM_DATA, payload),
  /** Lets the page keep its pictures until it is out of sight. An album that is opened meanwhile is spared. */
  onClearSelectedAlbumDataLater: (ms: number) => action(ALBUMS.CLEAR_SELECTED_ALBUM_DATA_LATER, ms),
  /** Without a cover the album is made of items of the phone. `originalName` is then the name as it was typed. */
  onCreateAlbum: (
    name: string,
    previewFileID: string | undefined,
    fileIDs: readonly (string | LibraryItem)[],
    source: 'Albums' | 'Photos',
    description?: string,
    originalName?: string,
  ) => action(ALBUMS.CREATE_ALBUM, { name, previewFileID, fileIDs, source, description, originalName }),
  onCreatingAlbumMode: (isOn: boolean) => action(ALBUMS.CREATING_ALBUM_MODE, isOn),
  onDeleteAlbum: (why?: AlbumDeletion) => action(ALBUMS.DELETE_ALBUM, undefined, why),
  onDeleteFilesFromAlbum: (fileIDs: readonly string[]) => action(ALBUMS.DELETE_FILES_FROM_ALBUM, fileIDs),
  onGetAlbumData: (album: KnownAlbum) => action(ALBUMS.GET_ALBUM_DATA, album),
  onGetAlbumShared: () => action(ALBUMS.GET_ALBUM_SHARE_IDS),
  onGetAlbumShareLink: (link?: ThemedLink) => action(ALBUMS.GET_ALBUM_SHARE_LINK, link),
  onMediaAlbumsLoadMore: () => action(ALBUMS.LOAD_MORE),
  onMediaEditAlbum: (edit: AlbumEdit) => action(ALBUMS.EDIT_ALBUM, edit),
  onMediaGetAlbumFiles: (album: KnownAlbum) => action(ALBUMS.GET_ALBUM_FILES, album),
  onMediaGetMoreAlbumFiles: () => action(ALBUMS.GET_MORE_ALBUM_FILES),
  /** The meta names the dot that opening the album answers. */
  onOpenAlbum: (albumID: string, meta?: { readonly breadcrumbs?: SceneKey; readonly deviceId?: string }) =>
    action(ALBUMS.OPEN_ALBUM, albumID, meta),
  onRefreshAlbumData: () => action(ALBUMS.REFRESH_ALBUM_FILES),
  onRemoveAlbumShareLinks: () => action(ALBUMS.REMOVE_ALBUM_SHARE_LINKS),
  onSaveSelectedFiles: (items: readonly (string | LibraryItem)[]) => action(ALBUMS.SAVE_SELECTED_FILES, items),
  onSeenAlbumFtueModal: (hasSeen?: boolean) => action(ALBUMS.SEEN_ALBUM_FTUE_MODAL, hasSeen),
  onToggleAvatarsVisibility: () => action(ALBUMS.TOGGLE_AVATARS),
  /** A dialog tells of it, or a toast where none can show, or nothing if the person has never tried to open the album. */
  onUnavailable: (albumID: string, isTold = true, hasToast = false) =>
    action(ALBUMS.UNAVAILABLE, albumID, isTold ? undefined : { isTold, hasToast }),
};

export const albumShare = {
  onAlbumShareInit: (albumID?: string) => action(ALBUM_SHARE.INITIALIZE, albumID),
  onAlbumShareInitializeFinished: () => action(ALBUM_SHARE.INITIALIZE_FINISHED),
  /** The text of the address field. */
  onAlbumShareAddEmails: (emails: string) => action(ALBUM_SHARE.ADD_EMAILS, emails),
  onAlbumShareRemovePermission: (permission: PermissionRecord) => action(ALBUM_SHARE.REMOVE_PERMISSION, permission),
  onAlbumShareRequest: (
    requestData: AccessRequestRecord,
    type: (typeof ACCESS_REQUESTS_TYPES)[keyof typeof ACCESS_REQUESTS_TYPES],
  ) => action(ALBUM_SHARE.ACCESS_REQUEST, { requestData, type }),
};
