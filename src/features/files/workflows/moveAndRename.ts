import type { Task } from 'redux-saga';
import { fork, join, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, MEDIA_FILE_TYPE, SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { prevScene } from '@/navigation/nav';
import { getRequestContext } from '@/net/binder';
import { moveFiles, renameFile } from '@/net/endpoints/content/files';
import { isSuccess } from '@/net/http';
import type { ActionOf } from '@/store/actions';
import { request } from '@/store/actions/app/requests';
import { drafts } from '@/store/actions/content/drafts';
import { files } from '@/store/actions/content/files';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { typeFromMimeTypeAnalytics } from '@/store/mediaKinds';
import { memory } from '@/store/memory';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getFiles,
  getFolders,
  getMoveFilesArr,
  getMoveFilesHistory,
  getSelectedFolder,
  isFolder,
} from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { FILES } from '@/store/types/content/files';
import { every } from '@/store/workflows/watch';
import { MOVING } from '../state/requests';
import { rereadFiles } from './listing';

/** What the toast of a failed move needs to know of the items. */
const describe = (items: readonly FileRecord[]) => ({
  filesToMove: items.map(({ id }) => id),
  mimeType: items.every(({ mimeType }) => isFolder(mimeType)) ? MEDIA_FILE_TYPE.FOLDER : MEDIA_FILE_TYPE.FILE,
});

/** What a search has found may come from several folders, and the way back leads through one of them. */
function* reloadBothEnds(moved: readonly FileRecord[], destination: string) {
  if ((yield* select(getSelectedFolder)) === SEARCH_FOLDER_ID) yield* put(files.onRefreshRequested(SEARCH_FOLDER_ID));
  const listed = yield* select(getFolders);
  const sources = new Set(moved.flatMap(({ parentID }) => (parentID && listed.has(parentID) ? parentID : [])));
  for (const folderId of sources.add(destination)) yield* rereadFiles(folderId);
}

/** By item, the end of its latest move. */
const moves = memory(() => new Map<string, Promise<unknown>>());

/**
 * Until the box has moved an item it stands where it was, and whoever has picked the wrong folder picks another. A slow
 * first move would win over the second.
 */
function afterEarlierMoves<Result>(ids: readonly string[], move: () => Promise<Result>): Promise<Result> {
  const latest = moves.current;
  const turn = Promise.allSettled(ids.map((id) => latest.get(id))).then(move);
  for (const id of ids) latest.set(id, turn);
  return turn;
}

function* moveFileSaga() {
  const records = yield* select(getFiles);
  const chosen = (yield* select(getMoveFilesArr)).map((id) => records.get(id));
  const destination = (yield* select(getMoveFilesHistory)).at(-1);
  if (!destination || !chosen.every((item) => item !== undefined)) {
    yield* put(files.onMoveCancelled());
    yield* put(request.onError(undefined, MOVING));
    throw new Error('An item to move, or its destination, is not known');
  }

  const alreadyThere = new Set((yield* select(getFolders)).get(destination));
  const items = chosen.filter(({ id, mimeType }) => isFolder(mimeType) || !alreadyThere.has(id.toLowerCase()));
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const msgid = `${FILES.MOVE_FILES}_${chosen.length}_parentID_${destination}`;
  const ids = items.map(({ id }) => id);
  const meta = { ...MOVING, ...describe(chosen), filesToMove: ids, parentFolderId: destination, msgid };
  const move = () => afterEarlierMoves(ids, () => moveFiles(deviceUrl, token, ids, destination, msgid));
  const outcome = yield* requestSequence([move], meta);
  if (!hasSucceeded(outcome)) return;

  // The batch as a whole succeeds also when the box refuses some of its parts.
  const statuses = outcome.payload.results.map(({ _status }) => _status);
  // What somebody has deleted meanwhile nobody misses. If that is all, the destination itself may be gone.
  const isDone = (status = 0) => isSuccess(status) || (status === 404 && statuses.some(isSuccess));
  const stayed = items.filter((_, part) => !isDone(statuses[part]));
  if (IS_PVO && statuses.includes(403)) yield* put(request.onError(undefined, { ...MOVING, statusCode: 403 }));
  else if (stayed.length > 0) yield* put(request.onError(undefined, { ...meta, ...describe(stayed) }));
  const isAllForbidden = stayed.length > 0 && statuses.every((status) => status === 403);
  if (!isAllForbidden) yield* reloadBothEnds(chosen, destination);
}

export const watchMoveFiles = every(FILES.MOVE_FILES, moveFileSaga);

type Renaming = ActionOf<typeof FILES.RENAME>;

type Renamed = Task<string | undefined>;

/** By item, its latest rename. */
const renames = memory(() => new Map<string, Renamed>());

/** Two renames of one item go one after the other, so that the later wins and a failure brings back a real name. */
function* nameAfter(earlier: Renamed | undefined, shownName: string) {
  if (!earlier?.isRunning()) return shownName;
  yield* join(earlier);
  return earlier.result<string>();
}

/** Gives the name that the item has on the box afterwards, and nothing when the session or the box has changed. */
function* sendRename({ id, mimeType, name: shownName, newName }: Renaming['payload'], earlier?: Renamed) {
  const name = yield* nameAfter(earlier, shownName);
  if (name === undefined) return undefined;
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const madeAt = (yield* select(getFiles)).get(id)?.cTime;
  const outcome = yield* requestSequence(
    [renameFile, deviceUrl, id, newName, token, `${FILES.RENAME}_${id}`, new Date().toISOString(), madeAt],
    { activity: FILES.RENAME, path: isFolder(mimeType) ? 'renameFolder' : 'renameFile', id, newName, name },
  );
  if (wasCancelled(outcome)) return undefined;
  const isTaken = hasSucceeded(outcome);
  yield* put(drafts.onAnswer(`name ${id}`, newName, isTaken));
  return isTaken ? newName : name;
}

function* renameFileSaga({ payload }: Renaming) {
  renames.current.set(payload.id, yield* fork(sendRename, payload, renames.current.get(payload.id)));
  const typeOfFile = typeFromMimeTypeAnalytics(payload.mimeType) ?? 'others';
  yield* localyticsTagEvent(EVENT.notification_rename_files, { typeOfFile, source: prevScene() ?? '' });
}

export const watchRenameFile = every(FILES.RENAME, renameFileSaga);
