/*
 * Tidies up once the stored state is back: it asks for the network as at a cold start, looks after
 * the licence's language, and ends a selection or search left open.
 */
import { fork, put, select } from 'typed-redux-saga';
import { ui } from '@/store/actions/app/ui';
import { files } from '@/store/actions/content/files';
import { getNumberOfSelectedFiles, getSearchActiveState, getSelectModeVisible } from '@/store/selectors';
import { REHYDRATE } from '@/store/types/app/session';
import { guarded, latest } from '@/store/workflows/watch';
import { onGetNetInfo } from '../connection/watchers';
import { eulaLanguageChange } from '../language/workflows';

/** The app may have been ended in the middle of either. */
function* clearSelectionAndSearch() {
  const isSelecting = (yield* select(getSelectModeVisible)) || (yield* select(getNumberOfSelectedFiles)) > 0;
  if (isSelecting) yield* put(ui.onClearSelectedDetail());
  // The action toggles, so sending it without an active search would open one.
  if (yield* select(getSearchActiveState)) yield* put(files.onSearchToggled());
}

export const watchHydrateComplete = latest(REHYDRATE.DONE, function* () {
  yield* fork(guarded(onGetNetInfo), { isColdStart: true });
  yield* fork(guarded(eulaLanguageChange));
  yield* fork(guarded(clearSelectionAndSearch));
});
