// Prepares a file of the box for another app: to open it, to send a copy or to print it.
import { call, delay, fork, put, select, take } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { isIOS } from '@/config/checks';
import { APP_STATE, LOCALYTICS_EVENT_TYPE as EVENT, INSTALL_OFFICE_LINKS } from '@/config/constants';
import { isLocked } from '@/navigation/nav';
import { ROUTER } from '@/navigation/router/actions';
import { cancelOpenIn, checkFreeSpace, deleteLocalCachedFile, GIVEN_UP } from '@/net/endpoints/content/bytes/openIn';
import { renewIfExpired } from '@/net/http/tokens';
import { getBoxOf, getContentOf } from '@/net/itemBox';
import { files } from '@/platform/files';
import { otherApps } from '@/platform/open-in';
import { type OfficeApp, pathOfUrl, urlOfPath } from '@/platform/open-in/types';
import { engagements } from '@/store/actions/app/engagements';
import { ui } from '@/store/actions/app/ui';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentAppState,
  getFiles,
  getFilesByGroup,
  getOpenData,
  getPrepareToExport,
  getSprocketGuideEngagement,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { every, latest } from '@/store/workflows/watch';
import { chosenOfficeApp, copiesToSend, openInShareSheet } from './shareSheet';

/** A download that takes longer is called slow. It goes on all the same. */
const PATIENCE = 5000;

type Request = ReturnType<typeof ui.onOpenLinkPressed>['payload'];
type Wanted = Partial<FileRecord> & Pick<FileRecord, 'id'>;

// Where the phone does not tell, the hand-over is worth a try.
const checkSprocketInstalled = () => otherApps.hasPrinterApp().catch(() => true);
const checkIsOfficeInstalled = (app: OfficeApp) => otherApps.hasOfficeApp(app).catch(() => true);

/** What others share is in none of these lists, and comes with the request. */
function recordOf(state: RootState, { id, selectedFile, isGroupFile }: Request): Wanted {
  const listed = isGroupFile ? getFilesByGroup(state)?.find((file) => file.id === id) : getFiles(state).get(id);
  return { ...listed, ...selectedFile, id };
}

function* tellWhenSlow() {
  yield* delay(PATIENCE);
  yield* put(ui.onOpenTimeout());
}

/** The path of the copy, if one has arrived. A toast tells of a failure, but not of a download that was given up. */
function* download(file: Wanted) {
  const { copyForApps } = (yield* select(getContentOf))(file);
  const { isSelected } = (yield* select(getBoxOf))(file);
  async function copy() {
    const result = await copyForApps(file.name ?? file.id, file);
    if (result instanceof Error && result.message !== GIVEN_UP) throw result;
    return result;
  }
  const { payload: path } = yield* requestSequence([copy], {
    activity: UI.GET_OPEN_LINK,
    path: isSelected ? 'prepare_file_to_export' : 'prepare_shared_with_me_file_to_export',
  });
  return typeof path === 'string' && (yield* call(files.exists, path)) ? path : undefined;
}

/** Where the lock is due, it closes right after the return. */
const LOCKING = 100;

/** Android opens nothing for an app that is away, and no file may open over the lock. */
function* untilUnlocked() {
  while ((yield* select(getCurrentAppState)) !== APP_STATE.ACTIVE || isLocked()) {
    yield* take([SETTINGS.APP_STATE_CHANGED, ROUTER.FOCUS]);
    yield* delay(LOCKING);
  }
}

/** The other app streams the video from the box. */
function* handOverVideo(file: Wanted) {
  // It asks by the address that it is given to the end of the video.
  yield* call(renewIfExpired, file.video?.duration ?? 0);
  yield* untilUnlocked();
  if (!(yield* select(getPrepareToExport))) return;
  yield* put(ui.onOpenLinkRecieved((yield* select(getContentOf))(file).videoForApps()));
}

