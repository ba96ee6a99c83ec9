// Loads the comments and reactions of the open item, and keeps its comments current.
import type { Task } from 'redux-saga';
import { cancel, delay, put, select, spawn } from 'typed-redux-saga';
import { APP_STATE, COMMENTS_FETCH_LIMIT, COMMENTS_FETCH_TIMEOUT, EMPTY } from '@/config/constants';
import { getReadPeople } from '@/net/people';
import type { ActionOf } from '@/store/actions';
import { interactions } from '@/store/actions/content/interactions';
import { memory } from '@/store/memory';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import * as selectors from '@/store/selectors';
import type { InteractionsScene, SharedAlbumData } from '@/store/state/content/interactions';
import { INTERACTIONS } from '@/store/types/content/interactions';
import type { CommentsPage } from '../state';
import { getActiveItem, getItemBox, type Item, keyOf, listComments, metaOf, readItem } from './item';

const LAST_COMMENTS_LIMIT = 10;
const NOT_FOUND = 404;

export interface PageMeta extends Item {
  readonly isChanges?: boolean;
  readonly leadType?: string;
  readonly sharedAlbumData?: SharedAlbumData | null;
  readonly error?: { readonly status?: number };
}

export const isGone = ({ error }: PageMeta) => error?.status === NOT_FOUND;

interface Loading {
  commentsPollActive: boolean;
  /** Stands for the one poll that waits. A poll that finds another here when it wakes has been called off. */
  waiting?: symbol;
  runningCommentRequests: Task[];
  readonly requestedCommentPageTokens: Map<string, string | null | undefined>;
}

const loading = memory<Loading>(() => ({
  commentsPollActive: false,
  runningCommentRequests: [],
  requestedCommentPageTokens: new Map(),
}));

/** Waits for one interval, and for further ones while the phone is offline. Tells whether the poll is still wanted. */
export function* untilNextPoll(inFront: number, inBackground: number, isWanted = () => true) {
  do yield* delay((yield* select(selectors.getCurrentAppState)) === APP_STATE.ACTIVE ? inFront : inBackground);
  while (isWanted() && !(yield* select(selectors.getIsOnline)));
  return isWanted();
}

/** The action that leads to a request. A poll has none. */
interface Lead {
  readonly type?: string;
  readonly meta: PageMeta;
}

/** Asks for the first page, or for the one that continues the list. */
function* requestPage(page: 'first' | 'next', { type: leadType, meta }: Lead): Generator {
  const { requestedCommentPageTokens: requested, runningCommentRequests: running } = loading.current;
  if (!(yield* select(selectors.getIsOnline))) return yield* setTimeoutToGetCommentsChanges({ meta });

  const key = keyOf(meta);
  const box = yield* select(getItemBox);
  if (!key || !box) return;
  let pageToken: string | undefined;
  if (page === 'next') {
    pageToken = (yield* select(selectors.getCommentsPageTokens))[key] ?? undefined;
    if (pageToken === EMPTY || (pageToken && pageToken === requested.get(key))) return;
    requested.set(key, pageToken);
  }

  const activity = INTERACTIONS.GET_COMMENTS;
  const ask = () => listComments(box, meta, { limit: COMMENTS_FETCH_LIMIT, pageToken }, activity);
  const told = { ...metaOf(activity, meta, box), pageToken, isChanges: meta.isChanges, leadType };
  const task = yield* spawn(() => request(activity, [ask], told));
  loading.current.runningCommentRequests = [...running.filter((each) => each.isRunning()), task];
}

/** Reads the comments of an item that has come on show, and from then on polls them. */
export function* getComments(lead: Lead) {
  loading.current.commentsPollActive = true;
  yield* requestPage('first', lead);
}

/** Reads on where the list ends. Without a list that is its first page. */
export const getMoreComments = (lead: Lead) => requestPage('next', lead);

function* isActive(item: Item) {
  const key = keyOf(item);
  return !!key && key === keyOf(yield* select(getActiveItem));
}

