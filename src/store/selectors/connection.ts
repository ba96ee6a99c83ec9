/*
 * Reads whether and how the phone is online, and the address and kind of connection of the
 * selected box.
 */
import type { RootState } from '../state';
import { path } from './path';

export const getIsOnline = path('connectionInfo', 'isOnline');
/**
 * An `isOnline` that is not set counts as offline.
 */
export const getIsOffline = (state: RootState) => !getIsOnline(state);
export const getConnectionType = path('connectionInfo', 'connectionType');
export const getSelectedDeviceURL = path('network', 'currentDeviceUrl');
export const getSelectedDeviceConnectionType = path('network', 'urlType');
