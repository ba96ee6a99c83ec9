// Where the box keeps its content, the fields that a request asks for, and the forms in which the answers come.
import {
  COMMENTS_FIELDS,
  DESCRIPTION_FIELD,
  FILE_DOCUMENT_FIELD,
  PRIVATE_SHARE_FIELDS_FW_5_1,
  REACTIONS_FIELDS,
  SHA256_FIELDS,
  STORAGE_TYPE_FIELDS,
  TAG_FIELDS_FW_5_1,
} from '@/config/constants';
import type { FileGroupRecord, FileRecord, PermissionRecord } from '@/store/state/content/records';
import { headerOf, isSuccess, messageOf, type RawResponse, throwRequestError, url } from '../../http';
import { having, isRecord, type Reader } from '../../readers';

export const fileUrl = (base: string, id: string) => url`${base}/sdk/v2/files/${id}`;
/** Albums and posts are both groups of files. */
export const groupUrl = (base: string, id: string) => url`${base}/sdk/v1/fileGroups/${id}`;
export const fileInGroupUrl = (base: string, groupId: string, fileId: string) =>
  url`${groupUrl(base, groupId)}/files/${fileId}`;

/** In the order in which they follow the fields that are always asked for. */
const FEATURE_FIELDS = {
  tags: TAG_FIELDS_FW_5_1,
  privateSharing: PRIVATE_SHARE_FIELDS_FW_5_1,
  hashes: SHA256_FIELDS,
  descriptions: DESCRIPTION_FIELD,
  interactions: [...COMMENTS_FIELDS, ...REACTIONS_FIELDS],
  storage: STORAGE_TYPE_FIELDS,
  document: FILE_DOCUMENT_FIELD,
} as const;

type Feature = keyof typeof FEATURE_FIELDS;

/** Adds the fields of the features that the box serves. Private sharing always comes with the hashes. */
export function withFields(always: readonly string[], features: Partial<Record<Feature, boolean>>): string[] {
  const served = { hashes: features.privateSharing, ...features };
  const added = Object.entries(FEATURE_FIELDS).flatMap(([name, fields]) => (served[name as Feature] ? fields : []));
  return [...new Set([...always, ...added])];
}

export interface Paging {
  readonly limit?: number | string;
  readonly pageToken?: string | null;
}

export interface Sorting {
  readonly order?: string;
  readonly orderBy?: string;
}

export type Page<List extends string, Item> = { readonly [Name in List]: readonly Item[] } & {
  /** Empty or absent on the last page. */
  readonly pageToken?: string;
};

/** The box leaves an empty list out. One entry that cannot be read spoils the page, or that item would go missing. */
export const pageOf =
  <const List extends string, Item>(name: List, readItem: Reader<Item>): Reader<Page<List, Item>> =>
  (value) => {
    if (!isRecord(value) || typeof (value.pageToken ?? '') !== 'string') return undefined;
    const list = value[name] ?? [];
    if (!Array.isArray(list) || list.some((item) => readItem(item) === undefined)) return undefined;
    return { ...value, [name]: list } as Page<List, Item>;
  };

export const aFile = having<FileRecord>('id');
export const aFileGroup = having<FileGroupRecord>('id');
export const pageOfFiles = pageOf('files', aFile);

/** The box leaves out what has no value. Named all the same, a field that was asked for clears what was known of it. */
export function naming<Item extends object = FileRecord>(fields: readonly string[] = []) {
  const unset = Object.fromEntries(fields.map((field) => [field, undefined]));
  return (item: Item): Item => ({ ...unset, ...item });
}

export const pageOfFilesWith =
  (fields: readonly string[] | undefined): Reader<Page<'files', FileRecord>> =>
  (value) => {
    const page = pageOfFiles(value);
    return page && { ...page, files: page.files.map(naming(fields)) };
  };

export const pageOfFileGroups = pageOf('fileGroups', aFileGroup);
export const pageOfMatches = pageOf('matches', (match) =>
  aFile(having<{ file: unknown }>()(match)?.file) ? (match as { readonly file: FileRecord }) : undefined,
);
export const pageOfFilePerms = pageOf('filePerms', having<PermissionRecord>('id'));
export const pageOfFileGroupPerms = pageOf('fileGroupPerms', having<PermissionRecord>('id'));

/** Fails on a refusal, for a write that must never be sent a second time by way of the relay. */
export const accepted = (reply: RawResponse) =>
  isSuccess(reply.status) ? reply : throwRequestError(reply.body, reply.status);

/** How a folder's listing fails. The explorer looks for the status in the message. */
export function failListing(error: unknown): never {
  throw new Error(`'Fetch Error' ${error}`);
}

const BAD_REQUEST = /"status":400}$/;

/** Lists what lies on any box, of which the app may not know whether it sorts. An old one refuses to be asked for an order. */
export const listInOrder = <Result>(sorting: Sorting, list: (sorting: Sorting) => Promise<Result>) =>
  list(sorting).catch((failure) => {
    if (!sorting.order || !BAD_REQUEST.test(messageOf(failure) ?? '')) throw failure;
    return list({});
  });

type Location = string | readonly string[] | null | undefined;

export const getLocationFromHeader = (value: Location) => (typeof value === 'string' ? value : value?.[0]) ?? '';

/** The id of what a POST has created. */
export const getFileGroupIdFromLocation = (value: Location) => getLocationFromHeader(value).replace(/^.*\//, '');

const CREATED = 201;

/** The same from the whole reply. Nothing when that tells of none. */
export const idOfCreated = (reply?: RawResponse) =>
  (reply?.status === CREATED && getFileGroupIdFromLocation(headerOf(reply, 'location'))) || undefined;

/** The box leaves `myReactions` out when there are none. */
export const getReactionsCount = <Item extends Pick<FileGroupRecord, 'myReactions'>>(item: Item): Item =>
  item.myReactions ? item : { ...item, myReactions: [] };
