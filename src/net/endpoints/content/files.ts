// The tree of files and folders on a box.
import {
  FILE_SYSTEMS_FIELDS,
  FILES_FIELDS,
  FILES_FIELDS_BATCH,
  FOLDER_MIME_TYPE,
  type Operation,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { store } from '@/store/access';
import { memory } from '@/store/memory';
import { isDescriptionsAvailable, isFolder, isPrivateShareAvailable } from '@/store/selectors';
import type { ChangeRecord } from '@/store/state/content/changes';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import {
  askBatch,
  type BatchResponseItem,
  type BatchResults,
  changeMany,
  contentsOf,
  getBatchDeleteBody,
  getBatchFilesAncestorsBody,
  getBatchGetFilesByIds,
  getBatchMoveBody,
  ZERO_LENGTH,
} from '../../batch';
import { ask, askRaw, headerOf, sendDeletion, throwRequestError, timeoutWrapper, url, writeOrLook } from '../../http';
import { isSilence } from '../../http/errors';
import { either, having, isRecord, number, partial, record, text } from '../../readers';
import {
  aFile,
  failListing,
  fileUrl,
  getFileGroupIdFromLocation,
  type Paging,
  pageOf,
  pageOfFiles,
  pageOfFilesWith,
  pageOfMatches,
  type Sorting,
  withFields,
} from './records';

/** More than a box ever has. */
const ALL = 1000;
const CREATE_LIMIT = 30_000;
/** The dialog for a new folder cannot be left until it is known what has become of it. */
const CREATE_LOOKING_LIMIT = 20_000;
const NOT_FOUND = 404;

function unlessSilent(failure: unknown): undefined {
  if (isSilence(failure)) throw failure;
}

interface FolderQuery extends Paging, Sorting {
  readonly msgid: string;
  /** In place of the usual ones. */
  readonly fields?: readonly string[];
  // What not every box can tell.
  readonly tags?: boolean;
  readonly privateSharing?: boolean;
  readonly descriptions?: boolean;
  readonly document?: boolean;
}

/** One page of a folder. `parentId` tells the folder's real id, also when it was asked for as "root". */
export const searchFiles = async (
  base: string,
  token: string,
  parentId: string,
  { msgid, limit, pageToken, order, orderBy, fields: always = FILES_FIELDS, ...features }: FolderQuery,
) => {
  const fields = withFields(always, { ...features, storage: IS_PVO });
  const query = { ids: parentId, limit, pageToken, order, orderBy, fields };
  const page = await ask('getFiles', `${base}/sdk/v2/filesSearch/parents`, {
    token,
    msgid,
    query,
    shape: pageOfFilesWith(fields),
  }).catch(failListing);
  return { ...page, parentId: page.files[0]?.parentID ?? parentId };
};

export const getFile = async (base: string, token: string, id: string, msgid: string) => ({
  files: [await ask('getFile', fileUrl(base, id), { token, msgid, shape: aFile })],
});

export const getRootFolderId = (base: string, token: string, msgid: string) =>
  ask('getRootFolderId', `${base}/sdk/v2/files/root?fields=id`, {
    token,
    msgid,
    shape: having<{ readonly id: string }>('id'),
  });

export const getRootFolderIdWithContext = (base: string, token: string) => (msgid: string) =>
  getRootFolderId(base, token, msgid);

export const getFileAncestors = async (base: string, token: string, id: string, msgid: string) =>
  ask('getFileAncestors', `${fileUrl(base, id)}/ancestors`, { token, msgid, shape: pageOfFiles });

/** The box leaves out what it does not have, so an empty record, too, may say that there is no such name. */
const aFileUnlessAbsent = (body: unknown) =>
  isRecord(body) && Object.keys(body).length === 0 ? throwRequestError(body, NOT_FOUND) : aFile(body);

export async function getFileByParentAndName(
  base: string,
  token: string,
  msgid: string,
  parentId: string,
  name: string,
) {
  const query = { name, pretty: false };
  return ask('getFileByParentAndName', url`${base}/sdk/v2/filesSearch/parentAndName?parentID=${parentId}`, {
    token,
    msgid,
    query,
    shape: aFileUnlessAbsent,
  });
}

/** The folders of camera backups. */
export function getFileByTextWithFilter(base: string, token: string, msgid: string) {
  const search = `q.name=*Camera%20Roll%20Backup&filter.mimeTypes=${FOLDER_MIME_TYPE}&limit=${ALL}&pretty=false`;
  return ask('getFilesByTextWithFilter', `${base}/sdk/v2/filesSearch/textWithFilter?${search}`, {
    token,
    msgid,
    shape: pageOfMatches,
  });
}

interface NewItem {
  readonly parentID: string;
  readonly mimeType: string;
  readonly cTime?: string;
  readonly msgid: string;
  readonly operation?: Operation;
  /** How many ms a box may take. */
  readonly limit?: number;
}

/** Makes an empty file or a folder. Where the name is taken, the box finds another. */
export async function createFile(base: string, token: string, name: string, item: NewItem) {
  const { parentID, mimeType, cTime, msgid, operation = 'createEmptyFile', limit = CREATE_LIMIT } = item;
  const reply = await timeoutWrapper(
    limit,
    askRaw(operation, `${base}/sdk/v2/files?resolveNameConflict=true`, {
      token,
      msgid,
      method: 'POST',
      headers: { 'Content-Type': 'multipart/related;boundary=sep' },
      body: `--sep\n\n${JSON.stringify({ name, cTime, parentID, mimeType })}\n--sep--\n`,
    }),
  );
  if (reply.status !== 201) {
    const message = partial({ message: text })(reply.body)?.message;
    throw new Error(`Error creating the file. Message: ${message}, statusCode: ${reply.status}`);
  }
  const location = headerOf(reply, 'location');
  return { uploadUrl: `${base}${location}/content`, id: getFileGroupIdFromLocation(location) };
}

/** By its place and name, what was known before the first try at a folder that may be there all the same. */
const lostFolders = memory(() => new Map<string, (id: string) => boolean>());

/**
 * Makes a folder. When the answer is lost, the one that has the name and was not known before is the new one. So it is
 * for the next try, if no look has found it in time.
 */
export async function createFolder(
  base: string,
  token: string,
  name: string,
  item: NewItem,
  isKnown: (id: string) => boolean,
) {
  const lost = lostFolders.current;
  const place = `${item.parentID}/${name}`;
  const wasKnown = lost.get(place) ?? isKnown;
  const look = async () => {
    const found = await getFileByParentAndName(base, token, item.msgid, item.parentID, name);
    return found.trashed || wasKnown(found.id) ? undefined : found;
  };
  const create = async () => {
    const earlier = lost.has(place) && (await timeoutWrapper(CREATE_LOOKING_LIMIT, look()).catch(unlessSilent));
    return earlier || createFile(base, token, name, item);
  };
  try {
    const made = await writeOrLook<{ readonly id: string }>(create, look, CREATE_LOOKING_LIMIT);
    lost.delete(place);
    return made;
  } catch (failure) {
    lost.set(place, wasKnown);
    throw failure;
  }
}

/** A new name comes with both times. Where `cTime`, the day on which the item was made, is not known, it is lost. */
export const renameFile = async (
  base: string,
  id: string,
  name: string,
  token: string,
  msgid: string,
  mTime: string,
  cTime = mTime,
) =>
  writeOrLook<unknown>(
    () =>
      ask('renameFile', `${fileUrl(base, id)}/patch`, {
        token,
        msgid,
        method: 'POST',
        headers: { 'Content-Type': 'text/plain' },
        body: JSON.stringify({ name, mTime, cTime }),
      }),
    async () => {
      const { files } = await getFile(base, token, id, msgid);
      return files[0]?.name === name || undefined;
    },
  );

export const deleteFile = async (base: string, token: string, id: string, msgid: string) =>
  ask('deleteFile', fileUrl(base, id), { token, msgid, method: 'DELETE' });

/** The same for whoever waits to be told. What is gone already counts as deleted. */
export const removeFile = async (base: string, token: string, id: string, msgid: string) =>
  sendDeletion(() => deleteFile(base, token, id, msgid));

type FileReply = BatchResponseItem<Partial<FileRecord>>;

/** When the answer is lost, the files themselves tell which of them have changed. */
const changeFiles = (
  [base, token, msgid]: readonly [base: string, token: string, msgid: string],
  ids: readonly string[],
  change: (ids: readonly string[]) => Promise<BatchResults>,
  isChanged: (file: FileReply) => boolean,
  isLong: (file: FileReply) => boolean = () => false,
) =>
  changeMany(ids, change, async (asked) => {
    const fields = withFields(FILES_FIELDS_BATCH, { privateSharing: isPrivateShareAvailable(store.getState()) });
    const batch = getBatchGetFilesByIds(asked, { pretty: false, fields });
    const { results } = await askBatch<Partial<FileRecord>>('batchGetFiles', base, batch, { token, msgid });
    return {
      changed: asked.filter((_, part) => isChanged(results[part] as FileReply)),
      hasLong: results.some((file) => !isChanged(file) && isLong(file)),
    };
  });

export const deleteFiles = async (base: string, token: string, ids: readonly string[], msgid: string) =>
  changeFiles(
    [base, token, msgid],
    ids,
    (some) =>
      askBatch('batchDeleteFiles', base, getBatchDeleteBody(some, '/sdk/v2/files', ZERO_LENGTH), { token, msgid }),
    // What lies in the trash still has a record.
    ({ _status, content }) => _status === NOT_FOUND || !!content?.trashed,
    // With all that lies in it.
    ({ content }) => isFolder(content?.mimeType),
  );

export const moveFiles = async (base: string, token: string, ids: readonly string[], folderId: string, msgid: string) =>
  changeFiles(
    [base, token, msgid],
    ids,
    (some) => askBatch('batchMoveFiles', base, getBatchMoveBody(some, folderId), { token, msgid }),
    ({ content }) => content?.parentID === folderId,
  );

export const getFilesAncestorsBatch = async (base: string, token: string, ids: readonly string[], msgid: string) =>
  askBatch<{ readonly files?: readonly FileRecord[] }>(
    'batchGetFilesAncestors',
    base,
    getBatchFilesAncestorsBody(ids),
    { token, msgid },
  );

/** In the order of the ids. In the place of a file that cannot be read stands the box's error, or null. */
export async function getFilesByIdsBatch(
  base: string,
  token: string,
  _firmware: string,
  ids: readonly string[],
  msgid: string,
) {
  const batch = getBatchGetFilesByIds(ids, { pretty: false, fields: FILES_FIELDS_BATCH });
  return contentsOf(await askBatch<Partial<FileRecord>>('batchGetFiles', base, batch, { token, msgid }));
}

export const CHANGES_PER_PAGE = 20;

/** What has changed since the call that gave the page token. */
export function getDeltaChanges(
  base: string,
  token: string,
  msgid: string,
  pageToken?: Paging['pageToken'],
  most = CHANGES_PER_PAGE,
) {
  // The second number limits the files that come with a changed album or post.
  const limit = isDescriptionsAvailable(store.getState()) ? `${most},50` : `${most}`;
  const query = { pretty: true, limit, pageToken: pageToken || undefined };
  return ask('getDeltaChanges', `${base}/sdk/v1/changes`, {
    token,
    msgid,
    query,
    // An entry that cannot be read is let through, or the feed would never get past its page.
    shape: pageOf('changes', (entry) => (entry ?? null) as ChangeRecord | null),
  });
}

export function getFileSystems(base: string, token: string, msgid: string) {
  const query = { limit: ALL, fields: FILE_SYSTEMS_FIELDS, pretty: false };
  return ask('getFileSystems', `${base}/sdk/v1/filesystems`, {
    token,
    msgid,
    query,
    shape: pageOf('filesystems', having<FileSystemRecord>('id')),
  });
}

/** The id need not be a text, and a 1 may stand for true. */
const aVolume = record({ volID: either(text, number) }, { connected: (value: unknown) => !!value });

export const getVolumes = (base: string, token: string, msgid: string) =>
  ask('getVolumes', `${base}/sdk/v1/volumes?limit=${ALL}&pretty=false`, {
    token,
    msgid,
    shape: pageOf('volumes', aVolume),
  });
