import { ROUTER } from '@/navigation/router/actions';
import { carrying, when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentScene } from '@/store/scenes';
import type { UserRecord } from '@/store/state/app/users';
import type { FileRecord } from '@/store/state/content/records';
import {
  media as initial,
  type MediaCreator,
  type MediaPage,
  type MediaState,
  type MediaTimeGroupRecord,
  type MediaType,
} from '@/store/state/content/timeline';
import { CHANGES } from '@/store/types/content/changes';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { withChangedMedia, withUpdatedFiles } from './liveChanges';
import { isAtTop, offsetOfZone, reachingTop, topMarker } from './position';

export const initialState = initial;

/** What a request for a page was made for. */
export type PageMeta = {
  readonly mediaType: MediaType;
  readonly createdBy: MediaCreator;
  readonly isRefresh?: boolean;
  readonly pageToken?: string;
  /** The page is fetched ahead, for a filter that the person may choose later. */
  readonly cacheOnly?: boolean;
};

/** The end of a request, with what it carries. */
const outcome = <Payload, Meta>(type: string | readonly string[]) =>
  carrying<Payload, Meta>(type, ({ meta }) => !!meta);

const page = outcome<MediaPage, PageMeta>;
const deletion = outcome<unknown, { readonly ids?: readonly string[] }>;
const months = outcome<{ mediaTimeGroups?: readonly MediaTimeGroupRecord[] }, { readonly isRefresh?: boolean }>;

type Files = readonly FileRecord[];

/** The first of several with one key stays. */
function uniqueBy<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  const seen = new Set<string>();
  return items.filter((item) => !seen.has(keyOf(item)) && seen.add(keyOf(item)));
}

/** The change feed may have brought some of a page's records already. */
function newTo(files: Files = [], received: Files = []) {
  const fresh = new Map(received.map((file) => [file.id, file]));
  for (const { id } of files) fresh.delete(id);
  return [...fresh.values()];
}

const followedBy = (files: Files = [], received?: Files) => files.concat(newTo(files, received));

/** A page that was asked for under other filters has no place in the list. */
const isForList = (state: MediaState, { cacheOnly, mediaType, createdBy }: PageMeta) =>
  !cacheOnly && mediaType === state.selectedMediaType && createdBy === state.selectedCreator;

function startOver({ timeZoneGMT }: MediaState, kept: Partial<MediaState>): MediaState {
  const top = topMarker(timeZoneGMT);
  return { ...initial, timeZoneGMT, mediaTopPaginationMonth: top, mtgTopPaginationDate: top, ...kept };
}

function failed(state: MediaState): MediaState {
  const { mediaCache, isSelectMode, albumAddPhotoMode } = state;
  return startOver(state, {
    files: [],
    mediaCache,
    mediaErrored: true,
    mtgErrored: true,
    prevRequestType: '_ERRORED',
    ...(getCurrentScene(true) === 'mediaViewSelect' && { isSelectMode, albumAddPhotoMode }),
  });
}

function withFirstPage(state: MediaState, { files: received = [], pageToken, prevToken }: MediaPage, meta: PageMeta) {
  const { mediaType, createdBy } = meta;
  const cached = { [mediaType]: { ...state.mediaCache[mediaType], [createdBy]: received } };
  // A repeated sign-in goes on from the list's own token, and what comes then does not begin the list.
  const mediaCache = meta.pageToken ? state.mediaCache : { ...state.mediaCache, ...cached };
  if (!isForList(state, meta)) return isAtTop(state) ? { ...state, mediaCache } : state;

  const files = state.shouldMediaRefresh || meta.isRefresh ? received : followedBy(state.files, received);
  const loaded = {
    ...state,
    pageToken,
    mediaErrored: false,
    shouldMediaRefresh: false,
    prevRequestType: MEDIA.GET_MEDIA_SUCCEEDED,
  };
  if (isAtTop(state)) return { ...loaded, files, bottomFiles: undefined, prevToken: '', mediaCache };
  // After a jump the month waits for the page above it, so that it shows once and in its place.
  const held = prevToken ? { files: undefined, bottomFiles: files } : { files, bottomFiles: undefined };
  return { ...loaded, ...held, prevToken: prevToken ?? '', mediaCache: initial.mediaCache };
}

