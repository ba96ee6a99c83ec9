import { OFFLINE_CONNECTIONS } from '@/config/constants';
import { EULA_VERSION } from '@/config/legal';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { isUsable } from '@/store/deviceAccess';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { connectivityChanged, succeeded } from '@/store/requests/outcomes';
import { getEULAVersion, getPassCodeSet, getRefreshToken, getToken } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { NavState } from '@/store/state/app/navigation';
import type { DeviceRecord } from '@/store/state/box/devices';
import { GET_DESKTOP_APP } from '@/store/types/app/engagements';
import { NAV } from '@/store/types/app/navigation';
import { REQUEST } from '@/store/types/app/requests';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { USER_APPROVAL } from '@/store/types/box/devices';
import { USB } from '@/store/types/box/usb';
import { FILES } from '@/store/types/content/files';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { getCurrentScene, isLocked } from './nav';
import { left, opened, ROUTER } from './router/actions';

type SceneOrNone = SceneKey | null;

/** Having agreed to an earlier text does not count. */
export const hasAcceptedLicence = (state: RootState) => getEULAVersion(state) === EULA_VERSION;

function firstScene(state: RootState): SceneKey {
  if (getToken(state) && getRefreshToken(state)) {
    return getPassCodeSet(state) ? sceneKeys.passcodeVerify : sceneKeys.activity;
  }
  return hasAcceptedLicence(state) ? sceneKeys.landing : sceneKeys.endUserLicenseAgreement;
}

/** The lists of boxes that may end the wait for an owner's approval; a list that nobody asked for may, too. */
const APPROVAL_LISTS: readonly unknown[] = [SESSION.LOGIN, SESSION.CHECK_ONLINE_DEVICE, SETTINGS.REFRESHING, undefined];

const isApprovalOver = when(REQUEST.SUCCEEDED, ({ payload, meta }, scene: SceneOrNone) => {
  if (scene !== sceneKeys.attachmentStatus) return false;
  if (meta?.path !== 'devices' || !APPROVAL_LISTS.includes(meta.activity)) return false;
  return !!(payload as readonly DeviceRecord[] | undefined)?.some(isUsable);
});

const hasLostConnection = when(connectivityChanged, ({ payload }) => OFFLINE_CONNECTIONS.includes(payload.type));

/** Where the navigation workflows go next. */
const scene = reducer<SceneOrNone>(
  null,
  on(
    when(NAV.GO_TO_SCENE, ({ payload }) => !!payload),
    (_, { payload }) => payload,
  ),
  on(REHYDRATE.DONE, (_, { payload }) => firstScene(payload)),
  on([FILES.SELECTED_FOLDER, FILES.BACK_SELECTED], () => sceneKeys.fileExplorer),
  on(isApprovalOver, () => sceneKeys.tabs),
  on([SESSION.LOGOUT_CLEAR_STATE, SETTINGS.ADD_DEVICE], () => sceneKeys.landing),
  on(SETTINGS.FEEDBACK_CLOSED, () => sceneKeys.about),
  on(SETTINGS.SELECT_DEVICE, () => sceneKeys.device),
  on(left(sceneKeys.passcodeVerify), (target) => target),
  on(left(sceneKeys.fileSlider), () => sceneKeys.fileSlider),
  on(ROUTER.BACK, () => null),
  on(IMAGE_PICKER.STARTED_PICKING_IMAGES, () => sceneKeys.imagePicker),
  on([IMAGE_PICKER.CANCELLED, IMAGE_PICKER.LIBRARY_ITEMS_SELECTED], () => null),
  on(DETAIL_VIEW.ITEM_SELECTED, () => sceneKeys.fileSlider),
  on(NAV.TO_FORCED_SIGN_OUT, () => sceneKeys.forcedSignOut),
  on(NAV.TO_OUT_OF_SPACE, () => sceneKeys.outOfSpace),
  on(succeeded({ activity: USB.OPENED, path: 'usb' }), () => sceneKeys.USB),
  on(NAV.TO_GET_DESKTOP_APP, () => sceneKeys.getDesktopApp),
  on(succeeded({ activity: GET_DESKTOP_APP.ON_SEND }), () => null),
  on(succeeded({ activity: ONESIGNAL.ON_USER_ACCESS_REQUEST_FETCH_USER }), () => sceneKeys.userApproval),
  on(succeeded({ activity: USER_APPROVAL.USER_APPROVED }), () => sceneKeys.requestapproved),
  on(succeeded({ activity: USER_APPROVAL.USER_REJECTED }), () => sceneKeys.requestdenyed),
  on(hasLostConnection, () => null),
);

const isNewlyOpened = when(
  DETAIL_VIEW.ITEM_SELECTED,
  ({ payload }) => !(payload as { refresh?: boolean } | undefined)?.refresh,
);

/** The viewer goes on through the files of the scene from which it was opened, which is still on show. */
const fileSliderTargetScene = reducer<NavState['fileSliderTargetScene']>(
  null,
  on([DETAIL_VIEW.ITEM_SELECTED_BY_ID, DETAIL_VIEW.AUDIO_SELECTED], () => getCurrentScene(true)),
  on(isNewlyOpened, () => getCurrentScene(true)),
);

const isDrawerOpen = reducer<NavState['isDrawerOpen']>(
  null,
  on(ROUTER.OPEN_DRAWER, () => true),
  on(ROUTER.DRAWER_CLOSED, () => false),
  on(REHYDRATE.DONE, () => null), // the app may have been ended with the drawer open; it starts with it closed
);

const isPasscodeVisible = reducer<NavState['isPasscodeVisible']>(
  false,
  on(opened(sceneKeys.passcodeVerify), () => true),
  on(left(sceneKeys.passcodeVerify), () => false),
  on(SETTINGS.PASSCODE_REMOVE, () => false),
  on(REHYDRATE.DONE, () => isLocked()), // what was stored tells of the run before
);

const passwordPdfOverlay = reducer<NavState['passwordPdfOverlay']>(
  null,
  on(UI.PASSWORD_PDF_OVERLAY, (_, { payload }) => payload),
);

const prevHistoryPathScene = reducer<NavState['prevHistoryPathScene']>(
  null,
  on(NAV.SET_HISTORY_PATH_PREV_SCENE, (_, { payload }) => payload?.currentScene ?? null),
);

const prevImagePickerScene = reducer<NavState['prevImagePickerScene']>(
  null,
  on(IMAGE_PICKER.STARTED_PICKING_IMAGES, (from, { payload }) => payload || from),
  on(IMAGE_PICKER.STARTED_TAKING_PHOTO, (from, { meta }) => meta || from),
);

export const nav = record<NavState>({
  scene,
  fileSliderTargetScene,
  isDrawerOpen,
  isPasscodeVisible,
  passwordPdfOverlay,
  prevHistoryPathScene,
  prevImagePickerScene,
});

/** The app was left with the back button, and what has to follow on the return is still to come. */
export const backButtonExitedApp = reducer<RootState['backButtonExitedApp']>(
  null,
  on(SETTINGS.BACK_BUTTON_EXIT_APP, (_, { payload }) => payload ?? null),
);

/** The scene on which the back button was pressed last, until another one is on show. */
export const backButtonRecentScene = reducer<RootState['backButtonRecentScene']>(
  null,
  on(UI.ANDROID_BACK_BUTTON, (_, action) => (action as { scene?: SceneKey }).scene ?? null),
  on(ROUTER.FOCUS, (recent, { payload }) => (payload.routeName === sceneKeys.splash ? recent : null)),
);
