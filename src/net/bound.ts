// The calls for content as selectors, with the box's address, the token and the firmware of this moment filled in.
import { createSelector } from 'reselect';
import { getToken, isFixedSizeThumbnailsAvailable } from '@/store/selectors';
import type { RootState } from '@/store/state';
import {
  getDeviceUri,
  partializeFunctionToSelector as onBox,
  partializeFunctionsToSelectors,
  partializeFunctionToSelectorWithFmVersion as withFirmware,
  partializeFunctionToTokenSelector as withToken,
} from './binder';
import * as albums from './endpoints/content/albums';
import * as copies from './endpoints/content/bytes/openIn';
import * as sources from './endpoints/content/bytes/sources';
import * as video from './endpoints/content/bytes/video';
import * as files from './endpoints/content/files';
import * as media from './endpoints/content/media';
import * as merges from './endpoints/content/merges';
import * as permissions from './endpoints/content/permissions';
import * as search from './endpoints/content/search';
import * as shared from './endpoints/content/shared';
import * as usb from './endpoints/content/usb';

/** Of the firmware, a picture's address needs to know only whether it keeps fixed sizes. */
const withSizes = <Options extends { readonly hasFixedSizes: boolean }, Result>(
  build: (base: string, token: string, id: string, options: Options) => Result,
) =>
  createSelector(
    [getDeviceUri, getToken, (state: RootState) => isFixedSizeThumbnailsAvailable(state)],
    (base = '', token = '', hasFixedSizes) =>
      (id: string, options?: Omit<Options, 'hasFixedSizes'>) =>
        build(base, token, id, { ...options, hasFixedSizes } as Options),
  );

// Files and folders.
export const getSearchFiles = onBox(files.searchFiles);
/**
 * A call takes two steps: `getGetFile(state)` yields a function, and its arguments follow the
 * address and token, so `getGetFile(state)(x)` runs `files.getFile(base, token, x)`.
 */
export const getGetFile = onBox(files.getFile);
/**
 * Despite its name this selects no id but a function, which must itself be called before the
 * endpoint runs.
 */
export const getRootFolderId = onBox(files.getRootFolderId);
export const getCreateFile = onBox(files.createFile);
/**
 * The binding adds no handling of its own: what the endpoint returns, throws or rejects with
 * reaches the caller unchanged.
 */
export const getDeleteFiles = onBox(files.deleteFiles);
export const getGetDeltaChanges = onBox(files.getDeltaChanges);
export const getGetFileSystems = onBox(files.getFileSystems);
/**
 * The base is the address in use or, when that is empty, the relay's. If neither is set, the
 * endpoint still runs, with an empty text as its base.
 */
export const getGetVolumes = onBox(files.getVolumes);

// The timeline.
export const getGetMTG = onBox(media.getMediaTimeGroups);
export const getGetMedia = onBox(media.getMedia);

// Addresses of content.
export const getGetOriginalDocumentSource = onBox(sources.getContentURI);
export const getDownloadContentV3 = onBox(sources.getDownloadContentV3URI);
/**
 * The caller may leave the options out: `getGetThumbnailSource(state)(id)` passes `{ hasFixedSizes
 * }` alone. The flag is laid over any options given, so a caller cannot override it.
 */
export const getGetThumbnailSource = withSizes(sources.getThumbnailSource);
/**
 * This depends on the flag and not on the version: a firmware update that leaves the flag as it
 * was keeps the function, while a new address or token replaces it.
 */
export const getGetOriginalSource = withSizes(sources.getOriginalURI);
/**
 * Here the version itself is the third argument, so going from 5.1 to 6.0 yields a new function
 * even when the address and token stay the same.
 */
export const getGetMediaSource = withFirmware(sources.getMediaSource);
/**
 * Only the token is filled in, and the caller's first argument lands right behind it. A switch of
 * the selected box from relay to local address therefore keeps this function.
 */
export const getGetShareTabThumbnailSource = withToken(sources.getSharedFileThumbnailSource);
export const getGetSharedFileOriginalURI = withToken(sources.getSharedFileOriginalURI);
export const getGetSharedContentURI = withToken(sources.getSharedContentURI);
export const getGetVideoSource = onBox(video.getVideoSource);
export const getGetShareTabVideoSource = withToken(video.getSharedFileVideoSource);

// Copies for other apps.
export const getOpenIn = withFirmware(copies.openIn);
/**
 * The endpoint must take address, token and firmware in this order. All three are texts, so
 * swapping two of them would still compile.
 */
