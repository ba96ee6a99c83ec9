import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { IS_OFFLINE_ENABLED_ALBUMS } from '@/config/flags';
import { getConnectionTrouble, getIsOffline } from '@/store/selectors';

/** What shows in place of albums while the box cannot serve them. On iOS, what is loaded stays without a network. */
export function useDeviceStateBody(hasContent: boolean) {
  const trouble = useSelector(getConnectionTrouble);
  const isOffline = useSelector(getIsOffline);
  if (!trouble || (isOffline && hasContent && IS_OFFLINE_ENABLED_ALBUMS)) return undefined;
  return trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />;
}
