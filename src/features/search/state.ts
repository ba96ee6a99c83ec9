// The groups that the search suggests, and the files and albums of the one that is open.
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { type AlbumsPage, updated } from '@/features/albums/state/list';
import { DELETING } from '@/features/files/state/files';
import { described } from '@/features/files/state/requests';
import { statusPathOf } from '@/features/files/workflows/listing';
import type { RequestMeta } from '@/store/actions/app/requests';
import { type Ask, joined, type PageToken } from '@/store/lists/rules';
import { carrying, when } from '@/store/match';
import { on, type Rule, record, reducer } from '@/store/reducer';
import { linksDeleted, linksMade, started } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import { type GroupKey, search as initial, type SearchState } from '@/store/state/content/search';
import { ALBUMS } from '@/store/types/content/albums';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { SEARCH } from '@/store/types/content/search';
import { MEDIA } from '@/store/types/content/timeline';

type Groups = SearchState['groups'];
type Page = Readonly<Record<string, readonly unknown[] | undefined>> & { readonly pageToken?: string };

/**
 * Lets a reply through only with both a payload and its meta, so the rules that use it can read
 * them unchecked.
 */
const page = (type: string) => carrying<Page, Ask>(type, ({ payload, meta }) => !!payload && !!meta);

type Records = readonly unknown[] | null | undefined;

/** A tag or a place has no id, but what it is asked for by. */
function idOf(record: unknown) {
  // JSON.stringify writes a missing part as null, and the position tells the parts apart. A tag
  // named Uppsala becomes ["Uppsala",null,null,null] and a city of that name
  // [null,null,null,"Uppsala"], so the two never count as one.
  const { id, name, country, province, city } = record as GroupKey & { readonly id?: string };
  return id ?? JSON.stringify([name, country, province, city]);
}

const asItems = (records: readonly unknown[]) => records.map((record) => ({ id: idOf(record), record }));

/** A list as the rules for long lists take it. */
export const listed = (records: Records, pageToken: PageToken) =>
  records ? { items: asItems(records), pageToken } : undefined;

/**
 * Wraps the held and the fresh records as items with ids, has joined merge them as the ask
 * demands, and unwraps the result. A held list of null goes in as undefined, not as an empty list,
 * so "not read yet" stays distinct from "read and empty". A reply without records counts as an
 * empty page, and a missing token becomes an empty string.
 */
function listAfter(held: Records, heldToken: PageToken, fresh: Records, pageToken = '', ask: Ask) {
  const after = joined(listed(held, heldToken), { items: asItems(fresh ?? []), pageToken }, ask);
  return { records: after.items.map(({ record }) => record), pageToken: after.pageToken ?? '' };
}

/**
 * Makes the rules for one of the two lists, with the state keys built from its name: 'tagGroups'
 * leads to tagGroupsRequestErrored and tagGroupsPageToken. The reply has to carry its records
 * under that same name. An error leaves the records and the token as they were.
 */
function groupPages(list: 'tagGroups' | 'locationGroups', base: string): Rule<Groups>[] {
  const phase = requestTypes(base);
  return [
    on(phase.started, (state) => ({ ...state, [`${list}RequestErrored`]: false })),
    on(phase.errored, (state) => ({ ...state, [`${list}RequestErrored`]: true })),
    on(page(phase.succeeded), (state, { payload, meta }) => {
      const after = listAfter(state[list], state[`${list}PageToken`], payload[list], payload.pageToken, meta);
      return { ...state, [list]: after.records, [`${list}PageToken`]: after.pageToken };
    }),
  ];
}

type Group = GroupKey & { readonly fileCount: number; readonly files?: readonly FileRecord[] };

/**
 * A list that is null stays null, so a deletion does not make an unread list look like an empty
 * one.
 */
const without = (state: Groups, isGone: (group: Group) => boolean): Groups => ({
  ...state,
  tagGroups: state.tagGroups?.filter((group) => !isGone(group)) ?? null,
  locationGroups: state.locationGroups?.filter((group) => !isGone(group)) ?? null,
});

