// What the information page of one item has looked up.
import { sceneKeys } from '@/config/sceneKeys';
import { opened } from '@/navigation/router/actions';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { errored, started, succeeded } from '@/store/requests/outcomes';
import type { UserRecord } from '@/store/state/app/users';
import { type FileInfoState, fileInfo as initial } from '@/store/state/content/files';
import type { PermissionRecord } from '@/store/state/content/records';
import { FILE_INFO } from '@/store/types/content/files';
import { PEOPLE_WITH_ACCESS } from '@/store/types/content/sharing';
import type { Listing } from './requests';

interface Permissions {
  readonly filePerms?: readonly Partial<PermissionRecord>[];
}

export const holdersOf = ({ filePerms = [] }: Permissions) => filePerms.flatMap(({ entity }) => entity?.id || []);

const ANCESTORS = { activity: FILE_INFO.GET_FILE_ANCESTORS };
const PERMISSIONS = { activity: FILE_INFO.GET_FILE_PERMS };
const PEOPLE = { activity: FILE_INFO.PEOPLE_WITH_ACCESS };
const { GET_SHARED_USERS_BY_ID, GET_SHARED_USERS_BY_ID_ATH0 } = PEOPLE_WITH_ACCESS;

const stopSpinner = (state: FileInfoState) => ({ ...state, showSpinner: false });

export const fileInfo = reducer<FileInfoState>(
  initial,
  on(
    when(FILE_INFO.OPEN, ({ payload }) => !!payload?.fileId),
    // An answer about the item before may have come after its page was closed.
    ({ swmFileInfo }, { payload: { open, fileId } }) => ({
      ...initial,
      swmFileInfo,
      showFileInfo: open,
      fileId,
      showSpinner: true,
    }),
  ),
  on(FILE_INFO.OPEN_SCENE, (state, { payload: { swmFileInfo } }) => (swmFileInfo ? { ...state, swmFileInfo } : state)),
  on(FILE_INFO.CLOSE, () => initial),
  // As a page of its own it lies over no file, and the next viewer must not show it.
  on(opened(sceneKeys.fileInfo), (state) => ({ ...state, showFileInfo: false })),
  on(FILE_INFO.GEO_LOOKUP, (state, { payload }) => ({ ...state, geoLocationInfo: payload })),

  on(started(ANCESTORS), (state) => ({ ...state, fileAncestorsSpinner: true })),
  on(errored(ANCESTORS), (state) => ({ ...state, fileAncestorsSpinner: false, fileAncestorsErrored: true })),
  on(succeeded<Listing>(ANCESTORS), (state, { payload }) => ({
    ...state,
    fileAncestors: payload.files ?? [],
    fileAncestorsErrored: false,
    fileAncestorsSpinner: false,
  })),

  // Where nobody holds a permission, no lookup of people follows that could stop the spinner.
  on(succeeded<Permissions>(PERMISSIONS), (state, { payload }) =>
    holdersOf(payload).length === 0 ? stopSpinner(state) : state,
  ),
  on(succeeded<readonly UserRecord[]>(PEOPLE), (state, { payload }) => ({
    ...stopSpinner(state),
    peopleWithAccess: payload,
  })),
  on(errored(PEOPLE), (state) => ({ ...stopSpinner(state), peopleWithAccess: [] })),
  on(succeeded({ activity: GET_SHARED_USERS_BY_ID_ATH0 }), stopSpinner),
  on(errored({ activity: [PERMISSIONS.activity, GET_SHARED_USERS_BY_ID, GET_SHARED_USERS_BY_ID_ATH0] }), stopSpinner),
);
