// Lists what is shared with the person. All but the top list comes over the relay of the box that holds it.
import { fork, put, select } from 'typed-redux-saga';
import { PRIVATE_SHARE_LIMIT, PRIVATE_SHARE_ROOT as ROOT } from '@/config/constants';
import { getSortOrder, spinnerOf } from '@/features/files/workflows/listing';
import { getAlbumDataBatch } from '@/net/endpoints/content/albums';
import { getFile } from '@/net/endpoints/content/files';
import { getFilePermissionInfo } from '@/net/endpoints/content/permissions';
import * as shared from '@/net/endpoints/content/shared';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as store from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SWM } from '@/store/types/content/shareTab';
import { createPages, type Wish } from '../pages';
import { rightOf } from './state';

/** Where the box of an item answers, and the token to show it. Nothing when either is missing. */
export function getRelay(state: RootState, item?: { readonly network?: { readonly proxyURL?: string } } | null) {
  const [relay, token] = [item?.network?.proxyURL, store.getToken(state)];
  return relay && token ? { relay, token } : undefined;
}

type Relay = NonNullable<ReturnType<typeof getRelay>>;

const pages = createPages();

export function* pullSharedWithMeParents(wish: Wish = {}) {
  const service = (yield* select(store.getSharedFilesUrl)) ?? '';
  const token = (yield* select(store.getToken)) ?? '';
  const base = SWM.GET_PARENTS_FROM_SHARE_SERVICE;
  yield* pages.pull(ROOT, (yield* select(store.getSWMPageTokens))[ROOT], wish, (pageToken) =>
    requestSequence([shared.getSharedWithMeFiles, service, token, pageToken, base], {
      activity: `${base}_${ROOT}_${pageToken}`,
      path: base + spinnerOf({ ...wish, pageToken }),
      folderId: ROOT,
      isRefresh: wish.isRefresh,
    }),
  );
}

/** By the field in which the share service names an item of that kind. */
const DETAILS = {
  fileID: { path: SWM.GET_FILES_FROM_DEVICE, ask: shared.getSharedWithMeFilesDetailedInfo },
  fileGroupID: { path: SWM.GET_ALBUMS_FROM_DEVICE, ask: getAlbumDataBatch },
};

type Kind = keyof typeof DETAILS;

/** One batch to one box. A box that is off is not asked. */
export function* pullDetails(kind: Kind, deviceId: string, ids: readonly string[]) {
  const context = (yield* select(store.getSWMDevicesContext))[deviceId];
  const box = yield* select(getRelay, context);
  if (!box || !context?.cloudConnected) return undefined;
  const { path, ask } = DETAILS[kind];
  const meta = { activity: `${path}_${deviceId}`, path, deviceId, folderId: ROOT };
  const read = async () => ask(box.relay, box.token, ids, path);
  return yield* requestSequence([read], meta);
}

/** Asks for all that has no details yet, each box beside the others, so that a slow one holds up none. */
export function* loadSharedWithMeItemsInfo() {
  const known = yield* select(store.getSWMFilesInfo);
  const entries = yield* select(store.getSWMFiles);
  for (const kind of ['fileID', 'fileGroupID'] as const) {
    const missing = new Map<string, Set<string>>();
    for (const { deviceID, [kind]: id } of entries) {
      if (id && !known[id]) missing.set(deviceID, (missing.get(deviceID) ?? new Set<string>()).add(id));
    }
    for (const [deviceId, ids] of missing) yield* fork(pullDetails, kind, deviceId, [...ids]);
  }
}

interface Page extends Wish {
  readonly pageToken?: string;
}

/** Only the first of a page's requests holds the spinner of a pull. */
const laterSpinnerOf = (page: Page) => spinnerOf({ ...page, isManualRefresh: false });

/** Whether the folder is still there and still shared with the person. Nothing when the asking was cancelled. */
function* checkFolder(id: string, { relay, token }: Relay, page: Page) {
  const { GET_FOLDER_METADATA: METADATA, GET_FOLDER_PERMISSIONS: PERMISSIONS } = SWM;
  const record = yield* request(METADATA, [getFile, relay, token, id, METADATA], {
    activity: METADATA,
    path: `${METADATA}_${id}${spinnerOf(page)}`,
  });
  if (record.__request__ === 'CANCELLED') return undefined;
  if (record.payload?.files[0]?.trashed !== false) return false;

  const currentUserId = yield* select(store.getUserId);
  const rights = yield* request(PERMISSIONS, [getFilePermissionInfo, relay, token, id, PERMISSIONS], {
    activity: PERMISSIONS,
    path: `${PERMISSIONS}_${id}${laterSpinnerOf(page)}`,
    id,
    currentUserId,
  });
  return rights.__request__ === 'CANCELLED' ? undefined : !!rightOf(currentUserId, rights.payload?.filePerms);
}

export function* pullFilesFromFolder(id: string, wish: Wish = {}) {
  const folder = (yield* select(store.getSWMFilesInfo))[id];
  const box = yield* select(getRelay, folder);
  if (!box) return;

  yield* pages.pull(id, (yield* select(store.getSWMPageTokens))[id], wish, function* (pageToken) {
    const page = { ...wish, pageToken };
    const isOpen = yield* checkFolder(id, box, page);
    if (isOpen === false) yield* put(sharedWithMe.onNoFolderNoPermission());
    if (!isOpen) return;

    const [order, orderBy] = yield* select(getSortOrder, !!(yield* select(store.getIsMultiSortAvailable)));
    const wishes = { pageToken, order, orderBy, isCaptionsAvailable: yield* select(store.isDescriptionsAvailable) };
    const base = SWM.FETCH_FILES;
    const query = { ...wishes, proxyURL: box.relay, token: box.token, id, limit: PRIVATE_SHARE_LIMIT, msgid: base };
    yield* request(base, [shared.getFilesFromSharedFolder, query], {
      ...wishes,
      activity: `${base}_${id}_${pageToken}`,
      path: `${base}_${id}${laterSpinnerOf(page)}`,
      folderId: id,
      deviceId: folder?.deviceId,
      isRefresh: wish.isRefresh,
    });
  });
}

/** Cancels the pages of the top and those of all folders below it. */
export const cancelRootFolderTasks = () => pages.cancel();
export const cancelSpecificFolderTasks = (folderId: string) => pages.cancel(folderId);

/** Lists the top, or a folder, anew from its first page. */
export function* refreshShareTabOrSpecificFolder({ payload: id = ROOT, meta }: { payload?: string; meta?: Wish } = {}) {
  const wish = { ...meta, isRefresh: true };
  yield* id === ROOT ? cancelRootFolderTasks() : cancelSpecificFolderTasks(id);
  yield* id === ROOT ? pullSharedWithMeParents(wish) : pullFilesFromFolder(id, wish);
}
