/*
 * Drives the whole app on a simulated phone and checks what happens when it leaves the front,
 * returns, or is opened by a link. Tests start it with startApp, mostly through inFront, then move
 * it with leave and comeBack, and read the outcome from the current scene, the store and the
 * actions in app.told. A return counts as one only after an earlier state has been heard, so the
 * order of these steps matters.
 */
import { expect, test, vi } from 'vitest';
import { buildConfig } from '@/config/build';
import { eula } from '@/store/actions/app/agreements';
import type { RequestMeta } from '@/store/actions/app/requests';
import { getToken } from '@/store/selectors';
import { initialState } from '@/store/state';
import { REQUEST } from '@/store/types/app/requests';
import { SETTINGS } from '@/store/types/app/settings';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { NOTIFICATIONS, ONESIGNAL } from '@/store/types/content/notifications';
import { newcomer, owner, partner } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';

const leave = (app: TestApp) => app.settle(() => app.phone.appState.set('background'));
const comeBack = (app: TestApp) => app.settle(() => app.phone.appState.set('active'));
/**
 * Neither leave nor comeBack resets the tally, so a test after the effect of a single return may
 * have to note the count beforehand.
 */
const count = (app: TestApp, type: string) => app.told.filter((action) => action.type === type).length;
const isLocked = (app: TestApp) => app.nav.getCurrentScene() === 'passcodeVerify';

/** The app in front, on the photos. */
async function inFront(setting?: Setting) {
  const app = await startApp({ screens: true, ...setting });
  await app.advance(500);
  // The handler takes the first "active" for no return, as it has no previous state yet. Using it
  // up here makes the next leave and comeBack a real return.
  if (setting?.os === 'ios') await comeBack(app);
  // Leaving the person out still means somebody signed in; an explicit null alone stays signed out
  // and is not sent to the photos.
  if (setting?.person !== null) await app.settle(() => app.nav.navToScene('mediaView'));
  return app;
}

test('who comes back to the app finds what has been published meanwhile', async () => {
  const availableAppVersion = { showForceUpdate: true, major: 999, minor: 0, patch: 0 };
  const state = { forceUpdate: { ...initialState.forceUpdate, availableAppVersion } };
  // An iPhone tells by itself that the app has come to the front.
  const app = await startApp({ os: 'ios', person: null, screens: true, state });
  const isMessageShown = () => app.state.remoteMessage.showRemoteMessageCard;
  expect(isMessageShown()).toBe(false);

  const message = { showRemoteMessageCard: true, remoteMessageCard: { data: { en: { title: 'Hello' } } } };
  app.box.answer('remote-message.json', { [buildConfig.APP_VERSION]: message });
  await app.settle(() => app.phone.appState.set('active'));
  // This first "active" runs onActive, which looks for an update, but skips catchUp, which fetches
  // the message. Once "background" has been noted as the previous state, the next "active" runs
  // both.
  expect(app.state.forceUpdate.updateAvailableCardVisible).toBe(true);
  expect(isMessageShown()).toBe(false);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(isMessageShown()).toBe(true);
});

test('a return renews a token that has run out, and on iOS clears the badge', async () => {
  const app = await inFront({ os: 'ios' });
  const stale = app.select(getToken);
  await leave(app);
  await app.controls.setPhone({ changes: { badgeNumber: 3 } });
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await comeBack(app);
  await app.advance(1000);
  expect(app.told).toContainEqual(expect.objectContaining({ meta: { path: 'app:347' } }));
  expect(app.select(getToken)).not.toBe(stale);
  // The badge was set to 3 after the "active" inside inFront, so the return is what clears it.
  // With a badge of 0, clearBadge would dispatch nothing.
  expect(count(app, ONESIGNAL.ON_CLEAR_NOTIFICATIONS)).toBe(1);
});