export const getOpenInVideo = withFirmware(copies.openInVideo);
export const getGetSharedFileOpenIn = withToken(copies.openInSharedFile);
export const getGetSharedVideo = withToken(copies.openInSharedVideo);

// Search.
export const getSearch = onBox(search.filesSearch);
export const getGetTagGroups = onBox(search.getTagGroups);
export const getGetLocacionGroupsByCity = onBox(search.getLocationGroupsByCity);
export const getGetSearchTagGroupsByName = onBox(search.getSearchTagGroupsByName);
export const getGetSearchLocationGroupsByCity = onBox(search.getSearchLocationGroupsByCity);
export const getGetFilesByTagGroupName = onBox(search.getFilesByTagGroupName);
export const getGetFilesByLocationGroup = onBox(search.getFilesByLocationGroup);
export const getGetAlbumsByTagGroupName = onBox(search.getAlbumsByTagGroupName);
export const getGetAlbumsByLocationGroup = onBox(search.getAlbumsByLocationGroup);

// Albums.
export const getGetMediaAlbums = onBox(albums.getMediaAlbums);
export const getGetMediaAlbumFiles = onBox(albums.getMediaAlbumFiles);
export const getGetAlbumData = onBox(albums.getAlbumData);
/**
 * Although the album is a shared one, this call is bound to the selected box: the caller passes no
 * address, unlike with the shared sources above, which get the token alone.
 */
export const getReadSharedAlbum = onBox(albums.readSharedAlbum);
export const getGetCreateMediaAlbum = onBox(albums.createMediaAlbum);
export const getGetEditAlbum = onBox(albums.editAlbum);
export const getGetDeleteMediaAlbum = onBox(albums.deleteMediaAlbum);
export const getGetAddFilesToAlbum = onBox(albums.addFilesToAlbum);
export const getGetAddAllToAlbum = onBox(albums.addAllToAlbum);
export const getGetDeleteFilesFromAlbum = onBox(albums.deleteFilesFromAlbum);

// Posts.
export const getGetFamilyPosts = onBox(albums.getFamilyPosts);
export const getGetFamilyPostsByIds = onBox(albums.getFamilyPostsByIds);
export const getGetFamilyPostFiles = onBox(albums.getFamilyPostFiles);
export const getCreateFamilyPost = onBox(albums.createFamilyPost);
export const getAddFilesToFamilyPost = onBox(albums.addFilesToFamilyPost);
export const getRemoveFileFromMemory = onBox(albums.removeFileFromMemory);
export const getDeleteFamilyPost = onBox(albums.deleteFamilyPost);

// The clean-up of duplicate backup folders.
export const getGetFileByParentAndName = onBox(files.getFileByParentAndName);
export const getGetFileByTextWithFilter = onBox(files.getFileByTextWithFilter);
export const getGetParentsMergesAll = onBox(merges.getParentsMergesAll);
export const getGetParentsMergesByID = onBox(merges.getParentsMergesByID);
export const getPostParentsMerges = onBox(merges.postParentsMerges);
export const getDeleteParentsMergesByID = onBox(merges.deleteParentsMergesByID);

// Sharing.
export const getGetFilePermissionInfo = onBox(permissions.getFilePermissionInfo);
export const getGetMediaAlbumsSharesBatch = onBox(permissions.getAlbumsSharesBatch);
export const getCreateAlbumSharePermissionsBatch = onBox(permissions.createAlbumSharePermissionBatch);
export const getGetAlbumShareId = onBox(permissions.getAlbumShareId);
/**
 * Unlike the other bindings from `permissions`, this one leaves the box's address out, because the
 * endpoint takes the token first. Binding it with `onBox` would put the address where the token
 * belongs.
 */
export const getDeleteFileGroupPermission = withToken(permissions.deleteFileGroupPermission);
export const getGetSharedByMe = onBox(shared.getSharedByMe);
export const getGetFilePermIdForCurrentUser = withToken(shared.getFilePermIdForCurrentUser);
export const getGetFileGroupPermsId = withToken(shared.getFileGroupPermsId);
export const getDeletePermByIdForCurrentUser = withToken(shared.deleteFilePermByIdForCurrentUser);

/**
 * One object holds a selector for each function that `usb` exports, so a new export is bound
 * without a line here. It must take the address and token first, since at run time the only test
 * is that the member is a function. Constants are left out.
 */
export const usbFunctionsSelectors = partializeFunctionsToSelectors(usb);
