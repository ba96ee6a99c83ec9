import { all, call, delay, put, race, select, spawn, take } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { LOGGED_OUT } from '@/config/constants';
import { unlock } from '@/navigation/nav';
import { clearPassCodeVerifyPageThrottle } from '@/navigation/passcodeLock';
import { clearLogs } from '@/net/logs/queue';
import { tabs } from '@/platform/tabs';
import { transfers } from '@/platform/transfers';
import { type EndedSession, getEndedSession, keepEndedSession } from '@/storage/endedSession';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { writeLegacySlices } from '@/store/persistence/storedSlices';
import { signedIn } from '@/store/requests/outcomes';
import {
  getClientId,
  getIsSigningOut,
  getPassCodeSet,
  getRefreshToken,
  getSessionId,
  getToken,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { accepts, every, everyEvent, first, guarded } from '@/store/workflows/watch';
import { clientUnRegister, PATIENCE } from './clientUnRegister';
import { runSequence, type Sequence } from './steps';

/** Begun at once and side by side, while the cloud is still waited for. */
const LOGOUT: Sequence = [
  'toggleOneSignal',
  'removeExternalUserId',
  'emptyTray',
  'clearTouchIdState',
  'cancelRootFolderTasks',
  'removeUserName',
  'endCastSession',
];

/** Unfinished uploads are cancelled first, and then removed from their boxes while the token is still there. */
function* endTransfers() {
  yield* runSequence(['onCancelUploads', 'toggleCameraRollBackup']);
  yield* call(transfers.logout);
}

/**
 * While the cloud is waited for, the session is still there, and a sign-in that is under way starts these again. The
 * transfer engine would even keep what it is told meanwhile, such as to back up, for the next person.
 */
const ONCE_MORE: Sequence = ['removeExternalUserId', 'removeUserName', 'cleanConfigHVTransferManager'];

/** Whether the phone has taken it. From one without room the record is removed, which is just as good. */
const flush = () =>
  store.persistor.flush().then(
    () => true,
    () => false,
  );

const FLUSH_PAUSE = 5000;

function* untilStored() {
  while (!(yield* call(flush))) yield* delay(FLUSH_PAUSE);
}

/** Who signs out and closes the app must not come back signed in, so the record says it before anything has ended. */
function* storeEnd(ended: EndedSession) {
  yield* call(keepEndedSession, ended);
  // A start that still found the session, but no passcode, would let anybody in. The next person begins without one.
  yield* race([call(untilStored), take(accepts(signedIn))]);
  if (yield* call(store.persistor.isOvertaken)) {
    // What is stored is not this session's, and keeps its passcode until another takes its place.
    yield* take(accepts(signedIn));
    yield* call(untilStored);
  }
  yield* runSequence(['clearPasscode']);
  // The landing page may have found the code before. The app then locks when it is left, also for the sign-in page, and
  // the lock would keep the next person out.
  if ((yield* select(getIsSigningOut)) || !(yield* select(getPassCodeSet))) return;
  yield* put(settingsActions.onPassCodeRemove());
  unlock();
  clearPassCodeVerifyPageThrottle();
}

const getEnded = (state: RootState): EndedSession => ({
  clientId: getClientId(state),
  idToken: getToken(state),
  refreshToken: getRefreshToken(state),
});

function* onLogout() {
  const ended = yield* select(getEnded);
  yield* spawn(guarded(storeEnd), ended);
  yield* spawn(runSequence, LOGOUT);
  const left = all([call(clientUnRegister, ended), race([call(guarded(endTransfers)), delay(PATIENCE)])]);
  // Another tab may be done with the same session first.
  const { isOver } = yield* race({ left, isOver: take(SESSION.LOGOUT_CLEAR_STATE) });
  if (!isOver) yield* put(session.onLogoutClearState());
  yield* runSequence(ONCE_MORE);
}

/** One sign-out at a time. Were another to begin it anew, a refused call of the first could keep it from ever ending. */
export const watchLogout = first(SESSION.LOGOUT, onLogout);

/** Makes up for what the end of the app has cut short. Nobody waits for it, as the stored session was gone already. */
export function* finishSignOut() {
  // What is on this phone now may be the next person's.
  if ((yield* select(getToken)) || (yield* call(store.persistor.isOvertaken))) return;
  // The passcode would lock the next person out. Each may be left although the cloud has long answered.
  yield* runSequence(['clearPasscode', 'clearPictures', 'removeCopies']);
  const ended = yield* call(getEndedSession);
  if (!ended) return;
  yield* runSequence(['clearTouchIdState', 'removeUserName']);
  // Before anybody can sign in, under whose consent these records would leave the phone.
  yield* call(clearLogs);
  yield* spawn(clientUnRegister, ended);
}

function* onLogoutClearStateDispatched() {
  const cleared = yield* select((state: RootState) => state);
  yield* call(flush);
  yield* call(writeLegacySlices, cleared);
}

export const watchLogoutClearState = every(SESSION.LOGOUT_CLEAR_STATE, onLogoutClearStateDispatched);

/** Only this tab's state is cleared: what is stored has been seen to by the other tab, or belongs to its session. */
function* leaveOvertakenSession() {
  if ((yield* select(getSessionId)) === LOGGED_OUT) return;
  if (yield* call(store.persistor.isOvertaken)) yield* put(session.onLogoutClearState());
}

/** A sign-out in another tab ends the session here too, also one that came while this tab was starting. */
export function* watchOtherTabs() {
  yield* everyEvent(tabs.onSessionChange, leaveOvertakenSession)();
  yield* guarded(leaveOvertakenSession)();
}

/** The pictures of one person are not to be met again by the next. */
export const watchPicturesOutdated = every(SESSION.LOGOUT_CLEAR_STATE, function* () {
  yield* call(clearPictures);
});
