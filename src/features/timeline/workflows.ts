import type { Task } from 'redux-saga';
import { all, call, cancel, delay, fork, put, select } from 'typed-redux-saga';
import { GET_MEDIA_SCROLL_TO_TOP_LIMIT, SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import { IS_MTG_ON, IS_PVO } from '@/config/flags';
import { ROUTER } from '@/navigation/router/actions';
import { getGetMedia, getGetMTG } from '@/net/bound';
import type { RequestMeta } from '@/store/actions/app/requests';
import { media } from '@/store/actions/content/timeline';
import { when } from '@/store/match';
import { memory } from '@/store/memory';
import { request } from '@/store/requests/request';
import {
  getMediaLoading,
  getMediaPrevToken,
  getSelectedDeviceConnectionStatus,
  isDescriptionsAvailable,
  isPrevTokenAvailable,
  isPrivateShareAvailable,
  isTaggingAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { MediaState, MediaType } from '@/store/state/content/timeline';
import { SESSION } from '@/store/types/app/session';
import { MEDIA } from '@/store/types/content/timeline';
import { every, first, latest } from '@/store/workflows/watch';
import { topMarker } from './position';
import type { PageMeta } from './state';

/** The list reports the same end many times over. These marks see to it that each page is asked for once. */
const mediaFetchedWithPageToken = memory(() => new Set<string>());
const mtgFetchedWithEndTime = memory(() => new Set<string>());

const mediaRequestTasks = memory(() => new Set<Task>());
const mtgRequestTasks = memory(() => new Set<Task>());

const MIME_GROUPS = { ALL: ['image', 'video'], PHOTOS: ['image'], VIDEOS: ['video'] } satisfies Record<
  MediaType,
  unknown
>;
const FIRST_PAGE = 'initial';
const EPOCH = new Date(0).toISOString();
/** Lets the menu of creators close before the list changes under it. */
const CREATOR_DELAY = 100;

const getTimeline = ({ media }: RootState) => media;

/** Starts a request beside its workflow, where a later one can cancel it. */
function* start(tasks: Set<Task>, run: () => Generator) {
  for (const task of tasks) if (!task.isRunning()) tasks.delete(task);
  tasks.add(yield* fork(run));
}

function* cancelAll(tasks: Set<Task>) {
  const running = [...tasks];
  tasks.clear();
  yield* cancel(running);
}

const cancelMtTasks = () => cancelAll(mediaRequestTasks.current);
const cancelMtgTasks = () => cancelAll(mtgRequestTasks.current);

interface PageWish extends Partial<PageMeta> {
  /** None for a first page. */
  readonly direction?: typeof SCROLL_UP | typeof SCROLL_DOWN;
  readonly isManualRefresh?: boolean;
}

/** The stretch of time that a page is taken from, and its place in it. Nothing where the timeline has ended. */
function spanOf({ direction, isRefresh, cacheOnly }: PageWish, timeline: MediaState) {
  const { pageToken, prevToken, mediaTopPaginationMonth: month, timeZoneGMT } = timeline;
  const older = { startTime: EPOCH, endTime: month };
  if (!direction) return { ...older, pageToken: isRefresh || cacheOnly ? undefined : pageToken || undefined };
  if (direction === SCROLL_DOWN) return pageToken ? { ...older, pageToken } : undefined;
  const newer = { startTime: month, endTime: topMarker(timeZoneGMT), limit: GET_MEDIA_SCROLL_TO_TOP_LIMIT };
  return prevToken ? { ...newer, pageToken: prevToken } : undefined;
}

/** The fields that the box can tell of a photo. */
const getExtras = (state: RootState) => ({
  isPrevTokenAvailable: isPrevTokenAvailable(state),
  isPrivateShare: isPrivateShareAvailable(state),
  isCaptionsAvailable: isDescriptionsAvailable(state),
  tagsAvailable: isTaggingAvailable(state),
});

/** Asks for one page, under the selected filters unless others are given. */
function* pullMediaFiles(wish: PageWish) {
  const timeline = yield* select(getTimeline);
  const { direction, isRefresh = false, cacheOnly = false, isManualRefresh } = wish;
  const { mediaType = timeline.selectedMediaType, createdBy = timeline.selectedCreator } = wish;
  if (isRefresh) mediaFetchedWithPageToken.forget();

  const span = spanOf(wish, timeline);
  const callToken = direction ? span?.pageToken : FIRST_PAGE;
  if (!callToken || (mediaFetchedWithPageToken.current.has(callToken) && !cacheOnly)) return;
  mediaFetchedWithPageToken.current.add(callToken);

  const getMedia = yield* select(getGetMedia);
  const extras = yield* select(getExtras);
  const query = { ...span, ...extras, mimeGroups: MIME_GROUPS[mediaType], createdBy, msgid: MEDIA.GET_MEDIA };
  const base = direction ? `${MEDIA.GET_MEDIA}_${direction}` : MEDIA.GET_MEDIA;
  const path = isManualRefresh ? 'mediaFiles.refresh' : 'mediaFiles';
  const meta = {
    ...span,
    activity: `${base}~${mediaType}`,
    path,
    isRefresh,
    mediaType,
    callToken,
    cacheOnly,
    createdBy,
  };
  yield* start(mediaRequestTasks.current, () => request(base, [getMedia, query], meta));
}

/** Asks for the next page of months, or for the first one again. */
export function* pullMTG(isRefresh = false) {
  const timeline = yield* select(getTimeline);
  const { selectedMediaType: mediaType, selectedCreator: createdBy } = timeline;
  if (isRefresh) mtgFetchedWithEndTime.forget();

  const endTime = isRefresh ? topMarker(timeline.timeZoneGMT) : timeline.mtgTopPaginationDate;
  if (!endTime || mtgFetchedWithEndTime.current.has(endTime)) return;
  mtgFetchedWithEndTime.current.add(endTime);

  const getMTG = yield* select(getGetMTG);
  const sendsCreator = yield* select(isDescriptionsAvailable);
  const query = { endTime, mimeGroups: MIME_GROUPS[mediaType], createdBy };
  const base = MEDIA.GET_MEDIA_TIME_GROUPS;
  const meta = { activity: base, path: 'mtg', isRefresh, mediaType, endTime, createdBy };
  yield* start(mtgRequestTasks.current, () => request(base, [getMTG, query, sendsCreator, base], meta));
}

/** Loads the list, and beside it the first pages of the other filters, so that these show at once. */
export function* pullAllMediaTabs(isRefresh = false) {
  const wishes: PageWish[] = [{}];
  if (!IS_PVO) wishes.push({ mediaType: 'ALL', createdBy: 'all', cacheOnly: true });
  if (!(yield* select(isDescriptionsAvailable))) {
    wishes.push({ mediaType: 'PHOTOS', cacheOnly: true }, { mediaType: 'VIDEOS', cacheOnly: true });
  }
  yield* all(wishes.map((wish) => call(pullMediaFiles, { ...wish, isRefresh })));
}

function* refreshMTG() {
  yield* cancelMtgTasks();
  yield* pullMTG(true);
}

function* pullFirstPageAnew(isManualRefresh?: boolean) {
  yield* cancelMtTasks();
  yield* pullMediaFiles({ isRefresh: true, isManualRefresh });
}

/** Loads the list and its months anew. Whatever was under way belongs to the list before. */
export function* refreshMedia(isManualRefresh?: boolean) {
  yield* pullFirstPageAnew(isManualRefresh);
  if (IS_MTG_ON) yield* refreshMTG();
}

function* switchMediaByCreator() {
  yield* delay(CREATOR_DELAY);
  yield* refreshMedia();
}

const getMediaToJumpMonth = () => pullFirstPageAnew();

/** The page of a month that was jumped to is followed by the one above it. */
function* checkIsShouldFetchPrevMedia() {
  if (yield* select(getMediaPrevToken)) yield* put(media.onScrollThresholdReachedMedia(SCROLL_UP));
}

/** Each visit to the tab tries once more what has failed or was empty. */
function* resendMediaAndMtgRequests() {
  if ((yield* select(getMediaLoading)) || !(yield* select(getSelectedDeviceConnectionStatus))) return;
  const { mediaErrored, files, mtgErrored, MTG } = yield* select(getTimeline);
  if (mediaErrored || files?.length === 0) yield* pullMediaFiles({ isRefresh: true });
  if (mtgErrored || MTG?.length === 0) yield* pullMTG(true);
}

function* stopOnGoingRequestAndClearStartedRequests() {
  mediaFetchedWithPageToken.forget();
  mtgFetchedWithEndTime.forget();
  yield* cancelMtTasks();
  yield* cancelMtgTasks();
}

const tabOpened = when([ROUTER.NAVIGATE, ROUTER.PUSH, ROUTER.JUMP], ({ payload }) => payload.routeName === 'mediaView');
const pageErrored = [MEDIA.GET_MEDIA_ERRORED, MEDIA.GET_MEDIA_SCROLL_UP_ERRORED, MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED];

/** A refresh of the list brings its months along, unless the build has none. */
const refreshMtg = first(IS_MTG_ON ? [MEDIA.REFRESH_MTG] : [MEDIA.REFRESH_MEDIA, MEDIA.REFRESH_MTG], refreshMTG);
const watchRefreshMedia = latest([MEDIA.TYPE_SELECTED, MEDIA.REFRESH_MEDIA], (action) =>
  refreshMedia(action.type === MEDIA.REFRESH_MEDIA && action.payload.isManualRefresh),
);
const watchMediaSelectedByCreator = every(MEDIA.SELECT_CREATOR, switchMediaByCreator);
const watchNewMTPaginationMonthSet = latest(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, getMediaToJumpMonth);
const watchMediaShouldFetchScrollTopRequest = every(MEDIA.GET_MEDIA_SUCCEEDED, checkIsShouldFetchPrevMedia);
const watchSrollThreshholdReachedMediaBottom = first(MEDIA.SCROLL_THRESHOLD_REACHED_MEDIA, ({ payload: direction }) =>
  pullMediaFiles({ direction }),
);
const watchSrollThreshholdReachedMTG = first(MEDIA.SCROLL_THRESHOLD_REACHED_MTG, () => pullMTG());
const watchMediaTabAndRequestErredOrEmptyState = latest(tabOpened, resendMediaAndMtgRequests);
const watchMediaRequestErred = every(pageErrored, function* () {
  yield* call(() => mediaFetchedWithPageToken.forget());
});
const watchMTGRequestErred = latest(MEDIA.GET_MEDIA_TIME_GROUPS_ERRORED, function* ({ meta }) {
  yield* call(() => mtgFetchedWithEndTime.current.delete(String((meta as RequestMeta).endTime)));
});
const watchLogOutToClearMediaSubroutineStates = first(SESSION.LOGOUT, stopOnGoingRequestAndClearStartedRequests);

export const timelineWatchers = [
  refreshMtg,
  watchRefreshMedia,
  watchMediaSelectedByCreator,
  watchNewMTPaginationMonthSet,
  watchMediaShouldFetchScrollTopRequest,
  watchSrollThreshholdReachedMediaBottom,
  watchSrollThreshholdReachedMTG,
  watchMediaTabAndRequestErredOrEmptyState,
  watchMediaRequestErred,
  watchMTGRequestErred,
  watchLogOutToClearMediaSubroutineStates,
];
