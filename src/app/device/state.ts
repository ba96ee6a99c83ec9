import { when } from '@/store/match';
import { on, type Rule, reducer } from '@/store/reducer';
import { ended, signedIn, started, succeeded } from '@/store/requests/outcomes';
import {
  deviceMigratingProgress as noProgress,
  attachmentStatus as notRefreshing,
  type PowerChange,
  deviceReboot as running,
  userApproval as unanswered,
} from '@/store/state/box/devices';
import { REQUEST } from '@/store/types/app/requests';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ATTACHMENT_STATUS, USER_APPROVAL } from '@/store/types/box/devices';
import { CHANGES } from '@/store/types/content/changes';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';

/** How far a restart or a shut-down of the box has come. */
const deviceReboot = reducer(
  running,
  on(SETTINGS.DEVICE_IS_REBOOTING, (state, { payload, meta }) =>
    payload
      ? { ...state, rebootInProgress: true, userIdStartedReboot: meta?.userId ?? false }
      : { ...state, rebootInProgress: false, userIdStartedReboot: false as const, rebootTimedOut: false },
  ),
  on(SETTINGS.DEVICE_REBOOT_DATE, (state, { payload }) => ({ ...state, rebootTimeStamp: payload })),
  on(SETTINGS.DEVICE_IS_SHUTTING_DOWN, (state, { payload }) => ({
    ...state,
    shuttingDown: payload,
    rebootTimeStamp: payload ? Date.now() : 0,
  })),
  // Whoever signs in may have another box, and their own says itself that it shuts down.
  on(signedIn, (state) => ({ ...state, shuttingDown: false })),
  // Nobody has followed the shut-down since the app was ended, and a box that is off by now is not asked.
  on(REHYDRATE.DONE, (state) => ({ ...state, shuttingDown: false })),
  on(SETTINGS.DEVICE_IS_REBOOTED, (state, { payload }) => ({ ...state, rebootDone: payload })),
  on(SETTINGS.DEVICE_REBOOTING_TIMED_OUT, (state, { payload }) => ({ ...state, rebootTimedOut: payload })),
);

/** What the box was last asked to do. */
const updateDeviceStatus = reducer<PowerChange | false>(
  false,
  on(SETTINGS.UPDATE_DEVICE_STATUS, (_, { payload }) => payload),
);

/** A box that serves its content again has finished migrating or recovering. One that has lost its power is not at it either. */
const onceOver = <State>(initial: State): Rule<State>[] => [
  on(
    [
      FILES.FETCH_FILES_SUCCEEDED,
      MEDIA.GET_MEDIA_SUCCEEDED,
      MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED,
      MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED,
      SESSION.DEVICE_FELL_SILENT,
    ],
    () => initial,
  ),
  on(succeeded({ activity: [CHANGES.GET_DELTA, SETTINGS.PING_DEVICE_STATUS] }), () => initial),
];

const troubleAfter = (type: string) =>
  reducer<boolean>(
    false,
    on(type, () => true),
    ...onceOver(false),
  );

const deviceMigratingProgress = reducer(
  noProgress,
  on(SESSION.DEVICE_MIGRATING_ERROR, (state, { payload }) => {
    const { stepProgress } = (payload ?? {}) as { readonly stepProgress?: unknown };
    const isProgress = stepProgress === null || (typeof stepProgress === 'number' && stepProgress >= 0);
    return isProgress ? { stepProgress } : state;
  }),
  ...onceOver(noProgress),
);

const GATE_REFRESH = { activity: ATTACHMENT_STATUS.REFRESH_STARTED };

/** A second pull cancels the first request, so the start of its own sets the flag again. */
const attachmentStatus = reducer(
  notRefreshing,
  on(ATTACHMENT_STATUS.REFRESH_STARTED, () => ({ isRefreshing: true })),
  on(started(GATE_REFRESH), () => ({ isRefreshing: true })),
  on(ended(GATE_REFRESH), () => notRefreshing),
);

const ANSWERS: readonly unknown[] = [USER_APPROVAL.USER_APPROVED, USER_APPROVAL.USER_REJECTED];

/** An answer is cancelled only by the next one, or by a reset of this slice, so that changes nothing here. */
const userApproval = reducer(
  unanswered,
  on(USER_APPROVAL.USER_APPROVED, (state) => ({ ...state, approveUserRequestStarted: true })),
  on(USER_APPROVAL.USER_REJECTED, (state) => ({ ...state, rejectUserRequestStarted: true })),
  on(
    when([REQUEST.SUCCEEDED, REQUEST.ERRORED], ({ meta }) => ANSWERS.includes(meta?.activity)),
    () => unanswered,
  ),
);

export const deviceSlices = {
  attachmentStatus,
  deviceMigratingProgress,
  deviceReboot,
  isDbRecovering: troubleAfter(SESSION.DB_RECOVERY_ERROR),
  isDeviceMigrating: troubleAfter(SESSION.DEVICE_MIGRATING_ERROR),
  updateDeviceStatus,
  userApproval,
};
