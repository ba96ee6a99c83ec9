// Photos by tag and by place: the suggested groups, those that fit a text, and what is in one of them.
import { all, call, delay, put, select } from 'typed-redux-saga';
import {
  SEARCH_FOLDER_ID,
  SEARCH_PULL_FILES_FROM_GROUP,
  SEARCH_PULL_GROUPS_ALBUMS_LIMIT,
  SEARCH_PULL_GROUPS_LIMIT,
  SEARCH_PULL_MEDIA_BY_GROUP,
} from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { readListing } from '@/features/files/workflows/listing';
import { t } from '@/i18n/t';
import * as box from '@/net/bound';
import type { GroupQuery } from '@/net/endpoints/content/search';
import { type DeletionOutcome, files } from '@/store/actions/content/files';
import { search } from '@/store/actions/content/search';
import { createPages } from '@/store/lists/pages';
import type { Ask, Item, Listed } from '@/store/lists/rules';
import { memory } from '@/store/memory';
import { hasSucceeded } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { GroupKey, SuggestedGroup } from '@/store/state/content/search';
import { FILES } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { untilReset } from '@/store/workflows/watch';
import { hasCoverAmong, listed } from './state';

/** Time for the box to choose another cover. */
const NEW_COVER_DELAY = 6000;

/**
 * An endpoint is given the state first and answers with the function that sends the query. That
 * lets it be run through select, like a selector.
 */
type Endpoint<Answer = unknown> = (state: RootState) => (query: GroupQuery) => Promise<Answer>;

/**
 * All that sets one paged list apart from another. Page is the shape of the answer, and items must
 * name one of its fields other than the token.
 */
interface Source<Page> {
  readonly base: string;
  readonly path: string;
  readonly limit: string;
  /** Of a further page, where screens must tell it from the first. */
  readonly furtherActivity?: string;
  /** The field of the answers that holds the items. */
  readonly items: Exclude<keyof Page, 'pageToken'>;
  /**
   * Reads the items and token now in the store. Paging starts from these, so there is no second
   * copy to keep in step.
   */
  readonly heldBy: (state: RootState) => Listed<Item> | undefined;
  /**
   * Left out for the lists of suggestions, which belong to no single group.
   */
  readonly getKey?: (state: RootState) => GroupKey;
  readonly endpoint: Endpoint<Page>;
  /** For a group that has no name. */
  readonly byPlace?: Endpoint<Page>;
}

/**
 * Makes the four controls of one list from its description. The load below fetches what it is
 * asked for, and createPages decides when to call it and with which token.
 */
function pagedList<Page extends { readonly pageToken?: string }>(source: Source<Page>) {
  const { base, path, limit, furtherActivity = base, items, heldBy, getKey, endpoint, byPlace } = source;

  function* load(_: string, ask: Ask) {
    // Without getKey the key is undefined, and spreading it into the query and the request adds
    // nothing.
    const key = getKey && (yield* select(getKey));
    // A key { name: 'Beach' } goes to endpoint, and one with a city but no name goes to byPlace.
    // Lists without byPlace use endpoint whatever the key.
    const fetch = yield* select(byPlace && !key?.name ? byPlace : endpoint);
    // Key and limit are fixed for the whole load, so each page that readListing asks for belongs
    // to the same group even if the store moves on meanwhile.
    const read = (pageToken?: string) => fetch({ ...key, limit, pageToken, msgid: base });
    // An ask without a token is a refresh and runs under base. One with a token is a further page,
    // and may run under an activity of its own, so that screens can tell the two apart.
    const { payload } = yield* request(base, [() => readListing(items, ask, read)], {
      ...key,
      ...ask,
      path,
      activity: ask.pageToken ? furtherActivity : base,
      limit,
      isRefresh: !ask.pageToken,
      callToken: ask.pageToken,
    });
    // The count from the listing is passed on as it is, even if it is 0. A payload without one
    // gives true, and no payload gives false.
    return payload?.counted ?? !!payload;
  }

  const pages = createPages({ heldBy, load, isCounted: true });
  return {
    begin: () => pages.restart(base),
    /** As far as it is loaded: the change feed tells nothing of groups. */
    refresh: () => pages.again(base),
    pullNext: () => pages.next(base),
    clear: () => pages.cancel(),
  };
}

