import { List, setIn } from 'immutable';
import { runSaga } from 'redux-saga';
import { beforeAll, describe, expect, test, vi } from 'vitest';
import type { Edition } from '@/config/build';
import { FS_ROOT, PRIVATE_SHARE_ROOT, SHARED_BY_ME_TAB } from '@/config/constants';
import { EULA_VERSION } from '@/config/legal';
import { loadAs } from '@/config/loadAs';
import type { SceneKey } from '@/config/sceneKeys';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';

const { albums, files, media, settingsActions, sharedWithMe, ui, usb } = actions;

/** Dispatched actions, and in words what the router and the phone were told. */
type Effect = ActionRecord | string;
let effects: Effect[] = [];
const note = (what: string) => () => effects.push(what);

vi.mock('@/platform/app-state', () => ({ leaveApp: () => note('leave')() }));

const load = (edition: Edition) =>
  loadAs({ build: { PROJECT_TYPE: edition } }, async () => ({
    ...(await import('@/store/access')),
    ...(await import('@/store/rootReducer')),
    ...(await import('./backButtonPressed')),
    nav: await import('../nav'),
  }));

function hear(action: ActionRecord) {
  const { type, payload } = action;
  if (!type.startsWith('Navigation/')) effects.push(action);
  else if (type === 'Navigation/BACK' && payload) effects.push(`${payload}`);
  else if (type === 'Navigation/DRAWER_CLOSED') effects.push('close drawer');
  else if (type === 'Navigation/REFRESH') effects.push(JSON.stringify((payload as { params: unknown }).params));
}

/** The scenes that are opened over the first tab, what differs in the state, the effects, and the scene afterwards. */
type Case = [what: string, scenes: SceneKey[], state: Record<string, unknown>, effects: Effect[], after: SceneKey];

const path = (...folders: string[]) => ({ history: List(folders) });
const searchFrom = (page: string) => ({ 'fileExplorer.search.searchFromPage': page });
const SEARCH = { 'fileExplorer.search.show': true };
const CREATING = { 'albums.creatingAnAlbumMode': true };
const SELECTING = { 'media.isSelectMode': true };
const BY_ME = { 'ui.activeShareTab': SHARED_BY_ME_TAB };
const PICKER_SHEET = { 'ui.imagePickerActionSheetVisible': true };
const PASSCODE = { 'settings.passcode.set': true };
const picking = (page: string) => ({ 'media.selectAlbumFromPage': page });

const TAB_BAR = '{"hideTabBarProp":false}';
const EXITED = settingsActions.onBackButtonExitApp(true);
const EXIT = [EXITED, 'leave'];
const UP = files.onBackSelected();
const NO_ALBUM = [albums.onSaveSelectedFiles([]), media.onOpenAlbumsFromSelectMode('')];
const DROP_ALBUM = [media.onMediaRefreshAlbums(), albums.onCreatingAlbumMode(false), albums.onSaveSelectedFiles([])];
const END_SELECTION = [albums.onCreatingAlbumMode(false), media.onSelectMode()];

