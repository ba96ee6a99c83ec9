// Where a list of boxes leads. On the ordinary scenes of the app, nowhere.

import { call, delay, put, race, select, spawn, take } from 'typed-redux-saga';
import { LOGGED_OUT } from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { lacksAgreement } from '@/features/diagnostics/agreements';
import { getSceneBeneathLock, isOpen, navToScene } from '@/navigation/nav';
import { pathOf } from '@/navigation/router/sceneTable';
import { isSettingUp, openDeviceSetUp, SETUP_SCENES } from '@/navigation/setUp';
import { logSignIn, logStep } from '@/net/logs/records';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { onBoarding } from '@/store/actions/box/onboarding';
import { isApproved } from '@/store/deviceAccess';
import { when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import {
  getDeviceIdViaLocalAttachment,
  getIsNewOwner,
  getIsPipEnabled,
  getSessionId,
  getUserId,
  getUserName,
  getZephBoardingUserFinishedPip,
  isFtueFinishedByUser,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';
import { guarded, latest } from '@/store/workflows/watch';

type Listed = Pick<DeviceRecord, 'deviceId' | 'attachedStatus'>;

export interface Situation {
  readonly scene: SceneKey;
  readonly isFirstRunDone: boolean;
  /** The question about product improvement has been answered. */
  readonly isPipFinished: boolean;
  /** The box to which this set-up has attached the person. */
  readonly newDeviceId?: string;
  /** It is their own, which nobody can refuse them. */
  readonly isOwner?: boolean;
}

type Destination = 'setUp' | 'question' | 'denied' | 'approval' | 'approved' | 'firstRun' | 'tabs' | 'newBox';

/** From these somebody with a box goes on into the app. */
const ENTRANCES: readonly SceneKey[] = [
  sceneKeys.landing,
  sceneKeys.createAccountA0,
  sceneKeys.addUserNameA0,
  sceneKeys.createAccountA0Failed,
];

/** A first run that begins on these ends as a set-up does, and not straight in the tabs. */
const ENDS_OF_SET_UP: readonly SceneKey[] = [sceneKeys.attachmentStatus, sceneKeys.productImprovement];

/** For somebody who waits to hear whether they may use a box. */
function destinationOfWaiting(
  devices: readonly Listed[],
  { isFirstRunDone, newDeviceId, isOwner }: Situation,
): Destination {
  const newDevice = devices.find(({ deviceId }) => deviceId === newDeviceId);
  if (newDeviceId && !newDevice && !isOwner) return 'denied';
  const isLetIn = newDevice ? isApproved(newDevice) : devices.some(isApproved);
  if (!isLetIn) return 'approval';
  if (!isFirstRunDone) return 'firstRun';
  return newDevice && devices.length > 1 ? 'newBox' : 'approved';
}

export function destinationOf(devices: readonly Listed[], situation: Situation): Destination | undefined {
  const { scene, isFirstRunDone, isPipFinished, newDeviceId, isOwner } = situation;
  const isAtQuestion = scene === sceneKeys.productImprovement;
  const isWaiting = scene === sceneKeys.attachmentStatus || (isAtQuestion && isPipFinished);

  if (devices.length === 0) {
    if (!SETUP_SCENES.includes(scene) && !newDeviceId) return 'setUp';
    return isWaiting && !isOwner ? 'denied' : undefined;
  }
  if (isWaiting) return destinationOfWaiting(devices, situation);
  if (isAtQuestion) return undefined;

  const isLetIn = devices.some(isApproved);
  if (isLetIn && isFirstRunDone) return ENTRANCES.includes(scene) ? 'tabs' : undefined;
  if (newDeviceId && !isPipFinished) return 'question';
  if (!isLetIn) return 'approval';
  return scene === sceneKeys.ftue ? undefined : 'firstRun';
}

/** A dialog may lie over the first run, such as the question whether to let somebody in. No list is to hide it. */
function getScene(): SceneKey {
  const scene = getSceneBeneathLock();
  const isDialog = !pathOf(scene).includes('root');
  return isDialog && isOpen(sceneKeys.ftue) ? sceneKeys.ftue : scene;
}

/** How long the move to a new box is given to load it. */
const SWITCH_TIME = 7300;
const FROM_SESSION = { fromSessionSaga: true };
const source = 'handleUserDevicesList';
const ONE_BOX = 'handle SINGLE user device list';
const SEVERAL_BOXES = 'user logged in via Create account flow, has approved devices in a list - go to TABS';

function* finishAfterSwitch(from: string) {
  yield* delay(SWITCH_TIME);
  logStep('ftueNavOnboardingAllDone', { source: from });
  navToScene(sceneKeys.onboardingAllDone);
}

/** Makes a further box the selected one. The list of boxes and the end of its set-up both ask for that; the first does it. */
export function* moveToNewBox(deviceId: string | undefined, from: string) {
  // The router knows of its change at once, whereas the store may hear of the switch only after the second has asked.
  if (!deviceId || getSceneBeneathLock() === sceneKeys.multiDeviceSwitchSpinner) return;
  navToScene(sceneKeys.multiDeviceSwitchSpinner);
  // On its own, or the next list of boxes would end it and leave the spinner turning.
  yield* spawn(function* () {
    yield* put(settingsActions.switchDevice({ deviceId }));
    yield* race([call(guarded(finishAfterSwitch), from), take(SESSION.LOGOUT_CLEAR_STATE)]);
  });
}

/** The box that the set-up which is still open has attached. A set-up that has been left is forgotten. */
function* getNewDeviceId(isFirstRunDone: boolean) {
  const id = yield* select(getDeviceIdViaLocalAttachment);
  if (!id || !isFirstRunDone || isSettingUp()) return id;
  yield* put(onBoarding.onClearOnboardingState());
  return undefined;
}

/** The registry may keep nobody waiting for longer on their way into the app. */
const AGREEMENTS_AWAITED = 5000;
/** Until it has answered, the page on which they have signed in must not offer that again. */
const STILL_SIGNING_IN = { activity: SESSION.LOGIN, path: 'session' };

/** On the way in, the owner of a box without an agreement is asked. Past the first run, an earlier answer holds for it. */
function* isToBeAsked({ isFirstRunDone, isPipFinished }: Situation) {
  const hasAnswered = isPipFinished || (isFirstRunDone && typeof (yield* select(getIsPipEnabled)) === 'boolean');
  if (IS_PVO || hasAnswered) return false;
  yield* put(request.onStart(STILL_SIGNING_IN));
  try {
    const { isLacking } = yield* race({
      isLacking: call(lacksAgreement),
      isLate: delay(AGREEMENTS_AWAITED),
      isOver: take(SESSION.LOGOUT_CLEAR_STATE),
    });
    return !!isLacking;
  } finally {
    yield* put(request.onCancel(STILL_SIGNING_IN));
  }
}

/** Nothing while a list of boxes is to lead nowhere, or when this one was asked for too early to count. */
function* getSituation(devices: readonly Listed[], meta: RequestMeta) {
  if ((yield* select(getSessionId)) === LOGGED_OUT || !(yield* select(getUserName))) return undefined;
  const scene = getScene();
  const isFirstRunDone = yield* select(isFtueFinishedByUser);
  const newDeviceId = yield* getNewDeviceId(isFirstRunDone);
  // A list that was asked for before the box was attached cannot tell that its owner has refused.
  const isOutdated = 'newDeviceId' in meta && meta.newDeviceId !== newDeviceId;
  if (newDeviceId && isOutdated && !devices.some(({ deviceId }) => deviceId === newDeviceId)) return undefined;
  return {
    scene,
    isFirstRunDone,
    isPipFinished: !!(yield* select(getZephBoardingUserFinishedPip)),
    newDeviceId,
    isOwner: yield* select(getIsNewOwner),
  };
}

function* handleUserDevicesList({ payload: devices, meta }: { payload: readonly Listed[]; meta: RequestMeta }) {
  const situation = yield* getSituation(devices, meta);
  if (!situation) return;
  const { scene, newDeviceId } = situation;
  const destination = destinationOf(devices, situation);
  const leadsIn = destination === 'firstRun' || destination === 'tabs';
  // In a task of its own: where another list takes over, this one would otherwise go on after the `finally`.
  const isAsked = leadsIn && (yield* call(isToBeAsked, situation));
  if ((yield* select(getSessionId)) === LOGGED_OUT) return;

  switch (isAsked ? 'question' : destination) {
    case 'setUp':
      yield* put(onBoarding.onClearFtueForUser(yield* select(getUserId)));
      if (IS_ULO) logStep('navToBleOnboarding', { source });
      return openDeviceSetUp();
    case 'question':
      return navToScene(sceneKeys.productImprovement);
    case 'denied':
      yield* put(onBoarding.onClearOnboardingState());
      return navToScene(sceneKeys.secondaryUserDenied);
    case 'approval':
      return navToScene(sceneKeys.attachmentStatus);
    case 'approved':
      yield* put(onBoarding.onClearOnboardingState());
      return navToScene(sceneKeys.activity);
    case 'firstRun':
      return navToScene(sceneKeys.ftue, (devices.length > 1 || !ENDS_OF_SET_UP.includes(scene)) && FROM_SESSION);
    case 'tabs':
      logSignIn('navToTabs', { action: devices.length > 1 ? SEVERAL_BOXES : ONE_BOX, source });
      return navToScene(sceneKeys.activity, FROM_SESSION);
    case 'newBox':
      return yield* moveToNewBox(newDeviceId, source);
  }
}

/**
 * Whoever is asked for their name is led on by a list that was read with it, and no other may end its work. The stored name
 * does not tell, as it may be no more than the nickname that stands in for it.
 */
const mayLeadOn = when(
  succeeded<DeviceRecord[]>({ path: 'devices' }),
  ({ meta }) => !!meta.hasName || getScene() !== sceneKeys.addUserNameA0,
);

export const watchForEveryDevicesRequest = latest(mayLeadOn, handleUserDevicesList);
