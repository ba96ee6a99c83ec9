/*
 * Tests what the store remembers about navigation, at two levels. The table hands single actions
 * to the `nav` reducer and looks only at the `scene` that comes out. The tests after it run real
 * navigation calls and dispatched actions against a store with three slices, then read those
 * slices back. Their steps build on one another, so the order within a test matters.
 */
import { beforeEach, expect, test } from 'vitest';
import { EULA_VERSION } from '@/config/legal';
import type { SceneKey } from '@/config/sceneKeys';
import { type ActionRecord, action } from '@/store/actions/action';
import { nav as navActions } from '@/store/actions/app/navigation';
import { request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { createStore } from '@/store/createStore';
import { initialState } from '@/store/state';
import { NETWORK } from '@/store/types/app/connection';
import { NAV } from '@/store/types/app/navigation';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { USB } from '@/store/types/box/usb';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { drawerClose, drawerOpen, navToScene, pop, reset, unlock } from './nav';
import { backButtonExitedApp, backButtonRecentScene, nav } from './state';

/**
 * The slices are merged one level deep: a slice given here replaces the initial one whole. With `{
 * settings: { passcode: { set: true } } }` the restored settings hold nothing but the passcode.
 */
const restored = (slices: object) => action(REHYDRATE.DONE, { ...initialState, ...slices });
/**
 * Both tokens are needed to count as signed in; the row with an `idToken` alone ends at the
 * licence instead of `activity`.
 */
const signedIn = { session: { ...initialState.session, token: { idToken: 'i', refreshToken: 'r' } } };
/**
 * The path is the same in every row, so the rows differ only by activity, status and connection.
 * An undefined activity still leads to `tabs`, while `OTHER` leaves the scene as it was.
 */
const devices = (activity: string | undefined, attachedStatus: string, cloudConnected = true) =>
  request.onSuccess([{ attachedStatus, cloudConnected }], { activity, path: 'devices' });
const connection = (type: string) => request.onSuccess({ type }, { activity: NETWORK.CONNECTIVITY_CHANGED });

// Where `from` and `to` are equal, the action must leave the scene alone. A `null` means that the
// scene is cleared, as when the connection type is `none`.
test.each<[what: string, from: SceneKey, sent: ActionRecord, to: SceneKey | null]>([
  ['signed in', 'about', restored(signedIn), 'activity'],
  ['with a passcode', 'about', restored({ ...signedIn, settings: { passcode: { set: true } } }), 'passcodeVerify'],
  ['half a session', 'about', restored({ session: { token: { idToken: 'i' } } }), 'endUserLicenseAgreement'],
  ['licence agreed', 'about', restored({ eula: { EULAVersion: EULA_VERSION } }), 'landing'],
  ['an earlier licence agreed', 'about', restored({ eula: { EULAVersion: 'old' } }), 'endUserLicenseAgreement'],
  ['asked for', 'about', navActions.onGoToScene('settings'), 'settings'],
  ['asked for nothing', 'about', action(NAV.GO_TO_SCENE), 'about'],
  ['approved', 'attachmentStatus', devices(SESSION.CHECK_ONLINE_DEVICE, 'APPROVED'), 'tabs'],
  ['approved, unasked', 'attachmentStatus', devices(undefined, 'APPROVED'), 'tabs'],
  ['approved, another request', 'attachmentStatus', devices('OTHER', 'APPROVED'), 'attachmentStatus'],
  ['approved, not connected', 'attachmentStatus', devices(SESSION.LOGIN, 'APPROVED', false), 'attachmentStatus'],
  ['approved, elsewhere', 'about', devices(SESSION.LOGIN, 'APPROVED'), 'about'],
  ['no box at all', 'attachmentStatus', request.onSuccess([], { path: 'devices' }), 'attachmentStatus'],
  ['signed out', 'about', session.onLogoutClearState(), 'landing'],
  ['USB drive', 'about', request.onSuccess({}, { activity: USB.OPENED, path: 'usb' }), 'USB'],
  ['connection lost', 'about', connection('none'), null],
  ['connection changed', 'about', connection('wifi'), 'about'],
])('where the app goes next: %s', (_, scene, sent, expected) => {
  expect(nav({ ...initialState.nav, scene }, sent).scene).toBe(expected);
});

let store: ReturnType<typeof createStore>;
/**
 * Read afresh on every call, because each dispatch may replace the state and each test gets a new
 * store.
 */
const kept = () => store.getState().nav;

beforeEach(() => {
  const slices = { nav, backButtonExitedApp, backButtonRecentScene };
  // Reading yields nothing and writing drops everything, so no state is carried from one test to
  // the next through storage.
  store = createStore(slices, { read: async () => ({}), write: async () => {} });
  // The open scenes live in the router's module, not in the store, so a new store does not clear
  // them. `overlay` is the outermost container. The router reports navigation to the store, hence
  // the store is made first.
  reset('overlay');
});

test('the lock is up until it is left, and the way on is not forgotten', () => {
  store.dispatch(navActions.onGoToScene('activity'));
  navToScene('passcodeVerify');
  expect(kept()).toMatchObject({ isPasscodeVisible: true, scene: 'activity' });
  unlock();
  expect(kept()).toMatchObject({ isPasscodeVisible: false, scene: 'activity' });
  // `settings` opens on top of the tabs, which gives `pop` a scene to close.
  navToScene('settings');
  pop();
  expect(kept().scene).toBeNull();
});

test('the drawer follows the router, and is closed after a restart', () => {
  navToScene('activity');
  drawerOpen();
  expect(kept().isDrawerOpen).toBe(true);
  store.dispatch(restored({}));
  // `null` after a restore and `false` after closing are different values, so a looser check for
  // falsiness would miss a mix-up.
  expect(kept().isDrawerOpen).toBeNull();
  drawerClose();
  expect(kept().isDrawerOpen).toBe(false);
});

test('the viewer remembers the scene that opened it, not the swipes within it', () => {
  navToScene('albumPage');
  // The open drawer must not be taken for the opener: `albumPage` is still expected.
  drawerOpen();
  store.dispatch(action(DETAIL_VIEW.ITEM_SELECTED, {}));
  expect(kept()).toMatchObject({ fileSliderTargetScene: 'albumPage', scene: 'fileSlider' });
  // Now the viewer itself is on show, so a selection that recorded the current scene would
  // overwrite `albumPage`; `refresh` marks one that must not.
  navToScene('fileSlider');
  store.dispatch(action(DETAIL_VIEW.ITEM_SELECTED, { refresh: true }));
  expect(kept().fileSliderTargetScene).toBe('albumPage');
});

test('the pickers and the folder path remember where they were opened', () => {
  store.dispatch(action(IMAGE_PICKER.STARTED_PICKING_IMAGES, 'DrawerOpen'));
  // Without a payload the scene remembered before stays.
  store.dispatch(action(IMAGE_PICKER.STARTED_PICKING_IMAGES));
  expect(kept().prevImagePickerScene).toBe('DrawerOpen');
  // Here the scene travels as the third argument, whereas picking images passes it as the second.
  store.dispatch(action(IMAGE_PICKER.STARTED_TAKING_PHOTO, {}, 'shareTab'));
  store.dispatch(navActions.onSetHistoryPathPrevScene('activity'));
  expect(kept()).toMatchObject({ prevImagePickerScene: 'shareTab', prevHistoryPathScene: 'activity' });
  store.dispatch(action(NAV.SET_HISTORY_PATH_PREV_SCENE, null));
  expect(kept().prevHistoryPathScene).toBeNull();
});

test('the scene of the last back press is forgotten once another one than the splash is on show', () => {
  const recent = () => store.getState().backButtonRecentScene;
  navToScene('mediaView');
  // The scene sits beside the payload, at the top level of the action, which is why the record
  // needs a cast.
  store.dispatch({ ...action(UI.ANDROID_BACK_BUTTON), scene: 'mediaView' } as ActionRecord);
  store.dispatch(settingsActions.onBackButtonExitApp(true));
  expect([recent(), store.getState().backButtonExitedApp]).toEqual(['mediaView', true]);
  // The containers open with their first scenes, from `lightbox` through `root` down to `splash`,
  // so the scene on show changes and the remembered one must survive it.
  reset('lightbox');
  expect(recent()).toBe('mediaView');
  navToScene('activity');
  expect(recent()).toBeNull();
});
