// The ways from a root down to the folder on show: the explorer's, and that of the picker for a move.
import { List } from 'immutable';
import { FS_ROOT, ROOT_FOLDER, SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_CRH, IS_PVO, IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import type { files } from '@/store/actions/content/files';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { started } from '@/store/requests/outcomes';
import type { ChangeRecord } from '@/store/state/content/changes';
import { history as initial, type MoveFilesState, moveFiles as noMove } from '@/store/state/content/files';
import { REHYDRATE } from '@/store/types/app/session';
import { USB } from '@/store/types/box/usb';
import { ALBUMS } from '@/store/types/content/albums';
import { CHANGES } from '@/store/types/content/changes';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { FETCHED, listing, MOVING, rootIdReceived } from './requests';

type Path = List<string>;

/** The path up to and with its first folder that fits; all of it when none does. */
function upTo(path: Path, fits: (id: string) => boolean): Path {
  const place = path.findIndex(fits);
  return place < 0 ? path : path.take(place + 1);
}

function enter(path: Path, folderId: string): Path {
  if (IS_ULO && path.last() === SEARCH_FOLDER_ID && path.get(-2) === folderId) return path.pop();
  return path.last() === folderId ? path : path.push(folderId);
}

/** The results of a search and what has been found lie below no other folder, so what others do there leaves them open. */
const resultsIn = (path: Path) => path.skipUntil((id) => id === SEARCH_FOLDER_ID);

function shorten(path: Path, cut: (part: Path) => Path): Path {
  const results = resultsIn(path);
  const above = cut(path.skipLast(results.size));
  const shortened = (above.isEmpty() ? initial : above).concat(cut(results));
  return shortened.size === path.size ? path : shortened;
}

/** One step up, or to above the first of the folders that are gone. A path is never empty. */
function leave(path: Path, gone?: readonly string[]): Path {
  if (path.size === 1) return IS_PVO ? initial : path;
  return gone?.length ? shorten(path, (part) => part.takeUntil((id) => gone.includes(id))) : path.pop();
}

/** Results go with their search, and a folder that was found stays open. The next search may begin there. */
const withoutResults = (path: Path) =>
  path.includes(SEARCH_FOLDER_ID) ? path.filter((id) => id !== SEARCH_FOLDER_ID) : path;

/** The topmost folder that the changes tell of, going up from the first of the person's own items. */
function rootOf(changes: readonly ChangeRecord[]): string | undefined {
  const chain: string[] = [];
  for (const { file } of changes) {
    if (!file?.id || !file.parentID || file.privatelyShared || file.sharedWithMe) continue;
    if (chain.length === 0 || chain.includes(file.id)) chain.unshift(file.parentID);
  }
  return chain[0];
}

function followChanges(path: Path, changes: readonly ChangeRecord[]): Path {
  const root = path.first() === ROOT_FOLDER && rootOf(changes);
  if (root) return List([root]).concat(resultsIn(path));
  // Nothing can be open below a folder that has become empty.
  const isEmptied = (id: string) => changes.some(({ file }) => file?.id === id && file.childCount === 0);
  return shorten(path, (part) => upTo(part, isEmptied));
}

/** A folder that is chosen from the path in the tab of shares is none of the explorer's. */
export const isOfShares = ({ meta }: ReturnType<typeof files.onFolderSelected>) =>
  meta?.prevHistoryPathScene === sceneKeys.shareTab;

const rootListed = listing(FETCHED, ROOT_FOLDER);

export const history = reducer<Path>(
  initial,
  on(rootIdReceived, (path, { payload }) => path.set(0, payload?.id || ROOT_FOLDER)),
  on(rootListed, (path, { payload }) => {
    const rootId = payload.files?.[0]?.parentID;
    return rootId ? path.set(0, rootId) : path;
  }),
  on(listing(FETCHED, SEARCH_FOLDER_ID), (path) =>
    path.includes(SEARCH_FOLDER_ID) ? path : path.push(SEARCH_FOLDER_ID),
  ),
  on([FILES.SEARCH_TOGGLED, FILES.SEARCH_HIDE, ALBUMS.SAVE_SELECTED_FILES], withoutResults),
  on(FILES.SEARCH_STRING_CHANGED, (path) => (path.last() === SEARCH_FOLDER_ID ? path : withoutResults(path))),
  on(when(FILES.SELECTED_FOLDER, isOfShares), (path) => path),
  on(FILES.SELECTED_FOLDER, (path, { payload: { folderId }, meta }) => {
    if (!IS_PVO || !meta?.fromNavBar) return enter(path, folderId);
    return folderId === FS_ROOT ? initial : upTo(path, (id) => id === folderId);
  }),
  on(FILES.GO_TO_ROOT_FOLDER, (path) => (IS_CRH ? path.take(1) : initial)),
  on(FILES.BACK_SELECTED, (path, { payload }) => leave(path, payload)),
  on(CHANGES.FILES_UPDATED, (path, { payload }) => followChanges(path, payload)),
  on(FILES.CLEAR_FILES_HISTORY, (path) => path.take(1)),
  on(REHYDRATE.DONE, (_, { payload }) => (payload.history?.size ? payload.history.take(1) : initial)),
  on(
    when(FILE_SYSTEMS.ON_SET_FILE_SYSTEM, () => IS_PVO),
    (path, { payload: { rootID }, meta }) =>
      meta.fromNavBar ? upTo(path, (id) => id === rootID) : path.set(0, rootID || FS_ROOT),
  ),
);

/** The picker keeps knowing its root. */
const endMove = ({ history }: MoveFilesState): MoveFilesState => ({ filesArr: [], history: history.slice(0, 1) });

/** Nothing is left over from a picker that was closed without a word. */
const beginMove = (state: MoveFilesState, filesArr: readonly string[], folderId?: string): MoveFilesState => ({
  filesArr,
  history: IS_PVO && folderId ? [folderId] : endMove(state).history,
});

const learnRoot = (state: MoveFilesState, rootId?: string): MoveFilesState =>
  rootId && state.history.length === 0 ? { ...state, history: [rootId] } : state;

export const moveFiles = reducer<MoveFilesState>(
  noMove,
  on(FILES.MOVE_SINGLE_FILE_SELECTED, (state, { payload }) => beginMove(state, [payload.itemId], payload.folderId)),
  on(FILES.MOVE_MULTIPLY_FILES_SELECTED, (state, { payload }) =>
    beginMove(state, payload.selectedFileIds, payload.folderId),
  ),
  on(rootIdReceived, (state, { payload }) => learnRoot(state, payload?.id)),
  on(rootListed, (state, { payload }) => (IS_PVO ? state : learnRoot(state, payload.files?.[0]?.parentID))),
  on(FILES.MOVE_SELECTED_FOLDER_ROW, (state, { payload }) => ({
    ...state,
    history: [...state.history, payload.folderId],
  })),
  on(FILES.MOVE_SELECTED_BACK_FOLDER_ROW, (state) => ({ ...state, history: state.history.slice(0, -1) })),
  // What somebody else deletes meanwhile must not hold back the rest, and nothing can move there.
  on(FILES.DELETE_SUCCEEDED, ({ filesArr, history }, { meta: { ids } }) => ({
    filesArr: filesArr.filter((id) => !ids.includes(id)),
    history: history.filter((id, level) => level === 0 || !ids.includes(id)),
  })),
  on(FILES.MOVE_CANCELLED, endMove),
  // The request has taken what it needs. By the time of its answer the picker may be open for something else.
  on(started(MOVING), endMove),
  on(started({ activity: USB.COPY_SELECTED_FILES_FROM_USB, path: 'usb' }), endMove),
);
