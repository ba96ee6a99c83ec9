import { call, fork, put, select, take } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { LOGGED_OUT } from '@/config/constants';
import { tabs } from '@/platform/tabs';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { writeLegacySlices } from '@/store/persistence/storedSlices';
import { getSessionId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, everyEvent, guarded, latest } from '@/store/workflows/watch';
import { runSequence, type Sequence } from './steps';

/** `clientUnRegister` ends with the action that clears the store, while the later steps are already under way. */
const LOGOUT: Sequence = [
  'onCancelUploads',
  'toggleCameraRollBackup',
  'clientUnRegister',
  'toggleOneSignal',
  'removeExternalUserId',
  'clearPasscode',
  'clearTouchIdState',
  'clearPassCodeVerifyPageThrottle',
  'cancelRootFolderTasks',
  'removeUserName',
  'endCastSession',
];

/**
 * While the cloud is waited for, the session is still there, and a sign-in that is under way starts these again. The
 * transfer engine would even keep what it is told meanwhile, such as to back up, for the next person.
 */
const ONCE_MORE: Sequence = ['removeExternalUserId', 'removeUserName', 'cleanConfigHVTransferManager'];

function* onLogout() {
  yield* fork(runSequence, LOGOUT, { isAttached: true });
  yield* take(SESSION.LOGOUT_CLEAR_STATE);
  yield* runSequence(ONCE_MORE);
}

export const watchLogout = latest(SESSION.LOGOUT, onLogout);

/** The record is written first and at once: whoever signs out and closes the app must not come back signed in. */
function* onLogoutClearStateDispatched() {
  const cleared = yield* select((state: RootState) => state);
  yield* call(() => store.persistor.flush());
  yield* call(writeLegacySlices, cleared);
}

export const watchLogoutClearState = every(SESSION.LOGOUT_CLEAR_STATE, onLogoutClearStateDispatched);

/** Only this tab's state is cleared: what is stored has been seen to by the other tab, or belongs to its session. */
function* leaveOvertakenSession() {
  if ((yield* select(getSessionId)) === LOGGED_OUT) return;
  if (yield* call(() => store.persistor.isOvertaken())) yield* put(session.onLogoutClearState());
}

/** A sign-out in another tab ends the session here too, also one that came while this tab was starting. */
export function* watchOtherTabs() {
  yield* everyEvent(tabs.onSessionChange, leaveOvertakenSession)();
  yield* guarded(leaveOvertakenSession)();
}

/** The pictures of one box or person are not to be met again by the next. */
export const watchPicturesOutdated = every([SESSION.LOGOUT_CLEAR_STATE, SETTINGS.DEVICE_SWITCHED], function* () {
  yield* call(clearPictures);
});
