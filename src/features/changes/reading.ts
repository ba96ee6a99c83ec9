// Reads one page of the box's changes, and applies it once nothing is in its way.
import { call, cancelled, delay, put, race, type SagaGenerator, select } from 'typed-redux-saga';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { countTaken, withOwnInGroup } from '@/features/interactions/workflows/own';
import { refresh } from '@/navigation/nav';
import { sceneOnShow } from '@/navigation/router/route';
import { getRoot } from '@/navigation/router/router';
import { isTab, type TabKey } from '@/navigation/tabs/tabs';
import { getGetDeltaChanges } from '@/net/bound';
import { CHANGES_PER_PAGE } from '@/net/endpoints/content/files';
import { isRefusedForGood, statusOf } from '@/net/http/errors';
import type { ActionRecord } from '@/store/actions/action';
import { changes } from '@/store/actions/content/changes';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ChangeRecord } from '@/store/state/content/changes';
import { applyNews, followUpOnShareTab } from './applying';
import { refreshLists } from './lists';
import { newsOf } from './news';
import { canUndoAny, noteOwnChanges } from './ownChanges';
import { POLLING, startsList } from './state';

/** How often a page that is held back looks whether it may be applied. */
const HOLD_STEP = 3000;
/** How often it looks whether the lists that were on their way before it have come. */
const LIST_STEP = 200;

const HOLDING_SCENES: readonly string[] = [sceneKeys.fileSlider, sceneKeys.imagePicker];

/** What has failed stays in the queue, some of it for as long as the app runs, and moves nothing meanwhile. */
const isPosting = (state: RootState) =>
  selectors
    .getUploads(state)
    .some(({ isPost, status }) => !!isPost && (status === 'IN_PROGRESS' || status === 'PENDING'));

/**
 * No list may shift while the person selects from it or pages through it, and a post stands as they have made it until its
 * photos are there. Any other upload may take hours, and shows as it arrives.
 */
export function mustHoldStill(state: RootState) {
  const scene = getCurrentScene();
  const isViewing = scene ? HOLDING_SCENES.includes(scene) : !!selectors.getSelectedFileId(state);
  const isSelecting = selectors.getIsMediaSelectMode(state) || selectors.getSelectModeVisible(state);
  return isViewing || isSelecting || isPosting(state);
}

const IS_SHORT: Readonly<Record<TabKey, (state: RootState) => boolean>> = {
  [sceneKeys.mediaView]: ({ media: { files = [] } }) => files.length > 0 && files.length <= 8,
  // Elsewhere it shows files, and those bring the bar back by themselves.
  [sceneKeys.activity]: (state) => IS_ULO && (selectors.getFamilyPostsSelector(state)?.length ?? 0) < 2,
  [sceneKeys.albumsTab]: (state) => (selectors.getAllAlbums(state)?.length ?? 0) < 4,
};

/** A list that is too short to scroll could never do that. */
function* bringBackTabBar() {
  const scene = getCurrentScene();
  // Analytics count a refresh as a visit, so a bar that is on show already is left alone.
  const isBarHidden = sceneOnShow(getRoot()).params?.hideTabBarProp;
  if (isBarHidden && isTab(scene) && (yield* select(IS_SHORT[scene]))) refresh({ hideTabBarProp: false });
}

/**
 * A list that was asked for before the news came may lack them, and would undo them. One that is asked for later has them.
 * When the poll is stopped before the page is applied, the cursor goes back so that the page comes again.
 */
function* applyWhenStill<Result>(apply: () => SagaGenerator<Result>, cursorBefore = '') {
  const older = [...underWay].filter(startsList);
  try {
    while (older.some((list) => underWay.has(list))) yield* delay(LIST_STEP);
    while (yield* select(mustHoldStill)) yield* delay(HOLD_STEP);
    return yield* call(apply);
  } finally {
    // A sign-out or a switch of box has dropped the cursor, and the old one must not come back.
    const isKept = (yield* cancelled()) && (yield* select(selectors.getDeltaChangesToken));
    if (isKept) yield* put(changes.onRestorePageToken(cursorBefore));
  }
}

/**
 * Without a cursor the feed begins now. The lists are older than that if this is not the first question, or comes after
 * the photos: they load also while the app is not in front, and nothing is asked.
 */
