// Restarts the box or switches it off, and follows it until it is back or gone.
import type { Task } from 'redux-saga';
import { delay, fork, put, select, spawn, take } from 'typed-redux-saga';
import {
  LOCALYTICS_EVENT_TYPE as EVENT,
  REBOOT_TIME_LIMIT,
  TIMEOUT_FOR_PING_DEVICE_ZEPH_OVER_PROXY,
} from '@/config/constants';
import { getDeviceUri } from '@/net/binder';
import {
  getDeviceInfo,
  performUpdateDeviceStatus,
  pingDeviceOverProxy,
  shutDownZephFromTroubleshooting,
} from '@/net/endpoints/deviceState';
import { statusOf } from '@/net/http';
import { isSilence, UNAVAILABLE } from '@/net/http/errors';
import { isRecent } from '@/platform/clock';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { settingsActions as settings } from '@/store/actions/app/settings';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { when } from '@/store/match';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getIsBoxAtWork,
  getIsDeviceMigrating,
  getIsDeviceRebooting,
  getIsDeviceShuttingDown,
  getIsOnline,
  getRebootTimedOut,
  getRebootTimeStamp,
  getSelectedDeviceConnectionStatus,
  getSelectedDeviceProxyUrl,
  getToken,
  getUserId,
  LONGEST_RESTART,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PowerChange } from '@/store/state/box/devices';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { first, guarded, latest, throttled, untilReset } from '@/store/workflows/watch';
import { checkCurrentDeviceOffline, updateDevices } from '../connection/deviceList';

// In milliseconds.
const POLL = { usual: 2_000, connected: 60_000, disconnected: 10_000, shuttingDown: 15_000, fallenSilent: 5_000 };
const REBOOTED_SHOWN = 6_000;
const TIME_TO_SHUT_DOWN = 17_000;
const PING_PAUSE = 7_000;

const EVENTS = { reboot: EVENT.notification_reboot_initiated, shutdown: EVENT.notification_shutdown_initiated };

/** How to reach the box: by the way in use, or by the relay while none is chosen. */
export const getBoxAccess = (state: RootState) => ({
  base: getDeviceUri(state) || '',
  token: getToken(state) ?? '',
});

function* updateDeviceStatus({ payload: change }: { readonly payload: PowerChange }) {
  const { base, token } = yield* select(getBoxAccess);
  const activity = SETTINGS.UPDATE_DEVICE_STATUS;
  yield* fork(localyticsTagEvent, EVENTS[change]);
  yield* requestSequence([performUpdateDeviceStatus, base, token, new Date().toISOString(), change, activity], {
    activity,
    path: change,
  });
}

/** What is known before the box is asked. Its answer is judged by this. */
const getSituation = (state: RootState) => ({
  userId: getUserId(state),
  isRebooting: getIsDeviceRebooting(state),
  rebootingSince: getRebootTimeStamp(state),
  isShuttingDown: getIsDeviceShuttingDown(state),
  hasTimedOut: getRebootTimedOut(state),
  isOnline: getIsOnline(state),
  isCloudConnected: getSelectedDeviceConnectionStatus(state),
  isMigrating: getIsDeviceMigrating(state),
});

type Situation = ReturnType<typeof getSituation>;

function intervalOf({ isOnline, isMigrating, isCloudConnected, hasTimedOut }: Situation) {
  // It may never come back from its restart.
  const isLost = hasTimedOut && !isCloudConnected;
  if (isOnline && !isMigrating && !isLost) return POLL.usual;
  return isCloudConnected ? POLL.connected : POLL.disconnected;
}

/** When this phone has first heard of the restart, or last that the box is at work after it, since the app started. */
let heardAt = 0;

/** The box tells the time by the clock of whoever restarts it, which may be far from this phone's. */
const beginningOf = (since: number) => (heardAt && Math.abs(heardAt - since) > REBOOT_TIME_LIMIT ? heardAt : since);

/** Without a network nobody knows how the box fares. */
const isOverdue = ({ isRebooting, rebootingSince, hasTimedOut, isOnline }: Situation, limit = REBOOT_TIME_LIMIT) =>
  isRebooting && !hasTimedOut && isOnline && Date.now() - beginningOf(rebootingSince) > limit;

/** A phone that has just woken up misses answers of a box that is back, and nobody is to unplug that one. */
const SILENCES_BORNE = 3;
/** Since the restart should have been over. */
let silences = 0;

/** It has come up, and is at work on its database for however long. It may restart once more at the end of that. */
function* onWorkAfterRestart(situation: Situation) {
  silences = 0;
  heardAt = Date.now();
  // Its next restart may take as long as the first. While the database is repaired, the page tells when that has begun.
  if (situation.isMigrating) yield* put(settings.onDeviceRebootDate(heardAt));
  return intervalOf(situation);
}

