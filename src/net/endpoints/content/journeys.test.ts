// What a person does, call by call, against a box and a cloud that keep their state.
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startCalls } from '@/app/testing/starts/startCalls';
import { CAN_EDIT, CAN_VIEW, FILE_GROUP_PERMISSIONS, FILES_FIELDS, FOLDER_MIME_TYPE } from '@/config/constants';
import type { RootState } from '@/store/state';
import { owner, partner } from '../../../../simulator/family';
import type { BatchResults } from '../../batch';
import { headerOf, type RawResponse } from '../../http';
import { getFileGroupIdFromLocation } from './records';

const statuses = ({ results }: BatchResults) => results.map(({ _status }) => _status);
const ids = (items: readonly { id: string }[] = []) => items.map(({ id }) => id);
const names = (items: readonly { name: string }[] = []) => items.map(({ name }) => name);
const madeBy = (reply: RawResponse) => getFileGroupIdFromLocation(headerOf(reply, 'location'));
const msgid = 'M';

async function start(setting?: Setting) {
  const calls = await startCalls(setting);
  const { app } = calls;
  const selectors = await import('../../bound');
  const { usbFunctionsSelectors: _, ...single } = selectors;
  type Selected = { [Name in keyof typeof single]: ReturnType<(typeof single)[Name]> };
  const bound = Object.fromEntries(
    Object.entries(single).map(([name, selector]) => [name, (selector as (state: RootState) => unknown)(app.state)]),
  ) as Selected;
  const [photo = '', second = ''] = ids(app.state.media.files?.filter(({ image }) => image));
  return {
    ...calls,
    bound,
    usbSelectors: selectors.usbFunctionsSelectors,
    photo,
    second,
    deviceId: app.box.world.box.id,
    folder: async (name: string, parentId = 'root') =>
      (await bound.getCreateFile(name, { parentID: parentId, mimeType: FOLDER_MIME_TYPE, msgid })).id,
    album: async (name: string) => madeBy(await bound.getGetCreateMediaAlbum({ name }, msgid)),
  };
}

test('folders are made, renamed, moved, found and deleted, and the change feed tells of it', async () => {
  const { bound, files, at, base, token, folder } = await start();
  const { id: root } = await bound.getRootFolderId(msgid);
  const { pageToken } = await bound.getGetDeltaChanges(msgid);
  const [outer, inner] = [await folder('Outer'), await folder('Inner')];
  const now = new Date().toISOString();

  await expect(files.renameFile(base, inner, 'Outer', token, msgid, now)).rejects.toThrow('code 409');
  await files.renameFile(base, inner, 'Ö Camera Roll Backup', token, msgid, now);
  expect(statuses(await bound.getDeleteFiles(['none'], msgid))).toEqual([404]);
  expect(statuses(await files.moveFiles(...at, [inner], outer, msgid))).toEqual([204]);

  expect(await bound.getSearchFiles('root', { limit: 50, msgid })).toMatchObject({ parentId: root });
  expect(names((await bound.getSearchFiles(outer, { limit: 50, msgid })).files)).toEqual(['Ö Camera Roll Backup']);
  expect(await bound.getGetFile(inner, msgid)).toMatchObject({ files: [{ parentID: outer }] });
  expect((await files.getFileByParentAndName(...at, msgid, root, 'Outer')).id).toBe(outer);
  expect((await files.getFileByTextWithFilter(...at, msgid)).matches.map(({ file }) => file.id)).toContain(inner);
  expect(ids((await files.getFileAncestors(...at, inner, msgid)).files)).toContain(outer);
  expect(ids((await files.getFilesAncestorsBatch(...at, [inner], msgid)).results[0]?.content?.files)).toContain(outer);
  expect(await files.getFilesByIdsBatch(...at, '', [inner, outer], msgid)).toMatchObject([
    { name: 'Ö Camera Roll Backup' },
    { name: 'Outer' },
  ]);
  expect((await bound.getGetDeltaChanges(msgid, pageToken)).changes.map((entry) => entry?.fileID)).toContain(inner);

  await files.deleteFile(...at, inner, msgid);
  expect(statuses(await bound.getDeleteFiles([outer], msgid))).toEqual([204]);
  await expect(bound.getGetFile(outer, msgid)).rejects.toThrow('code 404');
});

