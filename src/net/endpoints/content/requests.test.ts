import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, test, vi } from 'vitest';
import { startCalls } from '@/app/testing/starts/startCalls';
import { OPERATIONS } from '@/config/requests/operations';

type Calls = Awaited<ReturnType<typeof startCalls>>;

interface Sent {
  /** Besides the token and the message id. */
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
}

/** A line leaves out the address of the box, and calls any service "/cloud". */
type Case = readonly [operation: string, call: (calls: Calls) => Promise<unknown>, line: string, sent?: Sent];

const escaped = (list: string) => list.replaceAll(',', '%2C');
const FILE = 'cTime,eTag,extension,id,image,mimeType,mTime,name,parentID,publiclyShared,size,video';
const FILES = `pageToken,audio,${FILE}`;
const SHARING = 'privatelyShared,sharedWithMe,trashed,custom,mimeTypes';
const MEDIA = 'id,cTime,mTime,mimeType,name,parentID,eTag,extension,size,publiclyShared,video,image,pageToken';
const ALBUM = 'id,name,previewFile,minTime,maxTime,count,cTime,pageToken';
const COVER = 'eTag,extension,image,mimeType,mTime,parentID,publiclyShared,size,video';
const TALK = 'description,commentsCount,myReactions,reactions';
const DETAILS = escaped(
  `fields=${FILE},privatelyShared,sharedWithMe,trashed,autoTags,tags,myReactions,reactions,description,commentsCount,description&limit=1000`,
);
const EVER = 'startTime=1900-01-01T16%3A29%3A53.041Z&endTime=2100-01-01T16%3A29%3A53.041Z';
const EPOCH = 'startTime=1970-01-01T00%3A00%3A00.000Z';

const typed = { headers: { 'Content-Type': 'application/json' } };
const accepting = { headers: { Accept: 'application/json' } };
const json = (body: string) => ({ ...typed, body });
const anna = { id: 'u', type: 'user' } as const;
const place = { city: 'Å', country: 'SE', province: 'P', limit: '50,1', msgid: 'M' };
const inGroup = { fileGroupID: 'g', fileID: 'f' };
const copy = { ...accepting, body: '{"destinationParentID":"to","additionalSourceIDs":["b"]}' };

