/*
 * Ties the keys of the scenes to the components that draw them, and hands some features the pieces
 * they show from others. When the module is evaluated, five calls first fill the places of the
 * timeline, the viewer, the explorer, the family page and the album page; then the table `screens`
 * is built. The type of the table takes in every scene key not listed in `WithoutScreen`, plus the
 * toast, so a new key without a screen fails the type check. The edition flags are read once,
 * while the table is built. The fills are side effects of importing this module, and a type-only
 * import would not run them.
 */
import { type ComponentType, createElement } from 'react';
import { MultiDeviceSwitchSpinner } from '@/components/connection/Connecting';
import { IS_PVO, IS_ULO } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import { AlbumPageCameraRoll } from '@/features/albums/creation/AlbumPageCameraRoll';
import { AlbumsByGroupListView, GroupsPage } from '@/features/albums/groups/pages';
import { AlbumPage } from '@/features/albums/page/AlbumPage';
import { fillAlbumPlaces } from '@/features/albums/page/places';
import { AlbumSharePage } from '@/features/albums/share/AlbumSharePage';
import { AlbumsTab } from '@/features/albums/tab/AlbumsTab';
import { AppDetailPage, AppNewDetailPage } from '@/features/apps/detail/AppDetailPage';
import { AppsPage } from '@/features/apps/page/AppsPage';
import { EnterDeviceCode } from '@/features/attachment/code/EnterDeviceCode';
import { ContactSupportScene } from '@/features/attachment/pages/ContactSupport';
import {
  TroubleShootingSteps1,
  TroubleShootingSteps2,
  TroubleShootingSteps3,
} from '@/features/attachment/pages/TroubleShootingSteps';
import { SoreloOnBoarding } from '@/features/attachment/search/SoreloOnBoarding';
import { CameraBackupFolderScene } from '@/features/backup/pages/CameraBackupFolder';
import { CameraBackupSettingsPage } from '@/features/backup/pages/CameraBackupSettingsPage';
import { CameraBackupTo } from '@/features/backup/pages/CameraBackupTo';
import { CastButton } from '@/features/casting/CastButton';
import { CastPage } from '@/features/casting/CastPage';
import { ChromecastRemote } from '@/features/casting/ChromecastRemote';
import { VideoControls } from '@/features/casting/VideoControls';
import { DD } from '@/features/cleanup/DD';
import { SCIAuthPage } from '@/features/cloudImports/SCIAuthPage';
import { PipPage } from '@/features/consent/PipPage';
import { ProductImprovementScene } from '@/features/consent/ProductImprovement';
import { DriveConfigurationPage } from '@/features/device/erasing/DriveConfigurationPage';
import { VerifyAction } from '@/features/device/erasing/VerifyAction';
import {
  RequestApprovedScene,
  RequestDenyScene,
  UserApprovalInvalid,
  UserApprovalScene,
} from '@/features/device/joining/dialogs';
import { AttachmentStatus, SecondaryUserApproved, SecondaryUserDeniedComponent } from '@/features/device/joining/gate';
import { DevicePage } from '@/features/device/page/DevicePage';
import { UserDetailPage } from '@/features/device/users/UserDetailPage';
import { UsersPage } from '@/features/device/users/UsersPage';
import { UploadDeviceLogsPage } from '@/features/deviceLogs/UploadDeviceLogsPage';
import { AmazonReview, ForcedSignOut } from '@/features/engagements/notices';
import { InstallSprocket, PrintWithSprocket, promptScreens } from '@/features/engagements/prompts';
import { FamilyTabDetails } from '@/features/family/members/FamilyTabDetails';
import { FamilyTabInviteMembers } from '@/features/family/members/FamilyTabInviteMembers';
import { FamilyPage } from '@/features/family/page/FamilyPage';
import { RemoveMemoryModal } from '@/features/family/page/FamilyTabPost';
import { fillFamilyPlaces } from '@/features/family/page/places';
import { FileExplorer } from '@/features/files/explorer/FileExplorer';
import { fillExplorerPlaces } from '@/features/files/explorer/places';
import { FileMove } from '@/features/files/move/FileMove';
import { FileRename } from '@/features/files/naming/FileRename';
import { FirmwareUpdateHelper, UpdateAvailableCard } from '@/features/firmware/cards';
import { PVONoConnectedDevice } from '@/features/firstRun/deviceSteps';
import { FTUE } from '@/features/firstRun/FTUE';
import { OnboardingAllDone } from '@/features/firstRun/OnboardingAllDone';
import { PvoFTUE } from '@/features/firstRun/PvoFTUE';
import {
  AlbumInteractionsView,
  InteractionsView,
  PostInteractionsView,
} from '@/features/interactions/view/InteractionsView';
import { LandingPage } from '@/features/landing/LandingPage';
import { PasscodeDisablePage } from '@/features/passcode/PasscodeDisablePage';
import { PasscodePage } from '@/features/passcode/PasscodePage';
import { SetPasscodePage } from '@/features/passcode/SetPasscodePage';
import { AutoSearch } from '@/features/search/bar/AutoSearch';
import { Search } from '@/features/search/bar/Search';
import { TagLocationGroups } from '@/features/search/bar/TagLocationGroups';
import { DocumentView } from '@/features/search/documents/DocumentView';
import { FilesByGroupListView } from '@/features/search/group/FilesByGroupListView';
import { FileInfoScene, ShowFileInfo } from '@/features/search/info/ShowFileInfo';
import { PrepareToExport } from '@/features/search/PrepareToExport';
import { AboutPage } from '@/features/settings/AboutPage';
import { AppLanguagePage } from '@/features/settings/AppLanguagePage';
import { Help } from '@/features/settings/Help';
import { SettingsPage } from '@/features/settings/page/SettingsPage';
import { ThemesPage } from '@/features/settings/ThemesPage';
import { ZephSoftApOnboardingPage } from '@/features/setup/accessPoint/ZephSoftApOnboardingPage';
import { ZephOnBoarding } from '@/features/setup/bluetooth/ZephOnBoarding';
import { ZephWiFiSettings } from '@/features/setup/change/ZephWiFiSettings';
import { ZephNetworkAdvancedSettings, ZephWifiInfo } from '@/features/setup/signal/pages';
import { WifiTroubleshooting } from '@/features/setup/signal/WifiTroubleshooting';
import { SharedAlbumPage } from '@/features/shareTab/album/SharedAlbumPage';
import { ShareTab } from '@/features/shareTab/ShareTab';
import { RenameSharedItem } from '@/features/shareTab/withMe/RenameSharedItem';
import { ShareAuthorizationRequestModal } from '@/features/sharing/access/ShareAuthorizationRequestModal';
import { PrivateSharePage } from '@/features/sharing/folders/PrivateSharePage';
import { PeopleWithAccess } from '@/features/sharing/holders/PeopleWithAccess';
import { MediaPageTab } from '@/features/timeline/MediaPageTab';
import { MediaTimeLine } from '@/features/timeline/scrubber/MediaTimeLine';
import { MediaPageTabSelect } from '@/features/timeline/selection/MediaPageTabSelect';
import { fillTimelinePlaces } from '@/features/timeline/tab/places';
import { SelectUploadFolder } from '@/features/uploads/destination/SelectUploadFolder';
import { OutOfSpace } from '@/features/uploads/OutOfSpace';
import { ImagePicker } from '@/features/uploads/picker/ImagePicker';
import { UploadProgressBar } from '@/features/uploads/queue/UploadProgressBar';
import { CopyFromUSB, CopyToUSB } from '@/features/usb/choosing/screens';
import { USB } from '@/features/usb/dialog/USB';
import { AudioPlayer } from '@/features/viewer/audio/AudioPlayer';
import { FileSlider } from '@/features/viewer/FileSlider';
import { fillViewerPlaces } from '@/features/viewer/places';
import { EndUserLicenseAgreement } from '@/legal/licence/EndUserLicenseAgreement';
import { OpenSourceLicenses } from '@/legal/notices/OpenSourceLicenses';
import { FullScreenSpinner } from '@/navigation/FullScreenSpinner';
import { HistoryPathDropdown } from '@/navigation/path/HistoryPathDropdown';
import type { ScreenProps } from '@/navigation/screens';
import { AccountPage } from './account/AccountPage';
import { SplashScreen } from './account/SplashScreen';
import { AddNameA0Page } from './account/signUp/AddNameA0Page';
import { CannotSignIn } from './account/signUp/CannotSignIn';
import { CreateAccountA0, CreateAccountA0Failed } from './account/signUp/CreateAccountA0';
import { Toast } from './overlays/Toast';

