import { call, delay, fork, put, select, spawn } from 'typed-redux-saga';
import { restoreOrRestartUploads } from '@/features/uploads/queue/starting';
import { getEULAAgreement } from '@/storage/person';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { eula } from '@/store/actions/app/agreements';
import { getRefreshToken } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { REHYDRATE } from '@/store/types/app/session';
import { guarded } from '@/store/workflows/watch';
import { restoreLanguage } from '../language/restoreLanguage';
import { finishSignOut } from '../session/logout';
import { continueSession } from '../session/signIn';
import { watchers } from '../watchers';
import { checkPassTouchAvailability, unlockWithoutPasscode } from './checks';

/** What the splash takes to greet; the stored state is normally back long before. */
const GREETING = 1500;

function* continueStartupFlow() {
  const signIn = yield* fork(continueSession);
  if (yield* select(getRefreshToken)) yield* restoreOrRestartUploads(signIn);
}

/**
 * Starts every watcher, then says that the start-up state is complete. The signal waits until the stored slices are
 * back, however long that takes.
 */
export function* root() {
  yield* call(restoreLanguage);
  const agreed = yield* call(getEULAAgreement);
  yield* delay(GREETING);
  yield* call(() => store.persistor.restored);
  // After the restore, which may bring back a state from before the person agreed.
  if (agreed) yield* put(eula.onLicenseAgree(agreed));
  yield* guarded(finishSignOut)();
  yield* guarded(unlockWithoutPasscode)();
  yield* guarded(checkPassTouchAvailability)();
  for (const watcher of watchers) yield* spawn(watcher);
  yield* put(action(REHYDRATE.DONE, yield* select((state: RootState) => state)));
  yield* delay(50);
  yield* spawn(guarded(continueStartupFlow));
}
