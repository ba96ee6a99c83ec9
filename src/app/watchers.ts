import { watchCacheClean } from '@/components/pictures/loading/clearPictures';
import { albumWatchers } from '@/features/albums/watchers';
import { appsWatchers } from '@/features/apps/watchers';
import { attachmentWatchers } from '@/features/attachment/attaching';
import { backupWatchers } from '@/features/backup/watchers';
import { watchCastVideoDeleted } from '@/features/casting/deletion';
import { watchChromecastMediaLoaded } from '@/features/casting/startDelay';
import { changesWatchers } from '@/features/changes/poller';
import { cleanupWatchers } from '@/features/cleanup/detection';
import { cloudImportWatchers } from '@/features/cloudImports/workflows';
import { deviceLogsWatchers } from '@/features/deviceLogs/workflows';
import { agreementWatchers } from '@/features/diagnostics/agreements';
import { usageWatchers } from '@/features/diagnostics/events/watchers';
import { diagnosticsWatchers } from '@/features/diagnostics/workflows';
import { hintWatchers } from '@/features/engagements/hints';
import { promptWatchers } from '@/features/engagements/triggers';
import { familyWatchers } from '@/features/family/watchers';
import { getUsersByDeviceFamilyTab } from '@/features/family/workflows/members';
import { filesWatchers } from '@/features/files/watchers';
import { firmwareWatchers } from '@/features/firmware/workflows';
import { interactionsWatchers } from '@/features/interactions/watchers';
import { notificationWatchers } from '@/features/notifications/watchers';
import { watchAmazonReview } from '@/features/rating/review';
import { remoteConfigWatchers } from '@/features/remoteConfig/watchers';
import { searchWatchers } from '@/features/search/watchers';
import { shareTabWatchers } from '@/features/shareTab/watchers';
import { accessWatchers } from '@/features/sharing/access/workflows';
import { watchShowSelectEmailOverflowSheet } from '@/features/sharing/emails';
import { privateShareWatchers } from '@/features/sharing/folders/workflows';
import { peopleWithAccessWatchers } from '@/features/sharing/holders/list';
import { linkWatchers } from '@/features/sharing/links/workflows';
import { timelineWatchers } from '@/features/timeline/workflows';
import { sharedFileWatchers } from '@/features/uploads/extension/uploading';
import { importWatchers } from '@/features/uploads/imports/workflows';
import { uploadQueueWatchers } from '@/features/uploads/queue/watchers';
import { usbWatchers } from '@/features/usb/watchers';
import { passwordPdfWatchers, watchTelephonyStateChanged } from '@/features/viewer/interruptions';
import { openingWatchers } from '@/features/viewer/state/opening';
import { watchVideoProbe } from '@/features/viewer/video/probe';
import { watchEULAAgreement } from '@/legal/licence/agreement';
import { navigationWatchers } from '@/navigation/watchers';
import type { Workflow } from '@/store/workflows/watch';
import { profileWatchers } from './account/profile';
import { signUpWatchers } from './account/signUp/workflows';
import { watchAppearance } from './appearance/watchAppearance';
import { connectionWatchers } from './connection/watchers';
import { consentWatchers } from './consent/answer';
import { watchPasscodeClosed } from './consent/prompts';
import { approvalWatchers } from './device/approvals';
import { powerWatchers } from './device/power';
import { deviceRefreshWatchers } from './device/refresh';
import { deviceSettingsWatchers } from './device/settings';
import { deviceUserWatchers } from './device/users';
import { watchPhoneLanguage, watchSetAppLanguage } from './language/workflows';
import { accountOfTheDayWatchers } from './lifecycle/accountOfTheDay';
import { boxesAfterAbsenceWatchers } from './lifecycle/boxesAfterAbsence';
import { watchSetUpLeft } from './lifecycle/locking';
import { alertWatchers } from './overlays/watchers';
import { connectTransfers, watchIsUploadRequestErrored } from './session/upkeep/transfers';
import { sessionWatchers } from './session/watchers';
import { lockWatchers } from './start/checks';
import { watchHydrateComplete } from './start/hydrate';
import { watchConnectionChangedContext } from './start/serviceUrls';
import { watchSuccessHaptic } from './ui/toasts';

/** Every watcher of the app, started once, in this order: of two that take the same action the earlier has it first. */
export const watchers: readonly Workflow[] = [
  ...alertWatchers,
  ...diagnosticsWatchers,
  watchEULAAgreement,
  watchAppearance,
  ...lockWatchers,
  watchSetUpLeft,
  watchSetAppLanguage,
  watchPhoneLanguage,
  ...backupWatchers,
  ...connectionWatchers,
  watchHydrateComplete,
  watchConnectionChangedContext,
  ...remoteConfigWatchers,
  ...sessionWatchers,
  ...signUpWatchers,
  ...attachmentWatchers,
  ...deviceLogsWatchers,
  ...consentWatchers,
  watchPasscodeClosed,
  ...accountOfTheDayWatchers,
  ...boxesAfterAbsenceWatchers,
  ...profileWatchers,
  ...powerWatchers,
  ...deviceSettingsWatchers,
  ...deviceUserWatchers,
  ...approvalWatchers,
  ...deviceRefreshWatchers,
  ...familyWatchers,
  watchShowSelectEmailOverflowSheet,
  ...linkWatchers,
  ...accessWatchers,
  ...agreementWatchers,
  ...navigationWatchers,
  ...promptWatchers(getUsersByDeviceFamilyTab),
  ...hintWatchers,
  ...timelineWatchers,
  watchCacheClean,
  watchCastVideoDeleted,
  ...filesWatchers,
  ...usbWatchers,
  ...firmwareWatchers,
  ...appsWatchers,
  ...cloudImportWatchers,
  connectTransfers,
  ...uploadQueueWatchers,
  ...sharedFileWatchers,
  watchIsUploadRequestErrored,
  ...importWatchers,
  ...cleanupWatchers,
  ...searchWatchers,
  ...albumWatchers,
  ...interactionsWatchers,
  ...notificationWatchers,
  ...privateShareWatchers,
  ...peopleWithAccessWatchers,
  ...shareTabWatchers,
  ...changesWatchers,
  ...openingWatchers,
  watchTelephonyStateChanged,
  ...passwordPdfWatchers,
  watchVideoProbe,
  watchChromecastMediaLoaded,
  ...usageWatchers,
  watchAmazonReview,
  watchSuccessHaptic,
];
