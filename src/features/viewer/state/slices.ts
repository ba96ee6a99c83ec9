// Which item the viewer shows, and how its video plays.
import { sceneKeys } from '@/config/sceneKeys';
import { opened, ROUTER } from '@/navigation/router/actions';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { fileSlider as closed, type FileSliderState, videoPlayer as stopped } from '@/store/state/content/viewer';
import { SETTINGS } from '@/store/types/app/settings';
import { ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { DETAIL_VIEW, VIDEO } from '@/store/types/content/viewer';
import { getSelectedFile } from './currentFiles';

/**
 * Matches a step back only when its payload is exactly this reason. So closing a document resets
 * `document` and leaves the selected item alone, while closing the slider clears id and index.
 */
const leftWith = (reason: string) => when(ROUTER.BACK, ({ payload }) => payload === reason);
const sliderClosed = leftWith('close-file-slider');

/** The viewer moves on as soon as a deletion is asked for, not when the box has answered. */
const DELETIONS = [FILES.DELETE_SELECTED, ALBUMS.DELETE_FILES_FROM_ALBUM] as const;

/**
 * Id and index are kept apart. A deletion sets the id to 0 and moves the index one back, not below
 * 0: 2 becomes 1, and 0 or null becomes 0. Removal from a family post moves the index but keeps
 * the id. Closing the slider sets both to null.
 */
export const fileSlider = record<FileSliderState>({
  actionsVisible: reducer(
    closed.actionsVisible,
    on(DETAIL_VIEW.MEDIA_TAPPED, (areVisible) => !areVisible),
    on(VIDEO.ACTIONS_VISIBLE, (_, { payload: isHidden }) => !isHidden),
    on(opened(sceneKeys.fileSlider), () => true),
  ),
  document: reducer(
    closed.document,
    on(DETAIL_VIEW.OPEN_DOCUMENT_VIEW, (_, { payload }) => ({ selectedFileInfo: payload?.selectedFile ?? {} })),
    on(leftWith('close-document-view'), () => closed.document),
  ),
  selectedFileId: reducer(
    closed.selectedFileId,
    on(
      [DETAIL_VIEW.ITEM_SELECTED_BY_ID, DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE],
      (_, { payload }) => payload.id || 0,
    ),
    on(DELETIONS, () => 0),
    on(sliderClosed, () => null),
  ),
  selectedFileIndex: reducer(
    closed.selectedFileIndex,
    on(DETAIL_VIEW.ITEM_SELECTED, (_, { payload }) => payload.selectedIdx),
    on([...DELETIONS, FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST], (index) => Math.max((index ?? 0) - 1, 0)),
    on(sliderClosed, () => null),
  ),
  zoomed: reducer(
    closed.zoomed,
    on(DETAIL_VIEW.MEDIA_ZOOMED, (_, { payload }) => ({ isZoomed: payload.status })),
    on(
      when(DETAIL_VIEW.ITEM_SELECTED, ({ payload }) => !payload.isMoved),
      () => closed.zoomed,
    ),
    // The next photo may be on show by then, and zoomed.
    on(FILES.DELETE_SUCCEEDED, (zoomed, { meta }, before) => {
      // `zoomed` does not tell whose zoom it is, so the selected item has to be looked up in the
      // whole state.
      const { id } = getSelectedFile(before);
      // The zoom stays only if an item is selected and its id is not among the deleted ones.
      // Without a selected id it is reset too.
      return id && !meta.ids.includes(id) ? zoomed : closed.zoomed;
    }),
  ),
});

/**
 * Selecting an item drops all playback state, full screen included. A change of the app's state,
 * in whichever direction, ends `play`, and coming back does not set it again; when nothing plays,
 * the same object is returned, so nothing counts as changed.
 */
export const videoPlayer = reducer(
  stopped,
  on(DETAIL_VIEW.ITEM_SELECTED, () => stopped),
  on(VIDEO.PLAY, (state, { payload }) => ({ ...state, play: payload })),
  on(SETTINGS.APP_STATE_CHANGED, (state) => (state.play ? { ...state, play: false } : state)),
  on(VIDEO.TRANSCODE_FAILURE, (state) => ({ ...state, transcoded: false, fullScreenOpen: false })),
  on(VIDEO.FULL_SCREEN_VIDEO_OPEN, (state, { payload }) => ({ ...state, fullScreenOpen: payload })),
  on(VIDEO.TOGGLE_HD, (state, { payload }) => ({ ...state, hdSet: payload })),
);
