// Follows the box's copy job until it ends, and finds one again that was started earlier.
import type { Task } from 'redux-saga';
import { call, cancel, delay, fork, put, select, take } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { isOpen } from '@/navigation/nav';
import { usbFunctionsSelectors } from '@/net/bound';
import type { CopiesStatus } from '@/net/endpoints/content/usb';
import { sendDeletion } from '@/net/http';
import { getAppState } from '@/platform/app-state';
import { action } from '@/store/actions/action';
import { error } from '@/store/actions/app/diagnostics';
import type { RequestMeta } from '@/store/actions/app/requests';
import { usb } from '@/store/actions/box/usb';
import { notificationRatingCriteriaPayloadGenerator } from '@/store/analytics/bridge';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { when } from '@/store/match';
import { memory } from '@/store/memory';
import { hasSucceeded, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getUsbID, getUsbStatus } from '@/store/selectors';
import { USB } from '@/store/types/box/usb';
import { accepts, every, isTaskRunning, latest, untilReset } from '@/store/workflows/watch';
import { cameOnline, driveAmong, hasEnded, type Volumes, wentOffline } from '../state';
import { isShownAsLost, mayAnswer } from './drive';
import {
  type Followed,
  mayHaveMissedEnd,
  noteFollowed,
  readFollowed,
  watchFollowedEnd,
  withdrawEndOfOther,
} from './followed';

const POLL_PAUSE = 1000;
const TURN_PAUSE = 5000;
/** A long copy is asked for thousands of times. Only a box that is silent for longer than this has been lost. */
const MISSES_ALLOWED = 2;
/** A copy may take days. So many pauses after the dialog has gone the poll ends, and the dialog finds the job again. */
const PAUSES_UNSEEN = 10;
const MSGID = `${USB.STATUS_USB_COPY}_usb`;

/** A box that tells no status has no job any more. */
const isOver = ({ status }: { readonly status?: string | null } = {}) =>
  status === undefined || status === null || hasEnded({ status });

export type Direction = typeof USB.COPY_TO_USB | typeof USB.COPY_FROM_USB;

const usbStatusPollTask = memory<Task | undefined>(() => undefined);
/** The box has not agreed to a copy yet. Whoever opens the dialog again waits for it, and is not offered another. */
export const isCopyStarting = memory(() => false);

/** The last job that the box has told of. A new one has another id. */
const lastJobId = memory<string | undefined>(() => undefined);

function* getJobReader() {
  const getStatus = yield* select(usbFunctionsSelectors.getUSBCopiesStatus);
  return async (): Promise<CopiesStatus> => {
    const job = await getStatus(MSGID);
    if (job.id) lastJobId.current = job.id;
    return job;
  };
}

/** Asks the box, after a start without an answer, for the job that has begun with it. */
export function* getNewJobReader() {
  const readJob = yield* getJobReader();
  const before = lastJobId.current;
  return async () => {
    const job = await readJob();
    return job.id && job.id !== before ? job : undefined;
  };
}

/** A call without request phases. If it fails there is no result, and the dialog hears nothing of it. */
function* readUnseen<Result>(read: () => Promise<Result>) {
  try {
    return (yield* call(read)) as Result;
  } catch (caught) {
    yield* put(error.onCatch(caught));
    return undefined;
  }
}

/** The same for a dialog that waits: if it fails, that tells of a lost connection. */
export function* readDirectly<Result>(read: () => Promise<Result>) {
  const result = yield* readUnseen(read);
  if (result === undefined) yield* put(action(USB.CONNECTION_LOST));
  return result;
}

function* reportStatus(meta: RequestMeta, known?: CopiesStatus) {
  const readJob = known ? async () => known : yield* getJobReader();
  const outcome = yield* requestSequence([readJob], { activity: USB.STATUS_USB_COPY, ...meta });
  return hasSucceeded(outcome) ? outcome.payload : undefined;
}

/** Yields nothing after too many misses: the next read then counts, whatever comes of it. */
function* readPatiently() {
  for (let misses = 0; misses < MISSES_ALLOWED; misses++) {
    try {
      return yield* call(yield* getJobReader());
    } catch {
      yield* delay(POLL_PAUSE);
    }
  }
  return undefined;
}

function* getCopyUSBStatus(path: Direction, known?: CopiesStatus) {
  yield* noteFollowed(known);
  let job = yield* reportStatus({ path }, known ?? (yield* readPatiently()));
  yield* noteFollowed(job);
  let unseen = 0;
  while (!isOver(job)) {
    yield* delay(POLL_PAUSE);
    if (getAppState() === 'background') continue;
    unseen = isOpen('USB') ? 0 : unseen + 1;
    if (unseen > PAUSES_UNSEEN) return;
    job = yield* reportStatus({ path }, yield* readPatiently());
  }
  // Only a job that the box has taken on is followed. One that it no longer lists has ended, and nobody heard how: to
  // offer the copy anew would say that nothing has been copied.
  if (job && !job.status && !job.runningCount) yield* put(action(USB.CONNECTION_LOST));
}

function* cancelGetUsbStatus() {
  if (usbStatusPollTask.current?.isRunning()) yield* cancel(usbStatusPollTask.current);
}

