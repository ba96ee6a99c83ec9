import { call, delay } from 'typed-redux-saga';
import { store } from '@/store/access';
import { succeeded } from '@/store/requests/outcomes';
import { SETTINGS } from '@/store/types/app/settings';
import { latest, type Workflow } from '@/store/workflows/watch';

const flush = () => store.persistor.flush();

/** What must not be lost when the app ends right afterwards is stored without waiting for the next regular write. */
function* forcePersistStore() {
  yield* delay(200);
  yield* call(flush);
}

export const watchForcePersist: readonly Workflow[] = [
  latest([SETTINGS.SET_AUTO_DARK_MODE, SETTINGS.PASSCODE_SET, SETTINGS.PASSCODE_REMOVE], forcePersistStore),
  latest(succeeded({ path: 'user' }), forcePersistStore),
];