/**
 * Looks at the first file alone, which is the cover. Other files of the group that are among the
 * ids make no difference.
 */
export const hasCoverAmong = (ids: readonly string[], { files }: Group) => ids.includes(files?.[0]?.id ?? '');

/** Two countries may have a city of one name. */
const isAskedForBy = (key: GroupKey, group: Group) =>
  !!(key.name || key.city) &&
  (['name', 'country', 'province', 'city'] as const).every((part) => !key[part] || key[part] === group[part]);

/**
 * A deletion takes a group away at once only if its single file, the cover, is gone. A group of 5
 * stays, with its old count and cover, until it is read again. DELETE_FILE_GROUP goes by the parts
 * that are given: a city without a country fits that city in any country, and a key with neither
 * name nor city fits nothing. When the search is shown, the error flags go to null, which is
 * neither failed nor succeeded.
 */
const groups = reducer<Groups>(
  initial.groups,
  ...groupPages('tagGroups', SEARCH.GET_TAG_GROUPS),
  ...groupPages('locationGroups', SEARCH.GET_LOCATION_GROUPS),
  on(FILES.DELETE_SUCCEEDED, (state, { meta }) =>
    without(state, (group) => group.fileCount === 1 && hasCoverAmong(meta.ids, group)),
  ),
  on(SEARCH.DELETE_FILE_GROUP, (state, { payload: { requestData } }) =>
    without(state, (group) => isAskedForBy(requestData, group)),
  ),
  on(FILES.SEARCH_SHOWED, (state) => ({
    ...state,
    tagGroupsRequestErrored: null,
    locationGroupsRequestErrored: null,
  })),
);

/**
 * Both outcomes count as an end, and the path keeps the listing of another folder from being taken
 * for the search.
 */
const firstResultsEnded = carrying<unknown, RequestMeta>(
  [FILES.FETCH_FILES_SUCCEEDED, FILES.FETCH_FILES_ERRORED],
  ({ meta }) => meta.path === statusPathOf(SEARCH_FOLDER_ID),
);

/**
 * While a new text is looked up, the groups of the text before stay on show, for only the reply
 * replaces them. An emptied text, or a text sent to the file search, puts everything back to the
 * start.
 */
const autoSearch = reducer(
  initial.autoSearch,
  on(SEARCH.AUTO_SEARCH_STRING_CHANGED, (state, { payload }) =>
    payload ? { ...state, show: true } : initial.autoSearch,
  ),
  on(started({ activity: SEARCH.GET_GROUPS_BY_QUERY }), (state) => ({ ...state, requestOngoing: true })),
  on(SEARCH.GET_GROUPS_BY_QUERY, (state, { payload }) => ({ ...state, groups: payload.groups, requestOngoing: false })),
  on(FILES.SEARCH_STRING_CHANGED, () => initial.autoSearch),
  on(firstResultsEnded, (state) => ({ ...state, requestOngoing: false })),
);

type Content = SearchState['filesByGroup' | 'albumsByGroup'];

/**
 * Compares by value, as the key in an action and the one in the state are different objects.
 */
const isSameGroup = (one: GroupKey, other: GroupKey) => idOf(one) === idOf(other);

/** What a group's files and its albums have in common. */
function contentPages<S extends Content>(
  empty: S,
  kind: 'FILES' | 'ALBUMS',
  list: keyof S & ('files' | 'albums'),
  listInReply: string,
): Rule<S>[] {
  // The action names are put together from the kind: 'FILES' gives GET_FILES_FROM_GROUP and
  // CLEAR_FILES_FROM_GROUP. Asking for the group that is already open keeps its records and token.
  // Another group starts from the empty state, or its first page would be joined to the records of
  // the group before.
  const phase = requestTypes(SEARCH[`GET_${kind}_FROM_GROUP`]);
  return [
    on(
      when(phase.base, ({ payload }) => !!payload.requestData),
      (state, { payload: { requestData } }) =>
        isSameGroup(requestData, state.requestData) ? { ...state, errored: false } : { ...empty, requestData },
    ),
    on(SEARCH[`CLEAR_${kind}_FROM_GROUP`], () => empty),
    on(phase.started, (state) => ({ ...state, errored: false })),
    on(phase.errored, (state) => ({ ...state, errored: true })),
    on(page(phase.succeeded), (state, { payload, meta }) => {
      // The list may have another name in the reply than in the state: albums arrive as
      // fileGroups.
      const held = state[list] as Records;
      const after = listAfter(held, state.pageToken, payload[listInReply], payload.pageToken, meta);
      return { ...state, [list]: after.records, pageToken: after.pageToken };
    }),
  ];
}

