// Sharing has two sides: the box keeps the rights on a file or an album, the cloud keeps the shares and their links.
import {
  ACCESS_REQUESTS_TYPES,
  FILE_GROUP_PERMISSIONS,
  GET_ALBUMS_SHARE_IDS_LIMIT,
  type Operation,
  PRIVATE_SHARE_PERMISSIONS_LIMIT,
} from '@/config/constants';
import { readPages } from '@/store/lists/pages';
import type { PermissionChangeItem } from '@/store/people/permissions';
import type { EntityRecord, PermissionRecord, ShareRecord, ShareRequest } from '@/store/state/content/records';
import {
  askBatch,
  type Batch,
  type BatchResults,
  contentsOf,
  createAlbumSharePermissionsBatchBody,
  getAlbumSharePermissionsBatchBody,
  getBatchDeleteAlbumShareLinks,
  getBatchDeleteBody,
  getBatchFilesPermissionsInfoBody,
  getBatchGetBody,
  getBatchPostSharePermissionsBody,
  getSyncFilePermissionsBody,
  inParts,
  requireEveryPart,
  ZERO_LENGTH,
} from '../../batch';
import { ACCEPT_JSON, ask, askRaw, isGone, type Question, SEND_JSON, sendDeletion, url, writeOrLook } from '../../http';
import { either, partial, record, text } from '../../readers';
import { isServiceAddress } from './pushes';
import { accepted, pageOfFileGroupPerms, pageOfFilePerms } from './records';

type Ids = readonly string[];
type Rights<List extends string> = { readonly [Name in List]?: readonly PermissionRecord[] };

// Rights on files.

const GRANTING = '/sdk/v1/filePermsSearch/granting';

export const getFilePermissionInfo = async (base: string, token: string, fileId: string, msgid: string) =>
  ask('getSharePermissionId', url`${base + GRANTING}?fileID=${fileId}&limit=${PRIVATE_SHARE_PERMISSIONS_LIMIT}`, {
    token,
    msgid,
    shape: pageOfFilePerms,
  });

/** The box may be told twice, so when the answer is lost it is. */
export async function changeSharePermissions(
  base: string,
  token: string,
  permissionId: string,
  fileID: string,
  entity: EntityRecord,
  value: string,
  msgid: string,
) {
  const address = url`${base}/sdk/v1/filePerms/${permissionId}/patch`;
  const json = { fileID, entity, value };
  const send = () => ask('changeSharePermissions', address, { token, msgid, method: 'POST', json }).then(() => true);
  return writeOrLook(send, send);
}

const lookingUp =
  (operation: Operation, batchOf: (ids: Ids) => Batch) =>
  async (base: string, token: string, fileIds: Ids, msgid: string) =>
    askBatch<Rights<'filePerms'>>(operation, base, batchOf(fileIds), { token, msgid });

export const getFilesPermissionsInfoBatch = lookingUp('getFilesPermissionsInfoBatch', getBatchFilesPermissionsInfoBody);

export const getSharePermissionId = lookingUp('getSharePermissionId', (ids) =>
  getBatchGetBody(ids, `${GRANTING}?fileID=`),
);

/** The person's own rights: by "useMyToken" the box understands whoever asks. */
export const getSharePermsByIdForUserBatch = lookingUp('getSharePermissionId', (ids) =>
  getBatchGetBody(ids, `${GRANTING}?entityID=useMyToken&entityType=user&fileID=`),
);

const hasLink = (rights: readonly PermissionRecord[] | undefined, shareId: string) =>
  !!rights?.some(({ entity }) => entity?.id === shareId);

/** Lets a link's share read these files. When the answer is lost the box is asked, because the link may work already. */
export const createSharePermissions = async (
  base: string,
  token: string,
  fileIds: Ids | undefined,
  authId: string,
  msgid: string,
) =>
  inParts(fileIds ?? [], (some) =>
    writeOrLook<BatchResults>(
      () => askBatch('createSharePermissions', base, getBatchPostSharePermissionsBody(some, authId), { token, msgid }),
      async () => {
        const { results } = await getSharePermissionId(base, token, some, msgid);
        const isGranted = ({ content }: (typeof results)[number]) => hasLink(content?.filePerms, authId);
        if (!results.some(isGranted)) return undefined;
        return { success: true, results: results.map((file) => ({ ...file, _status: isGranted(file) ? 201 : 409 })) };
      },
    ),
  );