const isBehind = (state: RootState) =>
  !selectors.getDeltaChangesToken(state) &&
  !!(selectors.getDeltaChangesLastUpdate(state) || selectors.getMediaFiles(state));

/** At a start the lists load beside the first answer. One that comes a moment after them is no reason to read them again. */
const LATE = 2000;

/** With what a page was asked for. */
interface Question {
  readonly cursor: string | undefined;
  /** What `countTaken` gave by then. */
  readonly known: number;
  /** The person's changes that were under way then, or have begun since. */
  readonly own: readonly ActionRecord[];
}

/** Applies what a page tells. Yields whether it is to come again instead, as it could undo one of the person's own changes. */
function* takeNews(entries: readonly ChangeRecord[], { cursor, known, own }: Question) {
  const news = yield* select(newsOf, entries);
  for (const each of news.urgent) yield* put(each);
  const withOwn = (entry: ChangeRecord): ChangeRecord =>
    entry.fileGroup?.id ? { ...entry, fileGroup: withOwnInGroup(entry.fileGroup, known) } : entry;
  // What is loaded may have changed by then, and with it what is new. The person may also have given a like.
  const apply = function* () {
    // The box is asked once more, as only it knows what has become of them.
    const isGivenUp = canUndoAny(own);
    if (isGivenUp) yield* put(changes.onRestorePageToken(cursor ?? ''));
    else yield* applyNews(yield* select(newsOf, entries.map(withOwn)));
    return isGivenUp;
  };
  // In a task of its own: a poll that is stopped would otherwise go on after the `finally`.
  const isGivenUp = yield* call(() => applyWhenStill(apply, cursor));
  if (getCurrentScene() === sceneKeys.shareTab) yield* followUpOnShareTab(news, entries);
  return isGivenUp;
}

/** The result is how many changes to ask for next, or 0 where that would not help. */
function* afterFailure(failure: unknown, cursor: string | undefined, most: number) {
  if (cursor && isRefusedForGood(statusOf(failure))) {
    yield* put(changes.onClearPageToken());
    return CHANGES_PER_PAGE;
  }
  // Many changes may take a slow connection longer than an answer is waited for.
  if (most > CHANGES_PER_PAGE) return CHANGES_PER_PAGE;
  yield* bringBackTabBar();
  return 0;
}

/**
 * Reads one page of `most` changes and takes what is new. The result is how many to ask for next, or 0 when the box has told
 * all. It need not give as many as it may.
 */
function* takePage(own: readonly ActionRecord[], most: number) {
  const cursor = yield* select(selectors.getDeltaChangesToken);
  const wasBehind = yield* select(isBehind);
  const [askedAt, known] = [Date.now(), countTaken()];
  const outcome = yield* requestSequence([yield* select(getGetDeltaChanges), POLLING.activity, cursor, most], POLLING);
  if (wasCancelled(outcome)) return 0;
  if (!hasSucceeded(outcome)) return yield* afterFailure(outcome.payload, cursor, most);

  // What has happened between the lists and the first page, no page tells.
  const isLate = !cursor && Date.now() - askedAt > LATE;
  const hasGap = wasBehind || (isLate && !!(yield* select(selectors.getMediaFiles)));
  const page = outcome.payload.changes;
  const entries = page.filter((entry): entry is ChangeRecord => !!entry);
  const isGivenUp = entries.length > 0 && (yield* takeNews(entries, { cursor, known, own }));
  if (hasGap) yield* call(applyWhenStill, refreshLists, cursor);
  yield* bringBackTabBar();

  // It comes again at once, unless the box has yet to answer the change.
  if (isGivenUp) return own.some((change) => underWay.has(change)) ? 0 : most;
  // A cursor that stands still would bring the same page for ever.
  const hasMore = page.length >= CHANGES_PER_PAGE && (yield* select(selectors.getDeltaChangesToken)) !== cursor;
  return hasMore ? most : 0;
}

export function* readPage(most: number) {
  const own: ActionRecord[] = [];
  const { next } = yield* race({ noting: call(noteOwnChanges, own), next: call(takePage, own, most) });
  return next;
}
