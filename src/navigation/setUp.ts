// The scenes between signing in and the tabs. The start of the app and every list of boxes decide among them.
import { FULL_ONBOARDING_ENABLED, IS_CRH, IS_PVO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { hasApprovedDevice } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { type FinishedFtueState, finishedFtue as nobody } from '@/store/state/app/engagements';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { BACKUP } from '@/store/types/content/uploads';
import { isOpen, navToScene, popTo, reset } from './nav';

/** Where a box is being set up or waited for. */
export const SETUP_SCENES: readonly SceneKey[] = [
  sceneKeys.enterDeviceCode,
  sceneKeys.zephOnBoarding,
  sceneKeys.soreloOnBoarding,
  sceneKeys.attachmentStatus,
  sceneKeys.secondaryUserDenied,
  sceneKeys.zephSoftApOnboarding,
  // The checks of a box that is offline.
  sceneKeys.troubleShootingSteps1,
  sceneKeys.troubleShootingSteps2,
  sceneKeys.troubleShootingSteps3,
];

/** What is known of a set-up counts only while one of its scenes is open. */
export const isSettingUp = () => [...SETUP_SCENES, sceneKeys.productImprovement].some(isOpen);

const ON_THE_WAY_IN: readonly SceneKey[] = [
  sceneKeys.addUserNameA0,
  sceneKeys.ftue,
  // The move to a box that has just been set up.
  sceneKeys.multiDeviceSwitchSpinner,
];

/** They set up a box, wait for it, or are asked something, and have not come to their photos yet. */
export const isOnTheWayIn = () => isSettingUp() || ON_THE_WAY_IN.some(isOpen);

/** Whether a notification, a link, a new window or advice of the app may open another page, and so end their way into it. */
export const mayBeLedAway = (state: RootState) => hasApprovedDevice(state) && !isOnTheWayIn();

/** Where somebody without a box goes. */
export function openDeviceSetUp() {
  if (IS_PVO) navToScene(sceneKeys.pvoNoConnectedDevice);
  else if (!FULL_ONBOARDING_ENABLED) navToScene(sceneKeys.enterDeviceCode);
  else if (IS_CRH) navToScene(sceneKeys.soreloOnBoarding, { showHelpAtStart: true });
  else navToScene(sceneKeys.zephOnBoarding);
}

/** Leads from the set-up of a box that is attached now to the question that follows. */
export function finishDeviceSetUp() {
  reset(sceneKeys.lightbox);
  navToScene(sceneKeys.productImprovement);
}

/** Leads from the set-up of a further box back to where it was begun, or into the app. */
export function leaveDeviceSetUp() {
  if (isOpen('settings')) popTo('settings');
  else navToScene('activity');
}

/** Who has gone through the first run on this phone. */
export const finishedFtue = reducer<FinishedFtueState>(
  nobody,
  on(
    when(ONBOARDING.FTUE_FINISHED, ({ payload }) => !!payload),
    (state, { payload = '' }) => ({ ...state, [payload]: true }),
  ),
  on([BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS, BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS_DISMISSED], (state) => ({
    ...state,
    abAndroidAlertCounter: (state.abAndroidAlertCounter ?? 0) + 1,
  })),
  on(ONBOARDING.FTUE_CLEAR_FOR_USER, (state, { payload = '' }) => {
    const { [payload]: mark, ...others } = state;
    return mark ? (others as FinishedFtueState) : state;
  }),
);
