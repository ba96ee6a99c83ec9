// Where a tap on a notification leads.
import { delay, put, select, take } from 'typed-redux-saga';
import { FS_ROOT, NOTIFICATION_EVENT_TYPE, PRIVATE_SHARE_ROOT } from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getFile, getFileAncestors } from '@/net/endpoints/content/files';
import { messageOf, NO_REPLY } from '@/net/http/errors';
import { type ActionRecord, action } from '@/store/actions/action';
import { settingsActions } from '@/store/actions/app/settings';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { fileSystems, files } from '@/store/actions/content/files';
import { sharedWithMe, shareTab } from '@/store/actions/content/shareTab';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCreatingAnAlbumMode,
  getCurrentDeviceID,
  getDevices,
  getFileSystems,
  getFilesHistory,
  getSelectedAlbumId,
  getSelectedDeviceURL,
  getSelectedMediaFiles,
  getToken,
  hasApprovedDevice,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PushData } from '@/store/state/content/notifications';
import type { FileRecord } from '@/store/state/content/records';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { latest, untilReset } from '@/store/workflows/watch';
import { endSearch } from '../back/search';
import { close, getSceneBeneathLock, isOpen, navToScene, pop, popTo } from '../nav';
import { mayBeLedAway } from '../setUp';

type Tap = ActionRecord<string, Pick<PushData, 'deviceId' | 'fileGroupId' | 'parentId'>>;

export const isCurrentDevice = (state: RootState, deviceId?: string) =>
  !!deviceId && deviceId === getCurrentDeviceID(state) && mayBeLedAway(state);

/**
 * Also for a link. There is one viewer for all pages. Were it left open beneath this one, the next photo that is opened here
 * would bring it to the front, and this page would be gone.
 */
export function openPage(scene: SceneKey): void {
  // What lies over the viewer goes first, such as a question that an earlier notification has asked.
  if (isOpen(sceneKeys.fileSlider)) popTo(sceneKeys.fileSlider);
  close(sceneKeys.fileSlider, 'close-file-slider');
  navToScene(scene);
}

function* navToFamilyOnDevice({ payload: { deviceId = '' } }: Tap) {
  if (!(yield* select(isCurrentDevice, deviceId))) return;
  navToScene(sceneKeys.activity);
  yield* put(familyTab.onRefreshFamilyTab({ isManualRefresh: false }));
  yield* put(settingsActions.onRemoveBreadcrumbs(sceneKeys.activity, deviceId));
}

function* openShareTab() {
  if (!(yield* select(mayBeLedAway))) return;
  if (IS_PVO) yield* put(shareTab.onSetSWM());
  yield* put(sharedWithMe.onRefreshShareTabFolder(PRIVATE_SHARE_ROOT));
  openPage(sceneKeys.shareTab);
}

const OWNERSHIP_CHECK = 'PRIVATE_SHARED_FOLDER_OWNERSHIP_CHECK';

/** A folder, and on pvo those above it, the nearest first. */
type Line = readonly [folder: FileRecord, ...above: FileRecord[]];

/** Without those above it the folder opens all the same. */
async function readLine(...folder: Parameters<typeof getFile>) {
  const above = IS_PVO ? getFileAncestors(...folder).catch(() => undefined) : undefined;
  const { files: own } = await getFile(...folder);
  return { files: [...own, ...((await above)?.files ?? [])] };
}

function* askForFolder(parentId: string) {
  const base = (yield* select(getSelectedDeviceURL)) ?? '';
  const token = (yield* select(getToken)) ?? '';
  const meta = { activity: OWNERSHIP_CHECK, path: OWNERSHIP_CHECK, parentId };
  return yield* requestSequence([readLine, base, token, parentId, OWNERSHIP_CHECK], meta);
}

/** In milliseconds, before each further try. A phone that the tap has woken up may find its network only now. */
const UNTIL_AWAKE = [1000, 2000];

/** Asks the box behind a spinner, which also ends when the request is cancelled. Whoever goes back from it gets nothing. */
function* fetchFolder(parentId: string) {
  navToScene(sceneKeys.fullScreenSpinner);
  try {
    let outcome = yield* askForFolder(parentId);
    for (const pause of UNTIL_AWAKE) {
      if (!hasErrored(outcome) || messageOf(outcome.payload) !== NO_REPLY) break;
      yield* delay(pause);
      outcome = yield* askForFolder(parentId);
    }
    return isOpen(sceneKeys.fullScreenSpinner) ? outcome : undefined;
  } finally {
    if (getSceneBeneathLock() === sceneKeys.fullScreenSpinner) pop();
  }
}