function* onSilentShutDown({ isCloudConnected }: Situation) {
  yield* checkCurrentDeviceOffline();
  if (isCloudConnected) return POLL.fallenSilent;
  yield* put(settings.onDeviceShuttingDown(false));
}

/** The box answers nothing, or refuses. */
function* onSilence(situation: Situation, status?: number) {
  const { isRebooting, isShuttingDown, isCloudConnected } = situation;
  // A box that is at work on its database says so in this very answer.
  const isAtWork = status === UNAVAILABLE && (yield* select(getIsBoxAtWork));
  if (isRebooting && isAtWork && isCloudConnected !== false) return yield* onWorkAfterRestart(situation);

  // A box that hangs in its restart answers nothing. A token that ran out overnight is refused, and tells nothing of it.
  const mayHang = isOverdue(situation, LONGEST_RESTART) && status !== 401;
  silences = mayHang ? silences + 1 : 0;
  if (silences > SILENCES_BORNE) yield* put(settings.onDeviceIsRebootingTimedOut(true));

  if (isShuttingDown) return yield* onSilentShutDown(situation);
  const isOff = status === UNAVAILABLE && !isRebooting && !isAtWork;
  return isOff ? undefined : intervalOf(situation);
}

function* onRebooting(situation: Situation, since: number) {
  if (!situation.isRebooting) {
    heardAt = Date.now();
    yield* put(settings.onDeviceIsRebooting(true, { userId: situation.userId }));
    yield* put(settings.onDeviceRebootDate(since || Date.now()));
  } else if (isOverdue(situation)) yield* put(settings.onDeviceIsRebootingTimedOut(true));
  return intervalOf(situation);
}

/** Whoever has restarted the box last night and opens the app in the morning wants their photos, and no news of that. */
const NEWS_FOR = 3_600_000;

function* onRunning({ isRebooting, rebootingSince, isShuttingDown, userId }: Situation) {
  silences = 0;
  if (isRebooting) {
    yield* fork(localyticsTagEvent, EVENT.notification_reboot_status);
    yield* put(settings.onDeviceIsRebooted(true));
    yield* put(settings.onDeviceIsRebootingTimedOut(false));
    if (Date.now() - beginningOf(rebootingSince) < NEWS_FOR) yield* delay(REBOOTED_SHOWN);
    yield* put(settings.onDeviceIsRebooting(false, { userId }));
    yield* put(settings.onDeviceIsRebooted(false));
    yield* updateDevices();
  }
  if (isShuttingDown) yield* put(settings.onDeviceShuttingDown(false));
}

/** Asks the box whether it runs. */
export function* readBootState() {
  const { base, token } = yield* select(getBoxAccess);
  const activity = SETTINGS.PING_DEVICE_STATUS;
  const path = 'getDeviceState';
  return yield* requestSequence([getDeviceInfo, base, token, `${activity}_${path}`], { activity, path });
}

/** Asks the box once. The result is the pause before it is asked again, or nothing when there is no need to. */
function* pollBootState() {
  const situation = yield* select(getSituation);
  if (!situation.userId) return;
  const answer = yield* readBootState();
  if (wasCancelled(answer)) return;
  if (hasErrored(answer)) return yield* onSilence(situation, statusOf(answer.payload));

  const boot = answer.payload?.boot;
  if (!boot) return yield* onSilence(situation);
  const since = Date.parse(boot.time ?? '') || 0;
  if (boot.type === 'reboot') return yield* onRebooting(situation, since);
  if (boot.type === 'shutdown') {
    yield* put(settings.onDeviceShuttingDown(true));
    yield* put(settings.onDeviceRebootDate(since));
    return POLL.shuttingDown;
  }
  if (boot.type === 'none') yield* onRunning(situation);
}

function* followBootState() {
  const begun = Date.now();
  for (let pause = yield* pollBootState(); pause; pause = yield* pollBootState()) {
    const { isRebooting, isShuttingDown } = yield* select(getSituation);
    // One that has only refused for as long as a restart takes is in some other trouble.
    const isRefusing = !isRebooting && !isShuttingDown && !isRecent(begun, REBOOT_TIME_LIMIT);
    yield* delay(isRefusing ? POLL.connected : pause);
  }
}

let poll: Task | undefined;

/** Every list of boxes asks for this, so a poll that is under way is left to go on. */
export function* pingDeviceReboot() {
  if (!poll?.isRunning()) poll = yield* spawn(guarded(followBootState));
}

/** A start follows only a box that can be reached, and this one may never have come back from its restart. */
function* followLostBox() {
  if (yield* select(getIsDeviceRebooting)) yield* pingDeviceReboot();
}

function* restartPoll() {
  poll?.cancel();
  yield* pingDeviceReboot();
}

/** In the past, so that a box whose clock is wrong goes off at once all the same. */
const AT_ONCE = new Date(0).toISOString();

