// Lists what is shared with the person. All but the top list comes over the relay of the box that holds it.
import { delay, fork, put, select } from 'typed-redux-saga';
import { PRIVATE_SHARE_LIMIT, PRIVATE_SHARE_ROOT as ROOT } from '@/config/constants';
import { getSortOrder, type PageWish, spinnerOf } from '@/features/files/workflows/listing';
import { readWithOwn, withOwn, withOwnInBatch } from '@/features/interactions/workflows/own';
import { close } from '@/navigation/nav';
import { getAlbumDataBatch } from '@/net/endpoints/content/albums';
import { getFile } from '@/net/endpoints/content/files';
import { getFilePermissionInfo } from '@/net/endpoints/content/permissions';
import * as shared from '@/net/endpoints/content/shared';
import { isRefusal } from '@/net/http/errors';
import type { RequestMeta } from '@/store/actions/app/requests';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { createChanges, createPages, readPages } from '@/store/lists/pages';
import type { Ask } from '@/store/lists/rules';
import type { Carried } from '@/store/match';
import { memory } from '@/store/memory';
import { hasErrored, hasSucceeded, refusedWith, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SWM } from '@/store/types/content/shareTab';
import { getSharedListing, idOf } from './items';
import { type isSharedWithMeSucceeded, rightOf } from './state';

/** Where the box of an item answers, and the token to show it. Nothing when either is missing. */
export function getRelay(state: RootState, item?: { readonly network?: { readonly proxyURL?: string } } | null) {
  const [relay, token] = [item?.network?.proxyURL, selectors.getToken(state)];
  return relay && token ? { relay, token } : undefined;
}

type Relay = NonNullable<ReturnType<typeof getRelay>>;

function* loadTop(folderId: string, ask: Ask, wish: Partial<PageWish>) {
  const service = (yield* select(selectors.getSharedFilesUrl)) ?? '';
  const token = (yield* select(selectors.getToken)) ?? '';
  const base = SWM.GET_PARENTS_FROM_SHARE_SERVICE;
  const read = (pageToken?: string) => shared.getSharedWithMeFiles(service, token, pageToken, base);
  const outcome = yield* requestSequence([() => readPages('sharedFiles', ask, read)], {
    ...ask,
    activity: `${base}_${folderId}_${ask.pageToken}`,
    path: base + spinnerOf(ask, wish),
    folderId,
    isRefresh: !ask.pageToken,
  });
  return hasSucceeded(outcome);
}

/** By the field in which the share service names an item of that kind. */
const DETAILS = {
  fileID: { path: SWM.GET_FILES_FROM_DEVICE, ask: shared.getSharedWithMeFilesDetailedInfo },
  fileGroupID: { path: SWM.GET_ALBUMS_FROM_DEVICE, ask: getAlbumDataBatch },
};

type Kind = keyof typeof DETAILS;

/** The items that a first page has named, until their boxes have answered. */
const named = memory(() => new Set<string>());

/** One batch to one box. A box that is off is not asked. What it does not tell of items in the list is no longer known. */
export function* pullDetails(kind: Kind, deviceId: string, ids: readonly string[], isForList = false) {
  const context = (yield* select(selectors.getSWMDevicesContext))[deviceId];
  const box = yield* select(getRelay, context);
  if (!box || !context?.cloudConnected) return undefined;
  const { path, ask } = DETAILS[kind];
  const meta = { activity: `${path}_${deviceId}`, path, deviceId, folderId: ROOT, ...(isForList && { ids }) };
  const read = ({ relay, token }: Relay) => readWithOwn(() => ask(relay, token, ids, path), withOwnInBatch(withOwn));
  const outcome = yield* requestSequence([read, box], meta);
  if (!wasCancelled(outcome)) for (const id of ids) named.current.delete(id);
  return outcome;
}

/** In milliseconds. A phone that has just changed its network, or a box that restarts, is heard again a little later. */
const BEFORE_TRIES = [2000, 15_000, 60_000];

/** Without its details an item has no name and takes no press, and nobody is offered to try again. */
function* pullUntilTold(kind: Kind, deviceId: string, ids: readonly string[], pauses = BEFORE_TRIES): Generator {
  const outcome = yield* pullDetails(kind, deviceId, ids, true);
  const [pause, ...later] = pauses;
  if (!pause || !hasErrored(outcome) || isRefusal(outcome.payload)) return;
  yield* delay(pause);
  yield* pullUntilTold(kind, deviceId, ids, later);
}

/** Asks for all that a first page names or that has no details yet, each box beside the others: a slow one holds up none. */
export function* loadSharedWithMeItemsInfo({ payload, meta }: Carried<typeof isSharedWithMeSucceeded>) {
  if (!meta.pageToken) for (const entry of payload.sharedFiles) named.current.add(idOf(entry));
  const known = yield* select(selectors.getSWMFilesInfo);
  const entries = yield* select(selectors.getSWMFiles);
  for (const kind of ['fileID', 'fileGroupID'] as const) {
    const missing = new Map<string, Set<string>>();
    for (const { deviceID, [kind]: id } of entries) {
      const isDue = id && (!known[id] || named.current.has(id));
      if (isDue) missing.set(deviceID, (missing.get(deviceID) ?? new Set<string>()).add(id));
    }
    for (const [deviceId, ids] of missing) yield* fork(pullUntilTold, kind, deviceId, [...ids]);
  }
}

