// Albums and the posts of the family feed. To the box both are groups of files.

import {
  DESCRIPTION_FIELD,
  FILES_FIELDS,
  FILES_FIELDS_BATCH,
  GET_ALBUMS_ENTITIES_LIMIT,
  GET_ALBUMS_FILES_LIMIT,
  GET_ALBUMS_LIMIT,
  ID_FIELDS,
  MEDIA_ALBUM_FIELDS,
  type Operation,
  REACTIONS_FIELDS,
  SCI_FIELDS,
} from '@/config/constants';
import { store } from '@/store/access';
import { readPages } from '@/store/lists/pages';
import {
  isDescriptionsAvailable,
  isInteractionsAvailable,
  isPrivateShareAvailable,
  isTaggingAvailable,
} from '@/store/selectors';
import type { FileGroupRecord, PostRecord } from '@/store/state/content/records';
import {
  askBatch,
  type BatchResults,
  changeMany,
  getAlbumsDataBatchBody,
  getBatchAttachFileGroupFile,
  getBatchDeleteBody,
  getBatchDeleteFilesFromAlbums,
  requireEveryPart,
} from '../../batch';
import {
  ACCEPT_JSON,
  ask,
  askRaw,
  isGone,
  type Question,
  type RawResponse,
  statusOf,
  throwRequestError,
  timeoutWrapper,
  writeOrLook,
} from '../../http';
import { having } from '../../readers';
import {
  aFileGroup,
  fileInGroupUrl,
  getReactionsCount,
  groupUrl,
  naming,
  type Paging,
  pageOf,
  pageOfFileGroups,
  pageOfFilesWith,
  type Sorting,
  withFields,
} from './records';

// In milliseconds.
const READ_LIMIT = 10_000;
const CREATE_LIMIT = 6000;

const NOT_FOUND = 404;
const CONFLICT = 409;

/** The features of the box of this moment that let people talk about a group. */
const talk = () => ({
  descriptions: isDescriptionsAvailable(store.getState()),
  interactions: isInteractionsAvailable(store.getState()),
});

/** The reply's status and "Location" tell whether the group was made, and its id. */
const createGroup = (operation: Operation, base: string, group: object, question: Question) =>
  askRaw(operation, `${base}/sdk/v1/fileGroups`, {
    ...question,
    method: 'POST',
    headers: ACCEPT_JSON,
    body: JSON.stringify(group),
  });

const adding =
  (operation: Operation) =>
  async (base: string, token: string, groupId: string, fileIds: readonly string[], msgid: string) =>
    askBatch(operation, base, getBatchAttachFileGroupFile(fileIds, groupId), { token, msgid });

/** Takes away a group, or a file out of one. What is gone already counts as taken away. */
const removing = (operation: Operation, address: string, question: Question) =>
  writeOrLook(
    () => ask(operation, address, { ...question, method: 'DELETE' }).catch(isGone),
    () => ask('getFileGroupById', address, question).then(() => undefined, isGone),
  );

interface AlbumsQuery extends Paging, Sorting {
  readonly isCaptionsAvailable?: boolean;
  readonly includeCloudFilesystems?: boolean;
}

export async function getMediaAlbums(base: string, token: string, options: AlbumsQuery, msgid: string) {
  const { limit = GET_ALBUMS_LIMIT, pageToken, order, orderBy, isCaptionsAvailable, includeCloudFilesystems } = options;
  const fields = [
    ...MEDIA_ALBUM_FIELDS,
    ...FILES_FIELDS_BATCH,
    ...(isCaptionsAvailable ? [...DESCRIPTION_FIELD, ...REACTIONS_FIELDS] : []),
    ...(includeCloudFilesystems ? SCI_FIELDS : []),
  ];
  const query = {
    fields,
    // A second number limits the files that come with each album.
    limit: isCaptionsAvailable ? `${limit},0` : limit,
    pageToken,
    order,
    orderBy,
    includeCloudFilesystems,
  };
  const question = { token, msgid, query, shape: pageOfFileGroups };
  const page = await ask('getMediaAlbums', `${base}/sdk/v1/fileGroups`, question);
  return { ...page, fileGroups: page.fileGroups.map(naming<FileGroupRecord>(fields)) };
}

