import { Keyboard } from 'react-native';
import { frontLayer } from '@/components/dialogs/layers';
import { FS_ROOT, PRIVATE_SHARE_ROOT } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { leaveApp } from '@/platform/app-state';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import { isOpen, jump, navToScene, pop, popTo, refresh } from '../nav';
import { getBackListener } from '../screens';
import { hasAcceptedLicence } from '../state';
import { getPageButton } from './pageButtons';
import {
  all,
  any,
  atRoot,
  type Condition,
  cameFrom,
  depthOf,
  GO_ON,
  inPvo,
  is,
  not,
  on,
  onExitScene,
  onFiles,
  onFilesTab,
  onTab,
  type Press,
  type Rule,
  type Step,
  searchShows,
} from './press';
import { cancelSearch, countFoundFolders, endSearch, tabOfSearch } from './search';

const { albums, files, media, settingsActions, sharedWithMe, ui, usb } = actions;

const rule = (when: Condition, does: Rule['does'] | readonly Step[]): Rule => ({
  when,
  does: typeof does === 'function' ? does : () => does,
});

const backTo = (scene: SceneKey) => () => popTo(scene);
const closeViewer = (payload: string) => () => pop({ payload });
const hasPageButton: Condition = ({ scene }) => getPageButton(scene);
const leavePage = ({ scene }: Press) => [getPageButton(scene) ?? pop];

const DROP_NEW_ALBUM = [
  media.onMediaRefreshAlbums(),
  albums.onCreatingAlbumMode(false),
  albums.onSaveSelectedFiles([]),
];
const END_PHOTO_SELECTION = [albums.onCreatingAlbumMode(false), media.onSelectMode()];

/** Scenes that leave nothing behind to be tidied up. */
const POP_LIST: readonly SceneKey[] = [
  'about',
  'account',
  'albumsByGroupListView',
  'appDetail',
  'appLanguagePage',
  'appNewDetail',
  'apps',
  'autoBackupFolders',
  'backup',
  'backupTo',
  'createPrivateShare',
  'device',
  'driveConfiguration',
  'familyDetails',
  'familyTabInvite',
  'fileRename',
  'getDesktopApp',
  'groupsPage',
  'help',
  'historyPathDropdown',
  'imagePicker',
  'openSourceLicenses',
  'peopleWithAccess',
  'pip',
  'removeMemoryModal',
  'renameSharedFile',
  'setPasscode',
  'settings',
  'shareAuthorizationRequestModal',
  'sharedAlbumPage',
  'themesPage',
  'userDetail',
  'users',
  'verifyAction',
  'zephWifiAdvancedInfo',
  'zephWifiInfo',
  'zephWiFiSettings',
];

const showsSharedByMe = is(select.getIsSharedByMeTab);
const onSharedByMe = all(inPvo, on('shareTab'), showsSharedByMe);
const isBoxGoingDown = any(is(select.getIsDeviceShuttingDown), is(select.getIsZephTurnedOff));

/** Drops what was chosen on the page that asked for an album. */
function stopPickingAlbum(press: Press): readonly Step[] {
  const page = select.getSelectAlbumMode(press.state);
  const stop = [
    // The album to which the box is adding counts as open, though it has no page yet.
    ...(select.getSelectedAlbumId(press.state) ? [albums.onClearSelectedAlbumData()] : []),
    albums.onSaveSelectedFiles([]),
    media.onOpenAlbumsFromSelectMode(''),
  ];
  const isFromFiles = page === 'fileExplorer' || (page === 'shareTab' && showsSharedByMe(press));
  // It ends by itself without a network.
  const hasSelection = isFromFiles && select.getSelectModeVisible(press.state);
  return hasSelection ? [ui.onSelectButtonPressed(), ui.onClearSelectedDetail(), ...stop] : stop;
}

/** Going up from a folder among the results shows them again. */
const upFromFoundFolder = ({ state }: Press): readonly Step[] =>
  countFoundFolders(state) === 1
    ? [files.onBackSelected(), files.onSearchShowed(select.getSearchFromPage(state))]
    : [files.onBackSelected()];

function leaveSearchInTab(press: Press): readonly Step[] {
  if (searchShows(press)) return [cancelSearch];
  if (countFoundFolders(press.state) > 0) return upFromFoundFolder(press);
  const tab = tabOfSearch(press.state);
  return tab && tab !== 'activity' ? [() => jump(tab)] : [];
}

const leaveSearchInExplorer = (press: Press): readonly Step[] =>
  countFoundFolders(press.state) > 0 ? upFromFoundFolder(press) : [pop, { wait: 200 }, endSearch];

function stopPickingPhotos({ state }: Press): readonly Step[] {
  if (select.getAddPostViewOpened(state)) return [actions.familyTab.onAddMemoryOpened(false), backTo('activity')];
  if (select.getIsAlbumAddPhotoMode(state)) return [media.onAlbumAddPhotoMode(), backTo('albumPage')];
  return select.getCreatingAnAlbumMode(state) ? [...DROP_NEW_ALBUM, backTo('albumsTab')] : [pop];
}

/** From the list of shares it does what "Cancel" does, since the picker beneath takes no second press. */
function backFromUploadFolder({ state }: Press): readonly Step[] {
  if (select.getSelectUploadFolderHistory(state)[0] !== FS_ROOT) return [actions.selectUploadFolder.onBackFromFolder()];
  return isOpen('albumPage')
    ? [albums.onSaveSelectedFiles([]), backTo('albumPage')]
    : [...DROP_NEW_ALBUM, backTo('albumsTab')];
}

