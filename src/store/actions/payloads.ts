import type { RootState } from '../state';
import type { MediaPage } from '../state/content/timeline';
import type { MEDIA } from '../types/files';
import type { REHYDRATE } from '../types/session';

/** What the actions without a creator carry; their senders put them together. */
export interface Payloads {
  [MEDIA.GET_MEDIA_SUCCEEDED]: MediaPage;
  [MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED]: MediaPage;
  /** The whole state once the stored slices are back and every watcher runs. */
  [REHYDRATE.DONE]: RootState;
}