type GroupFiles = SearchState['filesByGroup'];

/**
 * Takes one id or a list of them, as flat makes a list of either. If none of the files is on show,
 * the same state is returned, so nothing is drawn again. Files that are not concerned keep their
 * records.
 */
function mark(state: GroupFiles, ids: unknown, marks: Partial<FileRecord>): GroupFiles {
  const marked = new Set([ids].flat());
  if (!state.files?.some(({ id }) => marked.has(id))) return state;
  return { ...state, files: state.files.map((file) => (marked.has(file.id) ? { ...file, ...marks } : file)) };
}

/**
 * Unlike the groups above, the open group loses files only on a deletion whose activity is
 * DELETING.
 */
const filesByGroup = reducer<GroupFiles>(
  initial.filesByGroup,
  ...contentPages(initial.filesByGroup, 'FILES', 'files', 'files'),
  on(
    when(FILES.DELETE_SUCCEEDED, ({ meta }) => meta.activity === DELETING),
    (state, { meta }) => {
      // A file without an id is dropped along with the deleted ones. A list of null is left as it
      // is.
      const gone = new Set(meta.ids);
      return state.files ? { ...state, files: state.files.filter(({ id }) => id && !gone.has(id)) } : state;
    },
  ),
  on(linksMade, (state, { meta }) => mark(state, meta.ids, { publiclyShared: true })),
  on(linksDeleted, (state, { meta }) => mark(state, meta.ids, { publiclyShared: false })),
  on(described(INTERACTIONS.SET_FILE_DESCRIPTION_SUCCEEDED), (state, { meta }) =>
    mark(state, meta.fileID, { description: meta.description }),
  ),
);

type GroupAlbums = SearchState['albumsByGroup'];

/** An album that is not concerned stays the same record, so its tile is not drawn again. */
function withNews(state: GroupAlbums, told: readonly FileGroupRecord[], gone: readonly unknown[] = []): GroupAlbums {
  // If an album is told twice, the later one wins, so one under add goes before the same one under
  // fileGroups.
  const news = new Map(told.map((album) => [album.id, album]));
  // An empty array takes the album out, and being gone goes before any news of it. News of an
  // album that is not in the list is passed over, since nothing here says that it belongs to the
  // group.
  const albums = state.albums?.flatMap((album) => {
    if (gone.includes(album.id)) return [];
    const fresh = news.get(album.id);
    return fresh ? updated(album, fresh) : album;
  });
  return { ...state, albums: albums ?? null };
}

const albumsByGroup = reducer<GroupAlbums>(
  initial.albumsByGroup,
  ...contentPages(initial.albumsByGroup, 'ALBUMS', 'albums', 'fileGroups'),
  on(carrying<FileGroupRecord | undefined>(ALBUMS.GET_ALBUM_DATA_SUCCEEDED), (state, { payload }) =>
    withNews(state, payload ? [payload] : []),
  ),
  // Other phones change albums, too, which comes with the change feed or a refresh of all albums.
  on(carrying<AlbumsPage>(MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED), (state, { payload }) =>
    withNews(state, [...(payload.fileGroups ?? []), ...(payload.add ?? [])], payload.delete),
  ),
  on(ALBUMS.UNAVAILABLE, (state, { payload: gone }) => withNews(state, [], [gone])),
);

/**
 * The parts share no state. A deletion is answered in groups and in filesByGroup, each for its own
 * list.
 */
export const search = record<SearchState>({ groups, autoSearch, filesByGroup, albumsByGroup });
