import { useEffect } from 'react';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import type { ScreenProps } from '@/navigation/screens';
import { media } from '@/store/actions/content/timeline';
import { useActions } from '@/store/useActions';
import { MediaList } from '../tab/MediaList';
import { MediaListHolder } from '../tab/MediaListHolder';

/** The timeline as a page for picking photos. `scene` among its parameters tells what they are picked for. */
export function MediaPageTabSelect({ params }: ScreenProps) {
  const { onSelectType } = useActions(media);
  // The photos tab shows the same list, and is not to stay at a month that was jumped to here.
  useEffect(() => () => void onSelectType('ALL'), [onSelectType]);
  return (
    <Page edges={OPEN_BOTTOM}>
      <MediaListHolder keepsHeader>
        <MediaList pickingFor={String(params.scene)} />
      </MediaListHolder>
    </Page>
  );
}