/** Asks once more after an interval. There is one poll: an earlier one that still waits is called off. */
function* pollLater({ fileGroupID, fileID }: Item) {
  const poll = Symbol();
  loading.current.waiting = poll;
  const isWanted = () => loading.current.waiting === poll;
  const isDue = yield* untilNextPoll(COMMENTS_FETCH_TIMEOUT, 3 * COMMENTS_FETCH_TIMEOUT, isWanted);
  if (!isDue || !(yield* isActive({ fileGroupID, fileID }))) return;
  yield* requestPage('first', { meta: { fileGroupID, fileID, isChanges: true } });
  yield* getReactions({ meta: { fileGroupID, fileID } });
}

export function* setTimeoutToGetCommentsChanges({ meta, payload }: { meta: PageMeta; payload?: CommentsPage }) {
  const { fileGroupID, fileID } = meta;
  const key = keyOf(meta);
  if (!key || !(yield* isActive(meta))) return;
  if (isGone(meta)) {
    yield* put(interactions.onInteractionsViewVisibility(false, { fileGroupID, fileID, sceneName: getCurrentScene() }));
    return;
  }
  // A page that failed, and the second one when the list is back at its first, must be within reach again.
  const isAtFirst = payload?.pageToken === (yield* select(selectors.getCommentsPageTokens))[key];
  if (isAtFirst || meta.error) loading.current.requestedCommentPageTokens.delete(key);
  const isOlderPage = meta.leadType === INTERACTIONS.COMMENT_SCROLL_THRESHOLD_REACHED;
  if (loading.current.commentsPollActive && !isOlderPage) yield* pollLater(meta);
}

export function* cancelOnGoingRequestAndClearPageTokenByKey() {
  const { runningCommentRequests } = loading.current;
  loading.forget();
  yield* cancel(runningCommentRequests);
}

export function* refreshComments(action: ActionOf<typeof INTERACTIONS.COMMENTS_REFRESH>) {
  yield* cancelOnGoingRequestAndClearPageTokenByKey();
  if (yield* select(selectors.getIsOnline)) yield* getComments(action);
}

/** Asks the box that took the comment: the view may have been closed since. */
export function* getLastComments({ meta }: { meta: PageMeta }) {
  const box = yield* select(getItemBox, { shared: meta.sharedAlbumData ?? null });
  if (!box) return;
  const activity = INTERACTIONS.GET_LAST_COMMENTS;
  const ask = () => listComments(box, meta, { limit: LAST_COMMENTS_LIMIT }, activity);
  yield* request(activity, [ask], metaOf(activity, meta, box));
}

/** They are read every few seconds, and all that the box knows of the photos of an album may be a megabyte. */
const LIKES = ['id', 'reactions', 'myReactions'];

export function* getReactions({ meta }: { meta: Item }) {
  const box = yield* select(getItemBox);
  if (!box || !keyOf(meta) || !(yield* select(selectors.getIsOnline))) return;
  const activity = INTERACTIONS.GET_REACTIONS;
  const ask = () => readItem(box, meta, { msgid: activity, fields: LIKES });
  yield* request(activity, [ask], metaOf(activity, meta, box));
}

export function* getUsersFromAnotherDevice({ payload: creatorAuth0Ids }: { payload: readonly string[] }) {
  const activity = INTERACTIONS.GET_COMMENTS_CREATOR_INFO_BY_AUTH0_ID;
  const meta = { activity, path: 'getUsersFromAnotherDevice', creatorAuth0Ids };
  yield* requestSequence([yield* select(getReadPeople), creatorAuth0Ids, activity], meta);
}

export function* closeOpenViews() {
  const item = yield* select(getActiveItem);
  for (const [scene, isOpen] of Object.entries(yield* select(selectors.getInteractionsViewVisibility))) {
    const sceneName = scene as InteractionsScene;
    if (isOpen) yield* put(interactions.onInteractionsViewVisibility(false, { ...item, sceneName }));
  }
}
