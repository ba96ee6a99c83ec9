import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import {
  getDeviceCloudConnectedStatus,
  getIsDbRecovering,
  getIsDeviceMigrating,
  getIsDeviceRebootingSelector,
  getIsDeviceShuttingDown,
  getIsMediaSelectMode,
  getIsOffline,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { MediaPageHeader } from './MediaPageHeader';
import { Place } from './places';

const BUSY = [getIsDeviceRebootingSelector, getIsDeviceShuttingDown, getIsDbRecovering, getIsDeviceMigrating];

function troubleOf(state: RootState) {
  if (getIsOffline(state)) return 'offline';
  if (!getDeviceCloudConnectedStatus(state)) return 'unreachable';
  return BUSY.some((isBusy) => isBusy(state)) ? 'offline' : undefined;
}

/** Shows its list while the box can answer, and else why it cannot. */
export function MediaListHolder({ children }: { readonly children: ReactNode }) {
  const trouble = useSelector(troubleOf);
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