test.each([
  ['mediaView', 'landing'],
  ['createAccountA0', 'createAccountA0'],
  // Its link leads to the help centre.
  ['cannotSignIn', 'cannotSignIn'],
  // The session has ended during the backup of the night.
  ['forcedSignOut', 'forcedSignOut'],
] as const)('somebody signed out who returns to %s sees %s', async (scene, then) => {
  const app = await inFront({ person: null });
  await leave(app);
  // The scene changes while the app is away, because the handler judges the one it finds on the
  // return: mediaView is not among SIGNED_OUT_SCENES and gives way to landing, the others stay.
  await app.settle(() => app.nav.navToScene(scene));
  await comeBack(app);
  expect(app.nav.getCurrentScene()).toBe(then);
});

test('leaving closes the drawer, a sheet and the comments', async () => {
  const app = await inFront();
  const { showOverflowSheet } = await import('@/components/prompts/showOverflowSheet');
  await app.settle(app.nav.drawerOpen);
  showOverflowSheet('mediaPage', [{ text: 'Select', action: () => {} }]);
  expect(app.phone.sheet.shown).toBeDefined();
  await leave(app);
  expect(app.nav.getCurrentScene()).toBe('mediaView');
  expect(app.phone.sheet.shown).toBeUndefined();
  // closeOverlays resets the comments on Android alone; the sheet is dismissed on both systems.
  expect(count(app, INTERACTIONS.RESET_COMMENTS)).toBe(1);
});

test('the box is asked for changes more often during the first three minutes in front', async () => {
  const app = await inFront({ person: null });
  // The handler writes to TIMEOUT on this shared object, so the test has to read the very instance
  // that the running app has loaded.
  const { DELTA_CHANGES_DELAY } = await import('@/config/constants');
  await app.advance(180_000);
  expect(DELTA_CHANGES_DELAY.TIMEOUT).toBe(60_000);
  await leave(app);
  await comeBack(app);
  await app.advance(179_999);
  expect(DELTA_CHANGES_DELAY.TIMEOUT).toBe(30_000);
  await app.advance(1);
  expect(DELTA_CHANGES_DELAY.TIMEOUT).toBe(60_000);
});

test('a short absence begins those three minutes anew', async () => {
  const app = await inFront({ person: null });
  const { DELTA_CHANGES_DELAY } = await import('@/config/constants');
  await app.advance(120_000);
  await leave(app);
  await comeBack(app);
  // 120 s before the absence and 179 s after it make 299 s in all. Had the return not cleared the
  // old timer, it would have fired 60 s after the return and TIMEOUT would already be 60,000 here.
  await app.advance(179_000);
  expect(DELTA_CHANGES_DELAY.TIMEOUT).toBe(30_000);
  await app.advance(1000);
  expect(DELTA_CHANGES_DELAY.TIMEOUT).toBe(60_000);
});

test.each(['android', 'ios'] as const)('%s shows a new licence on a return, behind the lock', async (os) => {
  const app = await inFront({ os });
  await leave(app);
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.dispatch(eula.onLicenseAgree('older'));
  // Counted while the app is away, so that the comparison below covers the return alone. A licence
  // that is due makes the handler skip onActive, and with it the refresh of the notifications.
  const refreshes = count(app, NOTIFICATIONS.REFRESH);
  await comeBack(app);
  expect(isLocked(app)).toBe(true);
  await app.settle(app.nav.unlock);
  expect(app.nav.getCurrentScene()).toBe('endUserLicenseAgreement');
  expect(count(app, NOTIFICATIONS.REFRESH)).toBe(refreshes);
});

// In the first row both returns reach isFirmwareCheckDue, but the second comes before the minimum
// time has passed, so there is 1 read and not 2. Another edition than crh is turned away there at
// once.
test.each<[Setting['edition'], firmware: string, reads: number]>([
  ['crh', '5.0.0-100', 1],
  ['crh', '5.1.0-100', 0],
  ['ulo', '5.0.0-100', 0],
])('two quick returns of %s with firmware %s read the boxes %i times', async (edition, firmware, reads) => {
  const app = await inFront({
    edition,
    person: newcomer,
    async before({ box }) {
      await box.controls.addPerson({ email: newcomer.email, firstName: 'Nora' });
      await box.controls.addBox({ owner: newcomer.email, firmware, photos: 1 });
    },
  });
  for (const step of [leave, comeBack, leave, comeBack]) await step(app);
  // One request leaves several actions with the same meta, so the successful ones are picked out
  // below to count it once.
  const lists = app.told.filter(({ meta }) => (meta as RequestMeta | undefined)?.activity === SETTINGS.REFRESHING);
  expect(lists.filter(({ type }) => type === REQUEST.SUCCEEDED)).toHaveLength(reads);
});

