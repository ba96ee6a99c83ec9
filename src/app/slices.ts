import { albumShare } from '@/features/albums/state/albumShare';
import { albums } from '@/features/albums/state/albums';
import { apps } from '@/features/apps/state';
import { multiDeviceOnboarding, onboarding } from '@/features/attachment/state';
import { autoBackupProgress, autoBackupTips } from '@/features/backup/state';
import { castingSlices } from '@/features/casting/state';
import { changes, changesRequests, permissions } from '@/features/changes/state';
import { dd } from '@/features/cleanup/detection';
import { cloudImports, sciPopUps } from '@/features/cloudImports/state';
import { privacyStatement } from '@/features/consent/state';
import { uploadDeviceLogs } from '@/features/deviceLogs/workflows';
import { analyticsOptIn, localyticsBrowsing, unsavedConsent } from '@/features/diagnostics/state';
import { engagements } from '@/features/engagements/state';
import { familySlices } from '@/features/family/state';
import { share } from '@/features/files/copies/state';
import { filesSlices } from '@/features/files/state';
import { deviceIdSentToOTABucket, firmwareUpgrade } from '@/features/firmware/state';
import { interactionsSlices } from '@/features/interactions/state';
import { notificationSlices } from '@/features/notifications/state';
import { eol } from '@/features/remoteConfig/endOfLife/state';
import { popup, remoteMessage } from '@/features/remoteConfig/message/state';
import { appTheme } from '@/features/remoteConfig/season/state';
import { forceUpdate, whatsNew } from '@/features/remoteConfig/update/state';
import { search } from '@/features/search/state';
import { settings } from '@/features/settings/state';
import { sharedByMe } from '@/features/shareTab/byMe/state';
import { sharedWithMe } from '@/features/shareTab/withMe/state';
import { privateShare } from '@/features/sharing/folders/state';
import { peopleWithAccess } from '@/features/sharing/holders/list';
import { contactsSuggestions } from '@/features/sharing/suggestions/state';
import { media } from '@/features/timeline/state';
import { selectUploadFolderHistory } from '@/features/uploads/destination/state';
import { cirrovaExtension } from '@/features/uploads/extension/state';
import { uploads } from '@/features/uploads/queue/state';
import { usb } from '@/features/usb/state';
import { fileSlider, videoPlayer } from '@/features/viewer/state/slices';
import { eula } from '@/legal/licence/agreement';
import { finishedFtue } from '@/navigation/setUp';
import { backButtonExitedApp, backButtonRecentScene, nav } from '@/navigation/state';
import { drafts } from '@/store/drafts';
import { requests } from '@/store/requests/state';
import type { SliceReducers } from '@/store/rootReducer';
import { createAccountA0 } from './account/signUp/workflows';
import { themeColor } from './appearance/state';
import { connectionInfo, network } from './connection/state';
import { deviceSlices } from './device/state';
import { language, languageIso } from './language/state';
import { session } from './session/state';
import { context } from './start/serviceUrls';
import { appLaunched, appLaunchSource, appState, isHydrateComplete } from './start/state';
import { spinner } from './ui/spinner';
import { ui } from './ui/state';

/** Who reduces which slice. */
export const slices: Required<Omit<SliceReducers, 'version'>> = {
  ...castingSlices,
  ...deviceSlices,
  ...familySlices,
  ...filesSlices,
  ...interactionsSlices,
  ...notificationSlices,
  albums,
  albumShare,
  analyticsOptIn,
  appLaunched,
  appLaunchSource,
  apps,
  appState,
  appTheme,
  autoBackupProgress,
  autoBackupTips,
  backButtonExitedApp,
  backButtonRecentScene,
  changes,
  changesRequests,
  cirrovaExtension,
  cloudImports,
  connectionInfo,
  contactsSuggestions,
  context,
  createAccountA0,
  dd,
  deviceIdSentToOTABucket,
  drafts,
  engagements,
  eol,
  eula,
  fileSlider,
  finishedFtue,
  firmwareUpgrade,
  forceUpdate,
  isHydrateComplete,
  language,
  languageIso,
  localyticsBrowsing,
  media,
  multiDeviceOnboarding,
  nav,
  network,
  onboarding,
  peopleWithAccess,
  permissions,
  popup,
  privateShare,
  privacyStatement,
  remoteMessage,
  requests,
  sciPopUps,
  search,
  selectUploadFolderHistory,
  session,
  settings,
  share,
  sharedByMe,
  sharedWithMe,
  spinner,
  themeColor,
  ui,
  unsavedConsent,
  uploadDeviceLogs,
  uploads,
  usb,
  videoPlayer,
  whatsNew,
};
