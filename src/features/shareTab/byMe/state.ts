// Where the person stands among what they share. The items themselves lie in the explorer's `files` and `folders`.
import { SBM_ROOT, SHARED_BY_ME_TAB } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { goneAfter, listedAfter } from '@/features/files/state/listings';
import { listing } from '@/features/files/state/requests';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { requestTypes } from '@/store/requests/request';
import { sharedByMe as initial, type SharedByMeState } from '@/store/state/content/shareTab';
import { UI } from '@/store/types/app/ui';
import { FILES } from '@/store/types/content/files';
import { SBM, SHARE_TAB } from '@/store/types/content/shareTab';

/** Goes up to a folder on the way. Any other folder changes nothing. */
export function cutAfter<State extends { readonly history: readonly string[] }>(state: State, folderId: string): State {
  const depth = state.history.indexOf(folderId) + 1;
  return depth ? { ...state, history: state.history.slice(0, depth) } : state;
}

const phases = requestTypes(SBM.GET_FILES);

/** What is gone cannot be let go by a press any more. */
function without(state: SharedByMeState, gone: readonly string[]): SharedByMeState {
  const selected = state.selected.filter((id) => !gone.includes(id));
  return selected.length < state.selected.length ? { ...state, selected } : state;
}

export const sharedByMe = reducer<SharedByMeState>(
  initial,
  on(phases.started, (state) => ({ ...state, errored: false })),
  on(phases.errored, (state) => ({ ...state, errored: true })),
  on(listing(phases.succeeded), (state, { payload, meta }, before) => ({
    ...without(state, goneAfter(before, payload, meta)),
    pageTokens: { [SBM_ROOT]: listedAfter(before, payload, meta).pageToken ?? '' },
  })),

  on(SBM.OPEN_FOLDER, (state, { payload }) => ({ ...state, history: [...state.history, payload.folderId] })),
  on(SBM.ON_GO_BACK, (state) => cutAfter(state, state.history.at(-2) ?? SBM_ROOT)),
  on(
    when(SHARE_TAB.GO_TO_SHARED_ROOT_FOLDER, ({ payload }) => payload.activeSharedTab === SHARED_BY_ME_TAB),
    (state) => cutAfter(state, SBM_ROOT),
  ),
  on(
    when(FILES.SELECTED_FOLDER, ({ meta }) => IS_PVO && !!meta?.fromNavBar),
    (state, { payload }) => cutAfter(state, payload.folderId),
  ),

  on(SBM.ROW_SELECTED, (state, { payload: { id } }) => {
    const others = state.selected.filter((each) => each !== id);
    return { ...state, selected: others.length < state.selected.length ? others : [...others, id] };
  }),
  on(SBM.SELECT_ALL, (state, { payload }) => ({ ...state, selected: [...payload.ids] })),
  // A folder that is gone closes, with all that was open below it.
  on(FILES.DELETE_SUCCEEDED, (state, { meta }) => {
    const depth = state.history.findIndex((id) => meta.ids.includes(id));
    return { ...without(state, meta.ids), history: depth < 0 ? state.history : state.history.slice(0, depth) };
  }),
  on(listing(FILES.FETCH_FILES_SUCCEEDED), (state, { payload, meta }, before) =>
    state.selected.length > 0 ? without(state, goneAfter(before, payload, meta)) : state,
  ),
  on(UI.CLEAR_SELECTED_FILES_STATE, (state) => ({ ...state, selected: initial.selected })),
);
