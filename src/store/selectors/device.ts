/*
 * Finds the record of the current box by its id and derives single fields from it. The derived
 * selectors take that record as their only input, so they compute again only when it is replaced.
 */
import { createSelector } from 'reselect';
import type { DeviceRecord } from '../state/session';
import { path } from './path';

export const getDevices = path('session', 'devices');
export const getCurrentDeviceID = path('session', 'currentDeviceID');

/**
 * One shared object, so that a repeated miss yields the same reference and the selectors that
 * depend on it keep their results.
 */
const noDevice: Partial<DeviceRecord> = {};

/** The box that the app is working with, or an empty record, never null. */
export const getCurrentDeviceObject = createSelector(
  [getDevices, getCurrentDeviceID],
  (devices, id): Partial<DeviceRecord> => devices?.find(({ deviceId }) => deviceId === id) ?? noDevice,
);

export const getSelectedDeviceName = createSelector([getCurrentDeviceObject], ({ name }) => name || '');
export const getDeviceFirmwareVersion = createSelector(
  [getCurrentDeviceObject],
  ({ firmware }) => firmware?.wiri || '',
);
export const getDeviceApiVersion = createSelector([getCurrentDeviceObject], ({ apiVersion }) => apiVersion || '');
/**
 * Has no fallback, unlike its neighbours: undefined when there is no current box or its record has
 * no network.
 */
export const getSelectedDeviceProxyUrl = createSelector([getCurrentDeviceObject], ({ network }) => network?.proxyURL);