/** The fields of a file are those of the cover, of which the id alone is too little to draw it. */
const albumFields = () => withFields([...MEDIA_ALBUM_FIELDS, ...FILES_FIELDS_BATCH], talk());

interface Album {
  readonly id: string;
}

export function getMediaAlbumFiles(
  base: string,
  token: string,
  { id, pageToken, order, orderBy }: Album & Paging & Sorting,
  msgid: string,
  fields: readonly string[],
) {
  const query = { fields, id, limit: GET_ALBUMS_FILES_LIMIT, pageToken, order, orderBy };
  const shape = pageOfFilesWith(fields);
  return ask('getMediaAlbumFiles', `${base}/sdk/v1/filesSearch/fileGroup`, { token, msgid, query, shape });
}

export async function getAlbumData(base: string, token: string, { id }: Album, msgid: string) {
  const fields = albumFields();
  const query = { fields, limit: `${GET_ALBUMS_LIMIT},${GET_ALBUMS_ENTITIES_LIMIT}` };
  const asked = ask('getAlbumData', groupUrl(base, id), { token, msgid, query, shape: aFileGroup });
  return getReactionsCount(naming<FileGroupRecord>(fields)(await timeoutWrapper(READ_LIMIT, asked)));
}

interface Cover {
  readonly previewFileID?: string;
}

/** `onSent` gets the reply also when that comes after the time. */
export function createMediaAlbum(
  base: string,
  token: string,
  { name, previewFileID }: Cover & { readonly name: string },
  msgid: string,
  onSent?: (reply: Promise<RawResponse>) => void,
) {
  const album = { name, previewFileID: previewFileID || undefined };
  const reply = createGroup('createMediaAlbum', base, album, { token, msgid });
  onSent?.(reply);
  return timeoutWrapper(CREATE_LIMIT, reply);
}

export const editAlbum = async (
  base: string,
  token: string,
  { id, name, previewFileID }: Album & Cover & { readonly name?: string },
  msgid: string,
) =>
  writeOrLook(
    () =>
      ask('editaAlbum', `${groupUrl(base, id)}/patch`, {
        token,
        msgid,
        method: 'POST',
        body: JSON.stringify({ name, previewFileID }),
      }),
    async () => {
      const album = await getAlbumData(base, token, { id }, msgid);
      const isChanged = (!name || album.name === name) && (!previewFileID || album.previewFile?.id === previewFileID);
      return isChanged || undefined;
    },
  );

/** An album that goes with its last files stays, and the deletion fails, if others have added to it meanwhile. */
export async function deleteMediaAlbum(
  base: string,
  token: string,
  { id, lastFileIds }: Album & { readonly lastFileIds?: readonly string[] },
  msgid: string,
) {
  const held = lastFileIds && (await readFileIds(base, token, id, msgid).catch(() => undefined));
  const leaving = new Set(lastFileIds);
  if (held?.some((fileId) => !leaving.has(fileId))) throwRequestError({}, CONFLICT);
  return removing('deleteMediaAlbum', groupUrl(base, id), { token, msgid });
}

export async function getAlbumDataBatch(base: string, token: string, ids: readonly string[], msgid: string) {
  const batch = getAlbumsDataBatchBody(ids, { fields: albumFields(), limit: GET_ALBUMS_LIMIT });
  return askBatch<FileGroupRecord>('batchGetAlbumData', base, batch, { token, msgid });
}

/**
 * Reads something of an album or a post. What is no longer shared with the person is refused with 403, as is an old token or
 * a wrong way to the box. So the box is asked for the group alone, and if it has none for the person, that counts as gone.
 */
export async function readOfGroup<Told>(
  base: string,
  token: string,
  id: string,
  msgid: string,
  read: () => Promise<Told>,
): Promise<Told> {
  try {
    return await read();
  } catch (failure) {
    if (statusOf(failure) !== 403) throw failure;
    const answer = await getAlbumDataBatch(base, token, [id], msgid).catch(() => undefined);
    if (![403, 404].includes(answer?.results[0]?._status ?? 0)) throw failure;
    throwRequestError({}, 404);
  }
}

/** An album's record, for whom it may no longer be shared with. */
export const readSharedAlbum = async (base: string, token: string, album: Album, msgid: string) =>
  readOfGroup(base, token, album.id, msgid, () => getAlbumData(base, token, album, msgid));

export const addFilesToAlbum = adding('batchAddFilesToAlbum');

