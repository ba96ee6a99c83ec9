import { call, delay } from 'typed-redux-saga';
import { store } from '@/store/access';
import { succeeded } from '@/store/requests/outcomes';
import { SESSION, SETTINGS } from '@/store/types/session';
import { latest, type Workflow } from '@/store/workflows/watch';

/** What must not be lost when the app ends right afterwards is stored without waiting for the next regular write. */
function* forcePersistStore() {
  yield* delay(200);
  yield* call(() => store.persistor.flush());
}

export const watchForcePersist: readonly Workflow[] = [
  latest([SETTINGS.SET_AUTO_DARK_MODE, SESSION.LOGOUT_CLEAR_STATE, SETTINGS.PASSCODE_SET], forcePersistStore),
  latest(succeeded({ path: 'user' }), forcePersistStore),
];
