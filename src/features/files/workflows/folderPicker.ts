// Lists the places that the share extension offers. Any of the person's boxes may be chosen, so the way is its relay.
import type { Task } from 'redux-saga';
import { cancel, fork, select } from 'typed-redux-saga';
import { _MULTI_SORT, ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { searchFiles } from '@/net/endpoints/content/files';
import { listInOrder } from '@/net/endpoints/content/records';
import { readTwice } from '@/net/http/lostAnswers';
import { readPages } from '@/store/lists/pages';
import { carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { request } from '@/store/requests/request';
import { getDevices, getSXEChosenDeviceId, getToken } from '@/store/selectors';
import { UI } from '@/store/types/app/ui';
import { CIRROVA_EXTENSION, UPLOADS } from '@/store/types/content/uploads';
import { every } from '@/store/workflows/watch';
import { getAllFileSystems } from './fileSystems';

const { GET_FOLDERS } = CIRROVA_EXTENSION;
const BY_NAME = { order: _MULTI_SORT.ORDER_ASC, orderBy: _MULTI_SORT.ORDER_BY_NAME };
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

function* listFolders(parentId: string, isFileSystemRoot: boolean) {
  const deviceId = yield* select(getSXEChosenDeviceId);
  const relay = (yield* select(getDevices))?.find((device) => device.deviceId === deviceId)?.network?.proxyURL;
  if (!relay) throw new Error('The chosen box is not among those of the person');
  const token = (yield* select(getToken)) ?? '';
  // A failure ends the share, for which hundreds of photos may have been picked.
  const read = readTwice((pageToken?: string) =>
    listInOrder(BY_NAME, (sorting) =>
      searchFiles(relay, token, parentId, { limit: LIMIT, pageToken, msgid: GET_FOLDERS, ...sorting }),
    ),
  );
  const list = () => readPages('files', ALL, read);
  yield* request(GET_FOLDERS, [list], { path: parentId, deviceId, parentId, isFileSystemRoot });
}

function* pullFolders({ payload: { rootId, folderId } }: { readonly payload: Choice }) {
  yield* cancelOngoingRequest();
  pickerTask.current = yield* fork(listFolders, rootId ?? folderId ?? ROOT_FOLDER, IS_PVO && !!rootId);
}

export const watchOnDeviceChosen = every(CIRROVA_EXTENSION.DEVICE_CHOSEN, function* getFileSystemsByDevice(chosen) {
  yield* IS_PVO ? getAllFileSystems(chosen) : pullFolders({ payload: { rootId: ROOT_FOLDER } });
});

export const watchOnFileSystemOrFolderChosen = every(
  carrying<Choice>([CIRROVA_EXTENSION.FILE_SYSTEM_CHOSEN, CIRROVA_EXTENSION.FOLDER_CHOSEN]),
  pullFolders,
);

/** A share may also be over before its folder is read to the end. */
export const watchOnBackPressed = every(
  [CIRROVA_EXTENSION.BACK, UPLOADS.START_ALL_CANCEL, UI.CIRROVA_EXTENSION_WAS_OPENED],
  cancelOngoingRequest,
);
