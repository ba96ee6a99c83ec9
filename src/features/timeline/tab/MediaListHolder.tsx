import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { getConnectionTrouble, getIsMediaSelectMode } from '@/store/selectors';
import { MediaPageHeader } from './MediaPageHeader';
import { Place } from './places';

/** Shows its list while the box can answer, and else why it cannot. */
export function MediaListHolder({ children }: { readonly children: ReactNode }) {
  const trouble = useSelector(getConnectionTrouble);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  if (!trouble) return children;
  return (
    <>
      {isSelectMode && <MediaPageHeader />}
      <Place name="uploadBar" />
      {trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />}
    </>
  );
}
