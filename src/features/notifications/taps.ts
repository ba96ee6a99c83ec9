// What a tap on a notification does. Most rows hand an action to the feature that the notification is about.
import { call, delay, put, select, spawn } from 'typed-redux-saga';
import { leaveNotices } from '@/components/dialogs/layers';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { isIOS } from '@/config/checks';
import { DEVICE_TYPE, NOTIFICATION_EVENT_TYPE as EVENT, VOLUME_DEGRADED_FAQ } from '@/config/constants';
import { IS_CRH, IS_RAID_PUSH_NOTIFICATION_HANDLED } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { promptScreens } from '@/features/engagements/prompts';
import { closeOpenViews } from '@/features/interactions/workflows/loading';
import { t } from '@/i18n/t';
import { close, getCurrentScene, getSceneBeneathLock, isLocked, isOpen, navToScene, pop } from '@/navigation/nav';
import { mayBeLedAway } from '@/navigation/setUp';
import { withKnownRelay } from '@/net/endpoints/content/pushes';
import { getAppState } from '@/platform/app-state';
import { transfers } from '@/platform/transfers';
import type { ActionOf } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { engagements } from '@/store/actions/app/engagements';
import { ui } from '@/store/actions/app/ui';
import { usb } from '@/store/actions/box/usb';
import { interactions } from '@/store/actions/content/interactions';
import { onesignal } from '@/store/actions/content/notifications';
import { media } from '@/store/actions/content/timeline';
import { videoPlayer } from '@/store/actions/content/viewer';
import * as selectors from '@/store/selectors';
import type { PushData, PushNotification, PushPayload } from '@/store/state/content/notifications';
import { INTERACTIONS } from '@/store/types/content/interactions';
import type { NOTIFICATIONS } from '@/store/types/content/notifications';
import { guarded } from '@/store/workflows/watch';
import { clearSingleNotification, onAboutNotitfications } from './dots/workflows';
import { RETURN_DELAY } from './push';
import { parseLocalNotification } from './records';

/** Time for a view that is closing, or for the lock, to leave the screen. */
const PAUSE = 200;

type Answer = (data: PushData, payload: PushPayload) => Generator;

const telling = (...creators: ((data: PushData, payload: PushPayload) => ActionRecord)[]): Answer =>
  function* (data, payload) {
    for (const create of creators) yield* put(create(data, payload));
  };

function* showItem({ network, ...item }: PushData) {
  const isHere = item.deviceId === (yield* select(selectors.getCurrentDeviceID));
  yield* delay(PAUSE);
  const msgid = INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW;
  const shown = isHere ? item : yield* call(withKnownRelay, { ...item, network }, msgid);
  yield* put(interactions.onNotificationDetailedViewShow(shown));
}

function* takeWhatsNew() {
  if (isIOS) transfers.shouldUpdateDeviceInfo();
  yield* onAboutNotitfications();
}

function* takeApproval() {
  if (getCurrentScene() !== sceneKeys.multiDeviceSwitchSpinner) yield* put(onesignal.onUserApproved());
}

const WITH_TWO_DRIVES: readonly unknown[] = [DEVICE_TYPE.BRISKAL, DEVICE_TYPE.BRISKAL2];

function* warnOfDegradedVolume() {
  if (!IS_RAID_PUSH_NOTIFICATION_HANDLED || !IS_CRH) return;
  if (!WITH_TWO_DRIVES.includes(yield* select(selectors.getDeviceType))) return;
  showAlert({
    title: t('volume-degraded-notification.title'),
    message: t('volume-degraded-notification.description'),
    approveLabel: t('learn-more'),
    action: () => void openURL(VOLUME_DEGRADED_FAQ),
    cancelable: true,
  });
}

const aboutBox = ({ deviceId, deviceName, eventType }: PushData) => ({ deviceId, deviceName, eventType });
const usbStatus = (data: PushData) => onesignal.onUsbStatus(aboutBox(data));

function* openFirstTab() {
  if (yield* select(mayBeLedAway)) navToScene(sceneKeys.activity);
}

