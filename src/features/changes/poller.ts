// Asks the box what has changed, for as long as the app is in front. Every answer starts the wait for the next question.

import { buffers, eventChannel, type Task } from 'redux-saga';
import { call, cancel, cancelled, delay, put, race, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { CONNECTION, DELTA_CHANGES_DELAY, DELTA_CHANGES_DELAY_30S, LOGGED_OUT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { countTaken, withOwnInGroup } from '@/features/interactions/workflows/own';
import { filesUploaded } from '@/features/uploads/queue/state';
import { copyEnded } from '@/features/usb/state';
import { refresh } from '@/navigation/nav';
import { sceneOnShow } from '@/navigation/router/route';
import { getRoot } from '@/navigation/router/router';
import { isTab, type TabKey } from '@/navigation/tabs/tabs';
import { getGetDeltaChanges } from '@/net/bound';
import { CHANGES_PER_PAGE } from '@/net/endpoints/content/files';
import { isRefusedForGood, messageOf, NO_REPLY, statusOf } from '@/net/http/errors';
import { transfers } from '@/platform/transfers';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { changes } from '@/store/actions/content/changes';
import { carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ChangeRecord } from '@/store/state/content/changes';
import { NETWORK } from '@/store/types/app/connection';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { every, guarded, isTaskRunning, latest, untilReset } from '@/store/workflows/watch';
import { applyNews, followUpOnShareTab } from './applying';
import { listsWatchers, refreshLists } from './lists';
import { newsOf } from './news';
import { canUndoAny, noteOwnChanges } from './ownChanges';
import { POLLING, startsList } from './state';

/** After this long without a question, one is asked even where it seems to be of no use. */
const OVERDUE = 120_000;
/** How long lists that are being loaded go first. */
const PATIENCE = 3 * DELTA_CHANGES_DELAY_30S;
/** Timers fire a little early or late. */
const SLACK = isAndroid ? 1500 : 500;
/** How soon the box is asked after a photo of this phone has arrived. It then tells of all that have come meanwhile. */
const AFTER_ARRIVAL = 1000;
/**
 * In ms, how soon the box is asked after an absence, and again as long as no question gets through: the network of a phone
 * that wakes up may carry nothing for the first seconds.
 */
const WHILE_WAKING: readonly number[] = [2000, 2000, 4000, 8000];
/** How often a page that is held back looks whether it may be applied. */
const HOLD_STEP = 3000;
/** How often it looks whether the lists that were on their way before it have come. */
const LIST_STEP = 200;

/**
 * A backup or an import that went on overnight has thousands to tell, and what is newest comes last. An album comes with 50
 * of its photos, so more at a time could be too large a reply.
 */
const CHANGES_OF_BURST = 100;

const HOLDING_SCENES: readonly string[] = [sceneKeys.fileSlider, sceneKeys.imagePicker];
const BUSY_SCENES: readonly string[] = [sceneKeys.zephSoftApOnboarding, sceneKeys.uploadDeviceLogs];

const sinceLastPoll = (state: RootState) => Date.now() - (selectors.getDeltaChangesLastUpdate(state) ?? 0);

/** The box is there to be asked, and somebody is there to see the answer. */
function isFeedWithinReach(state: RootState) {
  const isReachable = !!selectors.getSelectedDeviceConnectionStatus(state) && !selectors.getIsDeviceRebooting(state);
  const isInUse = selectors.getCurrentAppState(state) === 'active' && selectors.getSessionId(state) !== LOGGED_OUT;
  // A box that has yet to let the person in refuses each question.
  return isReachable && isInUse && selectors.hasApprovedDevice(state) && selectors.isChangesAPIAvailable(state);
}

function isDeltaChangesActive(state: RootState) {
  if (!isFeedWithinReach(state)) return false;
  if (sinceLastPoll(state) > OVERDUE) return true;
  const isSettingUp = getCurrentScene() === sceneKeys.zephSoftApOnboarding;
  return !!selectors.getIsOnline(state) && !isSettingUp && !selectors.getCirrovaExtensionWasOpen(state);
}

/** What has failed stays in the queue, some of it for as long as the app runs, and moves nothing meanwhile. */
const isPosting = (state: RootState) =>
  selectors
    .getUploads(state)
    .some(({ isPost, status }) => !!isPost && (status === 'IN_PROGRESS' || status === 'PENDING'));

/**
 * No list may shift while the person selects from it or pages through it, and a post stands as they have made it until its
 * photos are there. Any other upload may take hours, and shows as it arrives.
 */
function mustHoldStill(state: RootState) {
  const scene = getCurrentScene();
  const isViewing = scene ? HOLDING_SCENES.includes(scene) : !!selectors.getSelectedFileId(state);
  const isSelecting = selectors.getIsMediaSelectMode(state) || selectors.getSelectModeVisible(state);
  return isViewing || isSelecting || isPosting(state);
}

/** News would have to wait. */
const isEngaged = (state: RootState) => mustHoldStill(state) || BUSY_SCENES.includes(getCurrentScene());

function isBusy(state: RootState) {
  const isLoading = selectors.getAutoUpdateContentRequestsCount(state) > 0 && sinceLastPoll(state) + SLACK < PATIENCE;
  const givesWay = isLoading && !!selectors.getDeltaChangesToken(state);
  return givesWay || isEngaged(state);
}

const IS_SHORT: Readonly<Record<TabKey, (state: RootState) => boolean>> = {
  [sceneKeys.mediaView]: ({ media: { files = [] } }) => files.length > 0 && files.length <= 8,
  [sceneKeys.activity]: (state) => (selectors.getFamilyPostsSelector(state)?.length ?? 0) < 2,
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

function* readPage(most: number) {
  const own: ActionRecord[] = [];
  const { next } = yield* race({ noting: call(noteOwnChanges, own), next: call(takePage, own, most) });
  return next;
}

/** A burst of changes is read to its end, as a wait after every page would spread it over many minutes. */
function* poll() {
  let next = yield* readPage(CHANGES_PER_PAGE);
  if (next) next = CHANGES_OF_BURST;
  while (next && (yield* select(isDeltaChangesActive))) next = yield* readPage(next);
}

// There is one of each at most. They are no `memory`, because they have to be stopped after a reset, not forgotten.
let waiting: Task | undefined;
let polling: Task | undefined;
/** What is left of the short pauses after an absence. */
const shortPauses = memory(() => [] as readonly number[]);

/** Polls at once, unless a poll is under way: two would apply their pages out of order. */
export function* initChanges() {
  if (!isTaskRunning(polling) && (yield* select(isDeltaChangesActive))) polling = yield* spawn(guarded(poll));
}

/** What others have added while the app was away shows soon after the return. */
function* takeFirstPause() {
  const hasAsked = !!(yield* select(selectors.getDeltaChangesLastUpdate));
  if (hasAsked && (yield* select(sinceLastPoll)) > DELTA_CHANGES_DELAY.TIMEOUT) shortPauses.current = WHILE_WAKING;
  const [pause = DELTA_CHANGES_DELAY.TIMEOUT, ...later] = shortPauses.current;
  shortPauses.current = later;
  return pause;
}

function* waitForDeltaChanges() {
  let pause = yield* takeFirstPause();
  for (; yield* select(isFeedWithinReach); pause = DELTA_CHANGES_DELAY.TIMEOUT) {
    yield* delay(pause);
    const mayAsk = !isTaskRunning(polling) && (yield* select(isDeltaChangesActive));
    if (mayAsk && !(yield* select(isBusy))) return yield* initChanges();
  }
}

/** A running wait is left alone, or it could put the poll off for ever. */
function* startWaiting() {
  if (!isTaskRunning(waiting)) waiting = yield* spawn(guarded(waitForDeltaChanges));
}

function* waitAfterArrival() {
  do yield* delay(AFTER_ARRIVAL);
  while (isTaskRunning(polling) || (yield* select(isEngaged)));
}

/** What the person has just photographed, uploaded, or copied with a drive is looked for at once. */
function* lookForArrivals() {
  yield* waitAfterArrival();
  yield* initChanges();
}

/** A backup of many photos would otherwise seem to stand still, and then fill the lists all at once. */
function* followBackup() {
  const stored = eventChannel<string>((emit) => transfers.on('BackupStored', emit), buffers.sliding(1));
  while (true) {
    const deviceId = yield* take(stored);
    yield* waitAfterArrival();
    if (deviceId === (yield* select(selectors.getCurrentDeviceID))) yield* initChanges();
  }
}

const told = carrying<unknown, RequestMeta | undefined>;

/** Whether the phone has a network, if the action is a report on that. */
function reportsNetwork({ payload, meta }: { readonly payload: unknown; readonly meta?: RequestMeta }) {
  if (meta?.activity !== NETWORK.CONNECTIVITY_CHANGED) return undefined;
  return (payload as { readonly type?: string }).type?.toLowerCase() !== CONNECTION.NONE_CONNECTION;
}

const needsStop = told(
  [SETTINGS.APP_STATE_CHANGED, SESSION.LOGOUT, SETTINGS.DEVICE_SWITCHED, REQUEST.SUCCEEDED],
  (action) => {
    if (action.type === REQUEST.SUCCEEDED) return reportsNetwork(action) === false;
    return action.type !== SETTINGS.APP_STATE_CHANGED || action.payload !== 'active';
  },
);

const isReply = ({ meta }: { readonly meta?: RequestMeta }) => meta?.activity === POLLING.activity;

/** After a stop that has left the feed within reach. */
const resumes = told(
  [REQUEST.SUCCEEDED, UI.DEVICE_SWITCHED],
  (action) => action.type === UI.DEVICE_SWITCHED || !!reportsNetwork(action),
);

const watchForDeltaChangesNeedStop = every(needsStop, function* stopDeltaChangesWrapper() {
  yield* cancel([waiting, polling].flatMap((task) => task ?? []));
});

/** The period counts from the last reply. */
const watchForDeltaChangesReply = every(told([REQUEST.SUCCEEDED, REQUEST.ERRORED], isReply), function* ({ payload }) {
  if (messageOf(payload) !== NO_REPLY) shortPauses.forget();
  if (waiting) yield* cancel(waiting);
  yield* startWaiting();
});

const watchForDeltaChangesWillBeReceived = every(resumes, startWaiting);

/** Lists, pings and checks of many kinds tell that the box is back, so the wait goes by what they have changed. */
function* watchForFeedWithinReach() {
  let wasWithinReach = false;
  while (true) {
    yield* take('*');
    const isWithinReach = yield* select(isFeedWithinReach);
    if (isWithinReach && !wasWithinReach) yield* startWaiting();
    wasWithinReach = isWithinReach;
  }
}

export const changesWatchers = [
  watchForDeltaChangesNeedStop,
  watchForDeltaChangesReply,
  watchForDeltaChangesWillBeReceived,
  watchForFeedWithinReach,
  followBackup,
  latest(filesUploaded, untilReset(lookForArrivals)),
  latest(copyEnded, untilReset(lookForArrivals)),
  ...listsWatchers,
];
