// Looks for duplicate backup folders, and raises the hints that lead to the wizard.
import { put, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { getBackupFolderName } from '@/config/phone';
import { getGetFileByParentAndName, getGetFileByTextWithFilter } from '@/net/bound';
import { messageOf } from '@/net/http';
import { logCleanUp } from '@/net/logs/records';
import { dd as creators } from '@/store/actions/content/uploads';
import { on, reducer } from '@/store/reducer';
import { hasErrored } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import {
  getCameraDeviceIdAutoBackupTo,
  getCurrentDeviceID,
  getIsCompleted,
  getIsOnline,
  isDDAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { dd as initial } from '@/store/state/content/uploads';
import { FILES } from '@/store/types/content/files';
import { AUTO_BACKUP_NOTIFICATION, DD } from '@/store/types/content/uploads';
import { latest } from '@/store/workflows/watch';
import { BACKUP_NAME, duplicatesOf, getBackupParentId } from './folders';

export const dd = reducer(
  initial,
  on(DD.FOLDERS_RETRIEVED, (_, { payload }) => ({ folders: payload, brdcrmb: true, dCard: true, pCard: true })),
  on(DD.BRDCRMB_HIDE, (state) => ({ ...state, brdcrmb: false })),
  on(DD.TST_HIDE, (state) => ({ ...state, pCard: false })),
  on(DD.DD_CARD_HIDE, (state) => ({ ...state, dCard: false })),
);

/** What has started a check, as the log calls it. */
const TRIGGERS = { backupCompleted: 1, restart: 2, deviceSwitched: 3 } as const;

const LOOKUP = FILES.GET_FILE_BY_NAME_AND_PARENT;

const conditionsOf = (state: RootState) => ({
  isCompleted: !!getIsCompleted(state),
  isMatching: getCameraDeviceIdAutoBackupTo(state) === getCurrentDeviceID(state),
  isDdAvailable: !!isDDAvailable(state),
});

/** A phone without a backup folder has nothing to clean up, so a failed lookup is no error. A failed search is one. */
function* findDuplicates() {
  const [parentId, phoneName] = [yield* select(getBackupParentId), getBackupFolderName()];
  const meta = { action: LOOKUP, parentId };

  const lookUp = yield* select(getGetFileByParentAndName);
  const own = yield* request(LOOKUP, [lookUp, LOOKUP, parentId, phoneName], { ...meta, phoneName, ab: true });
  if (!own.payload) return undefined;

  const search = yield* select(getGetFileByTextWithFilter);
  const found = yield* request(LOOKUP, [search, LOOKUP], { ...meta, dupeName: BACKUP_NAME, ab: false });
  if (hasErrored(found)) throw new Error('The search for backup folders has failed');
  return found.payload && duplicatesOf(own.payload, found.payload.matches);
}

export function* initDD(trigger: keyof typeof TRIGGERS) {
  if (!isIOS || !(yield* select(getIsOnline))) return;
  try {
    logCleanUp('ddCheckupsInitiated', { s: TRIGGERS[trigger] });
    const conditions = yield* select(conditionsOf);
    logCleanUp('ddCheckupsRes', conditions);
    if (!Object.values(conditions).every(Boolean)) return;

    const folders = yield* findDuplicates();
    if (!folders) return;
    logCleanUp('ddDupeAbFoldersFound', { dupeAbFoldersCount: folders.otherABFolders.length });
    yield* put(creators.onDDFoldersRetrieved(folders));
  } catch (error) {
    logCleanUp('ddCheckupsError', { error: messageOf(error) });
    throw error;
  }
}

const watchAbComplete = latest(AUTO_BACKUP_NOTIFICATION.AUTOBACKUP_COMPLETE_RECEIVED, () => initDD('backupCompleted'));
const watchDdCardHideRestartInitDd = latest(DD.RESTART_DD_INIT, () => initDD('restart'));

export const cleanupWatchers = [watchAbComplete, watchDdCardHideRestartInitDd];