// biome-ignore format: a table
const SINGLE: readonly Case[] = [
  ['getFiles', ({ files, at }) => files.searchFiles(...at, 'root', { limit: 50, pageToken: 'p', msgid: 'M', order: 'asc', orderBy: 'name', tags: true, privateSharing: true, descriptions: true, document: true }), escaped(`GET /sdk/v2/filesSearch/parents?ids=root&limit=50&pageToken=p&order=asc&orderBy=name&fields=${FILES},autoTags,tags,${SHARING},description,document`)],
  ['getFiles', ({ files, at }) => files.searchFiles(...at, 'd', { fields: ['description', 'id'], limit: 5, msgid: 'M', descriptions: true }), 'GET /sdk/v2/filesSearch/parents?ids=d&limit=5&fields=description%2Cid'],
  ['getFile', ({ files, at }) => files.getFile(...at, 'f', 'M'), 'GET /sdk/v2/files/f'],
  ['getRootFolderId', ({ files, at }) => files.getRootFolderIdWithContext(...at)('M'), 'GET /sdk/v2/files/root?fields=id'],
  ['createEmptyFile', ({ files, at }) => files.createFile(...at, 'N', { parentID: 'd', mimeType: 'a/b', msgid: 'M' }), 'POST /sdk/v2/files?resolveNameConflict=true', { headers: { 'Content-Type': 'multipart/related;boundary=sep' }, body: '--sep\n\n{"name":"N","parentID":"d","mimeType":"a/b"}\n--sep--\n' }],
  ['renameFile', ({ files, base, token }) => files.renameFile(base, 'f', 'N', token, 'M', 'T'), 'POST /sdk/v2/files/f/patch', { headers: { 'Content-Type': 'text/plain' }, body: '{"name":"N","mTime":"T","cTime":"T"}' }],
  ['deleteFile', ({ files, at }) => files.deleteFile(...at, 'f', 'M'), 'DELETE /sdk/v2/files/f'],
  ['getFileAncestors', ({ files, at }) => files.getFileAncestors(...at, 'f', 'M'), 'GET /sdk/v2/files/f/ancestors'],
  ['getDeltaChanges', ({ files, at }) => files.getDeltaChanges(...at, 'M', ''), 'GET /sdk/v1/changes?pretty=true&limit=20%2C50'],
  ['getFileSystems', ({ files, at }) => files.getFileSystems(...at, 'M'), escaped('GET /sdk/v1/filesystems?limit=1000&fields=cTime,id,name,path,rootID,stats,volID&pretty=false')],
  ['getVolumes', ({ files, at }) => files.getVolumes(...at, 'M'), 'GET /sdk/v1/volumes?limit=1000&pretty=false'],
  ['getFileByParentAndName', ({ files, at }) => files.getFileByParentAndName(...at, 'M', 'a|b', 'x y'), 'GET /sdk/v2/filesSearch/parentAndName?parentID=a|b&name=x%20y&pretty=false'],
  ['getFilesByTextWithFilter', ({ files, at }) => files.getFileByTextWithFilter(...at, 'M'), 'GET /sdk/v2/filesSearch/textWithFilter?q.name=*Camera%20Roll%20Backup&filter.mimeTypes=application/x.hv.dir&limit=1000&pretty=false'],

  ['getMediaTimeGroups', ({ media, at }) => media.getMediaTimeGroups(...at, { endTime: 'E' }, true, 'M'), escaped('GET /sdk/v1/mediaTimeGroups?unit=month&endTime=E&mimeGroups=image,video&limit=100&fields=count,minTime,maxTime&createdBy=all')],
  ['getMediaTimeGroups', ({ media, at }) => media.getMediaTimeGroups(...at, { unit: 'day', endTime: 'E', mimeGroups: ['video'], limit: 3, createdBy: 'me' }, false, 'M'), escaped('GET /sdk/v1/mediaTimeGroups?unit=day&endTime=E&mimeGroups=video&limit=3&fields=count,minTime,maxTime')],
  ['getMedia', ({ media, at }) => media.getMedia(...at, { pageToken: null, msgid: 'M' }), escaped(`GET /sdk/v2/filesSearch/mediaTime?${EPOCH}&mimeGroups=image,video&limit=102&fields=${MEDIA}`)],
  ['getMedia', ({ media, at }) => media.getMedia(...at, { endTime: 'E', pageToken: 'p', limit: 306, msgid: 'M', tagsAvailable: true, isPrivateShare: true, isCaptionsAvailable: true, isPrevTokenAvailable: true }), escaped(`GET /sdk/v2/filesSearch/mediaTime?${EPOCH}&endTime=E&mimeGroups=image,video&limit=306&pageToken=p&fields=${MEDIA},prevToken,autoTags,tags,${SHARING},description&createdBy=me`)],
  ['getFileSearch', ({ media, at }) => media.searchAll(...at, 'p'), escaped(`GET /sdk/v2/filesSearch/mediaTime?mimeGroups=image,video&${EVER}&pageToken=p&limit=10&fields=${FILES}`)],

  ['search', ({ search, at }) => search.filesSearch(...at, 'a%20b&rankTimeout=1000', { pageToken: '', msgid: 'M', tagsAvailable: true, privateShareAvailable: true, isCaptionsAvailable: true }), `GET /sdk/v2/filesSearch/text?q=a%20b&rankTimeout=1000&fields=${FILES},autoTags,tags,${SHARING},description&pretty=false`],
  ['search', ({ search, at }) => search.filesSearch(...at, 'a', { fields: ['id'], pageToken: 'p', msgid: 'M' }), 'GET /sdk/v2/filesSearch/text?q=a&fields=id&pretty=false&pageToken=p'],
  ['getTagGroups', ({ search, at }) => search.getTagGroups(...at, { pageToken: 'p', limit: '50,1', msgid: 'M' }), 'GET /sdk/v1/tagGroups?pageToken=p&limit=50%2C1&order=desc'],
  ['getLocationGroupsByCity', ({ search, at }) => search.getLocationGroupsByCity(...at, { limit: 1, msgid: 'M' }), 'GET /sdk/v1/locationGroups/cities?limit=1&order=desc'],
  ['getSearchTagGroupsByName', ({ search, at }) => search.getSearchTagGroupsByName(...at, { q: 'a b', limit: 1, msgid: 'M' }), 'GET /sdk/v1/tagGroupsSearch/text?limit=1&q=a%20b'],
  ['getSearchLocationGroupsByCity', ({ search, at }) => search.getSearchLocationGroupsByCity(...at, { q: 'a', limit: 1, msgid: 'M' }), 'GET /sdk/v1/locationGroupsSearch/cities/text?limit=1&q=a'],
  ['getAlbumsByTagGroupName', ({ search, at }) => search.getAlbumsByTagGroupName(...at, { name: 'sea', limit: 1, msgid: 'M' }), 'GET /sdk/v1/fileGroupsSearch/tagGroup?name=sea&limit=1&post=false&order=desc'],
  ['getAlbumsByLocationGroup', ({ search, at }) => search.getAlbumsByLocationGroup(...at, place), 'GET /sdk/v1/fileGroupsSearch/locationGroup?city=%C3%85&country=SE&province=P&limit=50%2C1&post=false&order=desc'],
  ['getFilesByTagGroupName', ({ search, at }) => search.getFilesByTagGroupName(...at, { name: 'sea', limit: 1, msgid: 'M' }), 'GET /sdk/v1/filesSearch/tagGroup?name=sea&limit=1&order=desc'],
  ['getFilesByLocationGroup', ({ search, at }) => search.getFilesByLocationGroup(...at, place), 'GET /sdk/v1/filesSearch/locationGroup?city=%C3%85&country=SE&province=P&limit=50%2C1&order=desc'],

  ['getMediaAlbums', ({ albums, at }) => albums.getMediaAlbums(...at, { includeCloudFilesystems: false }, 'M'), escaped(`GET /sdk/v1/fileGroups?fields=${ALBUM},${FILE}&limit=50&includeCloudFilesystems=false`)],
  ['getMediaAlbums', ({ albums, at }) => albums.getMediaAlbums(...at, { pageToken: 'p', order: 'desc', orderBy: 'cTime', isCaptionsAvailable: true, includeCloudFilesystems: true }, 'M'), escaped(`GET /sdk/v1/fileGroups?fields=${ALBUM},${FILE},description,myReactions,reactions,cloudProvider,cloudFilesystemID&limit=50,0&pageToken=p&order=desc&orderBy=cTime&includeCloudFilesystems=true`)],
  ['getMediaAlbumFiles', ({ albums, at }) => albums.getMediaAlbumFiles(...at, { id: 'g', limit: 100, pageToken: '' }, 'M', ['id']), 'GET /sdk/v1/filesSearch/fileGroup?fields=id&id=g&limit=1000&pageToken='],
  ['getAlbumData', ({ albums, at }) => albums.getAlbumData(...at, { id: 'g' }, 'M'), escaped(`GET /sdk/v1/fileGroups/g?fields=${ALBUM},${COVER},${TALK}&limit=50,20`)],
  ['createMediaAlbum', ({ albums, at }) => albums.createMediaAlbum(...at, { name: 'N', previewFileID: '' }, 'M'), 'POST /sdk/v1/fileGroups', { ...accepting, body: '{"name":"N"}' }],
  ['editaAlbum', ({ albums, at }) => albums.editAlbum(...at, { id: 'g', previewFileID: 'f' }, 'M'), 'POST /sdk/v1/fileGroups/g/patch', { body: '{"previewFileID":"f"}' }],
  ['deleteMediaAlbum', ({ albums, at }) => albums.deleteMediaAlbum(...at, { id: 'g' }, 'M'), 'DELETE /sdk/v1/fileGroups/g'],
  ['getFamilyPosts', ({ albums, at }) => albums.getFamilyPosts(...at, 20, 50, '', 'M'), 'GET /sdk/v1/fileGroups?post=true&limit=20%2C50&pageToken=', accepting],
  ['getFamilyPostFiles', ({ albums, at }) => albums.getFamilyPostFiles(...at, 'g', 1000, 'M'), escaped(`GET /sdk/v1/fileGroups/g?limit=1000&fields=${FILES},autoTags,tags,${SHARING},${TALK}`)],
  ['postToFamily', ({ albums, at }) => albums.createFamilyPost(...at, 'M'), 'POST /sdk/v1/fileGroups', { ...accepting, body: '{"name":" ","post":true}' }],
  ['removeFileFromMemory', ({ albums, at }) => albums.removeFileFromMemory(...at, 'g', 'f', 'M'), 'DELETE /sdk/v1/fileGroups/g/files/f'],
  ['deleteFamilyPost', ({ albums, at }) => albums.deleteFamilyPost(...at, 'g', 'M'), 'DELETE /sdk/v1/fileGroups/g'],

  ['setFileDescription', ({ talk, at }) => talk.setFileDescriptionPatchCall(...at, 'f', 'D', 'M'), 'PATCH /sdk/v2/files/f', json('{"description":"D"}')],
  ['setFileGroupDescription', ({ talk, at }) => talk.setFileGroupDescriptionPatchCall(...at, 'g', '', 'M'), 'PATCH /sdk/v1/fileGroups/g', json('{"description":""}')],
  ['createReactionForFileGroup', ({ talk, at }) => talk.createReactionForFileGroupCall(...at, 'g', 'love', 'M'), 'PUT /sdk/v1/fileGroups/g/reactions/love', typed],
  ['deleteReactionForFileGroup', ({ talk, at }) => talk.deleteReactionForFileGroupCall(...at, 'g', 'love', 'M'), 'DELETE /sdk/v1/fileGroups/g/reactions/love', typed],
  ['createReactionForFileInFileGroup', ({ talk, at }) => talk.createReactionForFileInFileGroupCall(...at, 'g', 'f', 'love', 'M'), 'PUT /sdk/v1/fileGroups/g/files/f/reactions/love', typed],
  ['deleteReactionForFileInFileGroup', ({ talk, at }) => talk.deleteReactionForFileInFileGroupCall(...at, 'g', 'f', 'love', 'M'), 'DELETE /sdk/v1/fileGroups/g/files/f/reactions/love', typed],
  ['getCommentsForFileGroup', ({ talk, at }) => talk.getCommentsForFileGroupCall(...at, { fileGroupID: 'g' }, 'M'), 'GET /sdk/v1/fileGroups/g/comments?limit=1000&pageToken=&order=desc', typed],
  ['getCommentsForFileInFileGroup', ({ talk, at }) => talk.getCommentsForFileInFileGroupCall(...at, { ...inGroup, limit: 2, pageToken: 'p', order: 'asc' }, 'M'), 'GET /sdk/v1/fileGroups/g/files/f/comments?limit=2&pageToken=p&order=asc', typed],
  ['postCommentForFileGroup', ({ talk, at }) => talk.postCommentsForFileGroupCall(...at, { fileGroupID: 'g', newComment: 'C' }, 'M'), 'POST /sdk/v1/fileGroups/g/comments', json('{"text":"C"}')],
  ['postCommentForFileInFileGroup', ({ talk, at }) => talk.postCommentsForFileInFileGroupCall(...at, { ...inGroup, newComment: 'C' }, 'M'), 'POST /sdk/v1/fileGroups/g/files/f/comments', json('{"text":"C"}')],
  ['patchComment', ({ talk, at }) => talk.patchCommentCall(...at, { commentID: 'c', newText: 'C', msgid: 'M' }), 'PATCH /sdk/v1/comments/c', json('{"text":"C"}')],
  ['deleteComment', ({ talk, at }) => talk.deleteCommentCall(...at, 'c', 'M'), 'DELETE /sdk/v1/comments/c', typed],
  ['getFileGroupById', ({ talk, at }) => talk.getFileGroupById(...at, { fileGroupID: 'g', msgid: 'M' }), `GET /sdk/v1/fileGroups/g?${DETAILS}`, typed],
  ['getFileInfoFromFileGroup', ({ talk, at }) => talk.getFileInFileGroup(...at, { ...inGroup, msgid: 'M' }), `GET /sdk/v1/fileGroups/g/files/f?${DETAILS}`, typed],

  ['getSharePermissionId', ({ permissions, at }) => permissions.getFilePermissionInfo(...at, 'f', 'M'), 'GET /sdk/v1/filePermsSearch/granting?fileID=f&limit=1000'],
  ['changeSharePermissions', ({ permissions, at }) => permissions.changeSharePermissions(...at, 'p', 'f', anna, 'V', 'M'), 'POST /sdk/v1/filePerms/p/patch', json('{"fileID":"f","entity":{"id":"u","type":"user"},"value":"V"}')],
  ['getAlbumShareId', ({ permissions, at }) => permissions.getAlbumShareId(...at, 'g', 'M'), 'GET /sdk/v1/fileGroupPermsSearch?fileGroupID=g&limit=100', typed],
  ['createAlbumSharePermissions', ({ permissions, at }) => permissions.createAlbumSharePermissions(...at, 'g', 's', 'M'), 'POST /sdk/v1/fileGroupPerms', { body: '{"fileGroupID":"g","entity":{"id":"s","type":"cloudShare"},"value":"ReadFileGroup"}' }],
  ['createShareOnDevice', ({ permissions, cloud, token }) => permissions.createShareOnDevice(cloud, token, 'o', 'd', new Set(['b', 'a']), { type: 'T', data: 'é' }, 'M'), 'POST /cloud/v1/shares/', { headers: { ...typed.headers, message: '{"type":"T","data":"\\u00e9"}' }, body: '{"ownerId":"o","deviceId":"d","fileIds":["b","a"]}' }],
  ['createAlbumShareOnDevice', ({ permissions, cloud, token }) => permissions.createAlbumShareOnDevice(cloud, token, 'o', 'd', 'g', 'M', ['u']), 'POST /cloud/v1/shares/', json('{"ownerId":"o","deviceId":"d","fileGroupIds":["g"],"userIds":["u"]}')],
  ['removeSharePermissions', ({ permissions, cloud, token }) => permissions.removeSharePermissions({ cloudServiceUrl: cloud, token, id: 'p', msgid: 'M', deviceId: 'd', fileId: 'f', userId: 'u' }), 'DELETE /cloud/v1/invitations/perms/u/d?fileId=f&filePermsId=p', typed],
  ['deleteAlbumSharePermission', ({ permissions, cloud, token }) => permissions.deleteFileGroupPermission(token, { cloudServiceUrl: cloud, deviceId: 'd', fileGroupID: 'g', fileGroupPermissionId: 'p', inviteeId: 'u', msgid: 'M' }), 'DELETE /cloud/v1/invitations/perms/u/d?fileGroupId=g&fileGroupPermsId=p'],
  ['patchSharedAuthorizationRequestApprove', ({ permissions, cloud, token }) => permissions.getSharedAuthorizationRequestApprove(`${cloud}/r`, token, 'M'), 'PATCH /cloud/r', { body: '{"action":"approved"}' }],
  ['patchSharedAuthorizationRequestDeny', ({ permissions, cloud, token }) => permissions.getSharedAuthorizationRequestDeny(`${cloud}/r`, token, 'M'), 'PATCH /cloud/r', { body: '{"action":"denied"}' }],
  ['patchAccessToAlbum', ({ permissions, cloud, token }) => permissions.patchAccessToAlbum({ requestAccessUrl: `${cloud}/r`, type: 'denied', token, msgid: 'M' }), 'PATCH /cloud/r', { ...accepting, body: '{"action":"denied"}' }],

  ['getSharedWithMeFiles', ({ shared, cloud, token }) => shared.getSharedWithMeFiles(cloud, token, null, 'M'), 'GET /cloud/v1/deviceparents?orderBy=name&onlyActive=true&limit=50&product=CRH'],
  ['getFiles', ({ shared, base, token }) => shared.getFilesFromSharedFolder({ proxyURL: base, token, id: 'd', limit: 50, order: 'asc', orderBy: 'name', isCaptionsAvailable: true, msgid: 'M' }), escaped(`GET /sdk/v2/filesSearch/parents?ids=d&limit=50&order=asc&orderBy=name&fields=${FILES},${SHARING},description`)],
  ['getSharedByMe', ({ shared, at }) => shared.getSharedByMe(...at, { id: 'u', limit: 20, pageToken: 'p', fields: ['id'], msgid: 'M' }), 'GET /sdk/v1/filesSearch/grantingEntity?id=u&limit=20&pageToken=p&fields=id'],
  ['getFilePermIdForCurrentUser', ({ shared, base, token }) => shared.getFilePermIdForCurrentUser(token, { proxyURL: base, fileID: 'f', msgid: 'M' }), 'GET /sdk/v1/filePermsSearch/granting?fileID=f&entityID=useMyToken&entityType=user&fields=id', typed],
  ['getFileGroupPermsId', ({ shared, base, token }) => shared.getFileGroupPermsId(token, { proxyURL: base, fileGroupID: 'g', msgid: 'M' }), 'GET /sdk/v1/fileGroupPermsSearch?fileGroupID=g&limit=1000', typed],
  ['deletePermByIdForCurrentUser', ({ shared, base, token }) => shared.deleteFilePermByIdForCurrentUser(token, { proxyURL: base, restSDKPermId: 'p', isFileGroup: true, msgid: 'M' }), 'DELETE /sdk/v1/fileGroupPerms/p'],
  ['deletePermByIdForCurrentUser', ({ shared, base, token }) => shared.deleteFilePermByIdForCurrentUser(token, { proxyURL: base, restSDKPermId: 'p', msgid: 'M' }), 'DELETE /sdk/v1/filePerms/p'],

  ['getUserDevicesUSB', ({ usb, at }) => usb.getUserDevices(...at, 'M'), 'GET /sdk/v2/filesSearch/parents?fields=id,name,files.storageType', accepting],
  ['getUsbStorageFiles', ({ usb, at }) => usb.getUsbStorageFiles(...at, 'd', 'M'), 'GET /sdk/v2/filesSearch/parents?ids=d', accepting],
  ['getParentsMergesAll', ({ merges, at }) => merges.getParentsMergesAll(...at, 'M'), 'GET /sdk/v1/parentsMerges'],
  ['getParentsMergesByID', ({ merges, at }) => merges.getParentsMergesByID(...at, 'M', merges.locationOfMerge('g')), 'GET /sdk/v1/parentsMerges/g'],
  ['postParentsMerges', ({ merges, at }) => merges.postParentsMerges(...at, 'M', 'd', ['f'], true), 'POST /sdk/v1/parentsMerges?exclusive=true&dedupeOnly=true', { body: '{"destParentID":"d","sourceParentIDs":["f"]}' }],
  ['deleteParentsMergesByID', ({ merges, at }) => merges.deleteParentsMergesByID(...at, 'M', merges.locationOfMerge('g')), 'DELETE /sdk/v1/parentsMerges/g'],
  ['startUSBCopy', ({ usb, at }) => usb.startUSBCopy(...at, 'd', 'M'), 'POST /sdk/v2/files/d/copy', accepting],
  ['startCopyAllToUsb', ({ usb, at }) => usb.startCopyAllToUsb(...at, 'a', { ids: ['b'], destinationId: 'to', msgid: 'M' }), 'POST /sdk/v2/files/a/copy', copy],
  ['startUSBCopySelectedFiles', ({ usb, at }) => usb.startUSBCopyFiles(...at, 'a', { ids: ['b'], destinationId: 'to', msgid: 'M' }), 'POST /sdk/v2/files/a/copy', copy],
  ['startCopyToUSB', ({ usb, at }) => usb.startCopyToUSB(...at, 'a', { destinationId: 'to', msgid: 'M' }), 'POST /sdk/v2/files/a/copy', { ...accepting, body: '{"destinationParentID":"to"}' }],
  ['getUSBCopyStatus', ({ usb, at }) => usb.getUSBCopyStatus(...at, '/sdk/v1/fileCopies/c', 'M'), 'GET /sdk/v1/fileCopies/c', accepting],
  ['getUSBCopiesStatus', ({ usb, at }) => usb.getUSBCopiesStatus(...at, 'M'), 'GET /sdk/v1/fileCopies', accepting],
  ['cancelUSBCopy', ({ usb, at }) => usb.cancelCopyToUSB(...at, 'c', 'M'), 'DELETE /sdk/v1/fileCopies/c', accepting],
];

