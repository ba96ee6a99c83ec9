// Loads the item of a notification, and reads it again for as long as its view is open.
import { call, fork, put, race, select, take } from 'typed-redux-saga';
import { NOTIFICATION_DETAILS_FETCH_TIMEOUT as INTERVAL } from '@/config/constants';
import { getItemBox, readItem } from '@/features/interactions/workflows/item';
import * as talk from '@/features/interactions/workflows/loading';
import type { ActionOf } from '@/store/actions';
import { interactions } from '@/store/actions/content/interactions';
import { wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { getActiveSharedAlbumData, getCurrentDeviceID, getObjectKey } from '@/store/selectors';
import type { PushData } from '@/store/state/content/notifications';
import { INTERACTIONS } from '@/store/types/content/interactions';

function* poll({ fileGroupId: fileGroupID, fileId: fileID, isPost, isAlbum, network }: PushData) {
  const item = { fileGroupID, fileID };
  const shared = yield* select(getActiveSharedAlbumData);
  const msgid = INTERACTIONS.GET_NOTIFICATION_DETAILED_VIEW_DATA;
  const meta = { activity: getObjectKey(fileGroupID, fileID), path: msgid, ...item, isPost, isAlbum, network };
  yield* fork(talk.getComments, { meta: item });

  let isChanges = false;
  do {
    // The address and the token may change while the view is open.
    const box = yield* select(getItemBox, { shared });
    if (!box) return;
    const outcome = yield* request(msgid, [() => readItem(box, item, { msgid })], { ...meta, isChanges });
    if (wasCancelled(outcome)) return;
    if (talk.isGone(outcome.meta as talk.PageMeta)) return yield* put(interactions.onNotificationDetailedViewHide());
    isChanges = true;
  } while (yield* talk.untilNextPoll(INTERVAL, 6 * INTERVAL));
}

export function* onGetNotificationDetailedViewInfo({
  payload = {},
}: ActionOf<typeof INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW>): Generator {
  const current = yield* select(getCurrentDeviceID);
  if (!current || !payload.deviceId) yield* put(interactions.onNotificationDetailedViewHide());
  else if (current !== payload.deviceId && !payload.network?.proxyUrl)
    yield* put(interactions.onNotificationDetailedViewAnotherDevice());
  else if (payload.fileGroupId) yield* race([take(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE), call(poll, payload)]);
}