export const syncPrivateSharePermissions = async (
  base: string,
  token: string,
  changes: readonly PermissionChangeItem[] | undefined,
  msgid: string,
) => askBatch('createSharePermissions', base, getSyncFilePermissionsBody(changes ?? []), { token, msgid });

/** When the answer is lost it is sent again, and is told of each that it had deleted that it is gone. */
export const deleteSharePermissions = async (base: string, token: string, permissionIds: Ids, msgid: string) =>
  inParts(permissionIds, (some) => {
    const batch = getBatchDeleteBody(some, '/sdk/v1/filePerms', ZERO_LENGTH);
    const send = () => askBatch('deleteSharePermissions', base, batch, { token, msgid });
    return writeOrLook(send, send);
  });

// Rights on albums.

/** All of them: whoever is missing here could not be removed. */
export async function getAlbumShareId(base: string, token: string, albumId: string, msgid: string) {
  const query = { fileGroupID: albumId, limit: GET_ALBUMS_SHARE_IDS_LIMIT };
  const read = (pageToken?: string) =>
    ask('getAlbumShareId', `${base}/sdk/v1/fileGroupPermsSearch`, {
      token,
      msgid,
      headers: SEND_JSON,
      query: { ...query, pageToken },
      shape: pageOfFileGroupPerms,
    });
  return readPages('fileGroupPerms', { reach: Number.POSITIVE_INFINITY }, read);
}

/** Lets a link's share read an album. A refusal fails, or a link would be handed out that opens nothing. */
export async function createAlbumSharePermissions(
  base: string,
  token: string,
  albumId: string,
  shareId: string,
  msgid: string,
) {
  const body = {
    fileGroupID: albumId,
    entity: { id: shareId, type: 'cloudShare' },
    value: FILE_GROUP_PERMISSIONS.READ_0,
  };
  return writeOrLook<unknown>(
    async () =>
      accepted(
        await askRaw('createAlbumSharePermissions', `${base}/sdk/v1/fileGroupPerms`, {
          token,
          msgid,
          method: 'POST',
          body: JSON.stringify(body),
        }),
      ),
    async () => hasLink((await getAlbumShareId(base, token, albumId, msgid)).fileGroupPerms, shareId) || undefined,
  );
}

export async function getAlbumsSharesBatch(base: string, token: string, albumIds: Ids, msgid: string) {
  const batch = getAlbumSharePermissionsBatchBody(albumIds);
  return contentsOf(await askBatch<Rights<'fileGroupPerms'>>('batchGetAlbumShares', base, batch, { token, msgid }));
}

export const createAlbumSharePermissionBatch = (
  base: string,
  token: string,
  albumId: string,
  entities: readonly EntityRecord[],
  value: string,
  msgid: string,
) =>
  askBatch('batchCreateAlbumShares', base, createAlbumSharePermissionsBatchBody(albumId, entities, value), {
    token,
    msgid,
  });

/** Fails when any link stays, or the album would show as not shared while that link works. */
export async function deleteAlbumShareLinks(base: string, token: string, permissionIds: Ids, msgid: string) {
  const batch = getBatchDeleteAlbumShareLinks(permissionIds);
  const send = async () =>
    requireEveryPart(await askBatch('batchDeleteAlbumShareLinks', base, batch, { token, msgid }), 404);
  return writeOrLook(send, send);
}

// Shares in the cloud.

/** Who shares with people needs no link, and has shared whatever the reply holds. */
const aShare = record({ data: either(partial({ authId: text, url: text }), () => ({})) });

const createShare = (
  operation: Operation,
  service: string,
  json: ShareRequest,
  question: Question,
): Promise<ShareRecord> =>
  ask(operation, `${service}/v1/shares/`, { ...question, method: 'POST', json, shape: aShare });

/** Of a share that was made for a link. */
export function linkOf({ data: { authId, url } }: ShareRecord) {
  if (!authId || !url) throw new Error('The share has no link');
  return { authId, url };
}

/** What the request's log record tells of a share. */
interface LogNote {
  readonly type: string;
  readonly data?: unknown;
}