const NOTHING = 'Content-Length: 0';
const EMPTY_TEXT = [NOTHING, 'Content-Type: text/plain;charset=UTF-8'];
const RIGHTS = 'GET /sdk/v1/filePermsSearch/granting?';

/** The one part of each batch: its id, its request, and what follows `Host` and `Authorization`. */
// biome-ignore format: a table
const BATCHES: readonly (readonly [operation: string, call: Case[1], ...lines: string[]])[] = [
  ['batchDeleteFiles', ({ files, at }) => files.deleteFiles(...at, ['f'], 'M'), '0', 'DELETE /sdk/v2/files/f', NOTHING],
  ['batchMoveFiles', ({ files, at }) => files.moveFiles(...at, ['f'], 'd', 'M'), '0', 'POST /sdk/v2/files/f/patch', 'Content-Length: 16', 'content-type: text/plain;charset=UTF-8', '{"parentID":"d"}'],
  ['batchGetFilesAncestors', ({ files, at }) => files.getFilesAncestorsBatch(...at, ['f'], 'M'), 'f', 'GET /sdk/v2/files/f/ancestors'],
  ['batchGetFiles', ({ files, at }) => files.getFilesByIdsBatch(...at, '', ['f'], 'M'), '0', escaped(`GET /sdk/v2/files/f?pretty=false&fields=${FILE}`)],
  ['batchGetAlbumData', ({ albums, at }) => albums.getAlbumDataBatch(...at, ['g'], 'M'), 'g', escaped(`GET /sdk/v1/fileGroups/g?fields=${ALBUM},${COVER},${TALK}&limit=50`)],
  ['batchAddFilesToAlbum', ({ albums, at }) => albums.addFilesToAlbum(...at, 'g', ['f'], 'M'), '0', 'PUT /sdk/v1/fileGroups/g/files/f', ...EMPTY_TEXT],
  ['batchDeleteFilesFromAlbum', ({ albums, at }) => albums.deleteFilesFromAlbum(...at, 'g', ['f'], 'M'), '0', 'DELETE /sdk/v1/fileGroups/g/files/f', ...EMPTY_TEXT],
  ['getFamilyPostsByIds', ({ albums, at }) => albums.getFamilyPostsByIds(...at, ['g'], 50, 'M'), 'g', 'GET /sdk/v1/fileGroups/g?limit=50'],
  ['addFilesToFamilyPost', ({ albums, at }) => albums.addFilesToFamilyPost(...at, 'g', ['f'], 'M'), '0', 'PUT /sdk/v1/fileGroups/g/files/f', ...EMPTY_TEXT],
  ['batchDeleteFamilyPosts', ({ albums, at }) => albums.batchDeleteFamilyPosts(...at, ['g'], 'M'), '0', 'DELETE /sdk/v1/fileGroups/g'],
  ['getFilesPermissionsInfoBatch', ({ permissions, at }) => permissions.getFilesPermissionsInfoBatch(...at, ['f'], 'M'), 'f', `${RIGHTS}fileID=f&limit=1000`],
  ['getSharePermissionId', ({ permissions, at }) => permissions.getSharePermissionId(...at, ['f'], 'M'), 'f', `${RIGHTS}fileID=f&limit=1000`, NOTHING],
  ['getSharePermissionId', ({ permissions, at }) => permissions.getSharePermsByIdForUserBatch(...at, ['f'], 'M'), 'f', `${RIGHTS}entityID=useMyToken&entityType=user&fileID=f&limit=1000`, NOTHING],
  ['createSharePermissions', ({ permissions, at }) => permissions.createSharePermissions(...at, ['f'], 's', 'M'), 'f', 'POST /sdk/v1/filePerms', 'Content-Length: 73', 'content-type: text/plain;charset=UTF-8', '{"fileID":"f","entity":{"id":"s","type":"cloudShare"},"value":"ReadFile"}'],
  ['createSharePermissions', ({ permissions, at }) => permissions.syncPrivateSharePermissions(...at, [{ action: 'delete', id: 'p' }], 'M'), '0', 'DELETE /sdk/v1/filePerms/p', 'Content-Length: 2', 'Content-Type: application/json;charset=UTF-8', '{}'],
  ['deleteSharePermissions', ({ permissions, at }) => permissions.deleteSharePermissions(...at, ['p'], 'M'), '0', 'DELETE /sdk/v1/filePerms/p', NOTHING],
  ['batchGetAlbumShares', ({ permissions, at }) => permissions.getAlbumsSharesBatch(...at, ['g'], 'M'), 'g', 'GET /sdk/v1/fileGroupPermsSearch?fileGroupID=g'],
  ['batchCreateAlbumShares', ({ permissions, at }) => permissions.createAlbumSharePermissionBatch(...at, 'g', [anna], 'V', 'M'), '0', 'POST /sdk/v1/fileGroupPerms', 'Content-Length: 65', 'Content-Type: application/json', '{"fileGroupID":"g","entity":{"id":"u","type":"user"},"value":"V"}'],
  ['batchDeleteAlbumShareLinks', ({ permissions, at }) => permissions.deleteAlbumShareLinks(...at, ['p'], 'M'), '0', 'DELETE /sdk/v1/fileGroupPerms/p', ...EMPTY_TEXT],
  ['getSharedWithMeFilesBatch', ({ shared, at }) => shared.getSharedWithMeFilesDetailedInfo(...at, ['f'], 'M'), '0', escaped(`GET /sdk/v2/files/f?pretty=false&fields=${FILE},${SHARING}`), NOTHING],
];

