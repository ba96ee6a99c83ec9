// Where the files that another app has shared are to go: a box, in pvo one of its network shares, and a folder.
import { createSelector } from 'reselect';
import { DEVICES_SCREEN, PICKER_LEVELS, ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { carrying } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { errored } from '@/store/requests/outcomes';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { type CirrovaExtensionState, cirrovaExtension as initial } from '@/store/state/content/uploads';
import { UI } from '@/store/types/app/ui';
import { FILE_SYSTEMS as SHARES } from '@/store/types/content/files';
import { CIRROVA_EXTENSION, UPLOADS } from '@/store/types/content/uploads';
import { rowOfDevice, rowOfFolder, rowOfShare } from '../destination/FolderList';

const { FILE_SYSTEMS, FOLDERS_ROOT } = PICKER_LEVELS;

interface Listed {
  readonly payload?: { readonly files?: readonly FileRecord[]; readonly parentId?: string };
  readonly meta?: { readonly deviceId?: string; readonly parentId?: string; readonly isFileSystemRoot?: boolean };
}

function foldersAfter({ folders }: CirrovaExtensionState, { payload = {}, meta = {} }: Listed) {
  const key = payload.parentId || meta.parentId;
  if (!meta.deviceId || !payload.files || !key) return folders;
  const listed = payload.files.filter(({ mimeType }) => select.isFolder(mimeType));
  const isTop = meta.parentId === ROOT_FOLDER || meta.isFileSystemRoot;
  const ofDevice = { ...folders[meta.deviceId], [key]: listed, ...(isTop && { [FOLDERS_ROOT]: listed }) };
  return { ...folders, [meta.deviceId]: ofDevice };
}

/** The top folders of one share are not those of the next. */
function withoutTop({ folders, chosenDeviceId }: CirrovaExtensionState) {
  const { [FOLDERS_ROOT]: _, ...others } = folders[chosenDeviceId] ?? {};
  return { ...folders, [chosenDeviceId]: others };
}

/** Gives the top folder its real id, which only that folder's listing tells. */
const historyAfter = ({ history }: CirrovaExtensionState, { payload }: Listed) =>
  history.at(-1) === FOLDERS_ROOT && payload?.parentId ? [...history.slice(0, -1), payload.parentId] : history;

/** Whoever opens one of the top folders before they are read anew ends that reading. The folder knows where it lies. */
function withRealTop(state: CirrovaExtensionState, folderId: string) {
  const folder = state.folders[state.chosenDeviceId]?.[FOLDERS_ROOT]?.find(({ id }) => id === folderId);
  return { ...state, history: historyAfter(state, { payload: { parentId: folder?.parentID } }) };
}

const down = (state: CirrovaExtensionState, level: string) => ({ ...state, history: [...state.history, level] });
const failed = (state: CirrovaExtensionState) => ({ ...state, errored: true });

export const cirrovaExtension = reducer(
  initial,
  on(UI.CIRROVA_EXTENSION_WAS_OPENED, () => initial),
  on([UPLOADS.ALL_CANCELLED, UPLOADS.CANCELLED_FROM_EXTENSION], (state) => ({ ...state, cancelled: true })),
  on(CIRROVA_EXTENSION.DEVICE_CHOSEN, (state, { payload }) => ({
    ...down(state, IS_PVO ? FILE_SYSTEMS : FOLDERS_ROOT),
    chosenDeviceId: payload.deviceId || state.chosenDeviceId,
  })),
  on(CIRROVA_EXTENSION.FILE_SYSTEM_CHOSEN, (state, { payload }) => ({
    ...down(state, FOLDERS_ROOT),
    chosenFileSystem: payload.rootId || state.chosenFileSystem,
    folders: withoutTop(state),
  })),
  on(CIRROVA_EXTENSION.FOLDER_CHOSEN, (state, { payload: { folderId } }) =>
    folderId && folderId !== ROOT_FOLDER ? down(withRealTop(state, folderId), folderId) : state,
  ),
  on(CIRROVA_EXTENSION.BACK, (state) =>
    state.history.length > 1 ? { ...state, history: state.history.slice(0, -1) } : state,
  ),
  on(CIRROVA_EXTENSION.RESET_DEVICE_SELECTION, (state) => ({ ...state, chosenDeviceId: '' })),
  on(CIRROVA_EXTENSION.RESET_FILE_SYSTEM_SELECTION, (state) => ({ ...state, chosenFileSystem: '' })),
  on(carrying<Listed['payload'], Listed['meta']>(CIRROVA_EXTENSION.GET_FOLDERS_SUCCEEDED), (state, listed) => {
    const folders = foldersAfter(state, listed);
    return folders === state.folders ? state : { ...state, folders, history: historyAfter(state, listed) };
  }),
  on(SHARES.FILE_SYSTEMS_LOADED, (state, { payload: { filesystems }, meta }) =>
    meta?.deviceId && filesystems
      ? { ...state, fileSystems: { ...state.fileSystems, [meta.deviceId]: filesystems } }
      : state,
  ),
  on(CIRROVA_EXTENSION.GET_FOLDERS_ERRORED, failed),
  // The app asks for both lists again and again. One that fails takes nothing from whoever sees what they need.
  on(SHARES.FILE_SYSTEMS_ERRORED, (state, _, before) => {
    const isAwaited = state.history.at(-1) === FILE_SYSTEMS && !state.fileSystems[state.chosenDeviceId];
    return before?.session?.devices?.length && !isAwaited ? state : failed(state);
  }),
  on(errored({ path: 'devices' }), (state, _, before) => (before?.session?.devices?.length ? state : failed(state))),
);

/** One of the three levels above the folders, or the id of a folder. */
export const getScreen = (state: RootState) => select.getSXEHistory(state).at(-1) ?? DEVICES_SCREEN;

export const isInFolder = (screen: string) => ![DEVICES_SCREEN, FILE_SYSTEMS, FOLDERS_ROOT].includes(screen);

/** What the level lists. Null until that has arrived. */
export const getItems = createSelector(
  [getScreen, select.getSXEChosenDeviceId, select.getApprovedDevices, select.getSXEFileSystems, select.getSXEFolders],
  (screen, deviceId, devices, shares, folders) => {
    if (screen === DEVICES_SCREEN) return devices.map(rowOfDevice);
    if (screen === FILE_SYSTEMS) return shares[deviceId]?.map(rowOfShare) ?? null;
    return folders[deviceId]?.[screen]?.map((folder) => rowOfFolder(folder)) ?? null;
  },
);