/**
 * Takes the place of the poll that is under way. The caller's run lasts as long as the poll. A job that has been read
 * already is told first: one that has ended the box lists only once.
 */
export function* startPoll(direction: Direction, known?: CopiesStatus) {
  yield* cancelGetUsbStatus();
  usbStatusPollTask.current = yield* fork(getCopyUSBStatus, direction, known);
}

/** The end is told once. A poll that is still under way would ask after it in vain, and it counts if the next answer is lost. */
function* reportOver(earlier: CopiesStatus) {
  if (earlier.status) yield* cancelGetUsbStatus();
  const job = yield* readUnseen<CopiesStatus>(yield* getJobReader());
  return yield* reportStatus({ path: USB.COPY_TO_USB_CHECK, payload: earlier }, job ?? earlier);
}

/** The job as it stands now. One that has ended is told to the store; one that runs is left to the poll. */
function* findJob(read: typeof readDirectly) {
  const known = yield* select(getUsbStatus);
  const job = (hasEnded(known) ? known : yield* read(yield* getJobReader())) as CopiesStatus | undefined;
  return job && isOver(job) ? yield* reportOver(job) : job;
}

/** Whoever has closed the dialog during a slow answer may be in the menu, which a look for the drive would close. */
function* openAnew() {
  if (isOpen('USB')) yield* put(usb.onOpened());
}

/** The open dialog tells of somebody else's copy, and goes on once that has ended. */
function* awaitTurn() {
  while (true) {
    yield* delay(TURN_PAUSE);
    if (!isOpen('USB')) return;
    const job = (yield* select(mayAnswer)) && (yield* readPatiently());
    if (job && !job.runningCount) return yield* openAnew();
  }
}

/** The open dialog tells of a lost connection until the box answers again, which may just be slow while it copies. */
function* awaitAnswer(followed?: Followed) {
  while (true) {
    yield* delay(TURN_PAUSE);
    if (!(yield* select(isShownAsLost))) return;
    const job = (yield* select(mayAnswer)) && (yield* readPatiently());
    if (!job) continue;
    if (job.status && isOver(job)) yield* reportOver(job);
    if (!(yield* mayHaveMissedEnd(job, followed))) yield* openAnew();
    return;
  }
}

function* checkUsbStatus(noPolling = false) {
  if (isCopyStarting.current) return;
  const followed = yield* readFollowed();
  // Nobody waits for the look after a start, and an open dialog may follow a copy that runs well meanwhile.
  const job = yield* findJob(noPolling ? readUnseen : readDirectly);
  if (followed) yield* withdrawEndOfOther(followed, lastJobId.current);
  if (noPolling) return;
  const driveId = yield* select(getUsbID);
  if (driveId && job?.status && !isOver(job))
    return yield* startPoll(job.destid === driveId ? USB.COPY_TO_USB : USB.COPY_FROM_USB);
  yield* put(action(USB.NOTHING_TO_FOLLOW));
  if (!job) yield* awaitAnswer(followed);
  else if (job.runningCount) yield* awaitTurn();
}

function* cancelUsbCopy({ type: activity }: { readonly type: string }) {
  const { copyId } = yield* select(getUsbStatus);
  if (!copyId) return;
  const cancelCopy = yield* select(usbFunctionsSelectors.cancelCopyToUSB);
  yield* requestSequence([() => sendDeletion(() => cancelCopy(copyId, activity))], { activity, copyId });
  // It is the poll that learns of the job's end. Without one the dialog would wait for ever.
  if (!isTaskRunning(usbStatusPollTask.current)) yield* checkUsbStatus();
}

/** The store forgets the job with the network. An open dialog is to find it again, and not to offer another. */
function* awaitNetwork() {
  yield* cancelGetUsbStatus();
  yield* take(accepts(cameOnline));
  if (!hasEnded(yield* select(getUsbStatus))) yield* openAnew();
}

const watchUsbOpened = latest(
  succeeded({ activity: USB.OPENED, path: 'usb' }),
  untilReset(() => checkUsbStatus()),
);
const afterGetUsbData = when(
  succeeded<Volumes>({ activity: USB.OPENED }),
  ({ payload, meta }) => meta.callLocation === 'loginSuccess' && !!driveAmong(payload),
);
const watchCheckUsbStatus = latest(
  afterGetUsbData,
  untilReset(() => checkUsbStatus(true)),
);
const watchNetworkGone = latest(wentOffline, untilReset(awaitNetwork));
const watchUsbBackgrounded = latest(USB.BACKGROUND, cancelGetUsbStatus);
const watchUSBCancel = latest([USB.CANCEL, USB.CANCEL_COPY_TO_USB], untilReset(cancelUsbCopy));
const watchUsbCopyFinished = every(USB.FINISHED_BY_OTHER, () =>
  localyticsTagEvent(
    EVENT.notification_rating_criteria,
    notificationRatingCriteriaPayloadGenerator(false, false, false, true),
  ),
);

export const statusWatchers = [
  watchUsbOpened,
  watchCheckUsbStatus,
  watchFollowedEnd,
  watchNetworkGone,
  watchUsbBackgrounded,
  watchUSBCancel,
  watchUsbCopyFinished,
];