test('the tables leave no call of this folder out', () => {
  const here = dirname(fileURLToPath(import.meta.url));
  const files = readdirSync(here).filter((name) => /(?<!\.test)\.ts$/.test(name));
  const sources = files.map((name) => readFileSync(join(here, name), 'utf8')).join();
  const listed = [...SINGLE, ...BATCHES].map(([operation]) => operation);
  const missing = Object.keys(OPERATIONS).filter((name) => sources.includes(`'${name}'`) && !listed.includes(name));
  expect(missing).toEqual([]);
});

/** Makes a call and tells what it asked to be sent. The ids are made up, so the answer does not count. */
async function watchRequests(calls: Calls) {
  const opened = vi.spyOn(await import('../../logs/startSumo'), 'startSumo');
  return async (call: Case[1]) => {
    opened.mockClear();
    const before = calls.app.box.requests().length;
    await call(calls).catch(() => {});
    const { method, address = '', body } = calls.app.box.requests()[before] ?? {};
    const { operation, headers } = opened.mock.calls[0]?.[1] ?? {};
    const line = `${method} ${address.replace(new URL(calls.base).pathname, '')}`;
    return { operation, line, headers, body: String(body) };
  };
}

test('every single call has its operation, method, address, headers and body', async () => {
  const calls = await startCalls();
  const sentBy = await watchRequests(calls);
  for (const [operation, call, line, { headers, body = '' } = {}] of SINGLE) {
    const msgid = operation === 'getFileSearch' ? undefined : 'M';
    const all = { Authorization: `Bearer ${calls.token}`, msgid, ...headers };
    expect.soft(await sentBy(call)).toEqual({ operation, line, headers: all, body });
  }
});

