// When the record of the box, its storage and its people are read again.
import type { Task } from 'redux-saga';
import { cancel, delay, put, select, spawn } from 'typed-redux-saga';
import { IS_PVO } from '@/config/flags';
import { onPipCheckStatus } from '@/features/diagnostics/agreements';
import { outdatePeople } from '@/net/people';
import { isRecent } from '@/platform/clock';
import { settingsActions } from '@/store/actions/app/settings';
import { memory } from '@/store/memory';
import { succeeded } from '@/store/requests/outcomes';
import { getDeviceOwnerAccess, getDeviceUsersSorted } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SETTINGS } from '@/store/types/app/settings';
import { FILES } from '@/store/types/content/files';
import { every, guarded, untilReset } from '@/store/workflows/watch';
import { getDeviceStorageCapacity } from './settings';
import { getUsersByDevice } from './users';

// In milliseconds.
const STAYS_FRESH = 300_000;
const PAGE_ARRIVED = 300;

const lastRefresh = memory((): { readonly startedAt: number; readonly task?: Task } => ({ startedAt: 0 }));

export const resetDeviceAutoUpdateOnLogOut = () => lastRefresh.forget();

/** The owner is always among them, so none at all have not come yet. Nobody else may read them. */
export const getLacksPeople = (state: RootState) =>
  !IS_PVO && getDeviceOwnerAccess(state) && getDeviceUsersSorted(state).length === 0;

const updateDeviceAndUsersTask = untilReset(function* () {
  yield* delay(PAGE_ARRIVED);
  yield* put(settingsActions.onRefreshRequested());
  yield* getDeviceStorageCapacity();
  yield* getUsersByDevice();
  yield* spawn(guarded(onPipCheckStatus));
});

/** A trigger that comes too early leaves the running refresh alone, as no other would take its place. */
function* updateDeviceAndUsers({ type }: { readonly type: string }) {
  const { startedAt, task } = lastRefresh.current;
  const isPulled = type === SETTINGS.UPDATE_DEVICE_DATA;
  const isServed = task?.isRunning() || !(yield* select(getLacksPeople));
  if (!isPulled && isServed && isRecent(startedAt, STAYS_FRESH)) return;
  if (isPulled) outdatePeople();
  if (task) yield* cancel(task);
  lastRefresh.current = { startedAt: Date.now(), task: yield* spawn(guarded(updateDeviceAndUsersTask)) };
}

export const deviceRefreshWatchers = [
  every([SETTINGS.SELECT_DEVICE_ROW, SETTINGS.UPDATE_DEVICE_DATA], updateDeviceAndUsers),
  every(succeeded({ path: 'userApproval' }), updateDeviceAndUsers),
  // Who makes room wants to see how much there is.
  every(FILES.DELETE_SUCCEEDED, function* () {
    lastRefresh.current = { ...lastRefresh.current, startedAt: 0 };
  }),
];
