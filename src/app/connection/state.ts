import { OFFLINE_CONNECTIONS } from '@/config/constants';
import type { Connection } from '@/platform/network-info/types';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { type ConnectionInfoState, connectionInfo as initial } from '@/store/state/app/connection';
import { NETWORK } from '@/store/types/app/connection';

export const connectionInfo = reducer<ConnectionInfoState>(
  initial,
  on(succeeded<Connection>({ activity: NETWORK.CONNECTIVITY_CHANGED }), (_, { payload }) => ({
    connectionType: payload.type,
    effectiveConnectionType: payload.effectiveType ?? 'unknown',
    isOnline: !OFFLINE_CONNECTIONS.includes(payload.type),
  })),
);