test('every batch has its operation and its parts', async () => {
  const calls = await startCalls();
  const sentBy = await watchRequests(calls);
  for (const [operation, call, id, request, ...rest] of BATCHES) {
    const { body, ...sent } = await sentBy(call);
    const lines = body.split('\n').filter((line) => line && !/^(--|Host:|Authorization:)/.test(line));
    expect.soft({ ...sent, lines }).toMatchObject({
      operation,
      line: 'POST /sdk/v1/batch',
      headers: { msgid: 'M' },
      lines: [`Content-Id: ${id}`, `${request} HTTP/1.1`, ...rest],
    });
  }
});

test.each([
  ['ulo', {}, { createdBy: 'all', product: 'ULO', asksForStorage: false, asksForComments: true }],
  ['pvo', {}, { createdBy: 'all', product: 'PVO', asksForStorage: true, asksForComments: false }],
  ['pvo', { IS_STREVON: true }, { createdBy: 'all', product: 'QRN', asksForStorage: true, asksForComments: false }],
  ['crh', {}, { createdBy: 'me', product: 'CRH', asksForStorage: false, asksForComments: true }],
] as const)('what %s %j asks for differently', async (edition, build, expected) => {
  const calls = await startCalls({ edition, build });
  const { media, files, search, albums, shared, at, cloud, token } = calls;
  const sentBy = await watchRequests(calls);
  const asked = async (name: string, call: Case[1]) => new URLSearchParams((await sentBy(call)).line).get(name);

  const timeline = () => media.getMedia(...at, { isCaptionsAvailable: edition !== 'pvo', msgid: 'M' });
  expect(await asked('createdBy', timeline)).toBe(expected.createdBy);
  expect(await asked('product', () => shared.getSharedWithMeFiles(cloud, token, null, 'M'))).toBe(expected.product);
  const ofPost = await asked('fields', () => albums.getFamilyPostFiles(...at, 'g', 1, 'M'));
  expect(ofPost?.includes('commentsCount')).toBe(expected.asksForComments);
  for (const listing of [
    timeline,
    () => media.searchImages(...at),
    () => files.searchFiles(...at, 'root', { limit: 1, msgid: 'M' }),
    () => search.filesSearch(...at, 'a', { msgid: 'M' }),
  ]) {
    expect((await asked('fields', listing))?.endsWith('storageType,storageID')).toBe(expected.asksForStorage);
  }
});

