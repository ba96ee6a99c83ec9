// Finding files by their text, their tags and the place where they were taken.
import { FILES_FIELDS, type Operation } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { GroupKey, LocationGroupRecord, TagGroupRecord } from '@/store/state/content/search';
import { ask } from '../../http';
import { having, type Reader } from '../../readers';
import { naming, type Paging, pageOf, pageOfFileGroups, pageOfFiles, pageOfMatches, withFields } from './records';

/**
 * The three flags only help to choose the default field list, so they have no effect when `fields`
 * is given.
 */
interface TextQuery {
  readonly msgid: string;
  readonly pageToken?: string;
  /** In place of the usual ones. */
  readonly fields?: readonly string[];
  readonly tagsAvailable?: boolean;
  readonly privateShareAvailable?: boolean;
  readonly isCaptionsAvailable?: boolean;
}

/** The caller escapes the text, because it may add "&rankTimeout=" to it. */
export async function filesSearch(
  base: string,
  token: string,
  escapedText: string,
  {
    msgid,
    pageToken,
    fields,
    tagsAvailable: tags,
    privateShareAvailable: privateSharing,
    isCaptionsAvailable: descriptions,
  }: TextQuery,
) {
  const wanted = fields ?? withFields(FILES_FIELDS, { tags, privateSharing, descriptions, storage: IS_PVO });
  // The query is joined by hand because the text arrives escaped. Encoding it again would turn
  // "sea%20side" into "sea%2520side" and make an appended "&rankTimeout=" part of the text. An
  // empty or absent page token is left out altogether.
  const search = `q=${escapedText}&fields=${wanted.join()}&pretty=false${pageToken ? `&pageToken=${pageToken}` : ''}`;
  const found = await ask('search', `${base}/sdk/v2/filesSearch/text?${search}`, {
    token,
    msgid,
    shape: pageOfMatches,
  });
  // Each match wraps its file, so the file is unwrapped before `naming` gets it with the same
  // field list that was sent. A missing token becomes an empty string, which callers can pass back
  // in, as it is then left out of the query.
  return { files: found.matches.map(({ file }) => file).map(naming(wanted)), pageToken: found.pageToken ?? '' };
}

/**
 * One type serves all the group listings. A listing sends only the keys it was built with, so any
 * other option a caller sets is silently dropped.
 */
export interface GroupQuery extends GroupKey, Paging {
  readonly q?: string;
  readonly msgid: string;
}

/**
 * Builds a request function from a fixed path, reader and key list. For example, `getTagGroups`
 * called with limit 20 and a `name` sends the limit, the page token and the descending order, but
 * not the name.
 */
const listing =
  <Answer>(
    operation: Operation,
    path: string,
    read: Reader<Answer>,
    keys: readonly (keyof GroupQuery)[],
    fixed?: Readonly<Record<string, string | boolean>>,
  ) =>
  (base: string, token: string, options: GroupQuery) => {
    const given = Object.fromEntries(keys.map((key) => [key, options[key]]));
    // The fixed values are spread last, so they win over a caller's value under the same key.
    const query = { pageToken: options.pageToken, ...given, ...fixed };
    return ask(operation, `${base}/sdk/v1/${path}`, { token, msgid: options.msgid, query, shape: read });
  };

const tags = pageOf('tagGroups', having<TagGroupRecord>('name'));
const places = pageOf('locationGroups', having<LocationGroupRecord>());

/**
 * Without `as const` these lists would widen to `string[]`, which `listing` does not accept as
 * keys of `GroupQuery`.
 */
const BY_TEXT = ['limit', 'q'] as const;
const BY_TAG = ['name', 'limit'] as const;
const BY_PLACE = ['city', 'country', 'province', 'limit'] as const;
const DESCENDING = { order: 'desc' };
const NO_POSTS = { post: false, ...DESCENDING };

export const getTagGroups = listing('getTagGroups', 'tagGroups', tags, ['limit'], DESCENDING);
export const getLocationGroupsByCity = listing(
  'getLocationGroupsByCity',
  'locationGroups/cities',
  places,
  ['limit'],
  DESCENDING,
);
/**
 * The two text searches pass no fixed values, so unlike the plain listings they send no order.
 */
export const getSearchTagGroupsByName = listing('getSearchTagGroupsByName', 'tagGroupsSearch/text', tags, BY_TEXT);
export const getSearchLocationGroupsByCity = listing(
  'getSearchLocationGroupsByCity',
  'locationGroupsSearch/cities/text',
  places,
  BY_TEXT,
);
export const getAlbumsByTagGroupName = listing(
  'getAlbumsByTagGroupName',
  'fileGroupsSearch/tagGroup',
  pageOfFileGroups,
  BY_TAG,
  NO_POSTS,
);
export const getAlbumsByLocationGroup = listing(
  'getAlbumsByLocationGroup',
  'fileGroupsSearch/locationGroup',
  pageOfFileGroups,
  BY_PLACE,
  NO_POSTS,
);
export const getFilesByTagGroupName = listing(
  'getFilesByTagGroupName',
  'filesSearch/tagGroup',
  pageOfFiles,
  BY_TAG,
  DESCENDING,
);
export const getFilesByLocationGroup = listing(
  'getFilesByLocationGroup',
  'filesSearch/locationGroup',
  pageOfFiles,
  BY_PLACE,
  DESCENDING,
);
