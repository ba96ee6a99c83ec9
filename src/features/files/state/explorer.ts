// What the explorer shows besides its list: the search bar, the selection, and the item that is asked about.
import { Set as IdSet } from 'immutable';
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { tabOfSearch } from '@/navigation/back/search';
import { when } from '@/store/match';
import { on, type PartReducer, record, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { isFolder } from '@/store/selectors';
import { initialState } from '@/store/state';
import { type FileExplorerState, fileExplorer as initial } from '@/store/state/content/files';
import { REHYDRATE } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { ALBUMS } from '@/store/types/content/albums';
import { FILES } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { goneAfter, listedAfter } from './listings';
import { history, isOfShares } from './paths';
import { listing, MOVING } from './requests';

const AT_REST = { pending: false, refreshing: false };

const searchAsTold: PartReducer<FileExplorerState['search']> = reducer(
  initial.search,
  on(FILES.SEARCH_TOGGLED, ({ show }) => ({ ...initial.search, show: !show })),
  on(FILES.SEARCH_SHOWED, (state, { payload }) => ({ ...state, show: true, searchFromPage: payload || '' })),
  // A search from the viewer goes back to the tab beneath that, which the next item to be opened would make unknown.
  on([DETAIL_VIEW.ITEM_SELECTED_BY_ID, DETAIL_VIEW.AUDIO_SELECTED], (state, _, before) =>
    state.searchFromPage === 'fileSlider'
      ? { ...state, searchFromPage: tabOfSearch(before) ?? state.searchFromPage }
      : state,
  ),
  on(FILES.SEARCH_HIDE, (state) => ({ ...state, show: false, searchFromPage: '' })),
  on(FILES.CLEAR_FILES_HISTORY, () => initial.search),
  // Somebody else has deleted folders, while the person may be typing.
  on(
    when(FILES.BACK_SELECTED, ({ payload }) => !!payload),
    (state) => state,
  ),
  on(when(FILES.SELECTED_FOLDER, isOfShares), (state) => state),
  on([FILES.BACK_SELECTED, FILES.SELECTED_FOLDER], (state) => (state.show ? { ...state, show: false } : state)),
  on([FILES.SEARCH_STRING_CHANGED, SEARCH.AUTO_SEARCH_STRING_CHANGED], (state, { payload }) => ({
    ...state,
    searchString: payload,
    pageToken: '',
  })),
  on(FILES.FOLDER_REFRESH_REQUESTED, (state, { payload }) =>
    payload.folderId === SEARCH_FOLDER_ID ? { ...state, refreshing: true } : state,
  ),
  on(listing(FILES.FETCH_FILES_STARTED, SEARCH_FOLDER_ID), (state) => ({ ...state, pending: true })),
  on(listing([FILES.FETCH_FILES_ERRORED, FILES.FETCH_FILES_CANCELLED], SEARCH_FOLDER_ID), (state) => ({
    ...state,
    ...AT_REST,
  })),
  on(listing(FILES.FETCH_FILES_SUCCEEDED, SEARCH_FOLDER_ID), (state, { payload, meta }, before) => ({
    ...state,
    ...AT_REST,
    pageToken: listedAfter(before, payload, meta).pageToken ?? '',
    searchStringRequested: state.searchString,
  })),
  on([REHYDRATE.DONE, ALBUMS.SAVE_SELECTED_FILES], (state) => ({
    ...state,
    show: false,
    searchString: '',
    searchFromPage: '',
  })),
);

/**
 * A search that is not on show waits beneath a folder that it has found, and keeps the bars away. It ends when the path
 * loses its results, whatever has taken them.
 */
const search: PartReducer<FileExplorerState['search']> = (state, action, before = initialState) => {
  const next = searchAsTold(state, action, before);
  const mayWait = next.show || !next.searchFromPage;
  return mayWait || history(before.history, action).includes(SEARCH_FOLDER_ID) ? next : initial.search;
};

const selected = reducer(
  initial.selected,
  on(FILES.ROW_SELECTED, (ids, { payload: { id } }) => (ids.has(id) ? ids.delete(id) : ids.add(id))),
  on(FILES.FILES_SELECT_ALL, (_, { payload }) => IdSet(payload)),
  on(
    when(FILES.DELETE_MULTIPLE_SELECTED, ({ payload }) => !payload.isDeltaApi),
    () => initial.selected,
  ),
  // A notification may open another folder, in which nobody would see what is still selected.
  on([UI.CLEAR_SELECTED_FILES_STATE, FILES.SELECTED_FOLDER], () => initial.selected),
  // What is gone cannot be let go by a press any more.
  on(FILES.DELETE_SUCCEEDED, (ids, { meta }) => ids.subtract(meta.ids)),
  on(succeeded(MOVING), (ids, { meta }) => ids.subtract(meta.filesToMove as readonly string[])),
  on(listing(FILES.FETCH_FILES_SUCCEEDED), (ids, { payload, meta }, before) =>
    ids.isEmpty() ? ids : goneAfter(before, payload, meta).reduce((left, id) => left.delete(id), ids),
  ),
);

const selectedDetails = reducer<FileExplorerState['selectedDetails']>(
  initial.selectedDetails,
  on(UI.OVERFLOW_PRESSED, (details, { payload, meta }) => {
    const { name, mimeType } = meta?.files?.find(({ id }) => id === payload.id) ?? {};
    return name && mimeType ? { single: { name, isFolder: isFolder(mimeType), mimeType } } : details;
  }),
  on(FILES.ROW_SELECTED, (details, { payload, meta }) => {
    const { files, selectedFileIds: before } = meta ?? {};
    if (!files || !before) return details;
    const ids = before.includes(payload.id) ? before.filter((id) => id !== payload.id) : [...before, payload.id];
    if (ids.length > 1) return { multiply: { name: '', count: ids.length } };
    const name = ids.length === 1 && files.find(({ id }) => id === ids[0])?.name;
    return name ? { multiply: { name, count: 1 } } : details;
  }),
  on(UI.CLEAR_SELECTED_FILES_STATE, () => null),
);

export const fileExplorer = record<FileExplorerState>({
  deleteModalVisible: reducer(
    initial.deleteModalVisible,
    on(UI.DELETE_MODAL_VISIBLE, (_, { payload }) => payload),
  ),
  overflowSelected: reducer(
    initial.overflowSelected,
    on(UI.OVERFLOW_PRESSED, (_, { payload }) => payload.id),
  ),
  search,
  selected,
  selectedDetails,
});

export const rename = reducer<string | null>(
  null,
  on([FILES.RENAME_SELECTED, FILES.RENAME_SELECTED_FILE_SELECTED], (_, { payload }) => payload ?? null),
  on([FILES.RENAME_CANCELLED, FILES.RENAME], () => null),
);
