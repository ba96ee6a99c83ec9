import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { getConnectionTrouble, getIsMediaSelectMode } from '@/store/selectors';
import { MediaPageHeader } from './MediaPageHeader';
import { Place } from './places';

interface Props {
  /** The header is the page's only way out, so it stays even when select mode has ended. */
  readonly keepsHeader?: boolean;
  readonly children: ReactNode;
}

/** Shows its list while the box can answer, and else why it cannot. */
export function MediaListHolder({ keepsHeader, children }: Props) {
  const trouble = useSelector(getConnectionTrouble);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  if (!trouble) return children;
  return (
    <>
      {(isSelectMode || keepsHeader) && <MediaPageHeader />}
      <Place name="uploadBar" />
      {trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />}
    </>
  );
}
