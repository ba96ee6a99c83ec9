import { useState } from 'react';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { getConnectionTrouble, getIsMediaSelectMode, getRemovedItems } from '@/store/selectors';
import type { LastPlace } from '../grid/MediaListView';
import { useSelection } from '../selection/useSelection';
import { getShownMedia } from '../selectors';
import { MediaList } from './MediaList';
import { MediaPageHeader } from './MediaPageHeader';
import { Place } from './places';

interface Props {
  /** On the page for picking photos, the scene from which that was opened. */
  readonly pickingFor?: string;
}

/** Shows the timeline while the box can answer, and else why it cannot. What was selected outlives that. */
export function MediaListHolder({ pickingFor }: Props) {
  const trouble = useSelector(getConnectionTrouble);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  const data = useSelector(getShownMedia);
  const picks = useSelection({ data, removedItems: useSelector(getRemovedItems), isSelectMode });
  const [lastPlace] = useState<LastPlace>({});
  if (!trouble) return <MediaList {...{ pickingFor, lastPlace }} {...picks} />;
  // The header is the only way out of the page for picking, so it stays there even when select mode has ended.
  const hasHeader = isSelectMode || pickingFor !== undefined;
  return (
    <>
      {hasHeader && <MediaPageHeader selectedItems={picks.selected.map(({ id }) => id)} />}
      <Place name="uploadBar" />
      {trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />}
    </>
  );
}
