import { CONNECTION } from '@/config/constants';
import type { RootState } from '../../state';
import { path } from '../path';

export const getIsOnline = path('connectionInfo', 'isOnline');
export const getIsOffline = (state: RootState) => !getIsOnline(state);
export const getConnectionType = path('connectionInfo', 'connectionType');
export const isConnectedOverWifi = (state: RootState) => getConnectionType(state) === CONNECTION.WIFI_CONNECTION;

export const getSelectedDeviceURL = path('network', 'currentDeviceUrl');
export const getSelectedDeviceConnectionType = path('network', 'urlType');
export const getUrlType = getSelectedDeviceConnectionType;
export const getAvailableDeviceConnections = path('network', 'availableDeviceUrlTypes');
export const getInternalNetworkSSID = path('network', 'internalNetworkSSID');
