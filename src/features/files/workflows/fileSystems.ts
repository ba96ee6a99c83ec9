// Lists the network shares of a box with the person's right on each, and answers a write that one of them refuses.
import { call, put, select } from 'typed-redux-saga';
import { showAlert } from '@/components/prompts/showAlert';
import { FILE_PERMISSION, FS_ROOT } from '@/config/constants';
import { t } from '@/i18n/t';
import type { BatchResponseItem } from '@/net/batch';
import { getRequestContext } from '@/net/binder';
import { getFileSystems, getVolumes } from '@/net/endpoints/content/files';
import { getSharePermsByIdForUserBatch } from '@/net/endpoints/content/permissions';
import { messageOf } from '@/net/http/errors';
import { readTwice } from '@/net/http/lostAnswers';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { fileSystems } from '@/store/actions/content/files';
import { carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { hasSucceeded, refusedWith, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getSelectedDeviceProxyUrl } from '@/store/selectors';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { PermissionRecord } from '@/store/state/content/records';
import { REQUEST } from '@/store/types/app/requests';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { latest } from '@/store/workflows/watch';

const { GET_FILE_SYSTEMS, GET_FILE_SYSTEMS_PERMS, GET_VOLUMES } = FILE_SYSTEMS;

type PermissionParts = readonly BatchResponseItem<{ readonly filePerms?: readonly PermissionRecord[] }>[];

export const getFilePermsFromSucceededResponses = (parts?: PermissionParts | null): PermissionRecord[] =>
  (parts ?? []).flatMap(({ itemID, _status, content }) => (itemID && _status === 200 && content?.filePerms) || []);

/** A share whose right cannot be read counts as read-only. */
function withRight(fileSystem: FileSystemRecord, parts: PermissionParts): FileSystemRecord {
  const part = parts.find(({ itemID }) => itemID === fileSystem.rootID);
  if (!part) return fileSystem;
  const [permission] = getFilePermsFromSucceededResponses([part]);
  return { ...fileSystem, permValue: permission?.value ?? FILE_PERMISSION.READ_1 };
}

const whyNone = (outcome: ActionRecord) => (wasCancelled(outcome) ? 'CANCELLED' : 'ERRORED');

/** No list shows a spinner for a request of this path, and no row waits for it. */
const SILENT = 'fileSystems.silent';

const readOnce: typeof readTwice = (read) => read;

/** The shares that are within reach, or why there is no list. */
function* listFileSystems(address: string, token: string, path: string, reading: typeof readTwice) {
  const shares = yield* request(GET_FILE_SYSTEMS, [reading(getFileSystems), address, token, GET_FILE_SYSTEMS], {
    action: GET_FILE_SYSTEMS,
    path,
  });
  if (!shares.payload) return whyNone(shares);
  if (shares.payload.filesystems.length === 0) return [];

  const volumes = yield* request(GET_VOLUMES, [reading(getVolumes), address, token, GET_VOLUMES], {
    action: GET_VOLUMES,
    path: 'volumes',
  });
  if (!volumes.payload) return whyNone(volumes);
  const attached = volumes.payload.volumes.filter(({ connected }) => connected).map(({ volID }) => volID);
  const kept = shares.payload.filesystems.filter(({ volID }) => !volID || attached.includes(volID));

  const rootIDs = kept.map(({ rootID }) => rootID);
  const rights = yield* requestSequence(
    [reading(getSharePermsByIdForUserBatch), address, token, rootIDs, GET_FILE_SYSTEMS_PERMS],
    { activity: GET_FILE_SYSTEMS_PERMS, path: path === SILENT ? path : GET_FILE_SYSTEMS_PERMS, rootIDs },
  );
  if (!hasSucceeded(rights)) return whyNone(rights);
  return kept.map((share) => withRight(share, rights.payload.results));
}

interface Wish {
  readonly folderId?: string;
  readonly isManualRefresh?: boolean;
  /** Nobody has asked for it, so it must not show, nor that it has failed: the list of before stays. */
  readonly isSilent?: boolean;
  /** The share extension names the box that it asks about. */
  readonly deviceId?: string;
  readonly deviceProxyURL?: string;
}

/** The explorer reads its spinner and its failure from these paths, and must not take another box's for its own. */
function pathOf({ deviceId, isManualRefresh, isSilent }: Wish, isOtherDevice: boolean) {
  if (isOtherDevice) return `fileSystems.${deviceId}`;
  if (isSilent) return SILENT;
  return isManualRefresh ? 'fileSystems.refresh' : 'fileSystems';
}

/** The relay of the box whose shares are listed, while a place for the backup is chosen. Else the selected box's. */
const listed = memory((): string | undefined => undefined);

export function* getAllFileSystems({ payload = {} }: { readonly payload?: Wish } = {}) {
  const { deviceId, deviceProxyURL, isSilent } = payload;
  const { deviceId: selected, deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const isOtherDevice = !!deviceId && deviceId !== selected;
  // Where a place is chosen for what another app shares, a failure ends the share.
  const reading = deviceProxyURL ? readTwice : readOnce;
  const path = pathOf(payload, isOtherDevice);
  const list = yield* listFileSystems(deviceProxyURL || deviceUrl, token, path, reading);
  if (list === 'CANCELLED' || (list === 'ERRORED' && isSilent)) return;
  // The list may be another box's by now, or again.
  const relay = yield* select(getSelectedDeviceProxyUrl);
  if (!isOtherDevice && (deviceProxyURL ?? relay) !== (listed.current ?? relay)) return;
  if (typeof list === 'string') yield* put(fileSystems.onFileSystemsWithPermsErrored(isOtherDevice));
  else yield* put(fileSystems.onFileSystemsWithPermsLoaded(list, undefined, deviceId, isOtherDevice));
}

export const watchGetFileSystems = latest(GET_FILE_SYSTEMS, function* (wish) {
  listed.current = wish.payload.deviceProxyURL;
  yield* getAllFileSystems(wish);
});

export const watchRefreshFileSystems = latest(
  carrying<Wish>(
    [FILE_SYSTEMS.REFRESH_FILE_SYSTEMS, FILES.FOLDER_REFRESH_REQUESTED],
    ({ type, payload }) => type === FILE_SYSTEMS.REFRESH_FILE_SYSTEMS || payload.folderId === FS_ROOT,
  ),
  getAllFileSystems,
);

type Refusal = ActionRecord<string, unknown, RequestMeta | undefined>;

function isForbidden({ type, payload, meta = {} }: Refusal): boolean {
  if (type === INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED) return refusedWith(meta) === 403;
  if (type !== REQUEST.ERRORED) return true;
  if (meta.activity === FILES.MOVE_FILES) return meta.statusCode === 403;
  const isNaming = meta.activity === FILES.RENAME || meta.activity === FILES.FOLDER_CREATED;
  return isNaming && /\b403\b/.test(messageOf(payload) ?? '');
}

const refusals = carrying(
  [
    FILE_SYSTEMS.PERM_ACCESS_CHANGED,
    FILE_SYSTEMS.ERROR_403,
    REQUEST.ERRORED,
    INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED,
  ],
  isForbidden,
);

/** The shares are listed again, so that their rows show the right that now holds. */
function* showFsAlert({ type }: Refusal) {
  if (type !== FILE_SYSTEMS.PERM_ACCESS_CHANGED) yield* put(fileSystems.onRefreshFileSystems());
  yield* call(showAlert, {
    title: t('file-system-cloud-access-disabled-403-title'),
    message: t('file-system-cloud-access-disabled-403-msg'),
    approveLabel: t('ftue.continue'),
    noCancelButton: true,
  });
}

export const watchFileSystemsPermsChanged = latest(refusals, showFsAlert);
