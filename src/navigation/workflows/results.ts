// The scenes that follow on a choice or on the result of a request.
import { delay, put, select, take } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { bluetooth } from '@/platform/bluetooth';
import type { ActionOf } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { ui } from '@/store/actions/app/ui';
import { onBoarding } from '@/store/actions/box/onboarding';
import { usb } from '@/store/actions/box/usb';
import { when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentSceneId, getLocalDevicesFound, getToken, getZephBleId } from '@/store/selectors';
import type { PushData } from '@/store/state/content/notifications';
import { NAV } from '@/store/types/app/navigation';
import { ENTER_DEVICE_CODE, ONBOARDING } from '@/store/types/box/onboarding';
import { USB } from '@/store/types/box/usb';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { first, latest } from '@/store/workflows/watch';
import { getCurrentScene, getSceneBeneathLock, isOpen, navToScene, pop } from '../nav';
import { ROUTER } from '../router/actions';
import { finishDeviceSetUp } from '../setUp';
import { isCurrentDevice } from './notificationTaps';

function* getSagaRouteWithDelayedReturn({ payload }: ActionRecord) {
  const scene = yield* select(getCurrentSceneId);
  if (scene && !(payload as { refresh?: boolean } | undefined)?.refresh) navToScene(scene);
}

function* navSceneActionsSaga({ payload }: ActionOf<typeof NAV.GO_TO_SCENE>) {
  if (payload) navToScene(payload);
}

const USB_EVENTS: readonly unknown[] = [
  NOTIFICATION_EVENT_TYPE.USB_COPY_ERROR,
  NOTIFICATION_EVENT_TYPE.USB_COPY_FINISHED,
  NOTIFICATION_EVENT_TYPE.USB_DETECTED,
  NOTIFICATION_EVENT_TYPE.USB_EXPORT_ERROR,
  NOTIFICATION_EVENT_TYPE.USB_EXPORT_FINISHED,
  NOTIFICATION_EVENT_TYPE.USB_NOT_ENOUGH_STORAGE,
];

/** The drive has been read. Its page opens only if a tapped notification asked for that. */
function* showDrive(opener?: ActionRecord<string, PushData | undefined>) {
  const scene = getCurrentScene();
  if (scene === sceneKeys.USB || scene === sceneKeys.passcodeVerify) return;
  const event = opener?.payload;
  if (!USB_EVENTS.includes(event?.eventType) || !(yield* select(isCurrentDevice, event?.deviceId))) return;
  if (scene === sceneKeys.copyFromUSB || scene === sceneKeys.copyToUSB) {
    yield* put(scene === sceneKeys.copyFromUSB ? usb.onAllFilesDeselected() : ui.onClearSelectedDetail());
    pop();
  }
  navToScene(sceneKeys.USB);
}

function* requestNavActions({ meta }: { readonly meta: RequestMeta }) {
  // Without a person of its own, the approval shows the one who has just been fetched.
  if (meta.activity !== USB.OPENED) navToScene(sceneKeys.userApproval, { user: null });
  else if (meta.path === 'usb') yield* showDrive(meta.callLocation as Parameters<typeof showDrive>[0]);
}

/** Nobody is taken there who has left the search meanwhile. */
function* pushToEnterDeviceCode() {
  if (getSceneBeneathLock() !== sceneKeys.soreloOnBoarding) return;
  if ((yield* select(getLocalDevicesFound))?.length === 0) navToScene(sceneKeys.enterDeviceCode);
}

function* disconnectBluetoothUlo() {
  const id = yield* select(getZephBleId);
  // A box that has let go of the phone by itself refuses, which is just as good.
  if (id) bluetooth.disconnect(id).catch(() => undefined);
  yield* put(onBoarding.onPeripheralConnectedId(''));
}

const ATTACHING_SCENES: readonly SceneKey[] = [
  sceneKeys.zephOnBoarding,
  sceneKeys.zephSoftApOnboarding,
  sceneKeys.soreloOnBoarding,
  sceneKeys.enterDeviceCode,
];

const isAttachingOnShow = () => ATTACHING_SCENES.includes(getSceneBeneathLock());

/** How long the news that the box is attached stays on show. */
const ATTACHED_PAUSE = 2000;

function* pushToProductImprovement() {
  yield* disconnectBluetoothUlo();
  yield* delay(ATTACHED_PAUSE);
  // A request for the first box may lie over the set-up of the second, and is answered first.
  while (ATTACHING_SCENES.some(isOpen) && !isAttachingOnShow()) yield* take(ROUTER.FOCUS);
  if (!isAttachingOnShow()) {
    // Who has left meanwhile finds the box among their others.
    if (yield* select(getToken)) yield* put(settingsActions.onRefreshRequested());
    return;
  }
  finishDeviceSetUp();
}

const leadsToScene = succeeded({ activity: [USB.OPENED, ONESIGNAL.ON_USER_ACCESS_REQUEST_FETCH_USER] });
const isRetryGetLocalDeviceSuccess = when(ONBOARDING.GET_LOCAL_DEVICES_DONE, ({ payload }) => payload === true);
const isAttachToNewDeviceSucceed = succeeded({
  activity: [
    ENTER_DEVICE_CODE.SEARCH_FOR_SECURITY_CODE,
    ONBOARDING.CONNECT_ZEPH_TO_CLOUD,
    ONBOARDING.LOCAL_CODE_ATTACHMENT,
  ],
});

const watchNavActionsWithTrottle = first(DETAIL_VIEW.ITEM_SELECTED, getSagaRouteWithDelayedReturn);
const watchNavSceneActions = latest(NAV.GO_TO_SCENE, navSceneActionsSaga);
const watchRequestNavActions = latest(leadsToScene, requestNavActions);
const watchForLocalDevicesSearchRetry = latest(isRetryGetLocalDeviceSuccess, pushToEnterDeviceCode);
const watchForSearchForSecurityCodeSucceeded = latest(isAttachToNewDeviceSucceed, pushToProductImprovement);

export const resultWatchers = [
  watchNavActionsWithTrottle,
  watchNavSceneActions,
  watchRequestNavActions,
  watchForLocalDevicesSearchRetry,
  watchForSearchForSecurityCodeSucceeded,
];
