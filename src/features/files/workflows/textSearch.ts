// Finds files and folders by a text. The results are a folder of the explorer.
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import {
  LOCALYTICS_EVENT_TYPE as EVENT,
  RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT,
  SEARCH_FOLDER_ID,
  TIMEOUT_SEARCH_RANK,
} from '@/config/constants';
import { SEARCH_RANK_TIMEOUT } from '@/config/flags';
import { getSearch } from '@/net/bound';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { when } from '@/store/match';
import { request, requestActionCreators } from '@/store/requests/request';
import * as store from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FILES } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { first, latest } from '@/store/workflows/watch';
import { canBeSent } from '../explorer/searchState';
import { onCheckAndCancelLoadFiles, onSetFileExplorerTask } from './browsing';
import { statusPathOf } from './listing';

const TYPING_PAUSE = 500;

function queryOf(state: RootState, text: string) {
  const firmware = Number.parseFloat(store.getDeviceFirmwareVersion(state));
  const isBounded = SEARCH_RANK_TIMEOUT && firmware >= RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT;
  return encodeURIComponent(text) + (isBounded ? `&rankTimeout=${TIMEOUT_SEARCH_RANK}` : '');
}

const getFeatures = (state: RootState) => ({
  tagsAvailable: store.isTaggingAvailable(state),
  privateShareAvailable: store.isPrivateShareAvailable(state),
  isCaptionsAvailable: store.isDescriptionsAvailable(state),
});

const metaOf = (isRefresh: boolean, pageToken = '') => ({
  folderId: SEARCH_FOLDER_ID,
  path: statusPathOf(SEARCH_FOLDER_ID) + pageToken,
  isRefresh,
  activity: 'getSearchResult',
});

function* pullResults(isRefresh: boolean) {
  yield* delay(TYPING_PAUSE);
  const text = yield* select(store.getSearchString);
  if (!canBeSent(text) || (yield* select(store.getSearchPending))) return;
  const pageToken = isRefresh ? undefined : yield* select(store.getSearchPageToken);
  if (!isRefresh && !pageToken) return;

  yield* fork(localyticsTagEvent, EVENT.notification_search_started);
  const search = yield* select(getSearch);
  const [query, features] = [yield* select(queryOf, text), yield* select(getFeatures)];
  const msgid = `FILE_EXPLORER_GET_SEARCH${isRefresh ? '' : '_NOT'}_REFRESHING`;
  const ask = () => search(query, undefined, pageToken, msgid, features);
  onSetFileExplorerTask(yield* fork(() => request(FILES.FETCH_FILES, [ask], metaOf(isRefresh, pageToken))));
}

/** The first page, or the next one. Another text ends the run whoever began it, or its page would pass for the new results. */
export function* getSearchResult(isRefresh: boolean) {
  yield* race([call(pullResults, isRefresh), take([FILES.SEARCH_STRING_CHANGED, SEARCH.AUTO_SEARCH_STRING_CHANGED])]);
}

function* onSearchRefreshed() {
  yield* getSearchResult(true);
  // When nothing was asked, nothing else would end the spinner of the pull.
  if ((yield* select(store.getSearchRefreshing)) && !(yield* select(store.getSearchPending))) {
    yield* put(requestActionCreators(FILES.FETCH_FILES).cancel(metaOf(true)));
  }
}

function* searchToggledOff() {
  const isInUse = (yield* select(store.getSearchActiveState)) || (yield* select(store.getSearchPending));
  if (!isInUse) yield* onCheckAndCancelLoadFiles();
}

const onResults = (type: typeof FILES.FOLDER_REFRESH_REQUESTED | typeof FILES.SCROLL_THRESHOLD_REACHED) =>
  when(type, ({ payload }) => payload.folderId === SEARCH_FOLDER_ID);

export const watchSearchChanged = latest(FILES.SEARCH_STRING_CHANGED, () => getSearchResult(true));
export const watchSearchRefresh = latest(onResults(FILES.FOLDER_REFRESH_REQUESTED), onSearchRefreshed);
export const watchSearchEndReached = first(onResults(FILES.SCROLL_THRESHOLD_REACHED), () => getSearchResult(false));
export const watchSearchToggled = latest(FILES.SEARCH_TOGGLED, searchToggledOff);
