import type { SceneKey } from '@/config/sceneKeys';
import type { TextKey } from '@/i18n/t';
import { TABS } from './tabs/tabs';

/** Every level of the tree. Two of them are never navigated to, so they have no scene key. */
export type RouteName = SceneKey | 'modal' | 'toast';

export type ContainerKind = 'overlay' | 'modal' | 'lightbox' | 'stack' | 'drawer' | 'tabs';

export interface Scene {
  readonly key: RouteName;
  /** A container holds scenes of its own; it opens with the first of them. */
  readonly kind?: ContainerKind;
  readonly scenes?: readonly Scene[];
  readonly title?: TextKey;
  /** A copy opens on whichever stack is on show, not in this place of the tree. */
  readonly clone?: true;
  /** Leaving it takes no more than going back, so on iOS a swipe from the edge may do it. */
  readonly swipe?: true;
  /** It is about what was pressed on the page beneath. Where another page lies on it, it opens anew over that one. */
  readonly anew?: true;
  /** Nobody goes back to it: it is dropped as soon as another scene of its stack opens. */
  readonly passing?: true;
  /** Nobody goes back from it: what led there is dropped. */
  readonly home?: true;
  /** It is about one box, its people or what lies on it, so it closes when the person goes over to another. */
  readonly ofBox?: true;
  /** Stays in front while scenes open and close beneath it, until `unlock` is called. */
  readonly lock?: true;
}

const ROOT_SCENES: readonly Scene[] = [
  { key: 'splash', passing: true },
  { key: 'endUserLicenseAgreement' },
  { key: 'landing' },
  { key: 'createAccountA0' },
  { key: 'createAccountA0Failed' },
  { key: 'addUserNameA0' },
  { key: 'cannotSignIn' },
  { key: 'attachmentStatus' },
  { key: 'enterDeviceCode' },
  { key: 'zephOnBoarding' },
  { key: 'zephSoftApOnboarding' },
  { key: 'pvoNoConnectedDevice' },
  { key: 'soreloOnBoarding' },
  { key: 'contactSupport', clone: true },
  { key: 'onboardingAllDone' },
  { key: 'multiDeviceSwitchSpinner', clone: true },
  { key: 'productImprovement' },
  { key: 'troubleShootingSteps1' },
  { key: 'troubleShootingSteps2', swipe: true },
  { key: 'troubleShootingSteps3', swipe: true },
  { key: 'secondaryUserApproved' },
  { key: 'secondaryUserDenied' },
  { key: 'ftue' },
];

const DRAWER_SCENES: readonly Scene[] = [
  { key: 'familyDetails', swipe: true, ofBox: true },
  { key: 'fileInfo', ofBox: true },
  { key: 'familyTabInvite', swipe: true, ofBox: true },
  { key: 'settings', swipe: true },
  { key: 'account', swipe: true },
  { key: 'apps', swipe: true },
  { key: 'appDetail', swipe: true, ofBox: true },
  { key: 'appNewDetail', swipe: true, ofBox: true },
  { key: 'device', swipe: true, ofBox: true },
  { key: 'uploadDeviceLogs' },
  { key: 'backup', swipe: true },
  { key: 'backupTo', swipe: true },
  { key: 'autoBackupFolders', swipe: true },
  { key: 'pip', swipe: true },
  { key: 'about', swipe: true },
  { key: 'users', swipe: true, ofBox: true },
  { key: 'userDetail', swipe: true, ofBox: true },
  { key: 'setPasscode', swipe: true },
  { key: 'passcodeDisable' },
  { key: 'verifyAction', swipe: true, ofBox: true },
  { key: 'driveConfiguration', swipe: true, ofBox: true },
  { key: 'openSourceLicenses', swipe: true },
  { key: 'zephWifiInfo', swipe: true, ofBox: true },
  { key: 'zephWifiAdvancedInfo', swipe: true, ofBox: true },
  { key: 'zephWiFiSettings', swipe: true },
  { key: 'themesPage', swipe: true },
  { key: 'appLanguagePage' },
  { key: 'help', title: 'help.header', swipe: true },
  { key: 'fileRename', swipe: true, ofBox: true, anew: true },
  { key: 'renameSharedFile', swipe: true },
  { key: 'copyFromUSB', ofBox: true },
  { key: 'copyToUSB', ofBox: true },
  { key: 'albumPage', ofBox: true },
  { key: 'albumsByGroupListView', swipe: true, ofBox: true },
  { key: 'albumPageCameraRoll', ofBox: true },
  { key: 'mediaViewSelect', ofBox: true, anew: true },
  { key: 'audioPlayer', swipe: true, anew: true },
  { key: 'fileSlider', ofBox: true },
  { key: 'documentView', swipe: true, ofBox: true, anew: true },
  { key: 'fileExplorer' },
  { key: 'filesByGroupListView', ofBox: true },
  { key: 'fileMove', ofBox: true, anew: true },
  { key: 'createPrivateShare', swipe: true, ofBox: true, anew: true },
  { key: 'peopleWithAccess', swipe: true, ofBox: true, anew: true },
  { key: 'shareTab' },
  { key: 'sharedAlbumPage', swipe: true },
  { key: 'albumShare', ofBox: true },
  { key: 'groupsPage', swipe: true, ofBox: true },
  { key: 'imagePicker', swipe: true, ofBox: true, anew: true },
  { key: 'selectUploadFolderPage', ofBox: true },
  { key: 'sci' },
];

const LIGHTBOX_SCENES: readonly Scene[] = [
  { key: 'dd' },
  { key: 'passcodeVerify', lock: true },
  { key: 'getDesktopApp' },
  { key: 'mediaTimeLine', ofBox: true },
  { key: 'syncCloudStorage' },
  { key: 'stashwellService' },
  { key: 'photosTabFilterPhotos' },
  { key: 'poorConnectionEducation' },
  { key: 'organizeAlbums' },
  { key: 'holidayTheme' },
  { key: 'kinfoldPostMemory' },
  { key: 'historyPathDropdown', ofBox: true },
  { key: 'amazonReview' },
  { key: 'USB', ofBox: true },
  { key: 'shareAuthorizationRequestModal' },
  { key: 'userApproval' },
  { key: 'userApprovalInvalid' },
  { key: 'requestapproved' },
  { key: 'requestdenyed' },
  { key: 'zephWifiTroubleshooting', ofBox: true },
  { key: 'forcedSignOut' },
  { key: 'outOfSpace' },
  { key: 'fullScreenSpinner' },
  { key: 'removeMemoryModal', ofBox: true },
];

const tabs: Scene = { key: 'tabs', kind: 'tabs', scenes: TABS };
const drawerStack: Scene = { key: 'drawer1', kind: 'stack', scenes: [tabs, ...DRAWER_SCENES] };
const drawer: Scene = { key: 'drawer', kind: 'drawer', home: true, scenes: [drawerStack] };
const rootStack: Scene = { key: 'root', kind: 'stack', scenes: [...ROOT_SCENES, drawer] };
const lightbox: Scene = { key: 'lightbox', kind: 'lightbox', scenes: [rootStack, ...LIGHTBOX_SCENES] };
const modal: Scene = { key: 'modal', kind: 'modal', scenes: [lightbox] };

/** The scenes of the app and the containers that hold them, outermost first. */
export const sceneTree: Scene = { key: 'overlay', kind: 'overlay', scenes: [modal, { key: 'toast' }] };
