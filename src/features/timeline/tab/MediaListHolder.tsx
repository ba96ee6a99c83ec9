import { useState } from 'react';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import { media } from '@/store/actions/content/timeline';
import {
  getConnectionTrouble,
  getIsMediaSelectMode,
  getMediaPageToken,
  getMediaPrevToken,
  getRemovedItems,
} from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import { useActions } from '@/store/useActions';
import type { LastPlace } from '../grid/MediaListView';
import { useSelection } from '../selection/useSelection';
import { getHasMediaFailed, getIsMediaLoading, getShownMedia } from '../selectors';
import { MediaList } from './MediaList';
import { MediaPageHeader } from './MediaPageHeader';
import { Place } from './places';

const getRest = structured({
  // There is no token yet while the cached first page stands in.
  hasOlder: (state) => getMediaPageToken(state) !== '',
  hasNewer: (state) => !!getMediaPrevToken(state),
  hasFailed: (state) => getHasMediaFailed(state) && !getIsMediaLoading(state),
});

interface Props {
  /** On the page for picking photos, the scene from which that was opened. */
  readonly pickingFor?: string;
}

/** Shows the timeline while the box can answer, and else why it cannot. What was selected outlives that. */
export function MediaListHolder({ pickingFor }: Props) {
  const trouble = useSelector(getConnectionTrouble);
  // The page for picking has no other mode, whatever becomes of the one that the lists share.
  const isSelectMode = useSelector(getIsMediaSelectMode) || pickingFor !== undefined;
  const data = useSelector(getShownMedia);
  const { hasOlder, hasNewer, hasFailed } = useSelector(getRest);
  const { onScrollThresholdReachedMedia } = useActions(media);
  const picks = useSelection({
    data,
    removedItems: useSelector(getRemovedItems),
    isSelectMode,
    onOlder: hasOlder ? () => onScrollThresholdReachedMedia(SCROLL_DOWN) : undefined,
    onNewer: hasNewer ? () => onScrollThresholdReachedMedia(SCROLL_UP) : undefined,
    hasFailed,
  });
  const [lastPlace] = useState<LastPlace>({});
  if (!trouble) return <MediaList {...{ pickingFor, isSelectMode, lastPlace }} {...picks} />;
  return (
    <>
      {isSelectMode && <MediaPageHeader count={picks.selected.length} />}
      <Place name="uploadBar" />
      {trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />}
    </>
  );
}
