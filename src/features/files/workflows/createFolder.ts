import { call, delay, put, select } from 'typed-redux-saga';
import { ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getCurrentScene, pop } from '@/navigation/nav';
import { getRequestContext } from '@/net/binder';
import { createFolder } from '@/net/endpoints/content/files';
import { statusOf } from '@/net/http/errors';
import type { ActionOf } from '@/store/actions';
import { drafts } from '@/store/actions/content/drafts';
import { files } from '@/store/actions/content/files';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCreateFolderSelected,
  getFiles,
  getMoveFilesArr,
  getMoveFilesHistory,
  getSearchActiveState,
  getSelectedFolder,
  getSelectModeVisible,
} from '@/store/selectors';
import { FILES } from '@/store/types/content/files';
import { every } from '@/store/workflows/watch';
import { isExplorerScene } from '../explorer/scene';
import { pullFile } from './listing';

type Creation = ActionOf<typeof FILES.FOLDER_CREATED>;

/** The dialog closes first. */
export const AFTER_DIALOG = 100;

export function* onCreateFile({ type, payload }: Creation) {
  const { parentID, name, mimeType, cTime } = payload;
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const known = yield* select(getFiles);
  const msgid = `CREATE_FILE_${type}_${mimeType}`;
  const meta = { activity: type, payload, path: `${msgid}_${parentID}_${name}` };
  const item = { parentID: parentID || ROOT_FOLDER, mimeType, cTime, msgid };
  return yield* requestSequence([createFolder, deviceUrl, token, name, item, (id) => known.has(id)], meta);
}

/** The name of a folder that could not be made waits for the next try. */
export function* tellNameDraft(
  { parentID, name }: { readonly parentID: string; readonly name: string },
  isMade: boolean,
) {
  yield* put(drafts.onAnswer(`folder name ${parentID}`, name, isMade));
}

/** At once, or what is moved "here" in the next moment lands beside the new folder. */
function* enterInPicker(parentID: string, id: string) {
  yield* put(files.onRefreshRequested(parentID));
  if (!id) return;
  yield* pullFile({ folderId: parentID, id });
  const showsParent = getCurrentScene() === 'fileMove' && (yield* select(getMoveFilesHistory)).at(-1) === parentID;
  if (showsParent && !(yield* select(getCreateFolderSelected))) yield* put(files.onMoveFolderSelected(id));
}

function* enterInExplorer(parentID: string, id: string) {
  if (!id) return;
  yield* pullFile({ folderId: parentID, id });
  if (!parentID || (yield* select(getSelectModeVisible))) return;
  // A search lies over the folder that it was begun in.
  const isSearching = yield* select(getSearchActiveState);
  const showsParent = isExplorerScene() && !isSearching && (yield* select(getSelectedFolder)) === parentID;
  // Whoever already names the next folder would stand in this one as that is made.
  if (showsParent && !(yield* select(getCreateFolderSelected))) yield* put(files.onFolderSelected(id));
  // By its record alone it would stand last, and be gone after a listing that was asked for before it was made.
  yield* put(files.onRefreshRequested(parentID));
}

function* createFolderAndRefresh(creation: Creation) {
  // What was to be moved is no sign of the picker: it outlives one that was left by a swipe or a notification.
  const isPicking = getCurrentScene() === 'fileMove';
  const outcome = yield* onCreateFile(creation);
  if (wasCancelled(outcome)) return;
  yield* tellNameDraft(creation.payload, hasSucceeded(outcome));

  if (hasErrored(outcome)) {
    // A share that takes no new folder takes no moved items either.
    const isMoving = getCurrentScene() === 'fileMove' && (yield* select(getMoveFilesArr)).length > 0;
    if (IS_PVO && isMoving && statusOf(outcome.payload) === 403) {
      yield* call(pop, {});
      yield* put(files.onMoveCancelled());
    }
    yield* put(files.onCreateFolderFailed(outcome.payload));
    return;
  }

  yield* delay(AFTER_DIALOG);
  yield* (isPicking ? enterInPicker : enterInExplorer)(creation.payload.parentID, outcome.payload.id);
}

export const watchCreateFolder = every(FILES.FOLDER_CREATED, createFolderAndRefresh);
