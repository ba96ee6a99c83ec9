// Finds out whether a drive is plugged in, and lists what is on it.
import { call, delay, put, race, select } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { drawerClose, getCurrentScene, isOpen } from '@/navigation/nav';
import { focused, ROUTER } from '@/navigation/router/actions';
import { getDeviceUri } from '@/net/binder';
import { getSearchFiles, usbFunctionsSelectors } from '@/net/bound';
import { isTokenExpired } from '@/net/http';
import { renewIfExpired } from '@/net/http/tokens';
import { getAppState } from '@/platform/app-state';
import type { ActionOf } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { usb } from '@/store/actions/box/usb';
import { createPages } from '@/store/lists/pages';
import type { Ask } from '@/store/lists/rules';
import { appBecomes, when } from '@/store/match';
import { errored, hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDevices,
  getIsOnline,
  getSelectedDeviceConnectionStatus,
  getUsbCopyProcessLostConnection,
  getUsbCopySelectAll,
  getUsbFilesCopyHistory,
  getUsbPageToken,
  getValidFilesAndFoldersUsb,
  isUsbExportAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { USB } from '@/store/types/box/usb';
import { NOTIFICATIONS } from '@/store/types/content/notifications';
import { every, latest, untilReset } from '@/store/workflows/watch';
import { driveAmong, eventOf, pageListed } from '../state';

const AFTER_PUSH = 50;
/** A phone that the tap on a notification has woken up may find its network only now. */
const UNTIL_AWAKE = 4000;
const TRY_PAUSE = 500;
const LOST_PAUSE = 5000;
const PAGE_SIZE = 100;

const canAsk = (state: RootState) =>
  !isTokenExpired() && getDevices(state)?.length !== 0 && getIsOnline(state) && !!getDeviceUri(state);

/** A box that does not answer says nothing of its drives. */
function* readVolumes(msgid?: string) {
  if (!(yield* select(canAsk))) return undefined;
  const getVolumes = yield* select(usbFunctionsSelectors.getUserDevices);
  return yield* call(() => getVolumes(msgid).catch(() => undefined));
}

function* untilBoxAnswers(msgid: string) {
  for (;;) {
    const volumes = yield* readVolumes(msgid);
    if (volumes) return volumes;
    yield* delay(TRY_PAUSE);
  }
}

function* readAfterTap(msgid: string) {
  yield* delay(AFTER_PUSH);
  // The tap may have brought the app back after a night.
  yield* call(renewIfExpired);
  const { volumes } = yield* race({ volumes: call(untilBoxAnswers, msgid), isLate: delay(UNTIL_AWAKE) });
  return volumes;
}

/** The path "usb" is for the dialog, which then waits for the status of copies; "init" only keeps the drive known. */
export function* getUSBInfo(path: 'usb' | 'init', callLocation?: ActionRecord | 'loginSuccess') {
  const msgid = `${USB.OPENED}_${path}`;
  if (path === 'usb' && getCurrentScene() === sceneKeys.drawerOpen) drawerClose();
  const known = path === 'usb' && eventOf(callLocation) ? yield* readAfterTap(msgid) : undefined;
  if (!(yield* select(canAsk))) return;
  // The box is back. An open dialog that has lost a copy looks for it, and offers no other before it knows.
  if (path === 'init' && isOpen(sceneKeys.USB) && (yield* select(getUsbCopyProcessLostConnection)))
    return yield* put(usb.onOpened());
  const getVolumes = yield* select(usbFunctionsSelectors.getUserDevices);
  const meta = { activity: USB.OPENED, path, callLocation };
  const outcome = yield* requestSequence([async () => known ?? getVolumes(msgid)], meta);
  if (wasCancelled(outcome)) return;
  if (hasErrored(outcome) || !driveAmong(outcome.payload)) yield* put(action(NOTIFICATIONS.CLEAR_USB_NOTIFICATION));
}

const refreshDrive = (trigger: ActionRecord) => getUSBInfo('init', trigger);

const DRIVE_SCENES = [sceneKeys.USB, sceneKeys.copyFromUSB, sceneKeys.copyToUSB];

/** What an open page tells stays: to offer the copy anew would say that nothing has been copied. */
const hasNothingToTell = ({ usb: { opened } }: RootState) =>
  !opened.connectionLost && !opened.readError && !opened.startError;

/** The drive may have been pulled out or changed while the app was away. */
function* lookAgain() {
  if (!DRIVE_SCENES.some(isOpen)) return;
  const volumes = yield* readVolumes();
  if (!volumes || !(yield* select(hasNothingToTell))) return;
  yield* put(request.onSuccess(volumes, { activity: USB.OPENED, path: 'init' }));
}

export const isShownAsLost = (state: RootState) => isOpen(sceneKeys.USB) && !!getUsbCopyProcessLostConnection(state);

/** The app finds out by itself when a box that is off is back. */
export const mayAnswer = (state: RootState) =>
  getAppState() !== 'background' && getSelectedDeviceConnectionStatus(state) !== false;

/** A phone that has just woken up misses answers of a box that copies on, and nobody is to think that it has stopped. */
function* findBoxAgain() {
  while (yield* select(isShownAsLost)) {
    yield* delay(LOST_PAUSE);
    const hasAnswered = (yield* select(mayAnswer)) && (yield* readVolumes());
    if (hasAnswered && (yield* select(isShownAsLost))) return yield* put(usb.onOpened());
  }
}

function* getUSBInfoFromNotification(listed: ActionOf<typeof NOTIFICATIONS.LISTED>) {
  const newest = listed.payload?.[0]?.payload?.additionalData;
  if (newest?.eventType !== NOTIFICATION_EVENT_TYPE.USB_DETECTED) return;
  if (newest.deviceId !== (yield* select(getCurrentDeviceID))) return;
  if (IS_ULO || (yield* select(isUsbExportAvailable))) yield* refreshDrive(listed);
}

export const firstPagePathOf = (folderId?: string) => `usb.folders.${folderId}`;

function* loadPage(folderId: string, ask: Ask) {
  const searchFiles = yield* select(getSearchFiles);
  const path = firstPagePathOf(folderId) + (ask.pageToken ? `_${ask.pageToken}` : '');
  const read = () => searchFiles(folderId, { limit: PAGE_SIZE, pageToken: ask.pageToken, msgid: 'USB_PULL_FILES' });
  const outcome = yield* requestSequence([read], { ...ask, activity: USB.PULL_USB_FILES, path, isRefresh: false });
  return hasSucceeded(outcome);
}

/** Only the entries that are shown count, so a page of nothing but hidden ones is followed by the next. */
const getListing = (state: RootState) => ({
  items: getValidFilesAndFoldersUsb(state),
  pageToken: getUsbPageToken(state),
});

const pages = createPages({ heldBy: getListing, load: loadPage });

function* loadUSBFiles() {
  const folderId = (yield* select(getUsbFilesCopyHistory)).at(-1);
  if (folderId) yield* pages.next(folderId);
}

const watchUSBOpen = latest(
  USB.OPENED,
  untilReset((opening: ActionRecord) => getUSBInfo('usb', opening)),
);
const watchDrawerOpened = latest(ROUTER.OPEN_DRAWER, refreshDrive);
const watchFirstTabFocused = latest(focused(sceneKeys.activity), refreshDrive);
const watchReturn = latest(appBecomes('active'), untilReset(lookAgain));
const watchBoxLost = latest(errored({ activity: [USB.OPENED, USB.STATUS_USB_COPY] }), untilReset(findBoxAgain));
const watchUSBReset = latest(
  when(USB.USB_COPY_CLEAR_STATUS, ({ payload }) => !!payload?.resetStatus),
  refreshDrive,
);
const watchUSBdetected = latest(NOTIFICATIONS.LISTED, getUSBInfoFromNotification);
const watchUsbPullFiles = every(USB.PULL_USB_FILES, ({ payload }) => pages.restart(payload));
const watchUsbLoadFiles = every(USB.LOAD_MORE_FILES_FROM_USB, loadUSBFiles);
const watchUsbFilesCleared = every(USB.CLEAR_USB_FILES, () => pages.cancel());
const watchUsbPullFilesFinished = latest(pageListed, function* selectFilesIfNeeded({ payload: { files } }) {
  if (files?.length && (yield* select(getUsbCopySelectAll))) yield* put(usb.onAllFilesSelectedPagination(files));
});

export const driveWatchers = [
  watchUSBOpen,
  watchDrawerOpened,
  watchFirstTabFocused,
  watchReturn,
  watchBoxLost,
  watchUSBReset,
  watchUSBdetected,
  watchUsbPullFiles,
  watchUsbLoadFiles,
  watchUsbFilesCleared,
  watchUsbPullFilesFinished,
];