const takeUsbStatus = telling(usbStatus);

/** The end of a copy on another box says nothing of the drive in this one. Not every record names its box. */
function* takeUsbCopied(data: PushData) {
  const here = yield* select(selectors.getCurrentDeviceID);
  yield* put(usbStatus(data));
  if ((data.deviceId ?? here) === here) yield* put(usb.onFinishedByOther());
}

const refreshSharedAlbum = telling(({ deviceId, fileGroupId }) =>
  onesignal.onAlbumShareModified({ deviceId, fileGroupId }),
);
const openShare = telling(onesignal.onShareNotification);

const ANSWERS: Readonly<Record<keyof typeof EVENT, Answer>> = {
  ALBUM_SHARE_CONTENT_ADDED: refreshSharedAlbum,
  ALBUM_SHARE_CREATED_SIGNIN: refreshSharedAlbum,
  ALBUM_SHARE_CREATED_SIGNUP: refreshSharedAlbum,
  APP_UPDATE: openFirstTab,
  AUTO_BACKUP_FINISHED: openFirstTab,
  AUTO_BACKUP_OFF: openFirstTab,
  AUTO_BACKUP_UPDATE: openFirstTab,
  BADGE_COUNT_SET: openFirstTab,
  CLOUD_SERVICE_DOWN: openFirstTab,
  COMMENT_ADDED: showItem,
  DEVICE_OFFLINE: openFirstTab,
  FAMILY_SHARE_CONTENT_ADDED: telling(({ deviceId }) => onesignal.onFamilyShareModified({ deviceId })),
  HARDDISK_FAILURE: openFirstTab,
  HARDDISK_OUT_OF_STORAGE: openFirstTab,
  NEW_UPDATES: openFirstTab,
  OTA_ON: openFirstTab,
  OUT_OF_MEMORY: openFirstTab,
  OWNER_APPROVES: takeApproval,
  OWNER_REJECTS: telling(onesignal.onUserRejected),
  POOR_CONNECTIVITY: telling(({ deviceId }) => onesignal.onPoorConnectionNotification({ deviceId })),
  PRIVATE_SHARE_APPROVAL: openShare,
  PRIVATE_SHARE_AUTHORIZATION_REQUEST: telling((data, { body }) =>
    onesignal.onShareAuthorizationRequest({ ...data, body }),
  ),
  PRIVATE_SHARE_CONTENT_ADDED: telling(({ deviceId, parentId }) =>
    onesignal.onPrivateShareModified({ deviceId, parentId }),
  ),
  PRIVATE_SHARE_CREATED: openShare,
  PRIVATE_SHARE_CREATED_SIGNIN: openShare,
  PRIVATE_SHARE_CREATED_SIGNUP: openShare,
  PRIVATE_SHARE_DENIED: openShare,
  PRIVATE_SHARE_PEOPLE_ADDED: openShare,
  REACTION_ADDED: showItem,
  THERMAL_DANGEROUSLY_HOT: openFirstTab,
  THERMAL_TOO_HOT: openFirstTab,
  USB_COPY_ERROR: takeUsbStatus,
  USB_COPY_FINISHED: takeUsbCopied,
  USB_COPYING: openFirstTab,
  USB_DETECTED: telling((data) => onesignal.onUsbDetected(aboutBox(data))),
  USB_ERROR_WITH_PORT: openFirstTab,
  USB_EXPORT_ERROR: takeUsbStatus,
  USB_EXPORT_FINISHED: takeUsbStatus,
  USB_NOT_ENOUGH_STORAGE: takeUsbStatus,
  USER_ATTACHED: telling(onesignal.onUserAttached),
  USER_REQUEST: telling(({ deviceId, requestorId, userRequestGuid: approveId, eventType }) =>
    onesignal.onUserRequest({ deviceId, requestorId, approveId, eventType }),
  ),
  VOLUME_DEGRADED: warnOfDegradedVolume,
  WHATS_NEW: takeWhatsNew,
};