test('a box for offices tells its file systems and the rights on them', async () => {
  const { bound, files, permissions, at } = await start({ edition: 'pvo' });
  const { filesystems } = await bound.getGetFileSystems(msgid);
  const { volumes } = await files.getVolumes(...at, msgid);
  expect(volumes.map(({ volID }) => volID)).toContain(filesystems[0]?.volID);
  const { results } = await permissions.getSharePermsByIdForUserBatch(...at, [filesystems[0]?.rootID ?? ''], msgid);
  expect(results).toMatchObject([{ content: { filePerms: [{ value: 'FileAll' }] } }]);
});

test('the timeline, its months and its videos', async () => {
  const { bound, media, video, at } = await start({ photos: 120 });
  const first = await bound.getGetMedia({ msgid });
  const rest = await bound.getGetMedia({ pageToken: first.pageToken, msgid });
  const all = new Set(ids([...first.files, ...rest.files]));
  const { mediaTimeGroups } = await bound.getGetMTG({}, false, msgid);
  expect(first.files).toHaveLength(102);
  expect(mediaTimeGroups.reduce((sum, { count }) => sum + count, 0)).toBe(all.size);

  const [everything, photos, videos] = await Promise.all(
    [media.searchAll, media.searchImages, media.searchVideos].map(async (find) => (await find(...at, null, 500)).files),
  );
  expect([...ids(photos), ...ids(videos)].sort()).toEqual(ids(everything).sort());
  const probe = (id = '') => video.getVideoTranscoded(bound.getGetVideoSource(id), undefined);
  expect(await probe(videos?.[0]?.id)).toMatchObject({ status: 200, body: { maxResolution: '720p' } });
  expect((await probe('none')).status).toBe(404);
});

test('files are found by their name, and files and albums by a tag or a place', async () => {
  const { bound, folder, album } = await start({ photos: 120 });
  const wanted = await folder('Zebra crossing');
  expect(ids((await bound.getSearch('zebra%20cross', { msgid })).files)).toEqual([wanted]);

  const page = { limit: '50,1', msgid };
  const [tag] = (await bound.getGetTagGroups(page)).tagGroups;
  const [place] = (await bound.getGetLocacionGroupsByCity(page)).locationGroups;
  expect((await bound.getGetSearchTagGroupsByName({ ...page, q: tag?.name })).tagGroups).toContainEqual(tag);
  expect((await bound.getGetSearchLocationGroupsByCity({ ...page, q: place?.city })).locationGroups).toContainEqual(
    place,
  );

  const tagged = (await bound.getGetFilesByTagGroupName({ ...tag, limit: 500, msgid })).files;
  const taken = (await bound.getGetFilesByLocationGroup({ ...place, limit: 500, msgid })).files;
  expect([tagged.length, taken.length]).toEqual([tag?.fileCount, place?.fileCount]);
  const id = await album('Both');
  await bound.getGetAddFilesToAlbum(id, ids([...tagged, ...taken]), msgid);
  expect(ids((await bound.getGetAlbumsByTagGroupName({ ...tag, ...page })).fileGroups)).toContain(id);
  expect(ids((await bound.getGetAlbumsByLocationGroup({ ...place, ...page })).fileGroups)).toContain(id);
});

