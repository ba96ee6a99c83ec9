import { addEventListener, fetch, type NetInfoState } from '@react-native-community/netinfo';
import type { Connection, GetConnection, OnConnectionChange } from './types';

const toConnection = (state: NetInfoState): Connection => ({
  type: state.type,
  effectiveType: (state.type === 'cellular' && state.details.cellularGeneration) || undefined,
});

export const getConnection: GetConnection = async () => toConnection(await fetch());

export const onConnectionChange: OnConnectionChange = (listener) =>
  addEventListener((state) => listener(toConnection(state)));
