import { call, put, select } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/clearPictures';
import { LOGGED_OUT } from '@/config/constants';
import { clearAsyncStorageLogs } from '@/net/logs/storedLogs';
import { tabs } from '@/platform/tabs';
import { removeUserName } from '@/storage/person';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { getSessionId } from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, everyEvent, guarded, latest } from '@/store/workflows/watch';

export const watchLogout = latest(SESSION.LOGOUT, function* () {
  yield* call(removeUserName);
  yield* call(clearAsyncStorageLogs);
  yield* put(session.onLogoutClearState());
});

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