// This runs once, after the imports above have been evaluated. A feature must therefore look up
// its places when it renders; while its own module loads, nothing has been put there yet. The
// three pieces come from search, casting and uploads. The same export overlay, cast bar and upload
// bar also go to the explorer, and the two bars to the family page as well, so a change to one of
// these components shows on several pages. To give the timeline alone something different, change
// the entry here and not the component.
fillTimelinePlaces({ exportOverlay: PrepareToExport, castBar: ChromecastRemote, uploadBar: UploadProgressBar });
// Most keys here are shorthand, so the name of an import is also the name of the place: renaming
// the import renames the key, unless it is written out as for `CastControls`. `InteractionsView`
// is the plain one of three views from the same module; the family page and the album page get the
// other two. `ShowFileInfo` is the piece used inside the viewer, while the scene `fileInfo` has
// its own component, `FileInfoScene`, from the same module. `PrepareToExport` is the component
// that the timeline and the explorer receive under the key `exportOverlay`.
fillViewerPlaces({
  InteractionsView,
  CastButton,
  CastPage,
  CastControls: VideoControls,
  InstallSprocket,
  PrintWithSprocket,
  PrepareToExport,
  ShowFileInfo,
});
// The explorer gets the most of its pieces from search: the input, the groups and the suggestions
// are three separate components, and the export overlay comes from there too. `FileExplorer` draws
// the scene `fileExplorer` and, where `IS_ULO` is false, also `activity`. What is put here then
// appears in both scenes, so a change should be tried in an edition of each kind. The firmware
// card is the same component as on the family page, and the two bars are those of the timeline.
fillExplorerPlaces({
  firmwareCard: FirmwareUpdateHelper,
  searchInput: Search,
  searchGroups: TagLocationGroups,
  searchSuggestions: AutoSearch,
  exportOverlay: PrepareToExport,
  castBar: ChromecastRemote,
  uploadBar: UploadProgressBar,
});
// These places are filled whatever the edition, although `FamilyPage` is the screen of `activity`
// only where `IS_ULO` is true. Filling them without a condition keeps the calls free of flags, and
// the choice is made in one spot, in the table below. The page receives two cards from the
// firmware module, where the explorer receives only the first of them. Its comments are the
// variant for posts; albums have one of their own.
fillFamilyPlaces({
  comments: PostInteractionsView,
  firmwareCard: FirmwareUpdateHelper,
  updateCard: UpdateAvailableCard,
  castBar: ChromecastRemote,
  uploadBar: UploadProgressBar,
});
// The album page needs one piece only, but it is passed by key like the others, so a further place
// can be added without touching this one. Each of the five calls passes nothing but imported
// components, and none uses the result of another, so their order among themselves carries no
// meaning here. What counts is that they stand at the top level: put into a function, they would
// wait until somebody called it.
fillAlbumPlaces({ comments: AlbumInteractionsView });