test('a link opens its scene, beneath the lock if need be, unless it is strange or the person has left', async () => {
  const app = await inFront();
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  async function follow(url: string) {
    await app.controls.openLink({ url });
    return app.nav.getSceneBeneathLock();
  }
  // The first two are not exact scene names, and "constructor" is a property that plain objects
  // inherit, which a careless lookup would find. "landing" is a real scene that links may not
  // open, and "rating" does nothing on Android.
  for (const url of ['settings/', 'settings?a=1', 'constructor', 'landing', 'rating']) {
    expect(await follow(`sorelo://${url}`)).toBe('mediaView');
  }
  expect(await app.controls.readReports({ kind: 'review' })).toEqual([]);
  expect(await follow('sorelo://fileExplorer')).toBe('fileExplorer');
  expect(await follow('sorelo://settings')).toBe('settings');

  await leave(app);
  // The scene changes beneath while the lock stays on top, which is why follow reads the scene
  // beneath it and the next line the current one.
  expect(await follow('sorelo://about')).toBe('about');
  expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(1000);
  expect(await follow('sorelo://about')).toBe('landing');
});

test('who follows a link to the files while they look at a photo can open the photos there', async () => {
  const app = await inFront({ edition: 'ulo' });
  const openPhoto = () => app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await openPhoto();
  expect(app.nav.getCurrentScene()).toBe('fileSlider');
  await app.controls.openLink({ url: 'sorelo://fileExplorer' });
  await openPhoto();
  // The first photo was opened from mediaView, the second after the link. Closing the slider has
  // to lead to the explorer, not back to where the first one began.
  await app.settle(() => app.nav.close('fileSlider', 'close-file-slider'));
  expect(app.nav.getCurrentScene()).toBe('fileExplorer');
});

test('no link leads past the gate of a box that has not let the person in', async () => {
  // inFront would not do here: it sends anybody signed in to mediaView and so would itself step
  // past the gate.
  const app = await startApp({
    person: newcomer,
    screens: true,
    async before({ box }) {
      await box.controls.addPerson({ email: newcomer.email, firstName: 'Nora' });
      await box.controls.askToJoin({ person: newcomer.email, firstName: 'Nora' });
    },
  });
  await app.advance(20_000);
  for (const scene of ['settings', 'activity', 'apps']) {
    await app.controls.openLink({ url: `sorelo://${scene}` });
    expect(app.nav.getCurrentScene()).toBe('attachmentStatus');
  }
});

test('on iOS a link asks for a rating, but not over the lock', async () => {
  const app = await inFront({ os: 'ios' });
  await app.controls.openLink({ url: 'sorelo://rating' });
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await leave(app);
  await app.controls.openLink({ url: 'sorelo://rating' });
  // Two links were followed, and the one that met the lock must leave no request behind, not even
  // a later one.
  expect(await app.controls.readReports({ kind: 'review' })).toHaveLength(1);
});

// The first row is the one that reaches "users". Changing either the person or the edition from
// there leads to "device" instead.
test.each([
  ['crh', owner, 'users'],
  ['crh', partner, 'device'],
  ['pvo', owner, 'device'],
] as const)('on %s the link to the people of a box leads %j to "%s"', async (edition, person, scene) => {
  const app = await inFront({ edition, person });
  await app.controls.openLink({ url: 'sorelo://users' });
  expect(app.nav.getCurrentScene()).toBe(scene);
});