test('an album is made, filled, changed, emptied and deleted', async () => {
  const { bound, albums, at, album, photo, second } = await start();
  const id = await album('Summer');
  expect(statuses(await bound.getGetAddFilesToAlbum(id, [photo, second, 'none'], msgid))).toEqual([204, 204, 404]);
  await bound.getGetEditAlbum({ id, name: 'Sommer in Köln', previewFileID: second }, msgid);
  await bound.getGetDeleteFilesFromAlbum(id, [photo], msgid);

  const expected = { id, name: 'Sommer in Köln', count: 1, previewFile: { id: second } };
  expect(await bound.getGetAlbumData({ id }, msgid)).toMatchObject({ ...expected, myReactions: [] });
  expect(ids((await bound.getGetMediaAlbums({ isCaptionsAvailable: true }, msgid)).fileGroups)).toContain(id);
  expect(ids((await bound.getGetMediaAlbumFiles({ id }, msgid, FILES_FIELDS)).files)).toEqual([second]);
  expect((await albums.getAlbumDataBatch(...at, [id, 'none'], msgid)).results).toMatchObject([
    { itemID: id, content: expected },
    { itemID: 'none', _status: 404 },
  ]);

  await bound.getGetDeleteMediaAlbum({ id }, msgid);
  await expect(bound.getGetAlbumData({ id }, msgid)).rejects.toThrow('code 404');
});

test('a post is made, talked about and deleted', async () => {
  const { bound, albums, talk, at, photo, second } = await start();
  const id = madeBy(await bound.getCreateFamilyPost(msgid));
  await bound.getAddFilesToFamilyPost(id, [photo, second], msgid);
  await bound.getRemoveFileFromMemory(id, second, msgid);
  expect(ids((await bound.getGetFamilyPosts(20, 50, '', msgid)).fileGroups)).toContain(id);
  expect(ids((await bound.getGetFamilyPostFiles(id, 1000, msgid)).files)).toEqual([photo]);
  expect((await bound.getGetFamilyPostsByIds([id], 50, msgid)).results).toMatchObject([{ content: { post: true } }]);

  const [post, file] = [
    { fileGroupID: id, msgid },
    { fileGroupID: id, fileID: photo, msgid },
  ];
  const read = async () => [await talk.getFileGroupById(...at, post), await talk.getFileInFileGroup(...at, file)];
  await talk.setFileGroupDescriptionPatchCall(...at, id, 'Our day', msgid);
  await talk.setFileDescriptionPatchCall(...at, photo, 'The lake', msgid);
  await talk.createReactionForFileGroupCall(...at, id, 'love', msgid);
  await talk.createReactionForFileInFileGroupCall(...at, id, photo, 'love', msgid);
  await talk.postCommentsForFileGroupCall(...at, { ...post, newComment: 'Nice' }, msgid);
  await talk.postCommentsForFileInFileGroupCall(...at, { ...file, newComment: 'Cold' }, msgid);
  const talked = { myReactions: ['love'], commentsCount: 1 };
  expect(await read()).toMatchObject([
    { ...talked, description: 'Our day' },
    { ...talked, description: 'The lake' },
  ]);

  const [ofPost = ''] = ids((await talk.getCommentsForFileGroupCall(...at, post, msgid)).comments);
  const [ofFile = ''] = ids((await talk.getCommentsForFileInFileGroupCall(...at, file, msgid)).comments);
  await talk.patchCommentCall(...at, { commentID: ofPost, newText: 'Very nice', msgid });
  await talk.deleteCommentCall(...at, ofFile, msgid);
  await talk.deleteReactionForFileGroupCall(...at, id, 'love', msgid);
  await talk.deleteReactionForFileInFileGroupCall(...at, id, photo, 'love', msgid);
  expect((await talk.getCommentsForFileGroupCall(...at, post, msgid)).comments).toMatchObject([{ text: 'Very nice' }]);
  expect((await talk.getCommentsForFileInFileGroupCall(...at, file, msgid)).comments).toEqual([]);
  expect((await read()).flatMap(({ myReactions = [] }) => myReactions)).toEqual([]);

  const other = madeBy(await bound.getCreateFamilyPost(msgid));
  await bound.getDeleteFamilyPost(id, msgid);
  expect(statuses(await albums.batchDeleteFamilyPosts(...at, [id, other], msgid))).toEqual([404, 204]);
});

