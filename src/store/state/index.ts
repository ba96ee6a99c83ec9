/*
 * Gathers the initial value of every slice into one object and derives the types of the whole
 * state from it. Most values come from the modules beside it, while a few plain ones, such as
 * `appLaunched` and `language`, are written in place. The key under which a value stands is the
 * slice's name, so adding, renaming or removing a key changes `RootState` and `SliceName` with it,
 * and code that uses an old name no longer compiles. `version` is a slice too: with an oldest
 * layout of 10 and one migration step it starts as 11.
 */
import { analyticsOptIn, eula, privacyStatement, unsavedConsent } from './app/agreements';
import { appTheme, context, eol, forceUpdate, popup, remoteMessage, whatsNew } from './app/configuration';
import { connectionInfo, network } from './app/connection';
import { localyticsBrowsing, uploadDeviceLogs } from './app/diagnostics';
import { engagements, finishedFtue } from './app/engagements';
import { backButtonExitedApp, backButtonRecentScene, nav } from './app/navigation';
import { requests } from './app/requests';
import { createAccountA0, session } from './app/session';
import { appLaunchSource, appState, settings, themeColor } from './app/settings';
import { spinner, ui } from './app/ui';
import { apps, cloudImports, sciPopUps } from './box/deviceApps';
import {
  attachmentStatus,
  deviceIdSentToOTABucket,
  deviceMigratingProgress,
  deviceReboot,
  firmwareUpgrade,
  updateDeviceStatus,
  userApproval,
} from './box/devices';
import { multiDeviceOnboarding, onboarding } from './box/onboarding';
import { usb } from './box/usb';
import { albumShare, albums } from './content/albums';
import { changes, changesRequests } from './content/changes';
import { drafts } from './content/drafts';
import { familyTab, invite } from './content/family';
import {
  fileExplorer,
  fileInfo,
  fileSystems,
  files,
  folderListings,
  folders,
  history,
  moveFiles,
  multiSort,
  rename,
} from './content/files';
import { comments, commentWritings, interactions, reactions } from './content/interactions';
import { notifications, notificationsCenter, onesignal } from './content/notifications';
import { search } from './content/search';
import { sharedByMe, sharedWithMe } from './content/shareTab';
import { contactsSuggestions, peopleWithAccess, permissions, privateShare, share } from './content/sharing';
import { media } from './content/timeline';
import {
  autoBackupProgress,
  autoBackupTips,
  cirrovaExtension,
  dd,
  selectUploadFolderHistory,
  uploads,
} from './content/uploads';
import {
  castDeviceInfo,
  castFileSliderOpen,
  castMediaInfo,
  chromecastRemote,
  chromecastSumoMessageData,
  connectedChromeCastDevice,
  fileSlider,
  videoPlayer,
} from './content/viewer';
import { version } from './layout';

/** Every slice with its initial value, in the order in which they see an action. */
export const initialState = {
  albums,
  albumShare,
  analyticsOptIn,
  appLaunched: 0,
  appLaunchSource,
  apps,
  appState,
  appTheme,
  attachmentStatus,
  autoBackupProgress,
  autoBackupTips,
  backButtonExitedApp,
  backButtonRecentScene,
  castDeviceInfo,
  castFileSliderOpen,
  castMediaInfo,
  changes,
  changesRequests,
  selectUploadFolderHistory,
  chromecastRemote,
  chromecastSumoMessageData,
  cloudImports,
  comments,
  commentWritings,
  connectedChromeCastDevice,
  connectionInfo,
  contactsSuggestions,
  context,
  createAccountA0,
  dd,
  deviceIdSentToOTABucket,
  deviceMigratingProgress,
  deviceReboot,
  drafts,
  engagements,
  eula,
  familyTab,
  fileExplorer,
  fileInfo,
  files,
  fileSlider,
  fileSystems,
  finishedFtue,
  firmwareUpgrade,
  folderListings,
  folders,
  forceUpdate,
  history,
  interactions,
  invite,
  isDbRecovering: false,
  isDeviceMigrating: false,
  isHydrateComplete: false,
  language: '',
  languageIso: '',
  localyticsBrowsing,
  media,
  moveFiles,
  multiDeviceOnboarding,
  multiSort,
  cirrovaExtension,
  nav,
  network,
  notifications,
  notificationsCenter,
  onboarding,
  onesignal,
  peopleWithAccess,
  permissions,
  privacyStatement,
  privateShare,
  reactions,
  rename,
  requests,
  sciPopUps,
  search,
  session,
  settings,
  share,
  sharedByMe,
  sharedWithMe,
  spinner,
  themeColor,
  ui,
  unsavedConsent,
  updateDeviceStatus,
  uploadDeviceLogs,
  uploads,
  usb,
  userApproval,
  version,
  videoPlayer,
  whatsNew,
  eol,
  remoteMessage,
  popup,
};

/**
 * Inferred from the values, so a slice is as wide as its declaration: `language: ''` gives string
 * and `isDbRecovering: false` gives boolean, whereas `castFileSliderOpen` is boolean or null only
 * because its own module annotates it. A slice that starts as null needs such an annotation.
 * `Readonly` bars replacing a slice on the root but reaches no deeper; the fields inside are
 * protected by their own interfaces.
 */
export type RootState = Readonly<typeof initialState>;
/**
 * The union of the literal keys, such as 'albums' or 'popup', so a misspelt slice name is a type
 * error.
 */
export type SliceName = keyof RootState;
