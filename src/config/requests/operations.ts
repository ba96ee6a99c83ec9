/*
 * Hands one flat list of operation names to `names` and takes a type from the result, so the
 * values used at run time and the type used by the compiler come from one source. Callers pick an
 * operation as a key of the object and pass it on with a request. The blank lines group the names
 * by feature for the reader alone; nothing at run time knows the groups. A name therefore has to
 * be unique across the whole list: two requests under one name would be the same operation in the
 * log and would share a route there.
 */
import { names } from '../names';

/** What each request is for. Its log record carries the name, and the name decides which route the record states. */
// biome-ignore format: a list
export const API_OPERATION = names(
  'batchDeleteFilesFromAlbum', 'createMediaAlbum', 'deleteMediaAlbum', 'editaAlbum', 'getAlbumData',
  'getMediaAlbumFiles', 'getMediaAlbums', 'batchGetAlbumData', 'batchAddFilesToAlbum',
  'createAlbumSharePermissions', 'batchCreateAlbumShares', 'createAlbumShareOnDevice', 'deleteAlbumSharePermission',
  'getAlbumShareId', 'batchGetAlbumShares', 'batchDeleteAlbumShareLinks',

  'getMediaTimeGroups', 'getMedia', 'getVideoTranscoded', 'openIn', 'saveToCameraRoll',

  'batchDeleteFiles', 'batchMoveFiles', 'getFileAncestors', 'getFileByParentAndName', 'batchGetFilesAncestors',
  'batchGetFiles', 'createEmptyFile', 'deleteEmptyFile', 'getFile', 'getFiles', 'getFileSearch', 'getRootFolderId',
  'search', 'deleteFile', 'renameFile', 'getDeltaChanges', 'getFileSystems', 'getVolumes', 'getParentsMergesAll',
  'getParentsMergesByID', 'postParentsMerges', 'deleteParentsMergesByID',

  'getFilesByTextWithFilter', 'getSearchTagGroupsByName', 'getSearchLocationGroupsByCity',
  'getFilesByLocationGroup', 'getFilesByTagGroupName', 'getAlbumsByLocationGroup', 'getAlbumsByTagGroupName',
  'getLocationGroupsByCity', 'getTagGroups',

  'getSharedByMe', 'getSharedWithMeFiles', 'getSharedWithMeFilesBatch', 'createEmptyFileOnSharedTab', 'createShareOnDevice',
  'changeSharePermissions', 'createSharePermissions', 'deleteSharePermissions', 'getSharePermissionId',
  'removeSharePermissions', 'getFilesPermissionsInfoBatch', 'deletePermByIdForCurrentUser', 'getFileGroupPermsId',
  'getFilePermIdForCurrentUser', 'getAlbumAccessRequests', 'getFolderAccessRequests', 'patchAccessToAlbum',
  'patchSharedAuthorizationRequestApprove', 'patchSharedAuthorizationRequestDeny',

  'getFamilyPosts', 'getFamilyPostsByIds', 'getFamilyPostFiles', 'postToFamily', 'addFilesToFamilyPost',
  'removeFileFromMemory', 'deleteFamilyPost', 'batchDeleteFamilyPosts',

  'setFileDescription', 'setFileGroupDescription', 'createReactionForFileInFileGroup',
  'deleteReactionForFileInFileGroup', 'createReactionForFileGroup', 'deleteReactionForFileGroup',
  'getCommentsForFileGroup', 'getCommentsForFileInFileGroup', 'postCommentForFileGroup',
  'postCommentForFileInFileGroup', 'patchComment', 'deleteComment', 'getFileGroupById', 'getFileInfoFromFileGroup',

  'cancelUSBCopy', 'getUSBCopiesStatus', 'getUSBCopyStatus', 'getUserDevicesUSB', 'startCopyAllToUsb',
  'startCopyToUSB', 'startUSBCopy', 'startUSBCopySelectedFiles', 'getUsbStorageFiles',

  'localPingDevice', 'pingDeviceUrlType', 'getDeviceState', 'pingDeviceOverProxy', 'getLocalDevices',
  'getUserDevices', 'getDevices', 'getDeviceInfoById', 'updateDeviceName', 'fetchDeviceStorageCapacity',
  'performFactoryResetDevice', 'performUpdateDeviceDiskMode', 'performUpdateDeviceStatus',
  'shutDownZephFromTroubleshooting', 'checkAutoUpdateDevice', 'setDeviceToOtaBucket', 'getDeviceOtaDetails',
  'setDeviceOtaStatus',

  'getDeviceUsers', 'getDeviceUsersStorageCapacity', 'removeUserFromDevice', 'approveUser', 'rejectUser',
  'attachUserByLocalCode', 'sendInvite', 'getInvites', 'removeInvite',

  'handleApp', 'openApp', 'getAppsLists', 'getAppsListsV2', 'getPKCE', 'addGoogleDrive', 'addGooglePhotos',
  'addDropbox', 'deleteGoogleDrive', 'deleteGooglePhotos', 'deleteDropbox', 'cloudFilesystems',

  'getUser', 'createAccount', 'updateUserAccount', 'updateUserPassword', 'resetPassword', 'resetPasswordAuth0',
  'updateUserAvatar', 'deleteUserAvatar', 'getAuth0UserDataViaUserId', 'getAuth0UserDataViaEmailId',
  'getUserCountryRegion', 'adminPIPAgreement', 'getAgreementStatus', 'setAgreementStatus',

  'getClientGUID', 'registerUserIdToClientGUID', 'deRegisterUser', 'setBadgeCount', 'sendDesktopAppLink',

  'getServiceUrls', 'getJSON', 'getNewAppVersionJSON', 'getNewAppThemeConfig', 'getEolConfigJSON',
  'getRemoteMessageConfigJSON',
);

/**
 * The union of the keys above, so a new operation is added to the list and nowhere else, and a
 * renamed one makes the compiler point at the places that still use the old name. This holds as
 * long as `names` keeps each literal as a key in the type of its result. Were it typed with plain
 * string keys, this would widen to `string`, and a misspelt operation would pass unnoticed. The
 * spelling in the list is what counts: 'editaAlbum' has to be written just so.
 */
export type Operation = keyof typeof API_OPERATION;
