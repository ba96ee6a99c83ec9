import { useEffect } from 'react';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { setSelectMode } from '@/features/files/selectMode';
import { type ScreenProps, useSceneClosed } from '@/navigation/screens';
import { store } from '@/store/access';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { media } from '@/store/actions/content/timeline';
import { getIsMediaSelectMode } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { MediaListHolder } from '../tab/MediaListHolder';

/** A link can take the page away. What it was opened for would then keep the bars from the tabs. */
function endPicking() {
  if (!getIsMediaSelectMode(store.getState())) return;
  setSelectMode('photos', false);
  store.dispatch(albums.onCreatingAlbumMode(false));
  store.dispatch(familyTab.onAddMemoryOpened(false));
}

/** The timeline as a page for picking photos. `scene` among its parameters tells what they are picked for. */
export function MediaPageTabSelect({ params }: ScreenProps) {
  const { onSelectType } = useActions(media);
  // The photos tab shows the same list, and is not to stay at a month that was jumped to here.
  useEffect(() => () => void onSelectType('ALL'), [onSelectType]);
  useSceneClosed(endPicking);
  return (
    <Page edges={OPEN_BOTTOM}>
      <MediaListHolder pickingFor={String(params.scene)} />
    </Page>
  );
}