/** Fails when the box may run on, and must not be unplugged. */
async function shutDown(base: string, relay: string, token: string, activity: string) {
  // A box that has left its address at home has heard nothing there.
  for (const address of new Set([base, relay])) {
    try {
      return await shutDownZephFromTroubleshooting(address, token, AT_ONCE, 'shutdown', activity);
    } catch (failure) {
      if (!isSilence(failure)) throw failure;
    }
  }
  const isOff = await getDeviceInfo(relay, token, activity).then(
    ({ boot }) => boot?.type !== 'none',
    // A box that upgrades itself says so, too, and must keep its power.
    (failure) => statusOf(failure) === UNAVAILABLE && !getIsBoxAtWork(store.getState()),
  );
  if (!isOff) throw new Error('The box may not have heard that it is to shut down');
}

function* troubleshootingShutDownDeviceStart() {
  const { base, token } = yield* select(getBoxAccess);
  const relay = (yield* select(getSelectedDeviceProxyUrl)) || base;
  const activity = SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE;
  yield* put(settings.onDeviceShuttingDown(true));
  const meta = { activity, path: 'shutDownDevice' };
  if (hasSucceeded(yield* requestSequence([shutDown, base, relay, token, activity], meta))) {
    yield* delay(TIME_TO_SHUT_DOWN);
    yield* put(settings.onTroubleshootingDeviceTurnedOff());
  }
  yield* put(settings.onDeviceShuttingDown(false));
}

/** Waits for a box that was switched on again to answer over the relay. */
function* pingZeph() {
  const activity = SETTINGS.TROUBLESHOOTING_PING_ZEPH_START;
  const start = Date.now();
  while (Date.now() - start <= TIMEOUT_FOR_PING_DEVICE_ZEPH_OVER_PROXY) {
    const relay = (yield* select(getSelectedDeviceProxyUrl)) ?? '';
    const token = yield* select(getToken);
    if (!token) return;
    const ping = yield* requestSequence([pingDeviceOverProxy, relay, token, activity], {
      activity,
      path: 'pingDeviceSuccess',
    });
    if (wasCancelled(ping)) return;
    if (hasSucceeded(ping) && ping.payload?.id) {
      yield* put(settings.onTroubleShootingPingZephSuccess(true));
      yield* put(settings.onUpdateDeviceDetailedSettings());
      yield* delay(PING_PAUSE);
      yield* put(settings.onTroubleShootingComplete());
      return;
    }
    yield* delay(PING_PAUSE);
  }
  yield* put(settings.onTroubleShootingTimeout());
}

/** The box has agreed, or has said nothing and may be on its way all the same. */
const isPowerChanging = when(
  [REQUEST.SUCCEEDED, REQUEST.ERRORED],
  ({ type, payload, meta }) =>
    meta?.activity === SETTINGS.UPDATE_DEVICE_STATUS &&
    meta.path !== 'factoryReset' &&
    (type === REQUEST.SUCCEEDED || isSilence(payload)),
);

function* showDeviceMigratingErrorToast() {
  yield* put(session.onDeviceMigratingError(true));
}

/** What the worker itself tells has a payload, so it never starts itself. */
const watchDeviceMigratingError = throttled(
  10_000,
  when(SESSION.DEVICE_MIGRATING_ERROR, ({ payload }) => !payload),
  showDeviceMigratingErrorToast,
);

/** A box at work may restart, and then answers nowhere. Each word of it begins this anew; silent for long, it is off. */
function* followWork() {
  // In steps: nobody has listened while the app was away.
  for (let waited = 0; waited < LONGEST_RESTART; waited += POLL.connected) {
    yield* delay(POLL.connected);
    if (!(yield* select(getIsBoxAtWork))) return;
  }
  yield* readBootState();
  yield* put(session.onDeviceFellSilent());
}

/** The registry may learn of it only when the box has settled. */
const VERSION_TOLD = 60_000;

/** By its version the app tells what a box can do, and whether it is to be updated. */
function* readUpgradedBox() {
  while (yield* select(getIsDeviceMigrating)) yield* take('*');
  yield* updateDevices();
  yield* delay(VERSION_TOLD);
  yield* updateDevices();
}

export const powerWatchers = [
  latest([SESSION.DEVICE_MIGRATING_ERROR, SESSION.DB_RECOVERY_ERROR], untilReset(followWork)),
  first(SESSION.DEVICE_MIGRATING_ERROR, untilReset(readUpgradedBox)),
  watchDeviceMigratingError,
  latest(SETTINGS.UPDATE_DEVICE_STATUS, updateDeviceStatus),
  latest(isPowerChanging, restartPoll),
  latest(SESSION.DEVICE_DETECTED_OFFLINE, followLostBox),
  latest(SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE, troubleshootingShutDownDeviceStart),
  latest(SETTINGS.TROUBLESHOOTING_PING_ZEPH_START, pingZeph),
];
