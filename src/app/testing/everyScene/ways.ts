// How a person comes to each scene. Whoever adds a scene enters it here, and the tests beside this file try it.
import { fireEvent, screen } from '@testing-library/react';
import { vi } from 'vitest';
import type { Edition } from '@/config/build';
import type { SceneKey } from '@/config/sceneKeys';
import { stranger } from '../../../../simulator/family';
import { HOME_PASSWORD } from '../../../../simulator/wifi/station';
import type { screens } from '../../screens';
import type { TestApp } from '../startApp';
import { ada, type Who } from './people';

/**
 * Derived from the app's screens. `WAYS` is a full record over it, so a new screen does not
 * compile until it has a way or a text there.
 */
export type Scene = keyof typeof screens;
export type System = 'android' | 'ios';

/**
 * What the person presses next: an answer to the alert on show, an entry of the open menu, or something on the page. A
 * function is all else that happens.
 */
export type Step = string | RegExp | ((app: TestApp) => unknown);

/**
 * Ways form chains: `goTo` follows `from` back to a scene already seen or to a person, then takes
 * the steps of each scene in turn. In ulo, `fileRename` goes back to `fileExplorer`, that to
 * `activity`, and that to `'the owner'`. The walk sets out from persons alone, so a scene whose
 * chain does not end at one in the same edition and system is not tried at all.
 */
export interface Way {
  /** The scene on which the steps begin, or who meets this one without any other before it. */
  readonly from: Scene | Who;
  /**
   * Taken in order. A string must equal the whole name, a pattern need only match within it, and
   * of several matches the last is pressed. After a press 1100 ms pass, after a function none, so
   * a function that starts something slow needs a wait of its own. Without steps, the scene must
   * open by itself.
   */
  readonly steps: readonly Step[];
  /** The other system has no such scene. */
  readonly os?: System;
}

/** An edition that is left out has no such scene. */
type Ways = Partial<Record<Edition, Way>>;

/**
 * Takes the editions first and the way later, so that each helper below reads like a sentence in
 * `WAYS`. `crh('landing', 'Next')` gives `{ crh: { from: 'landing', steps: ['Next'] } }`. The
 * results are plain records and can be spread into one another; for the same edition the later way
 * replaces the earlier.
 */
const inEditions =
  (...editions: readonly Edition[]) =>
  (from: Way['from'], ...steps: readonly Step[]): Ways =>
    Object.fromEntries(editions.map((edition) => [edition, { from, steps }]));

const all = inEditions('ulo', 'crh', 'pvo');
const ulo = inEditions('ulo');
const crh = inEditions('crh');
const pvo = inEditions('pvo');
/**
 * For scenes that pvo lacks or reaches otherwise. `pip` and `device` spread a way of pvo's own
 * beside this one.
 */
const uloAndCrh = inEditions('ulo', 'crh');

/** The files of ulo have a page of their own. Elsewhere they are the first tab, and in pvo they lie in shares. */
const inFiles = (...steps: readonly Step[]): Ways => ({
  ...ulo('fileExplorer', ...steps),
  ...crh('activity', ...steps),
  ...pvo('activity', 'Open Family', ...steps),
});

/**
 * Copies each way with `os` added and leaves the given ones as they are. `tryEveryScene` drops a
 * way meant for the other system, and with it any scene that starts from there.
 */
const only = (os: System, ways: Ways): Ways =>
  Object.fromEntries(Object.entries(ways).map(([edition, way]) => [edition, { ...way, os }]));

/** Nothing in the app leads there any more. */
const byName = (scene: SceneKey) => all('activity', (app) => app.settle(() => app.nav.navToScene(scene)));

/**
 * Makes a step and lets no time pass yet: that happens when `take` calls it and awaits `advance`.
 */
const wait = (ms: number) => (app: TestApp) => app.advance(ms);
/**
 * Looks for the field only when the step runs. `getByRole` throws unless exactly one text field is
 * there, so this suits pages with a single one. An input of type `password` has no `textbox` role
 * and must be found by its label.
 */
const type = (text: string) => (app: TestApp) =>
  app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } }));

/**
 * The pattern takes exactly `App settings` or `Settings`. Its start is anchored because the menu
 * of pvo also has an entry that ends in `, Settings`, which leads to `device`.
 */
const SETTINGS = ['Menu', /^(App s|S)ettings$/];
/**
 * The wait adds to the 1100 ms that follow each press, so the results have 2600 ms before the next
 * step.
 */
const SEARCH = ['Search', wait(1500)];
/**
 * The whole way from the first tab to `users`, for scenes that start from the owner instead.
 * `userApproval` and `requestdenyed` both need Bo's request, and by starting from a person each
 * gets a launch of its own in which it is still open.
 */
const USERS = [...SETTINGS, /^Open the settings for/, 'Show who uses this device'];