/**
 * Further pages of the suggestions have their own activity, unlike the files and albums of a group
 * below, where every page runs under base.
 */
export const tagGroups = pagedList({
  base: SEARCH.GET_TAG_GROUPS,
  path: 'pullTagGroups',
  limit: SEARCH_PULL_GROUPS_LIMIT,
  furtherActivity: SEARCH.THRESHOLD_REACHED_TAG_GROUPS,
  items: 'tagGroups',
  heldBy: ({ search: { groups } }) => listed(groups.tagGroups, groups.tagGroupsPageToken),
  endpoint: box.getGetTagGroups,
});

/**
 * Same limit as for the tags, but its own activities and its own part of the store, so the two
 * lists can load and fail apart.
 */
export const locationGroups = pagedList({
  base: SEARCH.GET_LOCATION_GROUPS,
  path: 'pullLocationGroups',
  limit: SEARCH_PULL_GROUPS_LIMIT,
  furtherActivity: SEARCH.THRESHOLD_REACHED_LOCATION_GROUPS,
  items: 'locationGroups',
  heldBy: ({ search: { groups } }) => listed(groups.locationGroups, groups.locationGroupsPageToken),
  endpoint: box.getGetLocacionGroupsByCity,
});

/**
 * The key is read from the store at each load, so the group has to be stored there before begin is
 * called.
 */
export const filesFromGroup = pagedList({
  base: SEARCH.GET_FILES_FROM_GROUP,
  path: 'pullFilesFromGroup',
  limit: SEARCH_PULL_FILES_FROM_GROUP,
  items: 'files',
  heldBy: ({ search: { filesByGroup } }) => listed(filesByGroup.files, filesByGroup.pageToken),
  getKey: selectors.getFilesByGroupRequestData,
  endpoint: box.getGetFilesByTagGroupName,
  byPlace: box.getGetFilesByLocationGroup,
});

/**
 * Follows the same choice between name and place as the files, but reads the key of the albums'
 * own request. The answer calls the albums fileGroups.
 */
export const albumsFromGroup = pagedList({
  base: SEARCH.GET_ALBUMS_FROM_GROUP,
  path: 'pullAlbumsFromGroup',
  limit: SEARCH_PULL_GROUPS_ALBUMS_LIMIT,
  items: 'fileGroups',
  heldBy: ({ search: { albumsByGroup } }) => listed(albumsByGroup.albums, albumsByGroup.pageToken),
  getKey: selectors.getAlbumsByGroupRequestData,
  endpoint: box.getGetAlbumsByTagGroupName,
  byPlace: box.getGetAlbumsByLocationGroup,
});

/**
 * The places start after the tags' refresh has returned, not beside it.
 */
export function* refreshSearchSuggestions() {
  yield* tagGroups.refresh();
  yield* locationGroups.refresh();
}

/**
 * Where the groups are not available this does nothing, and callers needn't check for themselves.
 */
export function* initGroupsRequest() {
  if (yield* select(selectors.isTagLocationGroupsAvailable)) yield* refreshSearchSuggestions();
}

export function* onSearchShowed() {
  // The second selector is read only if the first says no. One running request of either kind is
  // enough to hold back a new refresh.
  const isLoading =
    (yield* select(selectors.getIsTagGroupsRequestOnGoing)) ||
    (yield* select(selectors.getIsLocationGroupsRequestOnGoing));
  if (!isLoading) yield* initGroupsRequest();
  // Who comes back to the results keeps the text.
  if ((yield* select(selectors.getSelectedFolder)) !== SEARCH_FOLDER_ID) yield* put(files.onSearchStringChanged(''));
}