/** An event that this version does not know leads to the first tab. */
const answerTo = (event: string) =>
  Object.hasOwn(ANSWERS, event) ? ANSWERS[event as keyof typeof ANSWERS] : openFirstTab;

const DIALOGS: readonly SceneKey[] = [
  'getDesktopApp',
  'requestapproved',
  'requestdenyed',
  'userApproval',
  'userApprovalInvalid',
];

/** Whether the scene is a dialog that would cover what the notification opens. */
const validOverFlowOrNull = (scene: SceneKey, eventType: string) =>
  DIALOGS.includes(scene) || (scene === sceneKeys.USB && !eventType.startsWith('USB'));

/** Over the folder that the tap leads to, a question would seem to be about that one. A conversation leads nowhere. */
function* leaveQuestions(eventType: string) {
  if (yield* select(selectors.getDeleteModalVisible)) yield* put(ui.onDeleteModalIsVisible(false));
  if (answerTo(eventType) === showItem) return;
  if (yield* select(selectors.getCreateFolderSelected)) yield* put(ui.onCreateFolderCancelled());
  if (yield* select(selectors.getCreateSharedFolderSelected)) yield* put(ui.onCreateSharedFolderCancelled());
}

function* leaveDocumentAndSelection() {
  // The page for picking photos ends its own, and with it what they are for.
  const isSelectingPhotos = (yield* select(selectors.getIsMediaSelectMode)) && !isOpen('mediaViewSelect');
  close(sceneKeys.documentView, 'close-document-view');
  if (isSelectingPhotos) yield* put(media.onSelectMode());
  if (!(yield* select(selectors.getSelectModeVisible))) return;
  yield* put(ui.onSelectButtonPressed(true));
  yield* put(ui.onClearSelectedDetail());
}

export function* dispatchOneSignal({ payload: notification }: { readonly payload: PushNotification }) {
  // An iPhone tells of the tap first, when the app may still have the address of a box at home that it has left.
  while (getAppState() === 'background') yield* delay(RETURN_DELAY);

  const { payload = {} } = notification;
  const { additionalData: data = {} } = payload;
  const { eventType = '' } = data;
  if (eventType === EVENT.BADGE_COUNT_SET || !(yield* select(selectors.getToken))) return;

  const scene = getSceneBeneathLock();
  const saved = yield* select(selectors.getOneSignalSavedNotification);
  yield* leaveQuestions(eventType);
  yield* leaveDocumentAndSelection();
  if (isLocked()) {
    yield* put(onesignal.onSaveNotification(notification));
    return;
  }

  // An iPhone's app stays in front while its notice is tapped. The video would be heard beneath what opens.
  if (yield* select(selectors.getPlayVideoState)) yield* put(videoPlayer.onVideoPlay(false));
  leaveNotices();
  dismissOverflowSheet();
  if (validOverFlowOrNull(scene, eventType)) pop();
  // The folder of an earlier tap, which the box has yet to tell, would open over what this one leads to.
  close(sceneKeys.fullScreenSpinner);
  // A prompt that closes for the page of the tap would open there again at once.
  if (scene in promptScreens) yield* put(engagements.onTriggerCoolDownTime());
  // A conversation would lie over what the tap leads to. There is one active item, which the next one takes from it.
  yield* closeOpenViews();
  yield* put(interactions.onNotificationDetailedViewHide());
  yield* answerTo(eventType)(data, payload);
  if (saved?.payload) yield* clearSingleNotification(notification);
  yield* put(onesignal.onSaveNotification({}));
}

export function* openSavedNotification() {
  const saved = yield* select(selectors.getOneSignalSavedNotification);
  if (!saved?.payload) return;
  yield* delay(PAUSE);
  yield* spawn(guarded(dispatchOneSignal), { payload: saved });
}

export function* parseNotificationFromLocal({ payload: launch }: ActionOf<typeof NOTIFICATIONS.LOCAL_RECEIVED>) {
  const payload = launch && parseLocalNotification(launch);
  if (payload) yield* dispatchOneSignal({ payload });
}
