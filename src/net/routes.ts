// Whom each operation talks to, and the addresses at which the selected box may be reached.
import { AUTH0, CLOUD, ONESIGNAL, type Operation, REST_SDK, S3, UNKNOWN } from '@/config/constants';
import { store } from '@/store/access';
import {
  getSelectedDeviceConnectionType,
  getSelectedDeviceId,
  getSelectedDeviceInternalDNSName,
  getSelectedDeviceInternalUrl,
  getSelectedDevicePortForwardUrl,
  getSelectedDeviceProxyUrl,
} from '@/store/selectors';
import { structured } from '@/store/selectors/structured';

// biome-ignore format: a list
const TO_THE_BOX: readonly Operation[] = [
  'batchDeleteFilesFromAlbum', 'createMediaAlbum', 'deleteMediaAlbum', 'editaAlbum', 'getAlbumData',
  'getMediaAlbumFiles', 'getMediaAlbums', 'batchGetAlbumData', 'batchAddFilesToAlbum', 'createAlbumSharePermissions',
  'batchCreateAlbumShares', 'deleteAlbumSharePermission', 'getAlbumShareId', 'batchGetAlbumShares',
  'batchDeleteAlbumShareLinks', 'getAlbumAccessRequests', 'getFolderAccessRequests', 'patchAccessToAlbum',
  'batchDeleteFiles', 'batchMoveFiles', 'getFileAncestors', 'batchGetFilesAncestors', 'batchGetFiles',
  'createEmptyFile', 'deleteEmptyFile', 'getFile', 'getFiles', 'getFileSearch', 'getRootFolderId', 'search',
  'deleteFile', 'renameFile', 'getDeltaChanges', 'getSharedByMe', 'deletePermByIdForCurrentUser',
  'getFileGroupPermsId', 'getFilePermIdForCurrentUser', 'getSearchTagGroupsByName', 'getSearchLocationGroupsByCity',
  'getFilesByLocationGroup', 'getFilesByTagGroupName', 'getAlbumsByLocationGroup', 'getAlbumsByTagGroupName',
  'getLocationGroupsByCity', 'getTagGroups', 'getFamilyPosts', 'getFamilyPostsByIds', 'getFamilyPostFiles',
  'postToFamily', 'addFilesToFamilyPost', 'removeFileFromMemory', 'deleteFamilyPost', 'batchDeleteFamilyPosts',
  'setFileDescription', 'setFileGroupDescription', 'createReactionForFileInFileGroup',
  'deleteReactionForFileInFileGroup', 'createReactionForFileGroup', 'deleteReactionForFileGroup',
  'getCommentsForFileGroup', 'getCommentsForFileInFileGroup', 'postCommentForFileGroup',
  'postCommentForFileInFileGroup', 'patchComment', 'deleteComment', 'getFileGroupById', 'getFileInfoFromFileGroup',
  'localPingDevice', 'pingDeviceUrlType', 'getDeviceState', 'pingDeviceOverProxy', 'handleApp', 'openApp',
  'getMediaTimeGroups', 'getMedia', 'getVideoTranscoded', 'openIn', 'cancelUSBCopy', 'getUSBCopiesStatus',
  'getUSBCopyStatus', 'getUserDevices', 'startCopyAllToUsb', 'startCopyToUSB', 'startUSBCopy',
  'startUSBCopySelectedFiles', 'getUsbStorageFiles', 'fetchDeviceStorageCapacity', 'getDeviceUsersStorageCapacity',
  'performFactoryResetDevice', 'performUpdateDeviceDiskMode', 'performUpdateDeviceStatus',
  'shutDownZephFromTroubleshooting', 'changeSharePermissions', 'createSharePermissions', 'deleteSharePermissions',
  'getSharePermissionId', 'removeSharePermissions', 'getFilesPermissionsInfoBatch', 'getSharedWithMeFilesBatch',
  'saveToCameraRoll', 'getFileSystems', 'getVolumes',
];

// biome-ignore format: a list
const TO_THE_CLOUD: readonly Operation[] = [
  'createAlbumShareOnDevice', 'getAppsLists', 'getAuth0UserDataViaUserId', 'getAuth0UserDataViaEmailId',
  'updateUserAccount', 'resetPassword', 'getClientGUID', 'registerUserIdToClientGUID', 'deRegisterUser',
  'createAccount', 'adminPIPAgreement', 'attachUserByLocalCode', 'sendDesktopAppLink', 'sendInvite', 'getInvites',
  'removeInvite', 'getLocalDevices', 'getServiceUrls', 'getDevices', 'getDeviceUsers', 'removeUserFromDevice',
  'checkAutoUpdateDevice', 'setDeviceToOtaBucket', 'updateDeviceName', 'getAgreementStatus', 'setAgreementStatus',
  'createShareOnDevice', 'getSharedWithMeFiles', 'patchSharedAuthorizationRequestApprove',
  'patchSharedAuthorizationRequestDeny', 'approveUser', 'rejectUser', 'getUserCountryRegion', 'getDeviceInfoById',
  'getDeviceOtaDetails',
];

const along = (route: string, operations: readonly Operation[]) => operations.map((name) => [name, route] as const);

const ROUTES = new Map<string | undefined, string>([
  ...along(REST_SDK, TO_THE_BOX),
  ...along(CLOUD, TO_THE_CLOUD),
  ...along(AUTH0, ['getUser', 'updateUserPassword']),
  ...along(S3, ['getNewAppVersionJSON', 'getEolConfigJSON', 'getRemoteMessageConfigJSON']),
  ...along(ONESIGNAL, ['setBadgeCount']),
]);

/** The route of an operation. For the box that is the type of the address in use, or "rest_sdk" with `asKind`. */
export function addSelectedConnection(operation?: string, asKind = false): string {
  const route = ROUTES.get(operation) ?? UNKNOWN;
  return route === REST_SDK && !asKind ? (getSelectedDeviceConnectionType(store.getState()) ?? '') : route;
}

export const getDeviceId = getSelectedDeviceId;
export const getProxyURL = getSelectedDeviceProxyUrl;
export const getLocalURL = getSelectedDeviceInternalUrl;
export const getPortForwardURL = getSelectedDevicePortForwardUrl;
export const getInternalDNSName = getSelectedDeviceInternalDNSName;

export const getDeviceUrls = structured({
  internalDNSName: getInternalDNSName,
  internalURL: getLocalURL,
  portForwardURL: getPortForwardURL,
  proxyURL: getProxyURL,
});