test('a folder and an album get a link, and lose it', async () => {
  const { app, bound, permissions, at, token, deviceId, folder, album } = await start();
  const { share = '' } = app.state.context;
  const [file, group] = [await folder('Open'), await album('Open')];
  const links = <Right extends { entity: { type: string } }>(rights: readonly Right[] = []) =>
    rights.filter(({ entity }) => entity.type === 'cloudShare');

  const { data } = await permissions.createShareOnDevice(
    share,
    token,
    owner.id,
    deviceId,
    [file],
    { type: 'T' },
    msgid,
  );
  expect(statuses(await permissions.createSharePermissions(...at, [file], data.authId ?? '', msgid))).toEqual([201]);
  const ofFile = links((await permissions.getSharePermissionId(...at, [file], msgid)).results[0]?.content?.filePerms);
  expect(ofFile).toMatchObject([{ entity: { id: data.authId }, value: 'ReadFile' }]);
  await permissions.deleteSharePermissions(...at, ids(ofFile), msgid);
  expect(links((await bound.getGetFilePermissionInfo(file, msgid)).filePerms)).toEqual([]);

  const made = await permissions.createAlbumShareOnDevice(share, token, owner.id, deviceId, group, msgid);
  await permissions.createAlbumSharePermissions(...at, group, made.data.authId ?? '', msgid);
  const ofAlbum = links((await bound.getGetMediaAlbumsSharesBatch([group], msgid))[0]?.fileGroupPerms);
  expect(ofAlbum).toMatchObject([{ entity: { id: made.data.authId }, value: 'ReadFileGroup' }]);
  await permissions.deleteAlbumShareLinks(...at, ids(ofAlbum), msgid);
  expect(links((await bound.getGetAlbumShareId(group, msgid)).fileGroupPerms)).toEqual([]);
});

test('a folder and an album are shared with a person, who leaves them or is removed', async () => {
  const { app, bound, permissions, shared, at, base, token, deviceId, folder, album } = await start();
  const { sharedFiles: service = '', accessRequestsUrl: cloudServiceUrl = '' } = app.state.context;
  const [fileID, fileGroupID] = [await folder('Ours'), await album('Ours')];
  const inner = await folder('Inner', fileID);
  const entity = { id: partner.id, type: 'user' } as const;
  const theirs = app.box.world.tokenFor(partner);
  const onBox = { proxyURL: base, fileID, fileGroupID, msgid };
  const held = <Right extends { entity: { id: string } }>(rights: readonly Right[] = []) =>
    rights.find((right) => right.entity.id === partner.id);
  const sharedWithThem = async () =>
    (await shared.getSharedWithMeFiles(service, theirs, null, msgid)).sharedFiles
      .map((item) => item.fileID ?? item.fileGroupID)
      .filter((id) => id === fileID || id === fileGroupID);
  const shareBoth = async () => {
    await permissions.syncPrivateSharePermissions(
      ...at,
      [{ action: 'create', fileID, entity, value: CAN_VIEW }],
      msgid,
    );
    await bound.getCreateAlbumSharePermissionsBatch(fileGroupID, [entity], FILE_GROUP_PERMISSIONS.READ_1, msgid);
    const as = [service, token, owner.id, deviceId] as const;
    await permissions.createShareOnDevice(...as, [fileID], { type: 'T' }, msgid, [partner.id]);
    await permissions.createAlbumShareOnDevice(...as, fileGroupID, msgid, [partner.id]);
    expect(await sharedWithThem()).toHaveLength(2);
    const { results } = await permissions.getFilesPermissionsInfoBatch(...at, [fileID], msgid);
    const { fileGroupPerms } = await bound.getGetAlbumShareId(fileGroupID, msgid);
    return [held(results[0]?.content?.filePerms)?.id ?? '', held(fileGroupPerms)?.id ?? ''] as const;
  };

  const [onFile, onAlbum] = await shareBoth();
  await permissions.changeSharePermissions(...at, onFile, fileID, entity, CAN_EDIT, msgid);
  expect(held((await bound.getGetFilePermissionInfo(fileID, msgid)).filePerms)?.value).toBe(CAN_EDIT);
  expect(ids((await bound.getGetSharedByMe({ id: owner.id, limit: 20, msgid })).files)).toContain(fileID);
  expect((await shared.getSharedWithMeFilesDetailedInfo(base, theirs, [fileID], msgid)).results).toMatchObject([
    { content: { name: 'Ours', sharedWithMe: true } },
  ]);
  expect(ids((await shared.getFilesFromSharedFolder({ ...onBox, token: theirs, id: fileID })).files)).toEqual([inner]);

  expect(ids((await shared.getFilePermIdForCurrentUser(theirs, onBox)).filePerms)).toEqual([onFile]);
  expect(ids((await shared.getFileGroupPermsId(theirs, onBox)).fileGroupPerms)).toContain(onAlbum);
  await shared.deleteFilePermByIdForCurrentUser(theirs, { ...onBox, restSDKPermId: onFile });
  await shared.deleteFilePermByIdForCurrentUser(theirs, { ...onBox, restSDKPermId: onAlbum, isFileGroup: true });
  expect(await sharedWithThem()).toEqual([]);

  const [id, fileGroupPermissionId] = await shareBoth();
  const removal = { cloudServiceUrl, deviceId, msgid };
  await permissions.removeSharePermissions({ ...removal, token, id, fileId: fileID, userId: partner.id });
  await bound.getDeleteFileGroupPermission({ ...removal, fileGroupID, fileGroupPermissionId, inviteeId: partner.id });
  expect(await sharedWithThem()).toEqual([]);
});