test('no id can change where a request goes', async () => {
  const calls = await startCalls();
  const sentBy = await watchRequests(calls);
  const EVIL = '../device?x&y#\n';
  const IDS = /^[a-gpsu]$/;
  const poison = (value: unknown): unknown => {
    if (typeof value === 'string') return IDS.test(value) ? EVIL : value;
    if (Array.isArray(value)) return value.map(poison);
    if (value?.constructor !== Object) return value;
    return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, poison(field)]));
  };
  const poisoned = Object.fromEntries(
    Object.entries(calls).map(([name, module]) => [
      name,
      (module as Record<symbol, unknown>)[Symbol.toStringTag] === 'Module'
        ? new Proxy(
            {},
            {
              get:
                (_, key) =>
                (...given: unknown[]) =>
                  Reflect.get(module as object, key)(...given.map(poison)),
            },
          )
        : module,
    ]),
  ) as Calls;
  /** The number of pieces in the path and of fields in the query. */
  const outline = (line = '') => line.replace(/[^/?&#]/g, '');

  // The text of a search is no id: the screen escapes it.
  for (const [operation, call, line] of SINGLE.filter(([operation]) => operation !== 'search')) {
    expect.soft(outline((await sentBy(() => call(poisoned))).line), operation).toBe(outline(line));
  }
  for (const [operation, call, , request] of BATCHES) {
    const { body } = await sentBy(() => call(poisoned));
    expect.soft(outline(/^(.*) HTTP\/1\.1$/m.exec(body)?.[1]), operation).toBe(outline(request));
  }

  const unlike = (id: string) => calls.talk.deleteReactionForFileGroupCall(...calls.at, id, 'love', 'M');
  expect((await sentBy(() => unlike('../device?'))).line).toBe(
    'DELETE /sdk/v1/fileGroups/..%2Fdevice%3F/reactions/love',
  );
  await expect(unlike('%2e.')).rejects.toThrow('Invalid Url');
});
