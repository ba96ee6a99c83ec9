import { PRIVATE_SHARE_LIMIT, PRIVATE_SHARE_ROOT } from '@/config/constants';
import { getSWMFolderItems } from '@/features/shareTab/withMe/selectors';
import { sharedWithMe } from '@/features/shareTab/withMe/state';
import { request } from '@/store/actions/app/requests';
import { initialState } from '@/store/state';
import { SWM } from '@/store/types/content/shareTab';

declare global {
  var timeSharedPages: (shares: number, boxes: number) => number[];
}

/** A page of the share service, and then a batch of files and one of albums from each box. */
function answersFrom(first: number, boxes: number) {
  const items = Array.from({ length: PRIVATE_SHARE_LIMIT }, (_, at) => ({
    id: `item-${first + at}`,
    deviceID: `box-${at % boxes}`,
    isAlbum: Math.floor(at / boxes) % 2 === 1,
  }));
  const sharedFiles = items.map(({ id, deviceID, isAlbum }) => ({
    [isAlbum ? 'fileGroupID' : 'fileID']: id,
    deviceID,
    deviceNetwork: { cloudConnected: 1, network: { proxyURL: `https://${deviceID}.example.com` } },
  }));
  const batches = Map.groupBy(items, ({ deviceID, isAlbum }) => `${deviceID} ${isAlbum}`);
  const folderId = PRIVATE_SHARE_ROOT;
  const asked = { path: SWM.GET_PARENTS_FROM_SHARE_SERVICE, folderId, pageToken: first ? `${first}` : undefined };
  return [
    request.onSuccess({ sharedFiles, pageToken: `${first + PRIVATE_SHARE_LIMIT}` }, asked),
    ...[...batches.values()].map((batch) => {
      const results = batch.map(({ id }) => ({ _status: 200, content: { id, name: id, mimeType: 'image/jpeg' } }));
      const path = batch[0]?.isAlbum ? SWM.GET_ALBUMS_FROM_DEVICE : SWM.GET_FILES_FROM_DEVICE;
      return request.onSuccess({ results }, { path, folderId, deviceId: batch[0]?.deviceID });
    }),
  ];
}

/** For each page, the milliseconds in which it and its details become the rows of the list. */
globalThis.timeSharedPages = (shares, boxes) => {
  let state = initialState;
  const times = Array.from({ length: shares / PRIVATE_SHARE_LIMIT }, (_, page) => {
    const answers = answersFrom(page * PRIVATE_SHARE_LIMIT, boxes);
    const start = performance.now();
    for (const answer of answers) {
      state = { ...state, sharedWithMe: sharedWithMe(state.sharedWithMe, answer) };
      getSWMFolderItems(state);
    }
    return performance.now() - start;
  });
  if (getSWMFolderItems(state)?.filter((row) => 'name' in row).length !== shares) throw new Error('Rows are missing');
  return times;
};