/** The way to a folder begins at its network share, whichever was open before. */
function* openBelowShare([folder, ...above]: Line, deeper: Iterable<string> = []) {
  const share = IS_PVO && (yield* select(getFileSystems))?.find(({ id }) => id === folder.storageID);
  const top = share ? above.findIndex(({ id }) => id === share.rootID) : 0;
  const between = above.slice(0, Math.max(0, top)).reverse();
  if (share) {
    yield* put(files.onFolderSelected(FS_ROOT, true));
    yield* put(fileSystems.onSelectFileSystem(share));
  }
  yield* put(action(FILES.FETCH_FILE_SUCCEEDED, { files: [folder, ...between] }, { folderId: folder.parentID }));
  const way = [...between, folder].map(({ id }) => id);
  for (const id of [...way, ...deeper]) yield* put(files.onFolderSelected(id));
}

/** When the tap has launched the app, the list of the network shares comes after the folder. */
function* addShareOnceListed(line: Line) {
  if (!IS_PVO || (yield* select(getFileSystems))) return;
  while (!(yield* select(getFileSystems))) yield* take(FILE_SYSTEMS.FILE_SYSTEMS_LOADED);
  const path = (yield* select(getFilesHistory)).skipUntil((id) => id === line[0].id);
  if (!path.isEmpty()) yield* openBelowShare(line, path.rest());
}

function* navToPrivateSharedFolder({ payload: { deviceId, parentId } }: Tap) {
  const isOwnBox = (yield* select(getDevices)).some((box) => box.deviceId === deviceId);
  // A folder on somebody else's box can only be one that is shared with the person.
  if (deviceId && !isOwnBox) return yield* openShareTab();
  if (!(yield* select(isCurrentDevice, deviceId))) return;
  if (!parentId) return yield* openShareTab();
  const outcome = yield* fetchFolder(parentId);
  if (!outcome || wasCancelled(outcome)) return;
  const [folder, ...above] = hasSucceeded(outcome) ? outcome.payload.files : [];
  if (!folder || folder.sharedWithMe) return yield* openShareTab();
  openPage(IS_ULO ? sceneKeys.fileExplorer : sceneKeys.activity);
  // Opened out of a search, the folder would count as one of its results, and there might be no way up from it.
  endSearch();
  yield* openBelowShare([folder, ...above]);
  yield* addShareOnceListed([folder, ...above]);
}

const isBusyWithAlbum = (state: RootState) =>
  !!getSelectedAlbumId(state) || !!getCreatingAnAlbumMode(state) || !!getSelectedMediaFiles(state)?.length;

function* navToSharedAlbum({ payload: { deviceId, fileGroupId: id } }: Tap) {
  if (id && (yield* select(isCurrentDevice, deviceId)) && !(yield* select(isBusyWithAlbum))) {
    yield* put(albums.onOpenAlbum(id));
    openPage(sceneKeys.albumPage);
    yield* put(albums.onGetAlbumData({ id }));
    yield* put(albums.onMediaGetAlbumFiles({ id }));
  } else yield* openShareTab();
}

function* onPoorConnectionNotification({ payload: { deviceId } }: Tap) {
  if (!(yield* select(isCurrentDevice, deviceId))) return;
  navToScene(sceneKeys.zephWifiInfo);
  navToScene(sceneKeys.zephWifiTroubleshooting);
}

function* onShareNotification() {
  if (!(yield* select(mayBeLedAway))) return;
  if (IS_PVO) yield* put(shareTab.onSetSWM());
  openPage(sceneKeys.shareTab);
  yield* put(sharedWithMe.onBackToParentFolder(PRIVATE_SHARE_ROOT));
}

function* navToShareAuthorizationRequest() {
  if (yield* select(hasApprovedDevice)) navToScene(sceneKeys.shareAuthorizationRequestModal);
}

const watchFamilyShareNotificationTapped = latest(ONESIGNAL.ON_FAMILY_SHARE_MODIFIED, navToFamilyOnDevice);
const watchPrivateShareNotificationTapped = latest(
  ONESIGNAL.ON_PRIVATE_SHARE_MODIFIED,
  untilReset(navToPrivateSharedFolder),
);
const watchAlbumShareNotificationTapped = latest(ONESIGNAL.ON_ALBUM_SHARE_MODIFIED, navToSharedAlbum);
const watchShareNotificationTapped = latest(ONESIGNAL.ON_SHARE_NOTIFICATION, onShareNotification);
const watchShareAuthorizationRequestTapped = latest(
  ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST,
  navToShareAuthorizationRequest,
);
const watchPoorConnectionNotificationTapped = latest(
  NOTIFICATION_EVENT_TYPE.POOR_CONNECTIVITY,
  onPoorConnectionNotification,
);

export const notificationTapWatchers = [
  watchFamilyShareNotificationTapped,
  watchPrivateShareNotificationTapped,
  watchAlbumShareNotificationTapped,
  watchShareNotificationTapped,
  watchShareAuthorizationRequestTapped,
  watchPoorConnectionNotificationTapped,
];