function withMonths(state: MediaState, received: readonly MediaTimeGroupRecord[], replaces: boolean): MediaState {
  const all = replaces ? received : [...(state.MTG ?? []), ...received];
  const dated = all.filter(({ minTime }) => minTime);
  return {
    ...state,
    MTG: reachingTop(
      uniqueBy(dated, ({ minTime }) => minTime),
      state.timeZoneGMT,
    ),
    mtgTopPaginationDate: received.at(-1)?.minTime,
    mtgErrored: false,
    mtgRefreshing: false,
    shouldMTGRefresh: false,
  };
}

function withTimeZone(state: MediaState, { user_metadata }: UserRecord): MediaState {
  const timeZoneGMT = user_metadata?.time_zone_name && offsetOfZone(user_metadata.time_zone_name);
  if (!timeZoneGMT || timeZoneGMT === state.timeZoneGMT) return state;
  const top = topMarker(timeZoneGMT);
  return {
    ...state,
    timeZoneGMT,
    ...(isAtTop(state) && { mediaTopPaginationMonth: top }),
    ...(state.MTG?.length ? { MTG: reachingTop(state.MTG, timeZoneGMT) } : { mtgTopPaginationDate: top }),
  };
}

const hiding = (state: MediaState, ids: readonly string[] = []): MediaState => ({
  ...state,
  removedItems: [...new Set([...state.removedItems, ...ids])],
});

function withDeleted(state: MediaState, ids: readonly string[] = []) {
  const [only] = ids;
  // What the viewer or a selection deleted is hidden already, and keeps its place in the list that they count on.
  const leaves = ids.length === 1 && only && !state.removedItems.includes(only);
  return hiding(leaves ? { ...state, files: state.files?.filter(({ id }) => id !== only) } : state, ids);
}

const withLinks =
  (publiclyShared: boolean) =>
  (state: MediaState, { meta }: { meta: Readonly<Record<string, unknown>> }): MediaState => {
    const ids = new Set(meta.ids as readonly string[] | undefined);
    if (!state.files?.some(({ id }) => ids.has(id))) return state;
    return { ...state, files: state.files.map((file) => (ids.has(file.id) ? { ...file, publiclyShared } : file)) };
  };

const leavesForFiles = when(
  ROUTER.PUSH,
  ({ payload }, state: MediaState) =>
    payload.routeName === 'fileExplorer' && state.isSelectMode && getCurrentScene() === 'mediaView',
);

