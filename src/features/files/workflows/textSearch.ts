// Finds files and folders by a text. The results are a folder of the explorer.
import { delay, fork, put, race, select, take } from 'typed-redux-saga';
import {
  LOCALYTICS_EVENT_TYPE as EVENT,
  RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT,
  SEARCH_FOLDER_ID,
  TIMEOUT_SEARCH_RANK,
} from '@/config/constants';
import { SEARCH_RANK_TIMEOUT } from '@/config/flags';
import { getSearch } from '@/net/bound';
import { encodeText } from '@/net/http';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { createPages } from '@/store/lists/pages';
import type { Ask } from '@/store/lists/rules';
import { when } from '@/store/match';
import { request, requestActionCreators } from '@/store/requests/request';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import { ALBUMS } from '@/store/types/content/albums';
import { FILES } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { every, first, latest } from '@/store/workflows/watch';
import { canBeSent } from '../explorer/searchState';
import { readListing, statusPathOf } from './listing';

const PAUSE = 500;

function queryOf(state: RootState, text: string) {
  const firmware = Number.parseFloat(selectors.getDeviceFirmwareVersion(state));
  const isBounded = SEARCH_RANK_TIMEOUT && firmware >= RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT;
  return encodeText(text.trim()) + (isBounded ? `&rankTimeout=${TIMEOUT_SEARCH_RANK}` : '');
}

const getFeatures = (state: RootState) => ({
  tagsAvailable: selectors.isTaggingAvailable(state),
  privateShareAvailable: selectors.isPrivateShareAvailable(state),
  isCaptionsAvailable: selectors.isDescriptionsAvailable(state),
});

const metaOf = (ask: Ask) => ({
  ...ask,
  folderId: SEARCH_FOLDER_ID,
  path: statusPathOf(SEARCH_FOLDER_ID) + (ask.pageToken ?? ''),
  isRefresh: !ask.pageToken,
  activity: 'getSearchResult',
});

function* loadResults(_: string, ask: Ask) {
  yield* fork(localyticsTagEvent, EVENT.notification_search_started);
  const search = yield* select(getSearch);
  const query = yield* select(queryOf, yield* select(selectors.getSearchString));
  const features = yield* select(getFeatures);
  const msgid = `FILE_EXPLORER_GET_SEARCH${ask.pageToken ? '_NOT' : ''}_REFRESHING`;
  const read = (pageToken?: string) => search(query, { ...features, pageToken, msgid });
  const { payload } = yield* request(FILES.FETCH_FILES, [() => readListing('files', ask, read)], metaOf(ask));
  return payload?.counted ?? !!payload;
}

const results = createPages({ heldBy: selectors.getFolderListing, load: loadResults, isCounted: true });

const canSearch = (state: RootState) => canBeSent(selectors.getSearchString(state));

/** Whether results are still wanted after a pause. On ulo a search that is left keeps its text. */
function* isDueAfterPause() {
  const { isDue } = yield* race({ isDue: delay(PAUSE), isLeft: take(FILES.SEARCH_HIDE) });
  return !!isDue && (yield* select(canSearch));
}

/** Whatever was asked for another text must not pass for the new results. A text that is still being typed is not sent. */
function* onTextChanged({ type }: { readonly type: string }) {
  yield* results.cancel();
  if (type === SEARCH.AUTO_SEARCH_STRING_CHANGED) return;
  if (yield* isDueAfterPause()) yield* results.restart(SEARCH_FOLDER_ID);
}

/** On ulo a search that is left keeps its text, but its results must not open again by themselves. */
const isOpen = (state: RootState) =>
  selectors.getSearchActiveState(state) || selectors.getFilesHistory(state).includes(SEARCH_FOLDER_ID);

/** Reads the results again as far as they are loaded: nothing else tells of new ones. */
export function* refreshResults() {
  if ((yield* select(isOpen)) && (yield* select(canSearch))) yield* results.again(SEARCH_FOLDER_ID);
  // Nothing else would end the spinner of a pull.
  else yield* put(requestActionCreators(FILES.FETCH_FILES).cancel(metaOf({})));
}

/**
 * A search is heavy work for a box, so its pages are not asked for one right after the other. Whoever has typed on
 * meanwhile has left the results, and a text that they have not sent yet has none.
 */
function* onSearchEndReached() {
  const isDue = yield* isDueAfterPause();
  const hasResults = !!(yield* select(selectors.getFolderListing, SEARCH_FOLDER_ID));
  if (isDue && hasResults) yield* results.next(SEARCH_FOLDER_ID);
}

/** Nobody waits for results that are no longer on show. */
function* onSearchLeft() {
  const isInUse =
    (yield* select(selectors.getSearchActiveState)) ||
    (yield* select(selectors.getSelectedFolder)) === SEARCH_FOLDER_ID;
  if (!isInUse) yield* results.cancel();
}

const onResults = (type: typeof FILES.FOLDER_REFRESH_REQUESTED | typeof FILES.SCROLL_THRESHOLD_REACHED) =>
  when(type, ({ payload }) => payload.folderId === SEARCH_FOLDER_ID);

export const textSearchWatchers = [
  latest([FILES.SEARCH_STRING_CHANGED, SEARCH.AUTO_SEARCH_STRING_CHANGED], onTextChanged),
  every(onResults(FILES.FOLDER_REFRESH_REQUESTED), refreshResults),
  first(onResults(FILES.SCROLL_THRESHOLD_REACHED), onSearchEndReached),
  every([FILES.SEARCH_TOGGLED, FILES.SEARCH_HIDE, FILES.BACK_SELECTED, ALBUMS.SAVE_SELECTED_FILES], onSearchLeft),
];