// biome-ignore format: a case is read as one line.
const CRH: Case[] = [
  ['the audio player', ['audioPlayer'], {}, [], 'activity'],
  ['a document', ['documentView'], {}, ['close-document-view'], 'activity'],
  ['the family after an invitation', ['familyTabInvite', 'familyDetails'], {}, [], 'activity'],
  ['the family otherwise', ['users', 'familyDetails'], {}, [], 'users'],
  ['picking an album for files', ['albumsTab'], { ...picking('fileExplorer'), 'ui.selectModeVisible': true }, [ui.onSelectButtonPressed(), ui.onClearSelectedDetail(), ...NO_ALBUM], 'albumsTab'],
  ['picking an album for photos', ['albumsTab'], picking('mediaView'), NO_ALBUM, 'albumsTab'],
  ['picking an album for what others share', ['albumsTab'], picking('shareTab'), NO_ALBUM, 'albumsTab'],
  ['an album that is not made yet', ['albumPage'], CREATING, DROP_ALBUM, 'albumsTab'],
  ['an album that is being made', ['albumPage'], { ...CREATING, 'albums.albumCreationStarted': true }, [albums.onClearSelectedAlbumDataLater(100)], 'activity'],
  ['copying from it', ['copyFromUSB'], {}, [usb.onAllFilesDeselected()], 'activity'],
  ['moving', ['fileMove'], {}, [files.onMoveCancelled(), usb.onAllFilesDeselected()], 'activity'],
  ['copying to it', ['copyToUSB'], {}, [ui.onClearSelectedDetail()], 'activity'],
  ['selected files', [], { 'ui.selectModeVisible': true, ...path('r', 'a') }, [ui.onSelectButtonPressed(true), ui.onClearSelectedDetail()], 'activity'],
  ['a search', [], { ...searchFrom('mediaView'), ...SEARCH }, [files.onSearchToggled()], 'mediaView'],
  ['after a search from the photos', [], searchFrom('mediaView'), [], 'mediaView'],
  ['after a search from an album’s viewer', [], { ...searchFrom('fileSlider'), 'nav.fileSliderTargetScene': 'albumPage' }, [], 'albumsTab'],
  ['a folder that was found', [], { ...searchFrom('albumsTab'), ...path('r', 'search', 'a') }, [UP, files.onSearchShowed('albumsTab')], 'activity'],
  ['a folder that was found from a folder', [], { ...searchFrom('albumsTab'), ...path('r', 'b', 'search', 'a') }, [UP, files.onSearchShowed('albumsTab')], 'activity'],
  ['a folder inside it', [], { ...searchFrom('albumsTab'), ...path('r', 'search', 'a', 'b') }, [UP], 'activity'],
  ['sharing an album', ['albumShare'], {}, [albums.onGetAlbumShared()], 'activity'],
  ['shared with me, at the root', ['shareTab'], {}, [], 'activity'],
  ['shared with me, in a folder', ['shareTab'], { 'sharedWithMe.history': ['r', 'a'] }, [sharedWithMe.onBackToParentFolder(PRIVATE_SHARE_ROOT)], 'shareTab'],
  ['shared with me, deeper', ['shareTab'], { 'sharedWithMe.history': ['r', 'a', 'b', 'c'] }, [sharedWithMe.onBackToParentFolder('b')], 'shareTab'],
  ['photos for a post', ['users', 'mediaViewSelect'], { 'familyTab.posts.addPostViewOpened': true }, [media.onSelectMode(), actions.familyTab.onAddMemoryOpened(false)], 'activity'],
  ['photos for an album', ['albumPage', 'users', 'mediaViewSelect'], { 'media.albumAddPhotoMode': true }, [media.onSelectMode(), media.onAlbumAddPhotoMode()], 'albumPage'],
  ['photos for a new album', ['mediaViewSelect'], CREATING, [media.onSelectMode(), ...DROP_ALBUM], 'albumsTab'],
  ['photos for anything else', ['users', 'mediaViewSelect'], {}, [media.onSelectMode()], 'users'],
  ['a plain page', ['settings', 'about'], PICKER_SHEET, [], 'settings'],
  ['the languages', ['settings', 'appLanguagePage'], {}, [], 'settings'],
  ['the Wi-Fi settings', ['settings', 'zephWiFiSettings'], {}, [], 'settings'],
  ['troubleshooting', ['zephWifiTroubleshooting'], {}, [], 'activity'],
  ['troubleshooting while the box shuts down', ['zephWifiTroubleshooting'], { 'deviceReboot.shuttingDown': true }, [], 'zephWifiTroubleshooting'],
  ['turning the passcode off', ['passcodeDisable'], {}, [settingsActions.onTurnOffPasscode()], 'activity'],
  ['a folder', [], path('r', 'a'), [UP], 'activity'],
  ['the scrubber', ['mediaView', 'mediaTimeLine'], {}, [], 'mediaView'],
  ['an album from the camera roll', ['albumPageCameraRoll'], {}, [albums.onClearSelectedAlbumDataLater(100)], 'albumsTab'],
  ['selected photos', ['mediaView'], SELECTING, END_SELECTION, 'mediaView'],
  ['selected photos of a group', ['filesByGroupListView'], SELECTING, END_SELECTION, 'filesByGroupListView'],
  ['a group', ['filesByGroupListView'], {}, [], 'activity'],
  ['a scene without a rule', ['uploadDeviceLogs'], {}, [], 'uploadDeviceLogs'],
  ['a cloud import', ['sci'], { backButtonExitedApp: true }, [], 'activity'],
  ['the app has just been left', ['mediaView'], { backButtonExitedApp: true }, [], 'mediaView'],
  ['the root of the files', [], {}, [TAB_BAR, ...EXIT], 'activity'],
  ['a tab, with a passcode', ['mediaView'], PASSCODE, [TAB_BAR, EXITED, settingsActions.onAppBackground('mediaView'), 'leave'], 'mediaView'],
  ['the lock', ['settings', 'passcodeVerify'], PASSCODE, EXIT, 'passcodeVerify'],
  ['the lock over the Wi-Fi settings', ['zephWiFiSettings', 'passcodeVerify'], {}, [], 'passcodeVerify'],
  ['the landing page', ['landing'], {}, EXIT, 'landing'],
  ['an accepted licence', ['about', 'endUserLicenseAgreement'], { 'eula.EULAVersion': EULA_VERSION }, [], 'about'],
  ['a licence that has changed', ['endUserLicenseAgreement'], { 'eula.EULAVersion': 'old' }, EXIT, 'endUserLicenseAgreement'],
];

