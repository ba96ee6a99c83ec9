import { all, call, delay, put, select } from 'typed-redux-saga';
import { GET_MEDIA_SCROLL_TO_TOP_LIMIT, SCROLL_DOWN, SCROLL_UP, TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import { IS_MTG_ON, IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { ROUTER } from '@/navigation/router/actions';
import { getGetMedia, getGetMTG } from '@/net/bound';
import { media } from '@/store/actions/content/timeline';
import { createPages, readPages } from '@/store/lists/pages';
import type { Ask, Item } from '@/store/lists/rules';
import { when } from '@/store/match';
import { getValidDate } from '@/store/mediaDates';
import { memory } from '@/store/memory';
import { hasSucceeded } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { getCurrentScene } from '@/store/scenes';
import {
  getFileSystems,
  getIsMediaSelectMode,
  getMediaLoading,
  getSelectedDeviceConnectionStatus,
  isDescriptionsAvailable,
  isPrevTokenAvailable,
  isPrivateShareAvailable,
  isTaggingAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import type { MediaCreator, MediaState, MediaType } from '@/store/state/content/timeline';
import { SESSION } from '@/store/types/app/session';
import { FILE_SYSTEMS } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { every, latest, untilReset } from '@/store/workflows/watch';
import { heldMonths, tokenAfter } from './months';
import { endOfFirstPage, endOfMonth, heldFiles } from './position';
import { getFailedMediaPages } from './selectors';

const MIME_GROUPS = { ALL: ['image', 'video'], PHOTOS: ['image'], VIDEOS: ['video'] } satisfies Record<
  MediaType,
  unknown
>;
/** Older than the oldest photo in the world. */
const START = '1800-01-01T00:00:00.000Z';
/** The box wants an end for its months, and photos may be dated in the future. */
const END = '2100-01-01T00:00:00.000Z';
/** Lets the menu of creators close before the list changes under it. */
const CREATOR_DELAY = 100;

const getTimeline = ({ media }: RootState) => media;

/** The fields that the box can tell of a photo. */
const getExtras = (state: RootState) => ({
  isPrevTokenAvailable: isPrevTokenAvailable(state),
  isPrivateShare: isPrivateShareAvailable(state),
  isCaptionsAvailable: isDescriptionsAvailable(state),
  tagsAvailable: isTaggingAvailable(state),
});

/** The stretch of time that a page is taken from. */
function spanOf(direction: string, { pageToken }: Ask, timeline: MediaState) {
  const month = endOfMonth(timeline);
  if (direction === SCROLL_UP) return { startTime: month, limit: GET_MEDIA_SCROLL_TO_TOP_LIMIT };
  return { startTime: START, endTime: pageToken ? month : endOfFirstPage(timeline) };
}

interface PageWish {
  readonly isRefresh: boolean;
  readonly isManualRefresh: boolean;
}

interface PageRequest extends Ask, Partial<PageWish> {
  readonly startTime?: string;
  readonly endTime?: string;
  readonly limit?: number;
  readonly mediaType?: MediaType;
  readonly createdBy?: MediaCreator;
  readonly cacheOnly?: boolean;
}

const dateOf = (photo?: Item) => (photo && getValidDate(photo as FileRecord)) ?? '';

/** How many more photos than before a list is read for, so as to keep its end. It may have been given a whole archive. */
const MOST_BETWEEN = 500;

/**
 * Tells of a list that is read again whether it has been read far enough. Photos of all years may have come to it: an
 * answer that meets the list has to reach its end, or those between the two ends would stay out. Where that is too far, or
 * a page on the way has failed, the list ends with a new photo, and goes on from there.
 */
function getIsEnough({ media }: RootState, { reach = 0 }: Ask) {
  const held = (reach ? heldFiles(media) : undefined) ?? [];
  const known = new Set(held.map(({ id }) => id));
  const end = held.at(-1);
  return (items: readonly Item[], hasFailed = false) => {
    const meetsList = items.some(({ id }) => known.has(id));
    if (!meetsList) return true;
    const last = items.at(-1);
    const reachesEnd = items.some(({ id }) => id === end?.id) || dateOf(last) < dateOf(end);
    if (reachesEnd) return true;
    const isTooFar = hasFailed || items.length > reach + MOST_BETWEEN;
    return isTooFar && !known.has(last?.id ?? '');
  };
}

/** Asks for one page, under the selected filters unless others are given, and tells whether it has come. */
function* requestPage(base: string, { isManualRefresh, isRefresh = false, cacheOnly = false, ...page }: PageRequest) {
  const { selectedMediaType, selectedCreator } = yield* select(getTimeline);
  const { mediaType = selectedMediaType, createdBy = selectedCreator, startTime, endTime, limit, pageToken } = page;
  const getMedia = yield* select(getGetMedia);
  const extras = yield* select(getExtras);
  const span = { startTime, endTime, limit };
  const query = { ...span, ...extras, mimeGroups: MIME_GROUPS[mediaType], createdBy, msgid: MEDIA.GET_MEDIA };
  const read = (token?: string) => getMedia({ ...query, pageToken: token });
  const isEnough = yield* select(getIsEnough, page);
  const outcome = yield* request(base, [() => readPages('files', page, read, isEnough)], {
    ...page,
    activity: `${base}~${mediaType}`,
    path: isManualRefresh ? 'mediaFiles.refresh' : 'mediaFiles',
    isRefresh,
    mediaType,
    callToken: pageToken ?? 'initial',
    cacheOnly,
    createdBy,
  });
  return hasSucceeded(outcome);
}

/** The timeline is paged from both its ends; only the lower one begins it. */
const pages = createPages<PageWish>({
  heldBy: ({ media }, direction) => ({
    items: heldFiles(media),
    pageToken: direction === SCROLL_UP ? media.prevToken : media.pageToken,
  }),
  *load(direction, ask, wish) {
    if (direction === SCROLL_UP && !ask.pageToken) return false;
    const span = spanOf(direction, ask, yield* select(getTimeline));
    const base = ask.pageToken ? `${MEDIA.GET_MEDIA}_${direction}` : MEDIA.GET_MEDIA;
    return yield* requestPage(base, { ...ask, ...span, ...wish });
  },
});

const MONTHS = 'months';
const monthPages = createPages({
  heldBy: ({ media }) => heldMonths(media),
  *load(_, ask) {
    const { selectedMediaType: mediaType, selectedCreator: createdBy } = yield* select(getTimeline);
    const getMTG = yield* select(getGetMTG);
    const sendsCreator = yield* select(isDescriptionsAvailable);
    const base = MEDIA.GET_MEDIA_TIME_GROUPS;
    const read = async (endTime = END) => {
      const page = await getMTG({ endTime, mimeGroups: MIME_GROUPS[mediaType], createdBy }, sendsCreator, base);
      return { ...page, pageToken: tokenAfter(page.mediaTimeGroups) };
    };
    const meta = { activity: base, path: 'mtg', mediaType, endTime: ask.pageToken ?? END, createdBy };
    const call = [() => readPages('mediaTimeGroups', ask, read)] as const;
    const outcome = yield* request(base, call, { ...ask, ...meta, isRefresh: !ask.pageToken });
    return hasSucceeded(outcome);
  },
});

/** Loads the first months, or all that are loaded once more, as after a failure. */
export function* pullMTG(isRefresh = false) {
  const { MTG, mtgErrored } = yield* select(getTimeline);
  if (isRefresh || mtgErrored) yield* monthPages.again(MONTHS);
  else if (!MTG) yield* monthPages.next(MONTHS);
}

/** Loads the list, and beside it the first pages of the other filters, so that these show at once. */
export function* pullAllMediaTabs(isRefresh = false) {
  const { files, mediaErrored } = yield* select(getTimeline);
  if (isRefresh || mediaErrored) yield* pages.refresh(SCROLL_DOWN, { isRefresh: true });
  else if (!files) yield* pages.next(SCROLL_DOWN);
  else for (const reading of yield* select(getFailedMediaPages)) yield* put(reading);

  const cached: PageRequest[] = IS_PVO ? [] : [{ mediaType: 'ALL', createdBy: 'all' }];
  if (!(yield* select(isDescriptionsAvailable))) cached.push({ mediaType: 'PHOTOS' }, { mediaType: 'VIDEOS' });
  const wish = { startTime: START, isRefresh, cacheOnly: true };
  yield* all(cached.map((filters) => call(requestPage, MEDIA.GET_MEDIA, { ...filters, ...wish })));
}

/** Brings the list and its months up to date. */
export function* refreshMedia(isManualRefresh = false) {
  yield* pages.refresh(SCROLL_DOWN, { isRefresh: true, isManualRefresh });
  if (IS_MTG_ON) yield* pullMTG(true);
}

/** Nobody can tell what has changed, which may lie anywhere in what is loaded. */
function* readMediaAgain() {
  yield* pages.again(SCROLL_DOWN, { isRefresh: true });
  if (IS_MTG_ON) yield* pullMTG(true);
}

/** The list begins at another month, or holds other photos. What was under way belongs to the list before. */
function* restartMedia() {
  yield* pages.cancel(SCROLL_UP);
  return yield* pages.restart(SCROLL_DOWN, { isRefresh: true });
}

function* changeFilter() {
  yield* restartMedia();
  if (IS_MTG_ON) yield* monthPages.restart(MONTHS);
}

function* switchMediaByCreator() {
  yield* delay(CREATOR_DELAY);
  yield* changeFilter();
}

/** The page of a month that was jumped to is followed by the one above it. */
function* checkIsShouldFetchPrevMedia() {
  const timeline = yield* select(getTimeline);
  if (timeline.bottomFiles) yield* put(media.onScrollThresholdReachedMedia(SCROLL_UP));
  // The last photos of the month, and of all before it, may have been deleted since the months were listed.
  else if (timeline.files?.length === 0 && endOfMonth(timeline))
    yield* put(media.onSetMtPaginationMonth({ month: TOP_DATE_OF_NEXT_MONTH }));
}

/** Each visit to the tab tries once more what has failed or was empty. */
function* resendMediaAndMtgRequests() {
  if ((yield* select(getMediaLoading)) || !(yield* select(getSelectedDeviceConnectionStatus))) return;
  const { mediaErrored, requestCancelled, files, mtgErrored, MTG } = yield* select(getTimeline);
  if (mediaErrored || requestCancelled || files?.length === 0) yield* pages.refresh(SCROLL_DOWN, { isRefresh: true });
  if (mtgErrored || MTG?.length === 0) yield* pullMTG(true);
}

function* stopOnGoingRequestAndClearStartedRequests() {
  yield* pages.cancel();
  yield* monthPages.cancel();
}

/** How often it looks whether the list may shift. */
const HOLD_STEP = 3000;
/** The network shares whose photos the list holds. */
const sharesOnShow = memory<string | undefined>(() => undefined);

const mustHoldStill = (state: RootState) => getIsMediaSelectMode(state) || getCurrentScene() === sceneKeys.fileSlider;

/** The change feed names no photo that comes with a share which the person is given, or goes with one that they lose. */
function* followShares() {
  const shares = (yield* select(getFileSystems))
    ?.map(({ rootID }) => rootID)
    .sort()
    .join();
  sharesOnShow.current ??= shares;
  if (sharesOnShow.current === shares) return;
  while (yield* select(mustHoldStill)) yield* delay(HOLD_STEP);
  sharesOnShow.current = shares;
  if ((yield* select(getTimeline)).files) yield* put(media.onRefreshMedia());
}

const tabOpened = when([ROUTER.NAVIGATE, ROUTER.PUSH, ROUTER.JUMP], ({ payload }) => payload.routeName === 'mediaView');

/** A refresh of the list brings its months along, unless the build has none. */
const refreshMtg = every(IS_MTG_ON ? [MEDIA.REFRESH_MTG] : [MEDIA.REFRESH_MEDIA, MEDIA.REFRESH_MTG], () =>
  pullMTG(true),
);
const watchRefreshMedia = every(MEDIA.REFRESH_MEDIA, ({ payload }) =>
  payload.isManualRefresh ? refreshMedia(true) : readMediaAgain(),
);
const watchMediaTypeSelected = every(MEDIA.TYPE_SELECTED, changeFilter);
const watchMediaSelectedByCreator = latest(MEDIA.SELECT_CREATOR, switchMediaByCreator);
const watchNewMTPaginationMonthSet = latest(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, restartMedia);
const watchMediaShouldFetchScrollTopRequest = every(MEDIA.GET_MEDIA_SUCCEEDED, checkIsShouldFetchPrevMedia);
const watchSrollThreshholdReachedMediaBottom = every(MEDIA.SCROLL_THRESHOLD_REACHED_MEDIA, ({ payload: direction }) =>
  pages.next(direction),
);
const watchSrollThreshholdReachedMTG = every(MEDIA.SCROLL_THRESHOLD_REACHED_MTG, () => monthPages.next(MONTHS));
const watchMediaTabAndRequestErredOrEmptyState = latest(tabOpened, resendMediaAndMtgRequests);
const watchLogOutToClearMediaSubroutineStates = every(SESSION.LOGOUT, stopOnGoingRequestAndClearStartedRequests);

export const timelineWatchers = [
  refreshMtg,
  watchRefreshMedia,
  watchMediaTypeSelected,
  watchMediaSelectedByCreator,
  watchNewMTPaginationMonthSet,
  watchMediaShouldFetchScrollTopRequest,
  watchSrollThreshholdReachedMediaBottom,
  watchSrollThreshholdReachedMTG,
  watchMediaTabAndRequestErredOrEmptyState,
  watchLogOutToClearMediaSubroutineStates,
  ...(IS_PVO ? [latest(FILE_SYSTEMS.FILE_SYSTEMS_LOADED, untilReset(followShares))] : []),
];
