import { offsetOfZone } from '@/i18n/dates';
import { ROUTER } from '@/navigation/router/actions';
import { type Ask, joined } from '@/store/lists/rules';
import { type Carried, carrying, when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { linksDeleted, linksMade, succeeded } from '@/store/requests/outcomes';
import { getCurrentScene } from '@/store/scenes';
import type { RootState } from '@/store/state';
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
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { withChangedMedia, withUpdatedFiles } from './liveChanges';
import { further, withoutEmptied, withPageOfMonths } from './months';
import { endOfFirstPage, heldFiles, heldIn, isAtTop } from './position';

/** What a request for a page was made for. */
export interface PageMeta extends Ask {
  readonly mediaType: MediaType;
  readonly createdBy: MediaCreator;
  /** None where the page begins with the newest photo. */
  readonly endTime?: string;
  /** The page is fetched ahead, for a filter that the person may choose later. */
  readonly cacheOnly?: boolean;
}

/** The end of a request, with what it carries. */
const outcome = <Payload, Meta>(type: string | readonly string[]) =>
  carrying<Payload, Meta>(type, ({ meta }) => !!meta);

const firstPage = outcome<Partial<MediaPage>, PageMeta>;
const deletion = outcome<unknown, { readonly ids?: readonly string[] }>;

type Told = Partial<PageMeta>;
const page = carrying<Partial<MediaPage>, Told | undefined>;
const months = carrying<{ mediaTimeGroups?: readonly MediaTimeGroupRecord[]; pageToken?: string }, Told | undefined>;

/** What does not say under which filters it was asked for belongs to those on show. */
function isForList({ selectedMediaType, selectedCreator }: MediaState, meta: Told = {}) {
  const { cacheOnly, mediaType = selectedMediaType, createdBy = selectedCreator } = meta;
  return !cacheOnly && mediaType === selectedMediaType && createdBy === selectedCreator;
}

type PageOutcome = Carried<ReturnType<typeof page>>;

/**
 * Changes the list by the outcome of a page, and remembers that for whoever asks whether a page has failed. One that was
 * asked for under other filters does neither.
 */
const inList =
  (change: (state: MediaState, page: Partial<MediaPage>, meta: Told) => MediaState = (state) => state) =>
  (state: MediaState, { type, payload = {}, meta = {} }: PageOutcome): MediaState =>
    isForList(state, meta) ? { ...change(state, payload, meta), prevRequestType: type } : state;

const startOver = ({ timeZoneGMT }: MediaState, kept: Partial<MediaState>): MediaState => ({
  ...initial,
  timeZoneGMT,
  ...kept,
});

function withCached(state: MediaState, { files = [] }: Partial<MediaPage>, { mediaType, createdBy }: PageMeta) {
  if (!isAtTop(state)) return state;
  const pages = { ...state.mediaCache[mediaType], [createdBy]: files };
  return { ...state, mediaCache: { ...state.mediaCache, [mediaType]: pages } };
}

function withFirstPage(state: MediaState, { files = [], pageToken, prevToken }: Partial<MediaPage>, meta: Told) {
  // The list may have grown at its upper end since it was to be refreshed from there.
  if (meta.endTime && meta.endTime !== endOfFirstPage(state)) return state;
  const items = heldFiles(state)?.filter(({ trashed }) => !trashed);
  const held = items && { items, pageToken: state.pageToken };
  // Where a list that was read again ends with a new photo, more may lie between that and a page that has come meanwhile.
  const reach = meta.reach && Number.POSITIVE_INFINITY;
  const list = joined(held, { items: files, pageToken }, { ...meta, reach });
  const isTop = isAtTop(state);
  // After a jump the photos wait until those above them have come.
  const isWaiting = !isTop && !state.files && !!prevToken;
  return {
    ...state,
    files: isWaiting ? undefined : list.items,
    bottomFiles: isWaiting ? list.items : undefined,
    pageToken: list.pageToken ?? '',
    prevToken: isTop ? '' : (prevToken ?? ''),
    // A token belongs to the stretch of time that its page was taken from.
    ...(list.pageToken !== state.pageToken && {
      mediaTopPaginationMonth: meta.endTime ?? initial.mediaTopPaginationMonth,
    }),
    mediaErrored: false,
  };
}

function withOlderPage(state: MediaState, { files = [], pageToken }: Partial<MediaPage>, ask: Ask) {
  const place = heldIn(state);
  const list = further({ items: state[place] ?? [], pageToken: state.pageToken }, { items: files, pageToken }, ask);
  return { ...state, [place]: list.items, pageToken: list.pageToken ?? '' };
}

const reversed = (files: readonly FileRecord[] = []) => [...files].reverse();

/** The same from the list's other end. An empty page is the last one, whatever token comes with it. */
function withNewerPage(state: MediaState, { files = [], prevToken }: Partial<MediaPage>, ask: Ask) {
  const held = { items: reversed(heldFiles(state)), pageToken: state.prevToken };
  const page = { items: reversed(files), pageToken: files.length > 0 ? prevToken : '' };
  const list = further(held, page, ask);
  return { ...state, files: reversed(list.items), bottomFiles: undefined, prevToken: list.pageToken ?? '' };
}

function withTimeZone(state: MediaState, { user_metadata }: UserRecord): MediaState {
  const timeZoneGMT = user_metadata?.time_zone_name && offsetOfZone(user_metadata.time_zone_name);
  return timeZoneGMT && timeZoneGMT !== state.timeZoneGMT ? { ...state, timeZoneGMT } : state;
}

const hiding = (state: MediaState, ids: readonly string[] = []): MediaState => ({
  ...state,
  removedItems: [...new Set([...state.removedItems, ...ids])],
});

/** The first pages that stand in for a list after a change of filter. */
function cacheWithout({ mediaCache }: MediaState, gone: ReadonlySet<string>): MediaState['mediaCache'] {
  const left = (files: readonly FileRecord[]) => files.filter(({ id }) => !gone.has(id));
  const pages = Object.entries(mediaCache).map(([type, byCreator]) => [
    type,
    Object.fromEntries(Object.entries(byCreator).map(([creator, files]) => [creator, files && left(files)])),
  ]);
  return Object.fromEntries(pages);
}

function withDeleted(state: MediaState, ids: readonly string[] = []) {
  const gone = new Set(ids);
  const hidden = new Set(state.removedItems);
  // What the viewer or a selection deleted is hidden already, and keeps its place in the list that they count on.
  const files = state.files?.flatMap((file) => {
    if (!gone.has(file.id)) return file;
    return hidden.has(file.id) ? { ...file, trashed: true } : [];
  });
  return hiding({ ...state, files, MTG: withoutEmptied(state, gone), mediaCache: cacheWithout(state, gone) }, ids);
}

/**
 * What has left the list may come back, as photos do with their network share. Hidden stays what the list holds, and what
 * the box still deletes: for thousands of photos that takes it minutes, in which it lists them among what is left.
 */
function hidingHeld(state: MediaState, _: unknown, { files }: RootState): MediaState {
  const held = new Set(heldFiles(state)?.map(({ id }) => id));
  const removedItems = state.removedItems.filter((id) => held.has(id) || files.get(id)?.isBeingDeleted);
  return removedItems.length < state.removedItems.length ? { ...state, removedItems } : state;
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
  on(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, (state, { payload }) => {
    if (!payload?.month) return state;
    return {
      ...state,
      files: undefined,
      bottomFiles: undefined,
      mediaCache: initial.mediaCache,
      pageToken: undefined,
      prevToken: undefined,
      mediaErrored: false,
      mediaTopPaginationMonth: payload.month,
      timeLineJumpTimeStamp: Date.now(),
    };
  }),
  on(MEDIA.GET_MEDIA_STARTED, (state) => (state.requestCancelled ? { ...state, requestCancelled: false } : state)),
  on(MEDIA.GET_MEDIA_CANCELLED, (state) => ({ ...state, requestCancelled: true })),
  on(firstPage(MEDIA.GET_MEDIA_SUCCEEDED), (state, told) =>
    inList(withFirstPage)(withCached(state, told.payload, told.meta), told),
  ),
  on(page(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED), inList(withNewerPage)),
  on(page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED), inList(withOlderPage)),
  on(
    page(MEDIA.GET_MEDIA_ERRORED),
    inList((state) => ({ ...state, mediaErrored: true })),
  ),
  on(page(MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED), inList()),
  on(
    page(MEDIA.GET_MEDIA_SCROLL_UP_ERRORED),
    inList((state) => ({ ...state, files: heldFiles(state), bottomFiles: undefined })),
  ),

  // Months
  on(MEDIA.REFRESH_MTG, (state) => ({ ...state, mtgRefreshing: true })),
  on(months(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED), (state, { payload = {}, meta }) =>
    isForList(state, meta)
      ? {
          ...state,
          ...withPageOfMonths(state, payload.mediaTimeGroups ?? [], meta, payload.pageToken),
          mtgErrored: false,
          mtgRefreshing: false,
        }
      : state,
  ),
  on(MEDIA.GET_MEDIA_TIME_GROUPS_ERRORED, (state) => ({ ...state, mtgErrored: true, mtgRefreshing: false })),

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
  on([MEDIA.CLEAR_REMOVED_ITEMS, FILE_SYSTEMS.FILE_SYSTEMS_LOADED], hidingHeld),

  // News from elsewhere
  on(CHANGES.FILES_UPDATED, (state, { payload }) => withUpdatedFiles(state, payload)),
  on(CHANGES.CHECK_MTG, (state, { payload, meta }) => withChangedMedia(state, payload, meta)),
  on(linksMade, withLinks(true)),
  on(linksDeleted, withLinks(false)),
  on(succeeded<UserRecord>({ path: 'user' }), (state, { payload }) => withTimeZone(state, payload)),
);