/** From the search for a box that has just been unpacked until it is attached. */
const ATTACH: Readonly<Record<'ulo' | 'crh', readonly Step[]>> = {
  ulo: [
    wait(15_000),
    'We found your ulo',
    wait(1500),
    /^Lindholm/,
    (app) =>
      app.settle(() => fireEvent.change(screen.getByLabelText('Password'), { target: { value: HOME_PASSWORD } })),
    'Connect',
    wait(8000),
  ],
  crh: ['Continue', wait(20_000), 'Continue', wait(2500)],
};

/** Closes a prompt, and comes back when the next one may show. */
const NEXT_PROMPT = [/got it$|later$/i, () => vi.setSystemTime(Date.now() + 600_000), 'Home', 'Photos', wait(500)];

/**
 * Has to come before the press on `Continue` that asks for the page. No step puts the old function
 * back, so the sign-in page stays out of reach until the next launch.
 */
function loseBrowser({ phone }: TestApp) {
  // The rejection is made when the app asks, not here. A promise rejected in advance would count
  // as unhandled until somebody took it up.
  phone.signInPage = () => Promise.reject(new Error('No browser'));
}

/**
 * The box is added and then unplugged before its code is typed, so the code belongs to a box that
 * exists but is off when `Get started` is pressed.
 */
async function typeCodeOfOfflineBox(app: TestApp) {
  const { id, securityCode } = await app.controls.addNewBox();
  await app.controls.unplug({ box: id });
  // `type` only makes the step, so it is called at once with the app. Returning without awaiting
  // it would let the next press come before the field holds the code.
  await type(securityCode)(app);
}

/** The app is away when the notification is tapped, which brings it back. */
async function whileAway(app: TestApp, tap: () => unknown) {
  await app.settle(() => app.phone.appState.set('background'));
  // Awaited, so that the tap is over before the app becomes active again. Otherwise the app could
  // return first and meet the notification in the foreground.
  await tap();
  await app.settle(() => app.phone.appState.set('active'));
  // `take` adds no pause after a function, so the time for opening the scene is given here, before
  // the scene on show is checked.
  await app.advance(1500);
}

/**
 * The request needs the id of an album, so the albums are read first, and the first of them
 * serves. The stranger asks while the app is still in front; only the tap falls into the time
 * away.
 */
async function askForAlbum(app: TestApp) {
  const [album] = await app.controls.readAlbums({});
  await app.controls.requestAccess({ person: stranger.email, item: album?.id ?? '' });
  await whileAway(app, () => app.controls.tapNotification());
}

/**
 * The fault is set before the tap, since the tap starts the loading that it slows down. Its 5000
 * ms outlast the 1500 ms at the end of `whileAway`, so about 3500 ms remain in which the spinner
 * is on show to be checked. A delay below 1500 ms could let the scene pass unseen.
 */
async function tapNewsOfFolder(app: TestApp) {
  await app.controls.addFault({ match: '/files/slow', delayMs: 5000 });
  // `parentId` has to agree with the end of the fault's `match`, or the folder would load without
  // delay.
  const data = { eventType: 'PRIVATE_SHARE_CONTENT_ADDED', deviceId: app.box.world.box.id, parentId: 'slow' };
  // The message arrives already tapped, so no `tapNotification` follows as in `askForAlbum`.
  await whileAway(app, () => app.controls.pushNotification({ title: 'News', data, isTapped: true }));
}

/**
 * Brings the person with a passcode to `passcodeVerify`. The clock has to jump between the two
 * changes of state, so that the app leaves at one time and returns an hour later.
 */
async function leaveForAnHour(app: TestApp) {
  await app.settle(() => app.phone.appState.set('background'));
  // Moves the date on by 60 minutes of 60,000 ms, but fires no timers. Work that is due within the
  // hour therefore does not run while the app is away.
  vi.setSystemTime(Date.now() + 3_600_000);
  await app.settle(() => app.phone.appState.set('active'));
  // Gives the app a second to respond to its return, as `take` goes straight on after a function.
  await app.advance(1000);
}