/** Scenes that hold others, and keys that name a state of some other scene. */
type WithoutScreen =
  | ('overlay' | 'lightbox' | 'root' | 'drawer' | 'drawer1' | 'tabs')
  | ('DrawerOpen' | 'sharedByMe' | 'productImprovementAreYouSureModal' | 'productImprovementLearnMoreModal');

/** The screen of each scene. */
export const screens: { readonly [Scene in Exclude<SceneKey, WithoutScreen> | 'toast']: ComponentType<ScreenProps> } = {
  fullScreenSpinner: FullScreenSpinner,
  historyPathDropdown: HistoryPathDropdown,
  toast: Toast,
  splash: SplashScreen,
  endUserLicenseAgreement: EndUserLicenseAgreement,
  landing: LandingPage,
  createAccountA0: CreateAccountA0,
  createAccountA0Failed: CreateAccountA0Failed,
  addUserNameA0: AddNameA0Page,
  cannotSignIn: CannotSignIn,
  soreloOnBoarding: SoreloOnBoarding,
  enterDeviceCode: EnterDeviceCode,
  troubleShootingSteps1: TroubleShootingSteps1,
  troubleShootingSteps2: TroubleShootingSteps2,
  troubleShootingSteps3: TroubleShootingSteps3,
  contactSupport: ContactSupportScene,
  productImprovement: ProductImprovementScene,
  pip: PipPage,
  ftue: IS_PVO ? PvoFTUE : FTUE,
  onboardingAllDone: OnboardingAllDone,
  pvoNoConnectedDevice: PVONoConnectedDevice,
  ...promptScreens,
  amazonReview: AmazonReview,
  forcedSignOut: ForcedSignOut,
  account: AccountPage,
  activity: IS_ULO ? FamilyPage : FileExplorer,
  familyDetails: FamilyTabDetails,
  // The wrapper takes no props and passes none on, so whatever the scene is opened with does not
  // reach `FamilyTabInviteMembers`. The other entries written out here are given their props
  // directly. `createElement` is used because a `.ts` file cannot hold JSX. The arrow function is
  // made once, together with the table, and so stays the same component between renders. Made anew
  // during a render, it would be a new type to React each time, which would unmount the page and
  // lose its state.
  familyTabInvite: () => createElement(FamilyTabInviteMembers),
  removeMemoryModal: RemoveMemoryModal,
  fileExplorer: FileExplorer,
  dd: DD,
  apps: AppsPage,
  appDetail: AppDetailPage,
  appNewDetail: AppNewDetailPage,
  sci: SCIAuthPage,
  fileMove: FileMove,
  USB,
  copyFromUSB: CopyFromUSB,
  copyToUSB: CopyToUSB,
  fileRename: FileRename,
  imagePicker: ImagePicker,
  outOfSpace: OutOfSpace,
  shareAuthorizationRequestModal: ShareAuthorizationRequestModal,
  selectUploadFolderPage: SelectUploadFolder,
  mediaView: MediaPageTab,
  mediaViewSelect: MediaPageTabSelect,
  audioPlayer: AudioPlayer,
  mediaTimeLine: MediaTimeLine,
  fileSlider: FileSlider,
  documentView: DocumentView,
  fileInfo: FileInfoScene,
  albumPage: AlbumPage,
  albumPageCameraRoll: AlbumPageCameraRoll,
  albumShare: AlbumSharePage,
  createPrivateShare: PrivateSharePage,
  peopleWithAccess: PeopleWithAccess,
  shareTab: ShareTab,
  sharedAlbumPage: SharedAlbumPage,
  renameSharedFile: RenameSharedItem,
  albumsTab: AlbumsTab,
  albumsByGroupListView: AlbumsByGroupListView,
  groupsPage: GroupsPage,
  filesByGroupListView: FilesByGroupListView,
  zephOnBoarding: ZephOnBoarding,
  zephSoftApOnboarding: ZephSoftApOnboardingPage,
  uploadDeviceLogs: UploadDeviceLogsPage,
  settings: SettingsPage,
  device: DevicePage,
  zephWifiInfo: ZephWifiInfo,
  zephWifiAdvancedInfo: ZephNetworkAdvancedSettings,
  zephWiFiSettings: ZephWiFiSettings,
  zephWifiTroubleshooting: WifiTroubleshooting,
  driveConfiguration: DriveConfigurationPage,
  verifyAction: VerifyAction,
  users: UsersPage,
  userDetail: UserDetailPage,
  userApproval: UserApprovalScene,
  userApprovalInvalid: UserApprovalInvalid,
  requestapproved: RequestApprovedScene,
  requestdenyed: RequestDenyScene,
  attachmentStatus: AttachmentStatus,
  secondaryUserApproved: SecondaryUserApproved,
  secondaryUserDenied: SecondaryUserDeniedComponent,
  backup: CameraBackupSettingsPage,
  backupTo: CameraBackupTo,
  autoBackupFolders: CameraBackupFolderScene,
  about: AboutPage,
  openSourceLicenses: OpenSourceLicenses,
  help: Help,
  themesPage: ThemesPage,
  multiDeviceSwitchSpinner: MultiDeviceSwitchSpinner,
  setPasscode: SetPasscodePage,
  passcodeDisable: PasscodeDisablePage,
  passcodeVerify: PasscodePage,
  appLanguagePage: AppLanguagePage,
};
