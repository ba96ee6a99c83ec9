// The network shares of the selected box. Those that the share extension lists on another box are not taken in.
import { on, reducer } from '@/store/reducer';
import { type FileSystemsState, fileSystems as initial } from '@/store/state/content/files';
import { FILE_SYSTEMS } from '@/store/types/content/files';

/**
 * While a request runs the list is null, and an answer without shares makes it empty, so the two
 * can be told apart. The selected share outlasts the reload.
 */
export const fileSystems = reducer<FileSystemsState>(
  initial,
  on(FILE_SYSTEMS.GET_FILE_SYSTEMS, (state) => ({ ...state, fileSystemsList: null, fileSystemsListErrored: false })),
  on(FILE_SYSTEMS.FILE_SYSTEMS_LOADED, (state, { payload: { filesystems = [] }, meta }) => {
    if (meta.isOtherDevice) return state;
    const open = state.selectedFileSystem;
    return {
      fileSystemsList: filesystems,
      fileSystemsListErrored: false,
      selectedFileSystem: filesystems.find(({ id }) => id === open?.id) ?? open,
    };
  }),
  on(FILE_SYSTEMS.FILE_SYSTEMS_ERRORED, (state, { meta }) =>
    meta?.isOtherDevice ? state : { ...state, fileSystemsListErrored: true },
  ),
  on(FILE_SYSTEMS.CLEAR_ERRORED_GET_FILE_SYSTEMS, (state) => ({ ...state, fileSystemsListErrored: false })),
  on(FILE_SYSTEMS.ON_SET_FILE_SYSTEM, (state, { payload }) => ({ ...state, selectedFileSystem: payload })),
);