/** A text tells why a scene is not tried. */
export const WAYS: Readonly<Record<Scene, Ways | string>> = {
  toast: 'draws the layers themselves',
  splash: 'makes way before anything can lie over it',
  secondaryUserApproved: 'is opened by nothing',

  // Before there is a session.
  landing: all('somebody who is not signed in'),
  createAccountA0: uloAndCrh('landing', /^Get started/),
  createAccountA0Failed: uloAndCrh('createAccountA0', loseBrowser, 'Continue'),
  cannotSignIn: pvo('landing', /have an account/),
  addUserNameA0: all('somebody without a name'),
  forcedSignOut: all(
    'the owner',
    (app) => app.controls.revokeTokens({}),
    (app) => app.controls.expireTokens({}),
    wait(60_000),
  ),

  // Before there is a box.
  pvoNoConnectedDevice: pvo('somebody without a box'),
  soreloOnBoarding: crh('somebody without a box'),
  enterDeviceCode: crh('soreloOnBoarding', 'Continue', wait(20_000), 'Connect manually'),
  troubleShootingSteps1: crh('enterDeviceCode', typeCodeOfOfflineBox, /^Get started/, wait(1000)),
  troubleShootingSteps2: crh('troubleShootingSteps1', 'Go to step 2'),
  troubleShootingSteps3: crh('troubleShootingSteps2', 'Go to step 3'),
  zephOnBoarding: ulo('somebody without a box'),
  zephSoftApOnboarding: ulo('somebody without a box', wait(40_000), 'Continue', 'Steady light', wait(40_000)),
  attachmentStatus: all('somebody who waits for an approval'),
  secondaryUserDenied: all(
    'somebody who waits for an approval',
    (app) => app.controls.setMember({ person: ada.email, status: 'DENIED' }),
    (app) => app.dispatch(app.actions.attachmentStatus.onRefreshStarted()),
    wait(2000),
  ),

  // The first run.
  productImprovement: {
    ...ulo('somebody with a new box', ...ATTACH.ulo),
    ...crh('somebody with a new box', ...ATTACH.crh),
  },
  ftue: all('somebody at the first run'),
  onboardingAllDone: {
    ...ulo(
      'somebody with a new box',
      ...ATTACH.ulo,
      ...['Don’t share', wait(2000), 'Later', 'I don’t want this'],
      ...['Next', 'Next', 'Next', 'Next', 'Next', 'Later'],
    ),
    ...crh('somebody with a new box', ...ATTACH.crh, 'Don’t share', wait(2000), 'Later', 'I don’t want this'),
    ...pvo('somebody at the first run', 'Continue', 'Don’t share', 'Later'),
  },

  // The tabs.
  activity: all('the owner'),
  mediaView: all('activity', 'Photos'),
  mediaTimeLine: all('mediaView', 'Go to a date'),
  fileSlider: all('mediaView', /^IMG/),
  albumsTab: all('activity', 'Albums'),
  albumPage: all('albumsTab', /^Lake/),
  albumShare: uloAndCrh('albumPage', 'Share album', /^Invite/),
  mediaViewSelect: all('albumsTab', 'Create an album', /^From your (?!phone)/),
  imagePicker: all('albumsTab', 'Create an album', 'From your phone'),
  albumPageCameraRoll: uloAndCrh('imagePicker', /^IMG/, 'Upload'),
  selectUploadFolderPage: pvo('imagePicker', /^IMG/, 'Upload'),
  familyDetails: ulo('activity', 'Kinfold'),
  familyTabInvite: ulo('familyDetails', 'Add member'),
  removeMemoryModal: ulo('activity', 'Post options', 'Remove post'),

  // Files.
  fileExplorer: ulo('activity', 'Menu', /^Files/),
  fileInfo: inFiles('Options button for Documents', 'Info'),
  fileRename: inFiles('Options button for Documents', 'Rename'),
  fileMove: inFiles('Options button for Documents', 'Move'),
  createPrivateShare: inFiles('Options button for Documents', /^Share/, /^Invite/),
  historyPathDropdown: pvo('activity', 'Open Family', 'Open Documents', /Family/),
  groupsPage: inFiles(...SEARCH, /^Show more/),
  filesByGroupListView: inFiles(...SEARCH, 'Uppsala, Sweden', wait(1000)),
  albumsByGroupListView: all('filesByGroupListView', /^Show more, Albums/),
  shareTab: all('activity', 'Menu', 'Shared'),
  sharedAlbumPage: all('shareTab', 'Open A weekend at the lake'),
  documentView: all('shareTab', 'Open Fence quote.pdf'),
  audioPlayer: all('shareTab', 'Open Choir practice.wav'),
  peopleWithAccess: all('shareTab', 'Options button for Allotment', 'People with access'),
  renameSharedFile: all('shareTab', 'Open Street party', wait(500), 'Options button for Next year', 'Rename'),
  USB: uloAndCrh('activity', 'Menu', 'USB copy'),
  copyFromUSB: uloAndCrh('USB', 'Copy from drive', 'Choose files or folders'),
  copyToUSB: uloAndCrh('USB', 'Copy to drive', 'Choose files or folders'),

  // Apps.
  apps: uloAndCrh('activity', 'Menu', 'Farrowind', wait(1500)),
  sci: uloAndCrh('apps', /^Social and cloud/),
  appNewDetail: uloAndCrh('apps', /^Lumiframe/),
  appDetail: uloAndCrh('the owner of an early box', 'Menu', 'Farrowind', wait(1500), /^Tunewell/),

  // The app's settings.
  settings: all('activity', ...SETTINGS),
  account: all('activity', 'Menu', /^Account, /),
  help: pvo('activity', 'Menu', 'Help and feedback'),
  backup: all('settings', /^Auto backup/),
  backupTo: uloAndCrh('backup', /^Back up to/),
  autoBackupFolders: only('android', uloAndCrh('backup', /^Back up other/)),
  themesPage: ulo('settings', 'Theme'),
  appLanguagePage: only('android', all('settings', /^Language/)),
  pip: { ...uloAndCrh('device', /^Analytics/), ...pvo('settings', /^Analytics/) },
  setPasscode: all('settings', 'Set passcode'),
  passcodeDisable: all('the owner with a passcode', ...SETTINGS, 'Set passcode'),
  passcodeVerify: all('the owner with a passcode', leaveForAnHour),
  about: all('settings', 'Open about page'),
  endUserLicenseAgreement: all('about', 'License agreement'),
  openSourceLicenses: all('about', 'Open-source licenses'),
  uploadDeviceLogs: ulo('about', 'Send logs from your ulo'),

  // The box.
  device: { ...uloAndCrh('settings', /^Open the settings for/), ...pvo('activity', 'Menu', /, Settings$/) },
  driveConfiguration: all('device', /mirror/i),
  verifyAction: uloAndCrh('device', 'Reset the device to factory settings', /^Yes, continue$/i),
  users: uloAndCrh('device', 'Show who uses this device'),
  userDetail: uloAndCrh('users', 'Show details for Jonas'),
  userApproval: uloAndCrh('the owner', ...USERS, 'Open the request from Bo'),
  requestdenyed: uloAndCrh('the owner', ...USERS, 'Open the request from Bo', 'Reject request'),
  requestapproved: uloAndCrh('users', 'Open the request from Cy', 'Approve request'),
  userApprovalInvalid: uloAndCrh(
    'users',
    'Open the request from Di',
    (app) => app.controls.addFault({ match: '/device/attach/', status: 404, times: 1 }),
    'Approve request',
  ),
  multiDeviceSwitchSpinner: {
    ...ulo('the owner of a further box', ...SETTINGS, 'Add another ulo', ...ATTACH.ulo, 'Don’t share'),
    ...crh('the owner of a further box', ...SETTINGS, 'Add another device', ...ATTACH.crh, 'Don’t share'),
  },
  zephWifiInfo: ulo('device', /^Network/),
  zephWifiAdvancedInfo: ulo('zephWifiInfo', 'Advanced information'),
  zephWiFiSettings: ulo('zephWifiInfo', /^Network/, /^Continue$/i),
  zephWifiTroubleshooting: ulo('zephWifiInfo', 'Troubleshooting'),
  contactSupport: ulo(
    'the owner',
    ...[...SETTINGS, /^Open the settings for/, /^Network/, 'Troubleshooting', 'Get started', 'Shut down', wait(30_000)],
    ...['Next', 'Next', 'Next', 'Next', wait(127_000), 'Need help?'],
  ),

  // What opens by itself.
  shareAuthorizationRequestModal: all('activity', askForAlbum),
  fullScreenSpinner: all('the owner', tapNewsOfFolder),
  outOfSpace: uloAndCrh('the owner of a full box', 'Menu', /^Import/, /^IMG/, 'Upload', 'Import only', wait(5000)),
  dd: only(
    'ios',
    uloAndCrh(
      'the owner of several backups',
      ({ actions, dispatch }) => dispatch(actions.autoBackupNotification.onAutoBackupCompleteReceived(true)),
      wait(1000),
      /^Learn more$/i,
    ),
  ),
  poorConnectionEducation: uloAndCrh('the owner of a box with a weak signal', ({ actions, dispatch }) =>
    dispatch(actions.settingsActions.onCheckDeviceRssiLevel()),
  ),
  amazonReview: crh('somebody in Germany', (app) => app.restart(), wait(15_000)),
  syncCloudStorage: uloAndCrh('the owner with a new phone', 'Menu', wait(500)),
  organizeAlbums: uloAndCrh('the owner with a new phone', 'Albums', wait(500)),
  photosTabFilterPhotos: uloAndCrh('the owner with a new phone', 'Photos', wait(500)),
  stashwellService: ulo('the owner with a new phone', 'Photos', wait(500), ...NEXT_PROMPT),
  holidayTheme: {
    ...ulo('the owner with a new phone', 'Photos', wait(500), ...NEXT_PROMPT, ...NEXT_PROMPT),
    ...crh('the owner with a new phone', 'Photos', wait(500), ...NEXT_PROMPT),
  },
  kinfoldPostMemory: ulo('somebody of a family with a new phone'),
  getDesktopApp: byName('getDesktopApp'),
};
