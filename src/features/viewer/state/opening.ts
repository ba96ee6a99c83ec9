// Opens the viewer at an item, and the page of a document.
import { call, put, select } from 'typed-redux-saga';
import { sceneKeys } from '@/config/sceneKeys';
import { navToScene } from '@/navigation/nav';
import { action } from '@/store/actions/action';
import { detailView } from '@/store/actions/content/viewer';
import { getFiles } from '@/store/selectors';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { every, latest } from '@/store/workflows/watch';
import { getCastFile, getCurrentFiles } from './currentFiles';

/**
 * Turns an id into a position in the viewer's list; -1 means that the id is not in it.
 */
const watchItemSelectedById = latest(DETAIL_VIEW.ITEM_SELECTED_BY_ID, function* onItemSelectedById({ payload }) {
  const place = (yield* select(getCurrentFiles)).findIndex(({ id }) => id === payload.id);
  // What is being deleted has left the viewer's list, though another page may still show it.
  if (place < 0 && (yield* select(getFiles)).get(payload.id)?.isBeingDeleted) return;
  // An id that is neither listed nor being deleted selects the first item, as -1 is raised to 0. A
  // listed one at place 3 gives 3.
  yield* put(detailView.onItemSelected({ selectedIdx: Math.max(place, 0) }));
});

const watchItemSelectedByIdChromecastRemote = latest(
  DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE,
  function* onItemSelectedByIdChromecastRemote({ payload: { id } }) {
    // With something to cast, this hands over to the watcher above by way of the ordinary
    // selection; otherwise it answers with the cancel action.
    if ((yield* select(getCastFile)).length > 0) yield* put(detailView.onItemSelectedById(id));
    else yield* put(action(DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE_CANCEL));
  },
);

const watchOpenDocument = every(DETAIL_VIEW.OPEN_DOCUMENT_VIEW, function* onOpenDocumentView({ payload }) {
  // Without a payload the slice empties `selectedFileInfo`, and no scene is opened.
  if (payload) yield* call(navToScene, sceneKeys.documentView);
});

export const openingWatchers = [watchItemSelectedById, watchItemSelectedByIdChromecastRemote, watchOpenDocument];
