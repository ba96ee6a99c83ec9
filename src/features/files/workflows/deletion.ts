// Deletes files and folders on the box, and takes those that are gone out of the store.
import { fork, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, MEDIA_FILE_TYPE, SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isBackupFolder } from '@/config/phone';
import { sceneKeys } from '@/config/sceneKeys';
import { pop, prevScene } from '@/navigation/nav';
import { getDeleteFiles, getGetParentsMergesAll } from '@/net/bound';
import { isMerging } from '@/net/endpoints/content/merges';
import { isSuccess } from '@/net/http';
import { type ActionRecord, action } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { type DeletionOutcome, fileSystems, files } from '@/store/actions/content/files';
import { sharedByMe } from '@/store/actions/content/shareTab';
import { summarizeKinds } from '@/store/analytics/kinds';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { carrying, when } from '@/store/match';
import { hasSucceeded, started, wasCancelled } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import {
  getFiles,
  getFilesByGroup,
  getFolders,
  getMediaFiles,
  getSearchActiveState,
  getShareTabAlbumItems,
  isFolder,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { FILES } from '@/store/types/content/files';
import { DD } from '@/store/types/content/uploads';
import { accepts, every } from '@/store/workflows/watch';
import { untilSaved } from '../copies/saving';
import { DELETING, withAllBelow } from '../state/files';
import { MOVING } from '../state/requests';
import { noteDeleted } from './listing';

export const withDescendants = (state: RootState, ids: readonly string[]) => withAllBelow(getFiles(state), ids);

const isMove = accepts(started(MOVING));

/** What is on its way, and the folder that it goes to. */
function partsOf({ meta }: ActionRecord) {
  const { filesToMove, parentFolderId } = meta as RequestMeta;
  return [filesToMove, parentFolderId].flat();
}

/**
 * To move thousands of items takes a box minutes. Until then their old folder lists them among what is left, and the
 * new one may seem to be empty.
 */
function arePartOfMove(state: RootState, ids: readonly string[]): boolean {
  const parts = new Set([...underWay].filter(isMove).flatMap(partsOf));
  return parts.size > 0 && withDescendants(state, ids).some((id) => parts.has(id));
}

/** Every list learns of a deleted folder's contents too, be it the timeline or the results of a search. */
function* tellDeleted({ payload, meta }: DeletionOutcome) {
  const ids = yield* select(withDescendants, meta.ids);
  noteDeleted(ids);
  yield* put(files.onDeleteSucceeded({ payload, meta: { ...meta, ids } }));
}

/** The box's news come without a reply. */
export const deletedByPerson = when(FILES.DELETE_SUCCEEDED, ({ payload }) => !!payload);

/** The lists of these scenes hold items that the store may not know by id. */
const LISTS: Readonly<Record<string, (state: RootState) => readonly FileRecord[] | null | undefined>> = {
  [sceneKeys.mediaView]: getMediaFiles,
  [sceneKeys.sharedAlbumPage]: getShareTabAlbumItems,
  [sceneKeys.shareTab]: getShareTabAlbumItems,
};

function getMimeTypesOnScene(state: RootState, ids: readonly string[], scene: string) {
  const items = LISTS[scene]?.(state) ?? [];
  const wanted = new Set(ids);
  return items.flatMap(({ id, mimeType }) => (wanted.has(id) && mimeType) || []);
}

export function* sendDeleteAnalytics(ids: readonly string[], known: readonly string[] | undefined, source: string) {
  const mimeTypes = known?.length ? known : yield* select(getMimeTypesOnScene, ids, source);
  const { photosAndVideos: _, ...kinds } = summarizeKinds(mimeTypes);
  yield* localyticsTagEvent(EVENT.notification_delete_files, {
    amountOfDeletedFiles: `${mimeTypes.length}`,
    ...kinds,
    source,
  });
}

/**
 * A film that is being saved to the phone has to reach it first, and a clean-up, which takes hours, may still move photos out
 * of a backup folder. The request waits for both answers, so that the items count as being deleted from the press on.
 */
function getDeletion(state: RootState) {
  const records = getFiles(state);
  const deleteFiles = getDeleteFiles(state);
  const readJobs = getGetParentsMergesAll(state);

  async function isCleaningUp() {
    const found = await readJobs(DD.GET_ALL_JOBS).catch(() => undefined);
    return isMerging(found?.parentsMerges.at(-1));
  }

  return async (ids: readonly string[], msgid: string) => {
    const hasBackupFolder = ids.some((id) => isBackupFolder(records.get(id)?.name));
    await untilSaved(withDescendants(state, ids));
    if (hasBackupFolder && (await isCleaningUp())) throw new Error('The box still moves photos out of it');
    return deleteFiles(ids, msgid);
  };
}

interface Deletion {
  readonly ids: readonly string[];
  readonly parentID?: string;
  readonly targetScene?: string | null;
  readonly fromSharedByMeTab?: boolean;
  /** The change feed tells that they are gone already. */
  readonly isDeltaApi?: boolean;
}

const isGone = (status = 0) => isSuccess(status) || status === 404;

function* onDeleteFiles({ payload }: { readonly payload: Deletion }) {
  const { ids, parentID, targetScene, fromSharedByMeTab, isDeltaApi } = payload;
  const records = yield* select(getFiles);
  const mimeTypes = ids.flatMap((id) => records.get(id)?.mimeType ?? []);
  const isInViewer = getCurrentScene() === sceneKeys.fileSlider;
  const fileType = !isInViewer && mimeTypes.every(isFolder) ? MEDIA_FILE_TYPE.FOLDER : MEDIA_FILE_TYPE.FILE;
  const msgid = `DELETE_FILE_TYPE_${fileType}`;
  const path = `${msgid}_${ids.join(',')}`;
  const meta = { ids, parentID, targetScene: targetScene ?? '', fileType, activity: DELETING, path, fromSharedByMeTab };
  const complaint = fromSharedByMeTab ? sharedByMe.onDeleteErrored : files.onDeleteErrored;
  // Nothing is sent for the feed's news: a misread entry must never destroy a file.
  if (isDeltaApi) return yield* tellDeleted({ meta });
  if (yield* select(arePartOfMove, ids)) return yield* put(complaint({ meta }));

  yield* fork(sendDeleteAnalytics, ids, mimeTypes, (isInViewer ? prevScene() : getCurrentScene()) ?? '');
  const outcome = yield* requestSequence([yield* select(getDeletion), ids, msgid], meta);
  if (wasCancelled(outcome)) return;

  const statuses = hasSucceeded(outcome) ? outcome.payload.results.map(({ _status }) => _status) : [];
  // The change feed tells only once that something is gone, and may have done so before the box failed to answer.
  const left = yield* select(getFiles);
  const hasGone = (id: string, part: number) => isGone(statuses[part]) || (records.has(id) && !left.has(id));
  const gone = ids.filter(hasGone);
  const kept = ids.filter((id, part) => !hasGone(id, part));
  if (gone.length > 0) yield* tellDeleted({ payload: outcome.payload, meta: { ...meta, ids: gone } });
  if (kept.length === 0) return;

  if (IS_PVO && !fromSharedByMeTab && statuses.includes(403)) yield* put(fileSystems.onFileSystemError403());
  yield* put(complaint({ payload: outcome.payload, meta: { ...meta, ids: kept } }));
}

export const watchDeleteFiles = every(
  carrying<Deletion>([FILES.DELETE_SELECTED, FILES.DELETE_MULTIPLE_SELECTED]),
  onDeleteFiles,
);

export const watchFileDetele404 = every(FILES.DELETE_SELECTED_404, function* onFileDelete404({ payload }) {
  yield* tellDeleted({ meta: { ...payload, fileType: MEDIA_FILE_TYPE.FILE } });
});

/** Only the viewer tells from where it was opened. */
const deletedInViewer = when(FILES.DELETE_SUCCEEDED, ({ meta }) => !!meta.targetScene);

/** A viewer over the results of a search closes when it leaves fewer than two of them. */
export const watchFileDetele = every(deletedInViewer, function* onFilesDelete({ meta }) {
  if (getCurrentScene() !== sceneKeys.fileSlider || !(yield* select(getSearchActiveState))) return;
  const results = (yield* select(getFolders)).get(SEARCH_FOLDER_ID);
  const group = yield* select(getFilesByGroup);
  if (results) yield* put(action(FILES.SEARCH_ITEM_FROM_OVERLAY_DELETED, undefined, meta));
  if ((results && results.size < 2) || (group && group.length < 2)) pop({ payload: 'close-file-slider' });
});
