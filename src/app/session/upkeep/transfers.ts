// Hands the transfer engine what it needs of the app: the calls to a box, with the session's address and token.
import { select } from 'typed-redux-saga';
import { getNoticeTexts } from '@/features/uploads/queue/signIn';
import { uploadFailed } from '@/features/uploads/queue/state';
import { getDeviceUri } from '@/net/binder';
import { getSharedWithMeFiles } from '@/net/endpoints/content/shared';
import { SUMO_LOGS_PATH } from '@/net/logs/nativeLogs';
import { uploadCalls } from '@/net/upload';
import { transfers } from '@/platform/transfers';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { backupActions } from '@/store/actions/content/uploads';
import {
  getCurrentDeviceID,
  getDevices,
  getIsOnline,
  getSharedFilesUrl,
  getSWMDevicesContext,
  getToken,
  getUserId,
} from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { throttled } from '@/store/workflows/watch';
import { checkCurrentDeviceOffline } from '../../connection/deviceList';

/** After a restart only the cloud knows where the boxes of other people are. */
async function findRelay(deviceId: string, token: string) {
  const state = store.getState();
  const known = getDevices(state).find((own) => own.deviceId === deviceId) ?? getSWMDevicesContext(state)[deviceId];
  if (known?.network?.proxyURL) return known.network.proxyURL;
  let pageToken: string | undefined;
  do {
    const page = await getSharedWithMeFiles(getSharedFilesUrl(state) ?? '', token, pageToken, 'UPLOAD');
    // Of what a box shares, one entry alone may tell the way to it.
    const [relay] = page.sharedFiles.flatMap(
      (item) => (item.deviceID === deviceId && item.deviceNetwork?.network?.proxyURL) || [],
    );
    if (relay) return relay;
    pageToken = page.pageToken;
  } while (pageToken);
  throw new Error('No way to the box is known');
}

async function reach(userId: string, deviceId: string) {
  // One person's file never travels with the token of the next, nor to the address of a box that is selected later.
  const tokenNow = () => (getUserId(store.getState()) === userId ? getToken(store.getState()) : undefined);
  const selectedAddress = () => getCurrentDeviceID(store.getState()) === deviceId && getDeviceUri(store.getState());

  const first = tokenNow();
  if (!first) return undefined;
  const address = selectedAddress() || (await findRelay(deviceId, first));
  return uploadCalls(() => {
    const token = tokenNow();
    if (!token) throw new Error('The session has ended');
    return { base: selectedAddress() || address, token };
  });
}

const readBoxesAgain = () => store.dispatch(action(SESSION.UPDATE_DEVICES_STATUS));

export function* connectTransfers() {
  transfers.connect({
    userId: (yield* select(getToken)) ? yield* select(getUserId) : undefined,
    logFolder: SUMO_LOGS_PATH,
    reach,
    readBoxesAgain,
    onBoxAway(deviceId) {
      const state = store.getState();
      // The selected box is looked for anyway. Of another one, only a new list tells that its relay has moved.
      if (getIsOnline(state) && getCurrentDeviceID(state) !== deviceId) readBoxesAgain();
    },
    async onNewBackupFailure() {
      store.dispatch(backupActions.onErrorStateWasShown(false));
      // In the background the app may be ended at any moment. A phone without room need not hold up the backup.
      await store.persistor.flush().catch(() => {});
    },
    noticeTexts: getNoticeTexts,
  });
}

/** An upload that fails may be the first sign of a box that has gone offline. */
export const watchIsUploadRequestErrored = throttled(3000, uploadFailed({ isFull: false }), checkCurrentDeviceOffline);
