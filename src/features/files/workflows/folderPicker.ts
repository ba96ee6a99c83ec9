// Lists the places that the share extension offers. Any of the person's boxes may be chosen, so the way is its relay.
import type { Task } from 'redux-saga';
import { cancel, fork, select } from 'typed-redux-saga';
import { _MULTI_SORT, PICKER_LEVELS, ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getRootFolderId, searchFiles } from '@/net/endpoints/content/files';
import { readPages } from '@/store/lists/pages';
import { carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { getDevices, getSXEChosenDeviceId, getSXEHistory, getToken } from '@/store/selectors';
import { FILES } from '@/store/types/content/files';
import { CIRROVA_EXTENSION, UPLOADS } from '@/store/types/content/uploads';
import { every } from '@/store/workflows/watch';
import { getAllFileSystems } from './fileSystems';

const { GET_FOLDERS } = CIRROVA_EXTENSION;
const { ORDER_ASC, ORDER_BY_NAME } = _MULTI_SORT;
const LIMIT = 1000;
/** The picker does not page, so a folder is read to its end. */
const ALL = { reach: Number.POSITIVE_INFINITY };

interface Choice {
  readonly rootId?: string;
  readonly folderId?: string;
}

const pickerTask = memory<Task | undefined>(() => undefined);

function* cancelOngoingRequest() {
  if (pickerTask.current?.isRunning()) yield* cancel(pickerTask.current);
}

function* listFolders(chosenId: string) {
  const deviceId = yield* select(getSXEChosenDeviceId);
  const relay = (yield* select(getDevices))?.find((device) => device.deviceId === deviceId)?.network?.proxyURL;
  if (!relay) throw new Error('The chosen box is not among those of the person');
  const token = (yield* select(getToken)) ?? '';
  const history = yield* select(getSXEHistory);
  const level = history.at(IS_PVO && history.length > 1 ? -2 : -1);

  let parentId = chosenId;
  if (IS_PVO && level === PICKER_LEVELS.FOLDERS_ROOT) {
    const meta = { action: FILES.GET_ROOT_ID, path: 'GET_ROOT_ID', isForPicker: true };
    const root = yield* request(FILES.GET_ROOT_ID, [getRootFolderId, relay, token, GET_FOLDERS], meta);
    if (wasCancelled(root)) return;
    parentId = root.payload?.id || chosenId;
  }
  const read = (pageToken?: string) =>
    searchFiles(relay, token, parentId, {
      limit: LIMIT,
      pageToken,
      msgid: GET_FOLDERS,
      order: ORDER_ASC,
      orderBy: ORDER_BY_NAME,
    });
  const list = () => readPages('files', ALL, read);
  const isFileSystemRoot = level === PICKER_LEVELS.FILE_SYSTEMS;
  yield* request(GET_FOLDERS, [list], { path: parentId, deviceId, parentId, isFileSystemRoot });
}

function* pullFolders({ payload: { rootId, folderId } }: { readonly payload: Choice }) {
  yield* cancelOngoingRequest();
  pickerTask.current = yield* fork(listFolders, rootId ?? folderId ?? ROOT_FOLDER);
}

export const watchOnDeviceChosen = every(CIRROVA_EXTENSION.DEVICE_CHOSEN, function* getFileSystemsByDevice(chosen) {
  yield* IS_PVO ? getAllFileSystems(chosen) : pullFolders({ payload: { rootId: ROOT_FOLDER } });
});

export const watchOnFileSystemOrFolderChosen = every(
  carrying<Choice>([CIRROVA_EXTENSION.FILE_SYSTEM_CHOSEN, CIRROVA_EXTENSION.FOLDER_CHOSEN]),
  pullFolders,
);

export const watchOnBackPressed = every([CIRROVA_EXTENSION.BACK, UPLOADS.START_ALL_CANCEL], cancelOngoingRequest);
