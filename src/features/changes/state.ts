// Where the change feed goes on, and what it has to wait for.
import { SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import type { ActionRecord } from '@/store/actions/action';
import { on, reducer } from '@/store/reducer';
import { ended, failed, started, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { type ChangesRequestsState, changesRequests as idle, changes as unread } from '@/store/state/content/changes';
import { permissions as noPermissions } from '@/store/state/content/sharing';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ALBUMS } from '@/store/types/content/albums';
import { CHANGES } from '@/store/types/content/changes';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { accepts } from '@/store/workflows/watch';

export const POLLING = { activity: CHANGES.GET_DELTA, path: CHANGES.GET_DELTA };

export const changes = reducer(
  unread,
  on(succeeded<{ readonly pageToken?: string }>(POLLING), ({ pageToken }, { payload }) => ({
    pageToken: payload.pageToken || pageToken,
    lastUpdate: Date.now(),
  })),
  on(started(POLLING), (state) => ({ ...state, lastUpdate: Date.now() })),
  // A question that a sign-out or a switch of box has ended was not about the box of now.
  on(failed(POLLING), (state) => (state.lastUpdate ? { ...state, lastUpdate: Date.now() } : state)),
  on(CHANGES.CLEAR_PAGE_TOKEN, (state) => ({ ...state, pageToken: '' })),
  on(CHANGES.RESTORE_PAGE_TOKEN, (state, { payload }) => ({ ...state, pageToken: payload })),
  on([SESSION.LOGOUT, SETTINGS.DEVICE_SWITCHED], () => unread),
);

const FILE_STATE = { INIT: 0, UPLOADED: 1, UPDATED: 2 } as const;

/** After an upload the folder is listed again, and then the timeline. */
const AFTER_UPLOAD: Readonly<Record<ChangesRequestsState['fileUploadedState'], readonly [string, 0 | 1 | 2]>> = {
  [FILE_STATE.INIT]: [FILES.FILES_UPLOADED, FILE_STATE.UPLOADED],
  [FILE_STATE.UPLOADED]: [FILES.FETCH_FILES_SUCCEEDED, FILE_STATE.UPDATED],
  [FILE_STATE.UPDATED]: [MEDIA.GET_MEDIA_SUCCEEDED, FILE_STATE.INIT],
};

const counting =
  (step: number) =>
  (state: ChangesRequestsState, { type }: ActionRecord) => {
    const [awaited, next] = AFTER_UPLOAD[state.fileUploadedState];
    const fileUploadedState = type === awaited ? next : state.fileUploadedState;
    return { ...state, activeRequests: state.activeRequests + step, fileUploadedState };
  };

/** News that came while a page is on its way could fall between what is loaded and that page. */
const LISTS = [
  FILES.FETCH_FILES,
  MEDIA.GET_MEDIA,
  `${MEDIA.GET_MEDIA}_${SCROLL_DOWN}`,
  `${MEDIA.GET_MEDIA}_${SCROLL_UP}`,
  MEDIA.GET_MEDIA_TIME_GROUPS,
  MEDIA.GET_MEDIA_ALBUMS,
  ALBUMS.GET_ALBUM_DATA,
  ALBUMS.GET_ALBUM_FILES,
].map((base) => requestTypes(base));

const OTHER_LISTS = {
  activity: [
    FAMILY_TAB.GET_DEVICE_USERS,
    FAMILY_TAB.GET_DEVICE_USER_DATA,
    FAMILY_TAB.GET_POSTS,
    MEDIA.GET_MEDIA_ALBUMS_SHARES,
  ],
};

const STARTS: readonly string[] = LISTS.map((list) => list.started);
const startsOther = accepts(started(OTHER_LISTS));
/** Whether a request that has begun like this brings a list that the feed keeps current. */
export const startsList = (start: ActionRecord) => STARTS.includes(start.type) || startsOther(start);

const ENDS: readonly string[] = LISTS.flatMap((list) => [list.succeeded, list.errored, list.cancelled]);

export const changesRequests = reducer(
  idle,
  on(STARTS, counting(1)),
  on(started(OTHER_LISTS), counting(1)),
  on(ENDS, counting(-1)),
  on(ended(OTHER_LISTS), counting(-1)),
  on(FILES.FILES_UPLOADED, counting(0)),
  on(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, (state) => ({ ...state, isDeltaApiLocked: true })),
  on(MEDIA.TYPE_SELECTED, (state) => ({ ...state, isDeltaApiLocked: false })),
);

/** A permission that is taken away is told by its id alone, so its file has to be remembered. */
export const permissions = reducer(
  noPermissions,
  on(CHANGES.MANAGE_PERMISSIONS, (state, { payload }) => {
    if (!payload) return noPermissions;
    return state.withMutations((map) => {
      for (const { filePermID, filePerm } of payload.add) {
        const id = filePerm?.file?.id ?? filePerm?.fileID ?? filePerm?.fileId;
        if (filePermID && id) map.set(filePermID, { id });
      }
      for (const { filePermID = '' } of payload.remove) map.delete(filePermID);
    });
  }),
);