/** Up one folder of the list on show, or out of the tab. */
function backFromShares(press: Press): readonly Step[] {
  const { state } = press;
  if (onSharedByMe(press)) return select.getSBMHistory(state).length > 1 ? [actions.sharedByMe.onGoBack()] : [pop];
  const [, ...folders] = select.getSWMHistory(state);
  if (folders.length === 0) return leavePage(press);
  return [sharedWithMe.onBackToParentFolder(folders.at(-2) ?? PRIVATE_SHARE_ROOT)];
}

/** In pvo the top of a share lies below the list of shares. */
const isBelowTop = any(
  (press) => depthOf(press) > 1,
  all(
    inPvo,
    onFilesTab,
    atRoot,
    is((state) => select.getFilesHistory(state).first() !== FS_ROOT),
  ),
);

const mayHideTabBar = all(
  onTab,
  not(all(on('mediaView'), is(select.getIsMediaSelectMode))),
  not(all(on('albumsTab'), is(select.getCreatingAnAlbumMode))),
);

const mayExit = all(onExitScene, not(is(select.getBackButtonExitedApp)));

const locksOnReturn = all(
  is(select.getPassCodeSet),
  not(on('passcodeVerify')),
  not(any(is(select.getIsPassTakingPhoto), is(select.getIsShareActionSheetVisible), is(select.getIsPasscodeVisible))),
);

function exit(press: Press): readonly Step[] {
  if (press.scene === 'endUserLicenseAgreement' && hasAcceptedLicence(press.state)) return [pop];
  return [
    ...(mayHideTabBar(press) ? [() => refresh({ hideTabBarProp: false })] : []),
    settingsActions.onBackButtonExitApp(true),
    ...(locksOnReturn(press) ? [settingsActions.onAppBackground(press.scene), () => Keyboard.dismiss()] : []),
    leaveApp,
  ];
}

/** What a press of the back button means. The first rule that fits decides, so their order is part of what they do. */
export const BACK_RULES: readonly Rule[] = [
  // Whatever lies over a scene does its own way out, or wants an answer.
  rule(frontLayer, [() => frontLayer()?.leave()]),

  // The lock lets no press through to what lies beneath it.
  rule(on('passcodeVerify'), (press) => (mayExit(press) ? exit(press) : [])),

  // Screens that go back by themselves, and the viewers.
  rule(getBackListener, [() => getBackListener()?.()]),
  rule(on('audioPlayer'), [pop]),
  rule(on('documentView'), [closeViewer('close-document-view')]),
  rule(all(on('familyDetails'), cameFrom('familyTabInvite')), [backTo('activity')]),

  // What has been begun and is now given up.
  rule(all(on('albumsTab'), is(select.getSelectAlbumMode)), stopPickingAlbum),
  rule(all(on('albumPage'), is(select.getCreatingAnAlbumMode), not(is(select.getAlbumCreationStarted))), [
    ...DROP_NEW_ALBUM,
    () => navToScene('albumsTab'),
  ]),
  rule(on('copyFromUSB'), [usb.onAllFilesDeselected(), pop]),
  rule(on('fileMove'), [files.onMoveCancelled(), usb.onAllFilesDeselected(), pop]),
  rule(on('copyToUSB'), [ui.onClearSelectedDetail(), pop]),
  rule(all(any(onFiles, onSharedByMe), is(select.getSelectModeVisible)), [
    ui.onSelectButtonPressed(true),
    ui.onClearSelectedDetail(),
  ]),
  rule(all(onFilesTab, any(searchShows, is(tabOfSearch))), leaveSearchInTab),
  rule(all(on('fileExplorer'), is(tabOfSearch)), leaveSearchInExplorer),
  rule(on('albumShare'), [albums.onGetAlbumShared(), pop]),

  // Up one folder, or out of the scene.
  rule(on('selectUploadFolderPage'), backFromUploadFolder),
  rule(on('shareTab'), backFromShares),
  rule(on('mediaViewSelect'), (press) => [media.onSelectMode(), ...stopPickingPhotos(press)]),
  rule(
    any(
      on(...POP_LIST),
      all(on('fileExplorer'), atRoot, not(searchShows)),
      all(on('zephWifiTroubleshooting'), any(hasPageButton, not(isBoxGoingDown))),
    ),
    leavePage,
  ),
  rule(on('passcodeDisable'), [pop, settingsActions.onTurnOffPasscode()]),
  rule(all(onFiles, isBelowTop, not(searchShows)), [files.onBackSelected()]),
  rule(on('mediaTimeLine'), [pop]),
  rule(on('albumPage', 'albumPageCameraRoll'), ({ scene }) => [
    scene === 'albumPage' ? pop : backTo('albumsTab'),
    albums.onClearSelectedAlbumDataLater(100),
    GO_ON,
  ]),
  rule(is(select.getImagePickerActionSheetVisible), [actions.imagePicker.onCancelled()]),
  rule(all(on('fileExplorer'), searchShows), [files.onSearchToggled()]),
  rule(all(on('mediaView'), is(select.getIsMediaSelectMode)), END_PHOTO_SELECTION),
  rule(on('filesByGroupListView'), ({ state }) =>
    select.getIsMediaSelectMode(state) ? END_PHOTO_SELECTION : [pop, GO_ON],
  ),

  // A page that no rule names.
  rule(all(not(onExitScene), hasPageButton), leavePage),

  // Out of the app.
  rule(not(mayExit), ({ scene }) => (scene === 'sci' ? [pop] : [])),
  rule(() => true, exit),
];
