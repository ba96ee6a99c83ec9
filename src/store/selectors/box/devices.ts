import { createSelector } from 'reselect';
import { DEVICE_TYPE } from '@/config/constants';
import { isApproved } from '../../deviceAccess';
import type { RootState } from '../../state';
import type { DeviceRecord } from '../../state/box/devices';
import { path } from '../path';

const readDevices = path('session', 'devices');
/** What is no list counts as missing. */
const getListedDevices = (state: RootState) => {
  const devices = readDevices(state);
  return (Array.isArray(devices) ? devices : undefined) as typeof devices;
};

/** A new name shows while it is on its way, whatever is read meanwhile. */
export const getDevices = createSelector([getListedDevices, path('drafts')], (devices, drafts) => {
  const sentNameOf = ({ deviceId }: DeviceRecord) => drafts?.[`name ${deviceId}`]?.sent;
  if (!devices?.some(sentNameOf)) return devices;
  return devices.map((device) => ({ ...device, name: sentNameOf(device) ?? device.name }));
});
export const getCurrentDeviceID = path('session', 'currentDeviceID');
export const getSelectedDeviceId = getCurrentDeviceID;

export const getApprovedDevices = createSelector([getDevices], (devices) => devices?.filter(isApproved) ?? []);
/** Who has none is in the middle of a set-up, or waits to be let in. */
export const hasApprovedDevice = (state: RootState) => getApprovedDevices(state).length > 0;

type CurrentDevice = Partial<DeviceRecord>;
const noDevice: CurrentDevice = {};

/** The box that the app is working with, or an empty record, never null. */
export const getCurrentDeviceObject = createSelector(
  [getDevices, getCurrentDeviceID],
  (devices, id): CurrentDevice => devices?.find(({ deviceId }) => deviceId === id) ?? noDevice,
);

/** For texts that call the box by the product's name. To somebody with several boxes, that may be the name of another. */
export const getNameAmongSeveral = (state: RootState, id = getCurrentDeviceID(state)): string | undefined =>
  getDevices(state)?.length > 1 ? getDevices(state).find(({ deviceId }) => deviceId === id)?.name : undefined;

/** Begins a text about a box for somebody with several. */
export function getNameInFront(state: RootState, id?: string): string {
  const name = getNameAmongSeveral(state, id);
  return name ? `${name}: ` : '';
}

const ofDevice =
  <T>(read: (device: CurrentDevice) => T) =>
  (state: RootState) =>
    read(getCurrentDeviceObject(state));

export const getCurrentDeviceObjectOrFalse = ofDevice((device) => !!device.deviceId && (device as DeviceRecord));
export const getSelectedDeviceName = ofDevice(({ name }) => name || '');
export const getDeviceType = ofDevice(({ type }) => type || '');
export const getSelectedDeviceEnumTypeId = ofDevice((device) => device.ENUM_DEVICE_TYPE);
export const getDeviceOwnerAccess = ofDevice(({ ownerAccess }) => !!ownerAccess);
export const getSelectedDeviceAttachmentStatus = ofDevice(({ attachedStatus }) => attachedStatus || '');
/** Unset until the cloud has told, which counts as connected. */
export const getSelectedDeviceConnectionStatus = ofDevice(({ cloudConnected }) => cloudConnected);
export const getIsNetworkInDoubt = ofDevice(({ cloudConnected, isInDoubt }) => cloudConnected === false && !!isInDoubt);
export const getSelectedDeviceConnectionStatusRaw = ofDevice(({ cloudConnected }) => (cloudConnected ? 'yes' : 'no'));

export const getDeviceApiVersion = ofDevice(({ apiVersion }) => apiVersion || '');
export const getDeviceFirmwareVersion = ofDevice(({ firmware }) => firmware?.wiri || '');
export const getSelectedDeviceFirmwareVersion = ofDevice(({ firmware }) => firmware?.wiri || 'n/a');

const SECOND_GENERATION: readonly unknown[] = [DEVICE_TYPE.ARVEN2, DEVICE_TYPE.BRISKAL2, DEVICE_TYPE.ZEPH_PLUS2];

/** A box of the second generation on firmware 8.3 with the API build 1645, or later. */
export const getIsLinuxDeviceType = ofDevice(({ type, apiVersion, firmware }) => {
  const apiBuild = Number(apiVersion?.split('-')[1]);
  if (!SECOND_GENERATION.includes(type) || !apiBuild) return false;
  const [major = 0, minor = 0] = (firmware?.wiri ?? '').split('.').map((part) => Number.parseInt(part, 10));
  return major > 8 || (major === 8 && minor >= 3 && apiBuild >= 1645);
});

export const getCurrentDeviceNetworkInfo = ofDevice(({ network }) => network);
export const getSelectedDeviceProxyUrl = ofDevice(({ network }) => network?.proxyURL);
export const getSelectedDeviceInternalUrl = ofDevice(({ network }) => network?.internalURL);
export const getSelectedDeviceInternalDNSName = ofDevice(({ network }) => network?.internalDNSName);
export const getSelectedDevicePortForwardUrl = ofDevice(({ network }) => network?.portForwardURL);
export const getSelectedDeviceLocalIpAddress = ofDevice(({ network }) => network?.localIpAddress);

export const getCurrentDeviceWifiInfo = ofDevice(({ wifi }) => wifi);
export const getCurrentDeviceWifiFrequency = ofDevice(({ wifi }) => wifi?.frequency || 'n/a');
export const getCurrentDeviceWifiRssi = ofDevice(({ wifi }) => wifi?.rssi || 'n/a');
export const getCurrentDeviceWifiSignalLevel = ofDevice(({ wifi }) => wifi?.signalLevel || 'n/a');
