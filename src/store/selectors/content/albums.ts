/*
 * Reads the albums: the list on the tab, the album that is open, the making of a new one, and the
 * page on which one is shared. Nearly all selectors are bare paths into the slices `albums` and
 * `albumShare`. The open album has fields of its own beside the list, with its own page token and
 * flags, so a screen must take the selectors of the part it shows.
 */
import { DELIMITER } from '@/config/constants';
import type { RootState } from '../../state';
import { path } from '../path';

export const getAlbumsAvailable = path('albums', 'available');
export const getAllAlbums = path('albums', 'albums');
/**
 * A second name for the same selector. An album that the tab leaves out has to be looked up in
 * `getAllAlbumsData`.
 */
export const getMediaAlbums = getAllAlbums;
/** By id, with those that the tab does not list. */
export const getAllAlbumsData = path('albums', 'allAlbums');
/**
 * Pages the list of albums; the files of the open album go by `getSelectedAlbumPageToken`.
 */
export const getMediaAlbumsPageToken = path('albums', 'pageToken');
export const getMediaAlbumsShares = path('albums', 'albumsShares');
/**
 * Stored apart from `albumsDataLoading` and `albumsFilesLoading`, so a screen has to pick the flag
 * of the very thing it waits for.
 */
export const getMediaAlbumsLoading = path('albums', 'albumsTabDataLoading');
export const getAlbumsRequestErrored = path('albums', 'albumsErrored');
export const getAlbumRefreshing = path('albums', 'albumRefreshing');
export const getAlbumsDataLoading = path('albums', 'albumsDataLoading');
export const getAlbumsDataLoadingErrored = path('albums', 'albumsDataLoadingErrored');
export const getAlbumShowSpinner = path('albums', 'showSpinner');
/** The albums with an unread request for access. */
export const getFileGroupBreadcrumbs = path('albums', 'albumsBreadcrumbs');
export const getSeenAlbumFtueModal = path('albums', 'seenFtueModal');
export const getAlbumAvatarsEnabled = path('albums', 'albumAvatarsEnabled');

// The open album.
export const getSelectedAlbumId = path('albums', 'selectedAlbumId');
export const getSelectedAlbumName = path('albums', 'selectedAlbumName');
export const getSelectedAlbumFiles = path('albums', 'selectedAlbumFiles');
export const getSelectedAlbumPageToken = path('albums', 'selectedAlbumPageToken');
export const getSelectedAlbumPreviewID = path('albums', 'selectedAlbumPreviewID');
export const getSelectedAlbumPreviewFile = path('albums', 'selectedAlbumPreviewFile');
/**
 * The key says `albums`, while that of the matching error says `album`; the two are easily mixed
 * up.
 */
export const getAlbumFilesLoading = path('albums', 'albumsFilesLoading');
export const getAlbumFilesErrored = path('albums', 'albumFilesErrored');
/**
 * Kept apart from `albumFilesErrored`, so the two failures can be told from each other.
 */
export const getMoreAlbumFilesErrored = path('albums', 'moreFilesErrored');
export const getAlbumDataRefreshing = path('albums', 'albumDataRefreshing');
export const getAlbumAccessRequestsCount = path('albums', 'albumAccessRequests');
/** It has a public link. */
export const getAlbumShared = path('albums', 'albumShared');
export const getAlbumSharedWithUsers = path('albums', 'albumSharedWithUsers');
export const getAlbumsShareStarted = path('albums', 'albumShareStarted');

export const getCreatingAnAlbumMode = path('albums', 'creatingAnAlbumMode');
export const getAlbumCreationStarted = path('albums', 'albumCreationStarted');
export const getAlbumCreationErrored = path('albums', 'albumCreationErrored');
/** Those chosen for an album. */
export const getSelectedMediaFiles = path('albums', 'filesToAdd');
/**
 * Says nothing of which album gets the files; `getIsOpenAlbumGrowing` adds that by comparing
 * `addingFilesTo` with the open album.
 */
export const getAddFilesStarted = path('albums', 'addFilesStarted');
/** Files of the box are on their way into the open album. */
export const getIsOpenAlbumGrowing = ({ albums }: RootState) =>
  albums.addFilesStarted && albums.addingFilesTo === albums.selectedAlbumId;

// The page on which an album is shared.
export const getSelectedFileGroupID = path('albumShare', 'selectedFileGroupID');
export const getAlbumShareEmails = path('albumShare', 'toBeSharedWithEmails');
export const getAlbumShareIsInitializeFinished = path('albumShare', 'isInitializeFinished');
/**
 * From here on the values lie one level deeper, in `sharedWithUsersInfo`.
 */
export const getAlbumSharePermissions = path('albumShare', 'sharedWithUsersInfo', 'fileGroupPermissions');
export const getAlbumShareUsersWithAccess = path('albumShare', 'sharedWithUsersInfo', 'usersWithAccess');
export const getAlbumShareAccessRequestors = path('albumShare', 'sharedWithUsersInfo', 'accessRequestors');
export const getIsAlbumShareRequestOnGoing = path('albumShare', 'sharedWithUsersInfo', 'isAccessRequestOnGoing');

/** An album's name as people read it, without the marker that keeps it alive until its uploads arrive. */
export const shownName = (name?: string) => (name ?? '').replaceAll(DELIMITER, '').trim();
