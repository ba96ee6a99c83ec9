// The events that follow from an action alone. None of these watchers changes what the person sees.
import { select } from 'typed-redux-saga';
import {
  BROWSED_FILE,
  BROWSING,
  LOCALYTICS_EVENT_TYPE as EVENT,
  FILE_PERMISSION,
  PVO_FILE_SYSTEMS as LABEL,
  SWITCH_DEVICE,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { ROUTER } from '@/navigation/router/actions';
import type { ActionOf } from '@/store/actions';
import { localyticsTagEvent, sendCustomDimensions } from '@/store/analytics/localyticsTagEvent';
import { when } from '@/store/match';
import { getAutoBackupSettings, getBrowsedItem } from '@/store/selectors';
import { LOCALYTICS } from '@/store/types/app/diagnostics';
import { REQUEST } from '@/store/types/app/requests';
import { UI } from '@/store/types/app/ui';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { SHARE_TAB } from '@/store/types/content/shareTab';
import { BACKUP } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { every, latest } from '@/store/workflows/watch';

/**
 * Builds the matcher for a ROUTER.PUSH that opens the given scene. watchPushedActions and
 * watchShareTabEntered both use it; tabs arrive as ROUTER.REFRESH and so never match here.
 */
const pushed = (scene: SceneKey) => when(ROUTER.PUSH, ({ payload }) => payload.routeName === scene);

// The person and the box

const watchDidLogin = every(
  when(REQUEST.SUCCEEDED, ({ meta }) => meta?.path === 'token' || meta?.path === 'session'),
  () => localyticsTagEvent(EVENT.notification_files_screen),
);

const watchDidDeviceSwitch = latest(
  when(UI.DEVICE_SWITCHED, ({ payload }) => payload === SWITCH_DEVICE.DONE),
  () => sendCustomDimensions(),
);

/**
 * The setting is read from the store and not from the action. Reducers run before a saga sees the
 * action, so the value sent is the one that holds after the update.
 */
const enableAutoBackup = every(BACKUP.AUTO_BACKUP_UPDATED, function* () {
  const isOn = yield* select(getAutoBackupSettings);
  yield* localyticsTagEvent(EVENT.notification_autobackup_enabled, { enabled: isOn ? 'yes' : 'no' });
});

/**
 * Two event types send something and all others end silently. The "later" event ignores data and
 * sends a fixed Skipped mark, while the invite is sent only when data came with it.
 */
function* kinfoldOnboardingInfo({ payload: { eventType, data } }: ActionOf<typeof LOCALYTICS.KINFOLD_ONBOARDING>) {
  if (eventType === EVENT.notification_kinfold_later) yield* localyticsTagEvent(eventType, { Skipped: 'Yes' });
  if (eventType === EVENT.notification_kinfold_invite && data) yield* localyticsTagEvent(eventType, data);
}

const watchKinfoldOnboardingSendInfo = latest(LOCALYTICS.KINFOLD_ONBOARDING, kinfoldOnboardingInfo);

// Screens

const SCREEN_EVENTS: Readonly<Record<string, string>> = {
  [sceneKeys.activity]: EVENT.notification_activity_screen,
  [sceneKeys.fileExplorer]: EVENT.notification_files_screen,
  [sceneKeys.settings]: EVENT.notification_settings_screen,
};

/**
 * The route name picks the event from SCREEN_EVENTS, so a tab is counted by adding its scene to
 * that table.
 */
const watchTabsTapped = every(ROUTER.REFRESH, ({ payload }) => localyticsTagEvent(SCREEN_EVENTS[payload.routeName]));

const watchPushedActions = every(pushed(sceneKeys.apps), () => localyticsTagEvent(EVENT.notification_manage_services));

const watchTagsTapped = every(FILES.TAG_SELECTED, ({ payload: tag }) =>
  localyticsTagEvent(EVENT.notification_tag_selected, { tag }),
);

// The viewer

const BROWSING_EVENTS = [
  [BROWSED_FILE.photoFormat, EVENT.notification_photo_browsing],
  [BROWSED_FILE.videoContainer, EVENT.notification_video_browsing],
  [BROWSED_FILE.docType, EVENT.notification_document_browsing],
] as const;

/**
 * Two different actions can end an item. A selection counts only when its meta says ON_NEXT_ITEM,
 * so opening the viewer does not match. BROWSING_ENDED counts only with ON_ITEM_END and without
 * the clear flag.
 */
const itemEnded = when([DETAIL_VIEW.ITEM_SELECTED, LOCALYTICS.BROWSING_ENDED], (told) =>
  told.type === DETAIL_VIEW.ITEM_SELECTED
    ? told.meta?.activity === BROWSING.ON_NEXT_ITEM
    : told.payload.message === BROWSING.ON_ITEM_END && !told.payload.clear,
);

/**
 * Relies on the localyticsBrowsing reducer in state.ts having handled the same action first. That
 * reducer turns the start time, a number, into whole seconds as a string, and drops the time when
 * an item ends again. A second end therefore finds no string here and sends nothing.
 */
const watchBrowsingEnd = latest(itemEnded, function* () {
  const item = yield* select(getBrowsedItem);
  // A number is the time at which an item came on show: it has not ended, and will be counted when it does.
  if (typeof item[BROWSED_FILE.timeSpent] !== 'string') return;
  // describe in state.ts sets one of these three keys for a file, so one event goes out. An item
  // with photo format JPG sends the photo event along with its source and time.
  for (const [kind, event] of BROWSING_EVENTS) if (item[kind]) yield* localyticsTagEvent(event, { ...item });
});

// Network shares and the shared tab

const goToRootSendLocalytics = ({ payload: depth }: ActionOf<typeof FILES.GO_TO_ROOT_FOLDER>) =>
  localyticsTagEvent(EVENT.jump_to_root, { [LABEL.folderTab]: 'yes', [LABEL.folderPath]: String(depth) });

/**
 * Only an OWNER permission is reported as writable. Any other permValue, a missing one included,
 * gives read-only "yes".
 */
function* selectedFileSystemSendLocalytics({ payload }: ActionOf<typeof FILE_SYSTEMS.ON_SET_FILE_SYSTEM>) {
  // Without a payload there is no permValue to read, so nothing is sent.
  if (!payload) return;
  yield* localyticsTagEvent(EVENT.access_network_share, {
    [LABEL.folderTab]: 'yes',
    [LABEL.readOnly]: payload.permValue === FILE_PERMISSION.OWNER ? 'no' : 'yes',
  });
}

const shareTabEnteredSendLocalytics = () => localyticsTagEvent(EVENT.shared_tab_access, { [LABEL.shareTab]: 'yes' });

/**
 * One handler serves both actions and tells them apart by type alone. Whatever is not
 * SET_SBM_VISIBLE is sent as SWM, so a third action added to watchSWMEntered would be counted as
 * SWM too.
 */
const sbmSwmSendLocalytics = ({ type }: { readonly type: string }) =>
  localyticsTagEvent(EVENT.switch_shared_tab, {
    [LABEL.shareFilter]: 'yes',
    [LABEL.swmSbm]: type === SHARE_TAB.SET_SBM_VISIBLE ? 'SBM' : 'SWM',
  });

const watchGoToRoot = every(FILES.GO_TO_ROOT_FOLDER, goToRootSendLocalytics);
const watchSelectedFileSystem = every(FILE_SYSTEMS.ON_SET_FILE_SYSTEM, selectedFileSystemSendLocalytics);
const watchShareTabEntered = every(pushed(sceneKeys.shareTab), shareTabEnteredSendLocalytics);
const watchSWMEntered = every([SHARE_TAB.SET_SBM_VISIBLE, SHARE_TAB.SET_SWM_VISIBLE], sbmSwmSendLocalytics);

/**
 * A watcher has to be listed here to leave this module. IS_PVO is read once, while the module
 * loads, so the four share and folder watchers are either in the list for the whole run or not at
 * all.
 */
export const usageWatchers = [
  watchDidLogin,
  watchDidDeviceSwitch,
  enableAutoBackup,
  watchKinfoldOnboardingSendInfo,
  watchTabsTapped,
  watchPushedActions,
  watchTagsTapped,
  watchBrowsingEnd,
  ...(IS_PVO ? [watchGoToRoot, watchSelectedFileSystem, watchShareTabEntered, watchSWMEntered] : []),
];