async function readFileIds(base: string, token: string, id: string, msgid: string) {
  const read = (pageToken?: string) => getMediaAlbumFiles(base, token, { id, pageToken }, msgid, ID_FIELDS);
  const { files = [] } = await readPages('files', { reach: Number.POSITIVE_INFINITY }, read);
  return files.map((file) => file.id);
}

/** When an answer is lost, the album itself tells what it holds. */
const changeFiles = (
  [base, token, id, msgid]: readonly [base: string, token: string, albumId: string, msgid: string],
  fileIds: readonly string[],
  change: (fileIds: readonly string[]) => Promise<BatchResults>,
  isAddition: boolean,
) =>
  changeMany(fileIds, change, async (asked) => {
    const held = new Set(await readFileIds(base, token, id, msgid));
    return { changed: asked.filter((fileId) => held.has(fileId) === isAddition) };
  });

/** Fails when one was refused, so that nobody is told that all were added. */
export async function addAllToAlbum(
  base: string,
  token: string,
  albumId: string,
  fileIds: readonly string[],
  msgid: string,
) {
  const add = (some: readonly string[]) => addFilesToAlbum(base, token, albumId, some, msgid);
  const reply = await changeFiles([base, token, albumId, msgid], fileIds, add, true);
  // What somebody has deleted meanwhile nobody misses. If that is all, the album itself is gone.
  const isGone = reply.results.every(({ _status }) => _status === NOT_FOUND);
  return isGone ? requireEveryPart(reply) : requireEveryPart(reply, NOT_FOUND);
}

/** Fails when one was refused. One that is gone already counts as removed. */
export async function deleteFilesFromAlbum(
  base: string,
  token: string,
  albumId: string,
  fileIds: readonly string[],
  msgid: string,
) {
  const remove = (some: readonly string[]) =>
    askBatch('batchDeleteFilesFromAlbum', base, getBatchDeleteFilesFromAlbums(some, albumId), { token, msgid });
  const reply = await changeFiles([base, token, albumId, msgid], fileIds, remove, false);
  return requireEveryPart(reply, NOT_FOUND);
}

const aPost = having<PostRecord>('id');

export function getFamilyPosts(
  base: string,
  token: string,
  postsLimit: number,
  filesLimit: number,
  pageToken: Paging['pageToken'],
  msgid: string,
) {
  const query = { post: true, limit: `${postsLimit},${filesLimit}`, pageToken };
  return ask('getFamilyPosts', `${base}/sdk/v1/fileGroups`, {
    token,
    msgid,
    headers: ACCEPT_JSON,
    query,
    shape: pageOf('fileGroups', aPost),
  });
}

export async function getFamilyPostFiles(base: string, token: string, postId: string, limit: number, msgid: string) {
  const state = store.getState();
  const fields = withFields(FILES_FIELDS, {
    tags: isTaggingAvailable(state),
    privateSharing: isPrivateShareAvailable(state),
    ...talk(),
  });
  const query = { limit, fields };
  return ask('getFamilyPostFiles', groupUrl(base, postId), { token, msgid, query, shape: aPost });
}

export const createFamilyPost = (base: string, token: string, msgid: string) =>
  createGroup('postToFamily', base, { name: ' ', post: true }, { token, msgid });

export const getFamilyPostsByIds = async (
  base: string,
  token: string,
  ids: readonly string[],
  limit: number,
  msgid: string,
) => askBatch<PostRecord>('getFamilyPostsByIds', base, getAlbumsDataBatchBody(ids, { limit }), { token, msgid });

export const addFilesToFamilyPost = adding('addFilesToFamilyPost');

export const removeFileFromMemory = async (
  base: string,
  token: string,
  postId: string,
  fileId: string,
  msgid: string,
) => removing('removeFileFromMemory', fileInGroupUrl(base, postId, fileId), { token, msgid });

export const deleteFamilyPost = async (base: string, token: string, postId: string, msgid: string) =>
  removing('deleteFamilyPost', groupUrl(base, postId), { token, msgid });

export const batchDeleteFamilyPosts = async (base: string, token: string, ids: readonly string[], msgid: string) =>
  askBatch('batchDeleteFamilyPosts', base, getBatchDeleteBody(ids, '/sdk/v1/fileGroups'), { token, msgid });
