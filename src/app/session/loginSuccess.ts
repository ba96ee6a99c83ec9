import { call, put, select } from 'typed-redux-saga';
import { pullNewestMedia } from '@/features/timeline/workflows';
import { settingsActions } from '@/store/actions/settings';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentDeviceObject } from '@/store/selectors';
import { throttled } from '@/store/workflows/watch';

/** Starts the services of a signed-in person once their box can be reached. */
export const watchLoginSuccess = throttled(250, succeeded({ path: 'devices' }), function* () {
  const { attachedStatus, cloudConnected } = yield* select(getCurrentDeviceObject);
  if (attachedStatus !== 'APPROVED' || !cloudConnected) return;
  yield* put(settingsActions.onAppLaunched());
  yield* call(pullNewestMedia);
});
