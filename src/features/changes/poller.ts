// Asks the box what has changed, for as long as the app is in front. Every answer starts the wait for the next question.
import { buffers, eventChannel, type Task } from 'redux-saga';
import { cancel, delay, select, spawn, take } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { CONNECTION, DELTA_CHANGES_DELAY, DELTA_CHANGES_DELAY_30S, LOGGED_OUT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { deletedByPerson } from '@/features/files/workflows/deletion';
import { filesUploaded } from '@/features/uploads/queue/state';
import { copyEnded } from '@/features/usb/state';
import { CHANGES_PER_PAGE } from '@/net/endpoints/content/files';
import { messageOf, NO_REPLY } from '@/net/http/errors';
import { getAppState } from '@/platform/app-state';
import type { Connection } from '@/platform/network-info/types';
import { transfers } from '@/platform/transfers';
import { anyOf, when } from '@/store/match';
import { memory } from '@/store/memory';
import { connectivityChanged, errored, succeeded } from '@/store/requests/outcomes';
import { getCurrentScene } from '@/store/scenes';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { every, guarded, isTaskRunning, latest, untilReset } from '@/store/workflows/watch';
import { listsWatchers } from './lists';
import { mustHoldStill, readPage } from './reading';
import { POLLING } from './state';

const sinceLastPoll = (state: RootState) => Date.now() - (selectors.getDeltaChangesLastUpdate(state) ?? 0);

/** The box is there to be asked, and somebody is there to see the answer. */
function isFeedWithinReach(state: RootState) {
  const isReachable = !!selectors.getSelectedDeviceConnectionStatus(state) && !selectors.getIsDeviceRebooting(state);
  // Where the phone has started the app by itself, nothing has told the store that nobody is there.
  const isInFront = selectors.getCurrentAppState(state) === 'active' && getAppState() !== 'background';
  const isInUse = isInFront && selectors.getSessionId(state) !== LOGGED_OUT;
  // A box that has yet to let the person in refuses each question.
  return isReachable && isInUse && selectors.hasApprovedDevice(state) && selectors.isChangesAPIAvailable(state);
}

/** After this long without a question, one is asked even where it seems to be of no use. */
const OVERDUE = 120_000;

function isDeltaChangesActive(state: RootState) {
  if (!isFeedWithinReach(state)) return false;
  if (sinceLastPoll(state) > OVERDUE) return true;
  const isSettingUp = getCurrentScene() === sceneKeys.zephSoftApOnboarding;
  return !!selectors.getIsOnline(state) && !isSettingUp && !selectors.getCirrovaExtensionWasOpen(state);
}

const BUSY_SCENES: readonly string[] = [sceneKeys.zephSoftApOnboarding, sceneKeys.uploadDeviceLogs];

/** News would have to wait. */
const isEngaged = (state: RootState) => mustHoldStill(state) || BUSY_SCENES.includes(getCurrentScene());

/** How long lists that are being loaded go first. */
const PATIENCE = 3 * DELTA_CHANGES_DELAY_30S;
/** Timers fire a little early or late. */
const SLACK = isAndroid ? 1500 : 500;

function isBusy(state: RootState) {
  const isLoading = selectors.getAutoUpdateContentRequestsCount(state) > 0 && sinceLastPoll(state) + SLACK < PATIENCE;
  const givesWay = isLoading && !!selectors.getDeltaChangesToken(state);
  return givesWay || isEngaged(state);
}

/**
 * A backup or an import that went on overnight has thousands to tell, and what is newest comes last. An album comes with 50
 * of its photos, so more at a time could be too large a reply.
 */
const CHANGES_OF_BURST = 100;

/** A burst of changes is read to its end, as a wait after every page would spread it over many minutes. */
function* poll() {
  let most = (yield* readPage(CHANGES_PER_PAGE)) && CHANGES_OF_BURST;
  while (most && (yield* select(isDeltaChangesActive))) most = yield* readPage(most);
}

// There is one of each at most. They are no `memory`, because they have to be stopped after a reset, not forgotten.
let waiting: Task | undefined;
let polling: Task | undefined;

/** Polls at once, unless a poll is under way: two would apply their pages out of order. */
export function* initChanges() {
  if (!isTaskRunning(polling) && (yield* select(isDeltaChangesActive))) polling = yield* spawn(guarded(poll));
}

/**
 * In ms, how soon the box is asked after an absence, and again as long as no question gets through: the network of a phone
 * that wakes up may carry nothing for the first seconds.
 */
const WHILE_WAKING: readonly number[] = [2000, 2000, 4000, 8000];
/** What is left of the short pauses after an absence. */
const shortPauses = memory(() => [] as readonly number[]);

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

/** How soon the box is asked after a change of the person's own. It then tells of all that has changed meanwhile. */
const AFTER_CHANGE = 1000;

function* waitAfterChange() {
  do yield* delay(AFTER_CHANGE);
  while (isTaskRunning(polling) || (yield* select(isEngaged)));
}

/**
 * What the person has just photographed, uploaded, or copied with a drive is looked for at once. So is what has gone with a
 * folder that they have deleted: only the box knows all that lay in it.
 */
function* askSoon() {
  yield* waitAfterChange();
  yield* initChanges();
}

/** A backup of many photos would otherwise seem to stand still, and then fill the lists all at once. */
function* followBackup() {
  const stored = eventChannel<string>((emit) => transfers.on('BackupStored', emit), buffers.sliding(1));
  while (true) {
    const deviceId = yield* take(stored);
    yield* waitAfterChange();
    if (deviceId === (yield* select(selectors.getCurrentDeviceID))) yield* initChanges();
  }
}

const hasNetwork = ({ type }: Connection) => type.toLowerCase() !== CONNECTION.NONE_CONNECTION;

const needsStop = anyOf(
  SESSION.LOGOUT,
  SETTINGS.DEVICE_SWITCHED,
  when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload !== 'active'),
  when(connectivityChanged, ({ payload }) => !hasNetwork(payload)),
);

/** After a stop that has left the feed within reach. */
const resumes = anyOf(
  UI.DEVICE_SWITCHED,
  when(connectivityChanged, ({ payload }) => hasNetwork(payload)),
);

const watchForDeltaChangesNeedStop = every(needsStop, function* stopDeltaChangesWrapper() {
  yield* cancel([waiting, polling].flatMap((task) => task ?? []));
});

/** The period counts from the last reply. */
const watchForDeltaChangesReply = every(anyOf(succeeded(POLLING), errored(POLLING)), function* ({ payload }) {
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
  latest(filesUploaded, untilReset(askSoon)),
  latest(copyEnded, untilReset(askSoon)),
  latest(deletedByPerson, untilReset(askSoon)),
  ...listsWatchers,
];