/** These say that an item is gone, or no longer shared. After any other failure it may well be there. */
export const isOutOfReach = (status = 0) => [403, 404].includes(status);

const isRefused = ({ meta }: { readonly meta: RequestMeta }) => isOutOfReach(refusedWith(meta));

/** Whether the folder is still there and still shared with the person. Nothing when that could not be found out. */
function* checkFolder(folderId: string, { relay, token }: Relay, ask: Ask, wish: Partial<PageWish>) {
  const { GET_FOLDER_METADATA: METADATA, GET_FOLDER_PERMISSIONS: PERMISSIONS } = SWM;
  const record = yield* request(METADATA, [getFile, relay, token, folderId, METADATA], {
    activity: METADATA,
    path: `${METADATA}_${folderId}${spinnerOf(ask, wish)}`,
    folderId,
  });
  if (!record.payload) return isRefused(record) ? false : undefined;
  if (record.payload.files[0]?.trashed !== false) return false;

  const currentUserId = yield* select(selectors.getUserId);
  const rights = yield* request(PERMISSIONS, [getFilePermissionInfo, relay, token, folderId, PERMISSIONS], {
    activity: PERMISSIONS,
    path: `${PERMISSIONS}_${folderId}${laterSpinnerOf(ask, wish)}`,
    id: folderId,
    folderId,
    currentUserId,
  });
  if (!rights.payload) return isRefused(rights) ? false : undefined;
  return !!rightOf(currentUserId, rights.payload.filePerms);
}

/** Only the first of a page's requests holds the spinner of a pull. */
const laterSpinnerOf = (ask: Ask, wish: Partial<PageWish>) => spinnerOf(ask, { ...wish, isManualRefresh: false });

const LONGEST_PAGE = 1000;

/** While a folder is read again its rows take no press, so all that is loaded comes in as few pages as it takes. */
const limitFor = ({ reach = 0 }: Ask) => Math.min(Math.max(reach, PRIVATE_SHARE_LIMIT), LONGEST_PAGE);

/** Those of what lies in a folder. */
export const changes = createChanges();

function* loadFolder(folderId: string, ask: Ask, wish: Partial<PageWish>) {
  const folder = (yield* select(selectors.getSWMFilesInfo))[folderId];
  const box = yield* select(getRelay, folder);
  if (!box) return false;
  const isOpen = yield* checkFolder(folderId, box, ask, wish);
  // The person may have left it for another, which stays open.
  const isOnPath = (yield* select(selectors.getSWMHistory)).includes(folderId);
  if (isOpen === false && isOnPath) {
    // The viewer closes first, because going back hides the dialog.
    if ((yield* select(selectors.getFileSliderTargetScene)) === 'shareTab') close('fileSlider', 'close-file-slider');
    yield* put(sharedWithMe.onNoFolderNoPermission());
  }
  if (!isOpen) return false;

  const order = yield* select(getSortOrder, !!(yield* select(selectors.getIsMultiSortAvailable)));
  const wishes = { ...order, isCaptionsAvailable: yield* select(selectors.isDescriptionsAvailable) };
  const base = SWM.FETCH_FILES;
  const query = { ...wishes, proxyURL: box.relay, token: box.token, id: folderId, limit: limitFor(ask) };
  const read = (pageToken?: string) =>
    changes.readSettled(() => shared.getFilesFromSharedFolder({ ...query, pageToken, msgid: base }));
  const { payload } = yield* request(base, [() => readPages('files', ask, read)], {
    ...wishes,
    ...ask,
    activity: `${base}_${folderId}_${ask.pageToken}`,
    path: `${base}_${folderId}${laterSpinnerOf(ask, wish)}`,
    folderId,
    deviceId: folder?.deviceId,
    isRefresh: !ask.pageToken,
  });
  return !!payload;
}

const heldBy = ({ sharedWithMe: state }: RootState, folderId: string) => getSharedListing(state, folderId);
const top = createPages<PageWish>({ heldBy, load: loadTop, isCounted: true });
const folders = createPages<PageWish>({ heldBy, load: loadFolder });

const pagesOf = (id: string) => (id === ROOT ? top : folders);

export const loadMore = ({ payload: id }: { readonly payload: string }) => pagesOf(id).next(id);

/** Ends what is asked for the top, and for all folders below it. */
export function* cancelRootFolderTasks() {
  yield* top.cancel();
  yield* folders.cancel();
}

interface Refresh {
  readonly payload?: string;
  readonly meta?: Partial<PageWish>;
}

/** Reads the top, or a folder, again as far as it is loaded: the change feed of another box is not heard here. */
export const refreshShareTabOrSpecificFolder = ({ payload: id = ROOT, meta }: Refresh = {}) =>
  pagesOf(id).again(id, { ...meta, isRefresh: true });

/** The boxes sort the open folders anew, that on show first. */
export function* sortOpenFolders() {
  const open = (yield* select(selectors.getSWMHistory)).filter((id) => id !== ROOT);
  yield* folders.cancelAllBut(open);
  for (const id of [...open].reverse()) yield* folders.restart(id, { isRefresh: true });
}