/** Nothing when the search fails, so that the other kind of group is still shown. */
function* groupsFitting<Answer>(endpoint: Endpoint<Answer>, q: string) {
  // One activity covers both kinds of search, while the endpoint passed in makes the difference
  // between places and tags.
  const activity = SEARCH.GET_GROUPS_BY_QUERY;
  const limit = SEARCH_PULL_MEDIA_BY_GROUP;
  const meta = { path: 'searchForGroups', activity, limit, q };
  // The inner select binds the endpoint to the present state before the request is described. The
  // failure ends here as undefined instead of being thrown on to the caller.
  const outcome = yield* requestSequence([yield* select(endpoint), { q, limit, msgid: activity }], meta);
  return hasSucceeded(outcome) ? outcome.payload : undefined;
}

/**
 * Puts a title above its groups, or gives nothing at all, so no title stands alone. Two groups
 * make three entries; an empty list, or the undefined of a failed search, makes none.
 */
const under = (title: string, groups: readonly SuggestedGroup[] = []) =>
  groups.length > 0 ? [{ title }, ...groups] : [];

/** Suggestions are for a text that is still being typed. Who has sent it waits for files alone. */
export function* searchGroups({ type }: { readonly type?: string } = {}) {
  // Leaves before the store is touched, so the groups found earlier stay as they are. A call
  // without an action has no type and goes on.
  if (type === FILES.SEARCH_STRING_CHANGED) return;
  const text = (yield* select(selectors.getSearchString)).trim();
  // A text of spaces alone counts as empty. It stores null, which screens can tell from the empty
  // list of a search that found nothing.
  if (!text) {
    yield* put(search.onGetGroupsByQuerySearch(null));
    return;
  }
  // Both searches run at the same time, and all waits for the slower one. As a failed search gives
  // undefined, it doesn't bring down the other.
  const { places, tags } = yield* all({
    places: call(() => groupsFitting(box.getGetSearchLocationGroupsByCity, text)),
    tags: call(() => groupsFitting(box.getGetSearchTagGroupsByName, text)),
  });
  // The places come first, whichever search was answered sooner.
  const found = [...under(t('locations'), places?.locationGroups), ...under(t('for-you'), tags?.tagGroups)];
  yield* put(search.onGetGroupsByQuerySearch(found));
}

/**
 * The wait stands before the refresh, because covers asked for at once could still be the deleted
 * ones.
 */
const refreshLater = untilReset(function* () {
  yield* delay(NEW_COVER_DELAY);
  yield* refreshSearchSuggestions();
});

/** Each deletion puts the refresh off, and it is still due for the covers that went before. */
const deleted = memory((): readonly string[] => []);

/**
 * Decides what a deletion means for the groups: the open group may be empty now and has to go, or
 * a suggestion may have lost its cover and needs a later refresh.
 */
export function* refreshGroupsOnDeleteFiles({ meta }: DeletionOutcome) {
  if (!(yield* select(selectors.isTagLocationGroupsAvailable))) return;
  // The ids are kept before the checks below can return. After deleting a and then b, the second
  // run looks for covers among both, so the refresh still owed for a isn't lost.
  deleted.current = deleted.current.concat(meta.ids);
  // Empty means a list that is held, has no items and has no further page. A list that was not
  // loaded gives undefined, which is not 0, and so doesn't count.
  const isEmptied =
    (yield* select(selectors.getFilesByGroup))?.length === 0 && !(yield* select(selectors.getFilesByGroupPageToken));
  // The group is dropped only while its page is the current scene; otherwise the stored files may
  // belong to a group nobody is looking at, and the covers are checked instead.
  if (isEmptied && getCurrentScene() === sceneKeys.filesByGroupListView) {
    return yield* put(search.onDeleteFileGroup(yield* select(selectors.getFilesByGroupRequestData)));
  }
  // Both lists must have been loaded. If either is missing, or no group has one of the deleted
  // files as its cover, there is no refresh.
  const tags = yield* select(selectors.getTagGroups);
  const places = yield* select(selectors.getLocationGroups);
  if (!tags || !places || ![...places, ...tags].some((group) => hasCoverAmong(deleted.current, group))) return;
  yield* refreshLater();
}