// biome-ignore format: a case is read as one line.
const ULO: Case[] = [
  ['the family’s tab knows no folders', [], { ...path('r', 'a'), 'ui.selectModeVisible': true }, [TAB_BAR, ...EXIT], 'activity'],
  ['the root of the files', ['fileExplorer'], {}, [], 'activity'],
  ['a folder', ['fileExplorer'], path('r', 'a'), [UP], 'fileExplorer'],
  ['a search in the files', ['fileExplorer'], SEARCH, [files.onSearchToggled()], 'fileExplorer'],
  ['a search from a tab', ['mediaView', 'fileExplorer'], { ...searchFrom('mediaView'), ...SEARCH }, [files.onSearchToggled()], 'mediaView'],
  ['a folder that was found', ['fileExplorer'], { ...searchFrom('activity'), ...path('r', 'search', 'a') }, [UP, files.onSearchShowed('activity')], 'fileExplorer'],
];

// biome-ignore format: a case is read as one line.
const PVO: Case[] = [
  ['shared by me, in a folder', ['shareTab'], { ...BY_ME, 'sharedByMe.history': ['r', 'a'] }, [actions.sharedByMe.onGoBack()], 'shareTab'],
  ['shared by me, at the root', ['shareTab'], { ...BY_ME, 'sharedWithMe.history': ['r', 'a'] }, [], 'activity'],
  ['the root of a file system', [], path('public'), [UP], 'activity'],
  ['the same, from another tab', ['mediaView'], path('public'), [TAB_BAR, ...EXIT], 'mediaView'],
  ['the list of file systems', [], path(FS_ROOT), [TAB_BAR, ...EXIT], 'activity'],
  ['the lock over the files', ['passcodeVerify'], path('public'), EXIT, 'passcodeVerify'],
];

describe.each<[Edition, Case[]]>([
  ['crh', CRH],
  ['ulo', ULO],
  ['pvo', PVO],
])('the back button of %s', (edition, cases) => {
  let app: Awaited<ReturnType<typeof load>>;
  beforeAll(async () => {
    app = await load(edition);
  });

  test.each(cases)('%s', async (_, scenes, changes, expected, after) => {
    const { nav } = app;
    let state = app.createRootReducer({})(undefined, { type: 'start' } as ActionRecord);
    for (const [field, value] of Object.entries(changes)) state = setIn(state, field.split('.'), value);
    const store = { getState: () => state, dispatch: hear };
    app.bindStore(store as never);
    nav.unlock();
    nav.reset('overlay');
    for (const scene of ['activity' as const, ...scenes]) nav.navToScene(scene);
    effects = [];

    await runSaga(store, app.backButtonPressed).toPromise();
    expect(effects).toEqual(expected);
    expect(nav.getCurrentScene()).toBe(after);
  });
});