/** A header holds nothing but ASCII, and the note names a MIME type that comes from the box. */
const asHeader = (note: LogNote) =>
  JSON.stringify(note).replace(/[^ -~]/g, (unit) => `\\u${unit.charCodeAt(0).toString(16).padStart(4, '0')}`);

/** Without `userIds` it makes a link for anybody. */
export const createShareOnDevice = (
  service: string,
  token: string,
  ownerId: string,
  deviceId: string,
  fileIds: Iterable<string>,
  note: LogNote,
  msgid: string,
  userIds?: readonly string[],
) =>
  createShare(
    'createShareOnDevice',
    service,
    { ownerId, deviceId, fileIds: [...fileIds], userIds },
    { token, msgid, headers: { message: asHeader(note) } },
  );

export const createAlbumShareOnDevice = (
  service: string,
  token: string,
  ownerId: string,
  deviceId: string,
  albumId: string,
  msgid: string,
  userIds?: readonly string[],
) =>
  createShare(
    'createAlbumShareOnDevice',
    service,
    { ownerId, deviceId, fileGroupIds: [albumId], userIds },
    { token, msgid },
  );

interface Removal {
  readonly cloudServiceUrl: string;
  readonly deviceId: string;
  readonly msgid: string;
}

const invitationUrl = ({ cloudServiceUrl, deviceId }: Removal, userId: string) =>
  url`${cloudServiceUrl}/v1/invitations/perms/${userId}/${deviceId}`;

/** Takes a file away from a person. `id` is that of their permission. */
export async function removeSharePermissions(
  removal: Removal & Readonly<Record<'token' | 'id' | 'fileId' | 'userId', string>>,
) {
  const { token, id, fileId, userId, msgid } = removal;
  const address = url`${invitationUrl(removal, userId)}?fileId=${fileId}&filePermsId=${id}`;
  return sendDeletion(() =>
    ask('removeSharePermissions', address, { token, msgid, method: 'DELETE', headers: SEND_JSON }),
  );
}

/** Takes an album away from a person. */
export async function deleteFileGroupPermission(
  token: string,
  removal: Removal & Readonly<Record<'fileGroupID' | 'fileGroupPermissionId' | 'inviteeId', string>>,
) {
  const { fileGroupID, fileGroupPermissionId, inviteeId, msgid } = removal;
  const address = url`${invitationUrl(removal, inviteeId)}?fileGroupId=${fileGroupID}&fileGroupPermsId=${fileGroupPermissionId}`;
  return sendDeletion(() => ask('deleteAlbumSharePermission', address, { token, msgid, method: 'DELETE' }));
}

type Verdict = (typeof ACCESS_REQUESTS_TYPES)[keyof typeof ACCESS_REQUESTS_TYPES];

/** When the reply is lost the verdict is sent again, and finds no request any more if it had arrived. */
function sendVerdict(operation: Operation, link: string, action: Verdict, question: Question) {
  const send = () =>
    ask<{ readonly data?: { readonly action?: Verdict } }>(operation, link, {
      ...question,
      method: 'PATCH',
      body: JSON.stringify({ action }),
    });
  return writeOrLook(send, () => send().catch((failure) => isGone(failure) && { data: { action } }));
}

const answeringPush = (operation: Operation, action: Verdict) => async (link: string, token: string, msgid: string) => {
  if (!isServiceAddress(link)) throw new Error('Invalid Url');
  return sendVerdict(operation, link, action, { token, msgid });
};

export const getSharedAuthorizationRequestApprove = answeringPush(
  'patchSharedAuthorizationRequestApprove',
  ACCESS_REQUESTS_TYPES.APPROVED,
);
export const getSharedAuthorizationRequestDeny = answeringPush(
  'patchSharedAuthorizationRequestDeny',
  ACCESS_REQUESTS_TYPES.DENIED,
);

interface AlbumAnswer {
  readonly requestAccessUrl: string;
  readonly type: Verdict;
  readonly token: string;
  readonly msgid: string;
}

export const patchAccessToAlbum = ({ requestAccessUrl, type, token, msgid }: AlbumAnswer) =>
  sendVerdict('patchAccessToAlbum', requestAccessUrl, type, { token, msgid, headers: ACCEPT_JSON });