test('a request for access is denied or approved', async () => {
  const { app, bound, permissions, token, folder, album } = await start();
  const [file, group] = [await folder('Wanted'), await album('Wanted')];
  const asking = async (item: string) => String(await app.controls.requestAccess({ person: partner.email, item }));
  const holders = async () =>
    (await bound.getGetFilePermissionInfo(file, msgid)).filePerms.map(({ entity }) => entity.id);

  await permissions.getSharedAuthorizationRequestDeny(await asking(file), token, msgid);
  expect(await holders()).not.toContain(partner.id);
  await permissions.getSharedAuthorizationRequestApprove(await asking(file), token, msgid);
  expect(await holders()).toContain(partner.id);
  expect(
    await permissions.patchAccessToAlbum({ requestAccessUrl: await asking(group), type: 'approved', token, msgid }),
  ).toMatchObject({ data: { action: 'approved' } });
});

test('files are copied from a USB drive and to it', async () => {
  const { app, usbSelectors, usb, at, photo, second, folder } = await start();
  const drive = String(await app.controls.setDrive({ isPlugged: true }));
  const onDrive = async () => (await usb.getUsbStorageFiles(...at, drive, msgid)).files;
  const volumes = await usbSelectors.getUserDevices(app.state)();
  expect(volumes.files).toContainEqual(expect.objectContaining({ id: drive, storageType: 'usb' }));
  expect(app.box.requests('files.storageType').at(-1)?.headers.msgid).toBe('GET_USER_DEVICES_USB');

  await app.controls.setCopies({ pace: 0 });
  const before = await onDrive();
  const copied = async (location: string) => (await usb.getUSBCopyStatus(...at, location, msgid)).copiedCount;
  expect(await copied(await usb.startUSBCopy(...at, drive, msgid))).toBe(3);
  const note = before.find(({ name }) => name === 'Read me.txt')?.id ?? '';
  expect(await copied(await usb.startUSBCopyFiles(...at, note, { destinationId: await folder('Here'), msgid }))).toBe(
    1,
  );
  await usb.startCopyToUSB(...at, photo, { destinationId: drive, msgid });
  const last = await usb.startCopyAllToUsb(...at, second, { ids: [second], destinationId: drive, msgid });
  expect(await onDrive()).toHaveLength(before.length + 2);

  const id = getFileGroupIdFromLocation(last);
  expect(await usb.getUSBCopiesStatus(...at, msgid)).toMatchObject({ id, status: 'done', destid: drive });
  expect(await usb.getUSBCopiesStatus(...at, msgid)).toEqual({});

  await app.controls.setCopies({ pace: 1000 });
  const slow = await usb.startUSBCopy(...at, drive, msgid);
  await usb.cancelCopyToUSB(...at, getFileGroupIdFromLocation(slow), msgid);
  expect(await usb.getUSBCopiesStatus(...at, msgid)).toMatchObject({ status: 'aborting' });
});