export const media = reducer<MediaState>(
  initial,

  // Modes and filters
  on(MEDIA.SELECT_MODE_TOGGLED, (state) => ({ ...state, isSelectMode: !state.isSelectMode })),
  on(leavesForFiles, (state) => ({ ...state, isSelectMode: false })),
  on(MEDIA.OPEN_ALBUMS_FROM_FILE_EXPLORER, (state, { payload }) => ({ ...state, selectAlbumFromPage: payload })),
  on(MEDIA.ALBUM_ADD_PHOTO_MODE, (state) => ({ ...state, albumAddPhotoMode: !state.albumAddPhotoMode })),
  on(MEDIA.TYPE_SELECTED, (state, { payload: selectedMediaType }) => {
    const { isSelectMode, mediaCache, removedItems, selectAlbumFromPage, selectedCreator } = state;
    const kept = { isSelectMode, mediaCache, removedItems, selectAlbumFromPage, selectedCreator };
    return startOver(state, { ...kept, selectedMediaType });
  }),
  on(MEDIA.SELECT_CREATOR, (state, { payload: selectedCreator }) => {
    const { removedItems, selectedMediaType } = state;
    if (typeof selectedCreator !== 'string') return state;
    return startOver(state, { removedItems, selectedMediaType, selectedCreator });
  }),

  // Pages
  on(MEDIA.REFRESH_MEDIA, (state) => ({
    ...state,
    mediaTopPaginationMonth: topMarker(state.timeZoneGMT),
    pageToken: undefined,
    shouldMTGRefresh: true,
    shouldMediaRefresh: true,
  })),
  on(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, (state, { payload }) => {
    if (!payload?.month) return state;
    return {
      ...state,
      files: undefined,
      bottomFiles: undefined,
      mediaCache: initial.mediaCache,
      pageToken: undefined,
      prevToken: undefined,
      mediaTopPaginationMonth: payload.month,
      timeLineJumpTimeStamp: Date.now(),
    };
  }),
  on(MEDIA.GET_MEDIA_STARTED, (state) => (state.requestCancelled ? { ...state, requestCancelled: false } : state)),
  on(MEDIA.GET_MEDIA_CANCELLED, (state) => ({ ...state, requestCancelled: true })),
  on(page(MEDIA.GET_MEDIA_SUCCEEDED), (state, { payload, meta }) => withFirstPage(state, payload, meta)),
  on(page(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED), (state, { type, payload, meta }) => {
    if (!isForList(state, meta)) return state;
    const below = state.files ?? state.bottomFiles ?? [];
    const files = newTo(below, payload.files).concat(below);
    return { ...state, files, bottomFiles: undefined, prevToken: payload.prevToken, prevRequestType: type };
  }),
  on(page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED), (state, { type, payload: { files, pageToken }, meta }) =>
    isForList(state, meta)
      ? { ...state, files: followedBy(state.files, files), pageToken, prevRequestType: type }
      : state,
  ),
  on(page(MEDIA.GET_MEDIA_ERRORED), (state, { meta }) => (meta.cacheOnly ? state : failed(state))),
  on([MEDIA.GET_MEDIA_SCROLL_UP_ERRORED, MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED], (state) =>
    state.files?.length ? state : failed(state),
  ),

  // Months
  on(MEDIA.REFRESH_MTG, (state) => ({
    ...state,
    MTG: [],
    mtgTopPaginationDate: topMarker(state.timeZoneGMT),
    mtgRefreshing: true,
  })),
  on(months(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED), (state, { payload, meta }) =>
    withMonths(state, payload.mediaTimeGroups ?? [], meta.isRefresh ?? state.shouldMTGRefresh),
  ),
  on(MEDIA.GET_MEDIA_TIME_GROUPS_ERRORED, (state) =>
    state.MTG?.length ? state : { ...state, mtgErrored: true, mtgRefreshing: false },
  ),

  // What is deleted on the timeline or in the viewer is hidden at once, and shown again should the box refuse.
  on(FILES.DELETE_MULTIPLE_SELECTED, (state, { payload }) => (payload.parentID ? state : hiding(state, payload.ids))),
  on(FILES.DELETE_SELECTED, (state, { payload }) =>
    getCurrentScene(true) === 'fileSlider' ? hiding(state, payload.ids) : state,
  ),
  on(deletion(FILES.DELETE_SUCCEEDED), (state, { meta }) => withDeleted(state, meta.ids)),
  on(deletion([FILES.DELETE_ERRORED, FILES.DELETE_CANCELLED]), (state, { meta }) => {
    const spared = new Set(meta.ids);
    return { ...state, removedItems: state.removedItems.filter((id) => !spared.has(id)) };
  }),
  on(MEDIA.CLEAR_REMOVED_ITEMS, (state) => (state.removedItems.length ? { ...state, removedItems: [] } : state)),

  // News from elsewhere
  on(CHANGES.FILES_UPDATED, (state, { payload }) => withUpdatedFiles(state, payload)),
  on(CHANGES.CHECK_MTG, (state, { payload, meta }) => withChangedMedia(state, payload, meta)),
  on(succeeded({ path: 'share.url' }), withLinks(true)),
  on(succeeded({ path: 'delete.share.url' }), withLinks(false)),
  on(succeeded<UserRecord>({ path: 'user' }), (state, { payload }) => withTimeZone(state, payload)),
);
