// A link has two halves: a share in the cloud, and a permission on the box that lets this share read each item.
import { call, delay, put, select, spawn } from 'typed-redux-saga';
import { shareFileDialog } from '@/components/prompts/showShareSheet';
import { isAndroid, isUnderIOS13 } from '@/config/checks';
import { APP_STATE, APP_THEME, LOCALYTICS_EVENT_TYPE as EVENT, FILE_PERMISSION, SHARE_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { refreshMedia } from '@/features/timeline/workflows';
import type { BatchResults } from '@/net/batch';
import { getRequestContext } from '@/net/binder';
import {
  createShareOnDevice,
  createSharePermissions,
  deleteSharePermissions,
  getSharePermissionId,
  linkOf,
} from '@/net/endpoints/content/permissions';
import { isSuccess } from '@/net/http';
import { type ActionOf, actions } from '@/store/actions';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { notificationRatingCriteriaPayloadGenerator } from '@/store/analytics/bridge';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { hasErrored, hasSucceeded, LINK_PATHS, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { type Call, inPhases } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAppTheme,
  getCurrentAppState,
  getFileSystems,
  getFiles,
  getHasConsent,
  getIsShareActionSheetVisible,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PermissionRecord } from '@/store/state/content/records';
import { UI } from '@/store/types/app/ui';
import { every, guarded, latest } from '@/store/workflows/watch';
import { sendShareAnalytics } from '../analytics';
import { deletingLinks, type Grant, makingLink, type Sheet } from './deletions';

type Ids = readonly string[];

const { ui, fileSystems } = actions;

/** Old versions of iOS never say that their sheet has closed. */
const OLD_SHEET_TIME = 2000;

const listOf = (ids: string | Ids | undefined): Ids => [ids || []].flat();
const isGone = (status = 0) => isSuccess(status) || status === 404;

/**
 * A batch succeeds even when the box refuses its parts. The lists mark whatever a success names in `ids`, so it names
 * only the items that were carried out.
 */
function batchFor<Args extends readonly unknown[]>(
  batch: Call<Args, BatchResults>,
  meta: RequestMeta,
  findDone: (reply: BatchResults) => Ids,
) {
  const success = (reply: BatchResults) => request.onSuccess(reply, { ...meta, ids: findDone(reply) });
  return inPhases({ start: request.onStart, success, error: request.onError, cancel: request.onCancel }, batch, meta);
}

const namesAll = (meta: RequestMeta, ids: Ids) => (meta.ids as Ids).length === ids.length;

function* registerShare(ids: Ids, mimeType = '') {
  const { shareUrl = '', token = '', userId = '', deviceId = '' } = yield* select(getRequestContext);
  const note = { type: 'CREATE_SUCCEEDED', data: { numOfFiles: ids.length, mimeType: [mimeType] } };
  const activity = UI.GET_LINK_PRESSED;
  const createLink = () => createShareOnDevice(shareUrl, token, userId, deviceId, ids, note, activity).then(linkOf);
  const share = yield* requestSequence([createLink], { activity, path: '' });
  return hasSucceeded(share) ? share.payload : undefined;
}

function* tagThemedLink(theme: string, ids: Ids) {
  const files = yield* select(getFiles);
  const count = (kind: string) => String(ids.filter((id) => files.get(id)?.mimeType?.startsWith(kind)).length);
  yield* localyticsTagEvent(EVENT.share_with_love, {
    [APP_THEME.type]: theme,
    [APP_THEME.album]: 'NO',
    [APP_THEME.count]: String(ids.length),
    [APP_THEME.photos]: count('image/'),
    [APP_THEME.videos]: count('video/'),
  });
}

/** Does not wait for the sheet to close: the box is to grant the link while the person chooses whom to send it to. */
function* handOut(url: string, sheet: Sheet) {
  if (isAndroid && (yield* select(getCurrentAppState)) !== APP_STATE.ACTIVE) {
    yield* put(ui.onGetLinkClosed());
    return;
  }
  sheet.open();
  const dialog = yield* spawn(guarded(shareFileDialog), url);
  if (!isUnderIOS13) return dialog;
  yield* delay(OLD_SHEET_TIME);
  yield* put(ui.onGetLinkClosed());
}

function* tagLink(ids: Ids) {
  if (!(yield* select(getHasConsent))) return;
  const criteria = notificationRatingCriteriaPayloadGenerator(true, false, false, false);
  yield* localyticsTagEvent(EVENT.notification_rating_criteria, criteria);
  yield* spawn(guarded(sendShareAnalytics), ids, SHARE_TYPE.public_share);
}

type LinkPress = ActionOf<typeof UI.GET_LINK_PRESSED>;

function* createLink(ids: Ids, { payload }: LinkPress, grant: Grant, sheet: Sheet) {
  const { folderId = '', mimeType, fileGroupId, appTheme } = payload;
  yield* tagLink(ids);
  const share = yield* registerShare(ids, mimeType);
  if (sheet.hasOpened()) return;
  if (!share) return yield* put(ui.onGetLinkClosed());
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const theme = appTheme && (yield* select(getAppTheme));
  const url = theme ? `${share.url}?theme=${encodeURIComponent(theme)}` : share.url;
  if (theme) yield* tagThemedLink(theme, ids);
  const dialog = yield* handOut(url, sheet);

  const msgid = `${UI.GET_LINK_PRESSED}_CREATE_SHARE_PERMISSION_FILE_EXPLORER`;
  const granted = yield* batchFor(
    [() => grant(() => createSharePermissions(deviceUrl, token, ids, share.authId, msgid))],
    { activity: UI.GET_LINK_PRESSED, path: LINK_PATHS.made, url, ids, folderId, fileGroupId },
    ({ results }) => {
      const done = new Set(results.map(({ itemID, _status }) => isSuccess(_status) && itemID));
      return ids.filter((id) => done.has(id));
    },
  );
  if (!hasSucceeded(granted)) return;
  if (IS_PVO && granted.payload.results.some(({ _status }) => _status === 404)) {
    yield* put(fileSystems.onFileSystemError403());
    // By now the sheet of another link may be open.
    const isOther = !dialog?.isRunning() && (yield* select(getIsShareActionSheetVisible));
    if (!isOther) yield* put(ui.onGetLinkClosed());
  } else if (!namesAll(granted.meta, ids)) yield* put(ui.onShareLinkErrored());
}

/** Until a press is answered it counts as an open sheet, and for that long the app does not lock. */
function* getShareLink(press: LinkPress) {
  const ids = listOf(press.payload.selectedItems);
  if (ids.length === 0) return yield* put(ui.onGetLinkClosed());
  try {
    yield* makingLink(ids, (...tools) => createLink(ids, press, ...tools), press.payload.appTheme);
  } catch (failure) {
    yield* put(ui.onGetLinkClosed());
    yield* put(ui.onShareLinkErrored());
    throw failure;
  }
}

const isLink = ({ value, entity }: PermissionRecord) =>
  value === FILE_PERMISSION.READ_0 && entity?.type === 'cloudShare';

/** The box also tells of the links to the folders above. Those go only where none of the items has a link of its own. */
function linksByItem(answered: BatchResults<{ readonly filePerms?: readonly PermissionRecord[] }>['results']) {
  const found = answered.map(({ itemID, content }) => ({ itemID, links: (content?.filePerms ?? []).filter(isLink) }));
  const hasOwn = found.some(({ itemID, links }) => links.some(({ fileId }) => fileId === itemID));
  const isDoomed = (link: PermissionRecord, itemID?: string) => !hasOwn || link.fileId === itemID;
  return new Map(
    found.map(({ itemID, links }) => [itemID, links.flatMap((link) => (isDoomed(link, itemID) ? link.id : []))]),
  );
}

/** The top of the network share on which an item lies. */
function getTopOf(state: RootState, id: string) {
  const storageID = getFiles(state).get(id)?.storageID;
  return getFileSystems(state)?.find((share) => share.id === storageID)?.rootID;
}

/**
 * Those of the missing items that somebody has deleted. An office box says the same of all that lies on a network share which
 * is out of reach, and whose links open again with it. Of what it has told to be deleted there is no record.
 */
function* findDeleted(missing: Ids, look: (ids: Ids) => Promise<BatchResults>) {
  if (!IS_PVO || missing.length === 0) return new Set(missing);
  const state = yield* select();
  const tops = new Set(missing.flatMap((id) => getTopOf(state, id) ?? []));
  const { results } = yield* call(() => look([...tops]).catch(() => ({ results: [] })));
  const inReach = new Set(results.flatMap(({ itemID, _status }) => (_status === 200 && itemID) || []));
  return new Set(missing.filter((id) => !getFiles(state).has(id) || inReach.has(getTopOf(state, id) ?? '')));
}

interface Deletion {
  readonly activity: string;
  readonly msgid: string;
  readonly ids: Ids;
  /** What the toast calls a single item. */
  readonly name?: string | false;
  readonly meta?: RequestMeta;
}

function* deleteLinks({ activity, msgid, ids, name, meta }: Deletion) {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const search = yield* requestSequence([getSharePermissionId, deviceUrl, token, ids, activity], {
    activity,
    path: '',
    ids,
  });
  if (wasCancelled(search)) return;
  if (hasErrored(search)) return yield* put(ui.onShareLinkErrored());

  // The link of a file that somebody has deleted meanwhile has gone with it.
  const { results } = search.payload;
  const missing = results.flatMap(({ itemID, _status }) => (_status === 404 && itemID) || []);
  const deleted = yield* findDeleted(missing, (tops) => getSharePermissionId(deviceUrl, token, tops, activity));
  const answered = results.filter(({ itemID = '', _status }) => _status === 200 || deleted.has(itemID));
  const linksOf = linksByItem(answered);
  const shareIDs = [...new Set([...linksOf.values()].flat())];
  const deletion = yield* batchFor(
    [deleteSharePermissions, deviceUrl, token, shareIDs, msgid],
    { ...meta, activity, path: LINK_PATHS.deleted, shareIDs, ids },
    ({ results }) => {
      const gone = new Set(shareIDs.filter((_, part) => isGone(results[part]?._status)));
      return ids.filter((id) => linksOf.get(id)?.every((link) => gone.has(link)));
    },
  );
  if (wasCancelled(deletion)) return;
  const isComplete = hasSucceeded(deletion) && namesAll(deletion.meta, ids);
  yield* put(isComplete ? ui.onDeleteShareLinkFinished(name, ids) : ui.onShareLinkErrored());
}

function* deleteShareLink({ type: activity, payload }: ActionOf<typeof UI.DELETE_SHARE_LINK>) {
  const { id, folderId, name, fileGroupId } = payload;
  const ids = listOf(id);
  const meta = { folderId, fileName: name, fileGroupId };
  yield* deletingLinks(ids, () => deleteLinks({ activity, msgid: `${activity}_FILE_EXPLORER`, ids, name, meta }));
}

const deleteShareLinkMedia = ({ type, payload: name, meta: ids }: ActionOf<typeof UI.DELETE_SHARE_LINK_MEDIA>) =>
  deletingLinks(ids, () => deleteLinks({ activity: type, msgid: type, ids, name }));

const refreshMediaOnDeleteShareLink = () => refreshMedia();

// A second link must not cut the first off before the box has granted it, nor a second deletion the first one's batch.
const watchGetShareLink = every(UI.GET_LINK_PRESSED, getShareLink);
const watchDeleteShareLink = every(UI.DELETE_SHARE_LINK, deleteShareLink);
const watchDeleteShareLinkMedia = every(UI.DELETE_SHARE_LINK_MEDIA, deleteShareLinkMedia);
const watchMediaDeleteShareLinkSucceeded = latest(
  succeeded({ activity: UI.DELETE_SHARE_LINK_MEDIA, path: LINK_PATHS.deleted }),
  refreshMediaOnDeleteShareLink,
);

export const linkWatchers = [
  watchGetShareLink,
  watchDeleteShareLink,
  watchDeleteShareLinkMedia,
  watchMediaDeleteShareLinkSucceeded,
];
