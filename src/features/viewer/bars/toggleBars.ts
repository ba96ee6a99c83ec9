import { isScreenRead } from '@/platform/appearance';
import { store } from '@/store/access';
import { detailView } from '@/store/actions/content/viewer';
import { getAreActionsVisible } from '@/store/selectors';

/** For a tap beside the controls. A screen reader's press there comes as one, and must not take them from its user. */
export function toggleBars(fileName?: string) {
  if (isScreenRead() && getAreActionsVisible(store.getState())) return;
  store.dispatch(detailView.onMediaTap(fileName));
}
