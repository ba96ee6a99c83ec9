import { call, put } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/clearPictures';
import { removeUserName } from '@/storage/person';
import { session } from '@/store/actions/app/session';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, latest } from '@/store/workflows/watch';

export const watchLogout = latest(SESSION.LOGOUT, function* () {
  yield* call(removeUserName);
  yield* put(session.onLogoutClearState());
});

/** The pictures of one box or person are not to be met again by the next. */
export const watchPicturesOutdated = every([SESSION.LOGOUT_CLEAR_STATE, SETTINGS.DEVICE_SWITCHED], function* () {
  yield* call(clearPictures);
});
