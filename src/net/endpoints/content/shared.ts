// What others share with the person, which lies on their boxes, and what the person shares.

import {
  FILES_FIELDS,
  FILES_FIELDS_BATCH,
  PRIVATE_SHARE_LIMIT,
  PRIVATE_SHARE_PERMISSIONS_LIMIT,
} from '@/config/constants';
import { IS_PVO, IS_STREVON, PROJECT_TYPE } from '@/config/flags';
import type { FileRecord } from '@/store/state/content/records';
import type { SharedParentRecord } from '@/store/state/content/shareTab';
import { askBatch, getBatchGetFilesByIds, ZERO_LENGTH } from '../../batch';
import { ask, encodeId, SEND_JSON, sendDeletion } from '../../http';
import { having } from '../../readers';
import {
  failListing,
  listInOrder,
  type Paging,
  pageOf,
  pageOfFileGroupPerms,
  pageOfFilePerms,
  pageOfFiles,
  pageOfFilesWith,
  type Sorting,
  withFields,
} from './records';

/**
 * Worked out once, when the module loads. Both flags must be set to get "QRN"; with just one of
 * them the upper-cased project type is sent.
 */
const PRODUCT = IS_PVO && IS_STREVON ? 'QRN' : PROJECT_TYPE.toUpperCase();

const pageOfShared = pageOf('sharedFiles', having<SharedParentRecord>('deviceID'));

/** Asks the cloud. The details of each item are then read from the box that holds it. */
export function getSharedWithMeFiles(service: string, token: string, pageToken: Paging['pageToken'], msgid: string) {
  // Only the page token varies between calls. The order, limit and product stay the same, so a
  // token is followed up with the query that produced it.
  const query = { orderBy: 'name', onlyActive: true, limit: PRIVATE_SHARE_LIMIT, pageToken, product: PRODUCT };
  return ask('getSharedWithMeFiles', `${service}/v1/deviceparents`, { token, msgid, query, shape: pageOfShared });
}

export async function getSharedWithMeFilesDetailedInfo(
  relay: string,
  token: string,
  ids: readonly string[] | undefined,
  msgid: string,
) {
  const query = { pretty: false, fields: withFields(FILES_FIELDS_BATCH, { privateSharing: true }) };
  // Absent ids count as an empty list, so the batch is still built and sent, with no files in it.
  const batch = getBatchGetFilesByIds(ids ?? [], query, ZERO_LENGTH);
  return askBatch<FileRecord>('getSharedWithMeFilesBatch', relay, batch, { token, msgid });
}

/**
 * `proxyURL` stands where other calls take `base`, because the item lies on someone else's box and
 * the request has to go there.
 */
interface OnOtherBox {
  readonly proxyURL: string;
  readonly msgid: string;
}

interface SharedFolderQuery extends OnOtherBox, Paging, Sorting {
  readonly token: string;
  readonly id: string;
  readonly isCaptionsAvailable?: boolean;
}

export function getFilesFromSharedFolder(options: SharedFolderQuery) {
  const { proxyURL, token, id, limit, pageToken, order, orderBy, msgid } = options;
  const fields = withFields(FILES_FIELDS, { privateSharing: true, descriptions: options.isCaptionsAvailable });
  // The query takes its order from the `sorting` argument and not from `options`, so `listInOrder`
  // decides what is really sent. The catch sits outside it and therefore handles a failure of the
  // whole listing, not of a single request within it.
  return listInOrder({ order, orderBy }, (sorting) => {
    // The folder's id goes out as `ids`, the name this search uses for the parent.
    const query = { ids: id, limit, pageToken, ...sorting, fields };
    return ask('getFiles', `${proxyURL}/sdk/v2/filesSearch/parents`, { token, msgid, query, shape: pageOfFiles });
  }).catch(failListing);
}

interface SharedByMeQuery extends Paging {
  readonly id?: string;
  readonly fields?: readonly string[];
  readonly msgid: string;
}

export function getSharedByMe(base: string, token: string, { id, limit, pageToken, fields, msgid }: SharedByMeQuery) {
  const query = { id, limit, pageToken, fields };
  // The reader is built from the same `fields` that are requested, so the two must change
  // together.
  const shape = pageOfFilesWith(fields);
  return ask('getSharedByMe', `${base}/sdk/v1/filesSearch/grantingEntity`, { token, msgid, query, shape });
}

export const getFilePermIdForCurrentUser = (
  token: string,
  { proxyURL, fileID, msgid }: OnOtherBox & { readonly fileID: string },
) => {
  // The literal "useMyToken" is sent in place of a user id, so the caller needs to know only the
  // token and the file. Just the permission's id is requested; do not count on other fields in the
  // answer.
  const query = { fileID, entityID: 'useMyToken', entityType: 'user', fields: 'id' };
  return ask('getFilePermIdForCurrentUser', `${proxyURL}/sdk/v1/filePermsSearch/granting`, {
    token,
    msgid,
    headers: SEND_JSON,
    query,
    shape: pageOfFilePerms,
  });
};

export const getFileGroupPermsId = (
  token: string,
  { proxyURL, fileGroupID, msgid }: OnOtherBox & { readonly fileGroupID: string },
) => {
  // Unlike the search for a single file, this query names no entity, so nothing in it narrows the
  // page to one person's permissions. The page is capped by the limit, and no page token is sent
  // to go beyond it.
  const query = { fileGroupID, limit: PRIVATE_SHARE_PERMISSIONS_LIMIT };
  return ask('getFileGroupPermsId', `${proxyURL}/sdk/v1/fileGroupPermsSearch`, {
    token,
    msgid,
    headers: SEND_JSON,
    query,
    shape: pageOfFileGroupPerms,
  });
};

interface Leaving extends OnOtherBox {
  /**
   * The id of the permission, not of the file or group it applies to.
   */
  readonly restSDKPermId: string;
  readonly isFileGroup?: boolean;
}

/** The person leaves something that was shared with them. */
export const deleteFilePermByIdForCurrentUser = async (
  token: string,
  { proxyURL, restSDKPermId, isFileGroup, msgid }: Leaving,
) => {
  // The two kinds of permission live under separate paths, so the flag must match the kind of id.
  // Left out, it means a single file and leads to `filePerms`.
  const address = `${proxyURL}/sdk/v1/${isFileGroup ? 'fileGroupPerms' : 'filePerms'}/${encodeId(restSDKPermId)}`;
  // The request is passed as a function, so it starts only when `sendDeletion` calls it. Passing
  // the result of `ask` instead would send it beforehand.
  return sendDeletion(() => ask('deletePermByIdForCurrentUser', address, { token, msgid, method: 'DELETE' }));
};