function* handOverCopy(file: Wanted, { isSendCopy, in3rdPartyApp }: Request) {
  yield* removeOldCopies();
  if (!(yield* call(checkFreeSpace, file.size ?? 0))) {
    yield* put(ui.onFullMobileStorage());
    return yield* cancelOpen();
  }
  yield* call(renewIfExpired);
  if (!(yield* select(getPrepareToExport))) return;

  yield* fork(tellWhenSlow);
  const path = yield* download(file);
  if (path) yield* untilUnlocked();
  if (!(yield* select(getPrepareToExport))) return;
  if (!path) return yield* put(ui.onCancelExport());
  const copy = { url: urlOfPath(path), mimeType: file.mimeType ?? '', in3rdPartyApp };
  if (isSendCopy) copiesToSend.add(copy);
  yield* put(ui.onOpenLinkRecieved(copy));
}

function* prepare(request: Request) {
  const { isSendCopy, in3rdPartyApp } = request;
  const file = yield* select(recordOf, request);
  const { mimeType = '', extension = '', size = 0 } = file;
  if (!(yield* select(getBoxOf))(file).url) throw new Error('The box of the file is not known');
  if (!isSendCopy) yield* localyticsTagEvent(EVENT.notification_open_in, { type: extension, size: String(size) });
  if (mimeType.startsWith('video/') && !isSendCopy) return yield* handOverVideo(file);

  const officeApp = chosenOfficeApp(in3rdPartyApp, mimeType);
  if (officeApp && !(yield* call(checkIsOfficeInstalled, officeApp))) {
    yield* put(ui.onCancelExport());
    return yield* call(openURL, INSTALL_OFFICE_LINKS[officeApp]);
  }
  yield* handOverCopy(file, request);
}

function* openIn({ payload }: { readonly payload: Request }) {
  try {
    yield* prepare(payload);
  } catch (failure) {
    // Otherwise the screen would say "preparing" for ever.
    yield* put(ui.onCancelExport());
    throw failure;
  }
}

function* cancelOpen() {
  yield* put(ui.onOpenLinkClearSceneState());
  cancelOpenIn();
}

function* openInDone() {
  const { url } = yield* select(getOpenData);
  if (url) yield* call(deleteLocalCachedFile, pathOfUrl(url));
}

const DAY = 86_400_000;

/** Android never tells when the other app has done with a copy. After a day it has, and with the end of the session. */
export async function removeCopies(madeBefore = Number.POSITIVE_INFINITY) {
  const copies = await files.list(files.directories().downloads);
  const old = copies.filter(({ modified = 0 }) => modified < madeBefore);
  await Promise.allSettled(old.map(({ path }) => files.remove(path)));
}

function* removeOldCopies() {
  yield* call(() => removeCopies(Date.now() - DAY).catch(() => {}));
}

function* printWith({ payload: { id, mimeType } }: ReturnType<typeof ui.onPrintFileWith>) {
  if (!(yield* call(checkSprocketInstalled))) return yield* put(engagements.onShowInstallSprocket(true));
  const needsGuide = isIOS && !(yield* select(getSprocketGuideEngagement));
  yield* put(needsGuide ? engagements.onShowSprocketGuide() : ui.onOpenLinkPressed(id, mimeType));
}

const watchForStartDownloadOpened = latest(UI.GET_OPEN_LINK, openIn);
const watchOpenInShareSheet = latest(UI.GET_OPEN_LINK_DONE, openInShareSheet);
const watchForExportCanceled = latest(UI.CANCEL_EXPORT_FILE, cancelOpen);
const watchForExportFinished = latest(UI.EXPORT_FILE_CLOSED, openInDone);
const watchPrintWithSprocket = latest(UI.PRINT_PHOTO_WITH, printWith);
const watchCopiesOutdated = every(SESSION.LOGOUT_CLEAR_STATE, function* () {
  yield* call(removeCopies);
});

/** A film that was sent once, and nothing since, would take gigabytes for good. */
const watchStart = every(REHYDRATE.DONE, removeOldCopies);

export const openInWatchers = [
  watchForStartDownloadOpened,
  watchOpenInShareSheet,
  watchForExportCanceled,
  watchForExportFinished,
  watchPrintWithSprocket,
  watchCopiesOutdated,
  watchStart,
];
