// How a file's bytes reach a box. No description of that is known, so all that is assumed stands here:
//
// - The whole file goes in one PUT to the address of its content, with the token, its type and its length.
// - Any 2xx is a success. A send that broke off has changed nothing, and may simply be made again.
// - `custom` is the SHA-256 of the content in hex, where it has that form.
// - Where a name is taken, the box keeps its beginning and its extension in the name that it finds.

import { TIMEOUT_FAKE_FOR_ALL_REQUESTS } from '@/config/constants';
import { type Box, type ListedFile, type NewFile, Refusal, type RemoteFile } from '@/platform/transfers/types';
import type { FileRecord } from '@/store/state/content/records';
import { askBatch, getBatchGetFilesByIds, requireEveryPart } from './batch';
import { createFile, deleteFile, getFileByParentAndName } from './endpoints/content/files';
import { fileInGroupUrl, fileUrl, pageOfFiles } from './endpoints/content/records';
import { fetchDeviceStorageCapacity } from './endpoints/deviceState';
import { ask, bearer, isSuccess, statusOf } from './http';
import { having } from './readers';

const MSGID = 'UPLOAD';
const PAGE = 1000;
const LATEST = { limit: 300, order: 'desc', orderBy: 'mTime' };
const FIELDS = ['id', 'name', 'size', 'cTime', 'trashed', 'custom', 'mimeTypes'];
const SHA_256 = /^[0-9a-f]{64}$/i;

/** The address of the box and the token, as they are at this moment. */
export type Access = () => { readonly base: string; readonly token: string };

function asRefusal(failure: unknown): never {
  const status = statusOf(failure) ?? 0;
  throw status >= 400 ? new Refusal(status) : failure;
}

const timeOf = ({ cTime }: FileRecord) => (cTime ? Math.floor(Date.parse(cTime) / 1000) * 1000 : undefined);

function mayBeMadeOf(file: ListedFile, { name, cTime }: NewFile) {
  const extension = /\.[^. ]+$/.exec(name)?.[0] ?? '';
  const hasName = file.name?.startsWith(name.slice(0, name.length - extension.length)) && file.name.endsWith(extension);
  return hasName && !file.size && file.cTime === cTime;
}

function factsOf(file: FileRecord): RemoteFile {
  const hash = SHA_256.test(file.custom ?? '') ? file.custom?.toLowerCase() : undefined;
  // A box may write large numbers as texts.
  return { size: Number(file.size ?? 0), hash, cTime: timeOf(file), isLivePhoto: (file.mimeTypes?.length ?? 0) > 1 };
}

async function list(access: Access, folderId: string, see: (file: ListedFile) => void, isOnlyLatest = false) {
  let pageToken: string | undefined;
  do {
    const { base, token } = access();
    const extent = isOnlyLatest ? LATEST : { limit: PAGE, pageToken };
    const query = { ids: folderId, ...extent, fields: [...FIELDS, 'pageToken'] };
    // Not `searchFiles`, whose failure tells no status.
    const page = await ask('getFiles', `${base}/sdk/v2/filesSearch/parents`, {
      token,
      msgid: MSGID,
      cache: 'no-store',
      query,
      shape: pageOfFiles,
    }).catch(asRefusal);
    for (const file of page.files) {
      const { id, name, trashed } = file;
      if (!trashed) see({ id, name, ...factsOf(file) });
    }
    pageToken = isOnlyLatest ? undefined : page.pageToken;
  } while (pageToken);
}

const unlessAbsent = (failure: unknown) => (statusOf(failure) === 404 ? undefined : asRefusal(failure));

async function read(access: Access, id: string) {
  const { base, token } = access();
  const question = { token, msgid: MSGID, cache: 'no-store', shape: having<FileRecord>('id') } as const;
  const file = await ask('getFile', fileUrl(base, id), { ...question, query: { fields: FIELDS } }).catch(unlessAbsent);
  return file?.trashed ? undefined : file;
}

/** A refused token is renewed by the next attempt, which begins with a read. */
export const uploadCalls = (access: Access): Box => ({
  async create({ folderId, name, mimeType, cTime }) {
    const { base, token } = access();
    const time = `${new Date(cTime).toISOString().slice(0, 19)}Z`;
    // Whoever gives a slow box up sooner has it make the file twice, and one of the two stays empty.
    const limit = TIMEOUT_FAKE_FOR_ALL_REQUESTS;
    const item = { parentID: folderId, mimeType, cTime: time, msgid: MSGID, limit };
    const { id } = await createFile(base, token, name, item).catch(asRefusal);
    if (!id) throw new Error('The box has not named the new file');
    return id;
  },
  async findEmpty(wanted) {
    const ids: string[] = [];
    await list(access, wanted.folderId, (file) => mayBeMadeOf(file, wanted) && ids.push(file.id));
    return ids;
  },
  list: (...what) => list(access, ...what),
  async findByName(folderId, name) {
    const { base, token } = access();
    const found = await getFileByParentAndName(base, token, MSGID, folderId, name).catch(unlessAbsent);
    return found?.trashed ? undefined : found?.id;
  },
  async realId(folderId) {
    const folder = await read(access, folderId);
    if (!folder) throw new Refusal(404);
    return folder.id;
  },
  read: (id) => read(access, id).then((file) => file && factsOf(file)),
  async findGone(ids, folderId) {
    const { base, token } = access();
    const batch = getBatchGetFilesByIds(ids, { pretty: false, fields: ['id', 'parentID', 'trashed'] });
    const reply = await askBatch<FileRecord>('batchGetFiles', base, batch, { token, msgid: MSGID })
      // What is closed to this person is there.
      .then((answer) => requireEveryPart(answer, 403, 404))
      .catch(asRefusal);
    const gone = reply.results.map(
      ({ _status, content }) => _status === 404 || content?.trashed || content?.parentID === folderId,
    );
    return new Set(ids.filter((_, at) => gone[at]));
  },
  async send(id, mimeType, transmit) {
    const { base, token } = access();
    const headers = { Authorization: bearer(token), 'Content-Type': mimeType };
    const status = await transmit({ url: `${fileUrl(base, id)}/content`, method: 'PUT', headers });
    if (!isSuccess(status)) throw new Refusal(status);
  },
  async join(groupId, id) {
    const { base, token } = access();
    const question = { token, msgid: MSGID, method: 'PUT' } as const;
    await ask('batchAddFilesToAlbum', fileInGroupUrl(base, groupId, id), question).catch(asRefusal);
  },
  async remove(id) {
    const { base, token } = access();
    await deleteFile(base, token, id, MSGID).catch(asRefusal);
  },
  async room() {
    const { base, token } = access();
    const { storage } = await fetchDeviceStorageCapacity(base, token, MSGID);
    return storage?.capacity && storage.used !== undefined ? storage.capacity - storage.used : undefined;
  },
});
