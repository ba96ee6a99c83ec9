// Hands the transfer engine what it needs of the app: the calls to a box, with the session's address and token.
import { select } from 'typed-redux-saga';
import { getNoticeTexts } from '@/features/uploads/queue/signIn';
import { uploadFailed } from '@/features/uploads/queue/state';
import { getDeviceUri } from '@/net/binder';
import { findRelay } from '@/net/endpoints/content/pushes';
import { SUMO_LOGS_PATH } from '@/net/logs/nativeLogs';
import { uploadCalls } from '@/net/upload';
import { transfers } from '@/platform/transfers';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { backupActions } from '@/store/actions/content/uploads';
import { getCurrentDeviceID, getIsOnline, getToken, getUserId } from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { throttled } from '@/store/workflows/watch';
import { checkCurrentDeviceOffline } from '../../connection/deviceList';

async function reach(userId: string, deviceId: string) {
  // One person's file never travels with the token of the next, nor to the address of a box that is selected later.
  const tokenNow = () => (getUserId(store.getState()) === userId ? getToken(store.getState()) : undefined);
  const selectedAddress = () => getCurrentDeviceID(store.getState()) === deviceId && getDeviceUri(store.getState());

  if (!tokenNow()) return undefined;
  const address = selectedAddress() || (await findRelay(deviceId, 'UPLOAD'));
  if (!address) throw new Error('No way to the box is known');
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
