// The batches that the box understands. Each builder names its parts; `writeBatch` makes the text of them.
import { MULTIPART_BOUNDARY } from '@/config/constants';
import { encodeId, type Query, toQueryString, url } from '../http';
import type { Method } from '../http/send';

type Ids = readonly string[];
type InnerHeaders = Readonly<Record<string, string | number>>;

interface Part {
  readonly method: Method;
  readonly path: string;
  /** What the part is known by in the reply; without one, its index. */
  readonly id?: string;
  readonly headers?: InnerHeaders;
  readonly body?: string;
}

export interface Batch {
  readonly parts: readonly Part[];
  /** Whether one line break or two stand before each delimiter. */
  readonly layout: 'single' | 'double';
}

/** The length of a text in bytes, as `Content-Length` tells it. */
export const getParamsLength = (text: string) => new TextEncoder().encode(text).length;

export const contentIdOf = ({ id }: Part, index: number) => (id === undefined ? `${index}` : encodeId(id));

/** The box wants bare line feeds. Every part gets the `shared` headers ahead of its own. */
export function writeBatch({ parts, layout }: Batch, shared: InnerHeaders): string {
  const gap = layout === 'single' ? '\n' : '\n\n';
  const written = parts.map((part, index) => {
    const { method, path, headers, body } = part;
    const ending = body === undefined ? ['', ''] : ['', body, ...(layout === 'single' ? ['', ''] : [])];
    return [
      `--${MULTIPART_BOUNDARY}`,
      `Content-Id: ${contentIdOf(part, index)}`,
      '',
      `${method} ${path} HTTP/1.1`,
      ...Object.entries({ ...shared, ...headers }).map(([name, value]) => `${name}: ${value}`),
      ...ending,
    ].join('\n');
  });
  return `${written.join(gap)}${gap}--${MULTIPART_BOUNDARY}--`;
}

const inLayout =
  (layout: Batch['layout']) =>
  <Item>(items: readonly Item[], partOf: (item: Item) => Part): Batch => ({ layout, parts: items.map(partOf) });
const single = inLayout('single');
const double = inLayout('double');

export const ZERO_LENGTH = { 'Content-Length': 0 };
const PLAIN = 'text/plain;charset=UTF-8';
const EMPTY_TEXT = { ...ZERO_LENGTH, 'Content-Type': PLAIN };

function carrying(value: object, type: InnerHeaders = { 'content-type': PLAIN }) {
  const body = JSON.stringify(value);
  return { body, headers: { 'Content-Length': getParamsLength(body), ...type } };
}

// Files

export const getBatchDeleteBody = (ids: Ids, basePath: string, headers?: InnerHeaders) =>
  single(ids, (id) => ({ method: 'DELETE', path: url`${basePath}/${id}`, headers }));

export const getBatchMoveBody = (ids: Ids, parentID: string) =>
  single(ids, (id) => ({ method: 'POST', path: url`/sdk/v2/files/${id}/patch`, ...carrying({ parentID }) }));

export function getBatchGetFilesByIds(ids: Ids, query: Query, headers?: InnerHeaders) {
  const search = toQueryString(query);
  return single(ids, (id) => ({ method: 'GET', path: `/sdk/v2/files/${encodeId(id)}?${search}`, headers }));
}

export const getBatchFilesAncestorsBody = (ids: Ids) =>
  double(ids, (id) => ({ id, method: 'GET', path: url`/sdk/v2/files/${id}/ancestors` }));

// Albums and posts

const inGroup = (method: Method) => (ids: Ids, group: string) =>
  single(ids, (id) => ({ method, path: url`/sdk/v1/fileGroups/${group}/files/${id}`, headers: EMPTY_TEXT }));

export const getBatchAttachFileGroupFile = inGroup('PUT');
export const getBatchDeleteFilesFromAlbums = inGroup('DELETE');

export function getAlbumsDataBatchBody(ids: Ids, query: Query) {
  const search = toQueryString(query);
  return double(ids, (id) => ({ id, method: 'GET', path: `/sdk/v1/fileGroups/${encodeId(id)}?${search}` }));
}

export const getBatchDeleteAlbumShareLinks = (ids: Ids) =>
  getBatchDeleteBody(ids, '/sdk/v1/fileGroupPerms', EMPTY_TEXT);

export const getAlbumSharePermissionsBatchBody = (ids: Ids) =>
  double(ids, (id) => ({ id, method: 'GET', path: url`/sdk/v1/fileGroupPermsSearch?fileGroupID=${id}` }));

export const createAlbumSharePermissionsBatchBody = (fileGroupID: string, entities: readonly object[], value: string) =>
  double(entities, (entity) => ({
    method: 'POST',
    path: '/sdk/v1/fileGroupPerms',
    ...carrying({ fileGroupID, entity, value }, { 'Content-Type': 'application/json' }),
  }));

// Permissions on files

/** The prefix ends in the name of a query's field, such as "…?fileID=". */
export const getBatchGetBody = (ids: Ids, prefix: string) =>
  single(ids, (id) => ({ id, method: 'GET', path: url`${prefix}${id}&limit=1000`, headers: ZERO_LENGTH }));

export const getBatchFilesPermissionsInfoBody = (ids: Ids) =>
  double(ids, (id) => ({ id, method: 'GET', path: url`/sdk/v1/filePermsSearch/granting?fileID=${id}&limit=1000` }));

const granting = (ids: Ids, entity: object, value: string) =>
  single(ids, (id) => ({ id, method: 'POST', path: '/sdk/v1/filePerms', ...carrying({ fileID: id, entity, value }) }));

export const getBatchPostSharePermissionsBody = (ids: Ids, shareId: string) =>
  granting(ids, { id: shareId, type: 'cloudShare' }, 'ReadFile');

export const getBatchPostToFamily = (ids: Ids) => granting(ids, { id: 'deviceEntity', type: 'device' }, 'FileAll');

interface PermissionChange {
  readonly action: 'create' | 'patch' | 'delete';
  readonly id?: string;
}

const CHANGES: Record<PermissionChange['action'], (id: string) => Part> = {
  create: () => ({ method: 'POST', path: '/sdk/v1/filePerms' }),
  patch: (id) => ({ method: 'POST', path: url`/sdk/v1/filePerms/${id}/patch` }),
  delete: (id) => ({ method: 'DELETE', path: url`/sdk/v1/filePerms/${id}` }),
};

/** What a change holds besides `action` and `id` is its body. */
export const getSyncFilePermissionsBody = <Change extends PermissionChange>(changes: readonly Change[]) =>
  double(changes, ({ action, id = '', ...fields }) => ({
    ...CHANGES[action](id),
    ...carrying(fields, { 'Content-Type': 'application/json;charset=UTF-8' }),
  }));
