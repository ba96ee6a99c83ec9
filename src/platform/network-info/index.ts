import { addEventListener, configure, fetch, type NetInfoState } from '@react-native-community/netinfo';
import wifi from 'react-native-wifi-reborn';
import { isAndroid } from '@/config/checks';
import {
  type Connection,
  type ForceWifiUsage,
  type GetConnectionInfo,
  type GetIPAddress,
  type GetSSID,
  type OnConnectionChange,
  UNKNOWN_SSID,
} from './types';

// iOS looks the name up only when told to. Without the second, the package would have every iPhone ask a server of Google
// each minute whether there is an Internet. This comes before any listener, because it drops them all.
configure({ shouldFetchWiFiSSID: true, reachabilityShouldRun: () => false });

const toConnection = (state: NetInfoState): Connection => ({
  type: state.type,
  effectiveType: (state.type === 'cellular' && state.details.cellularGeneration) || undefined,
});

export const getConnectionInfo: GetConnectionInfo = async () => toConnection(await fetch());

/** Naming the interface makes the package ask the phone, and not answer from what it heard last. */
async function wifiDetails() {
  const state = await fetch('wifi');
  return state.type === 'wifi' ? state.details : undefined;
}

export const getSSID: GetSSID = async () => (await wifiDetails())?.ssid || UNKNOWN_SSID;

export const getIPAddress: GetIPAddress = async () => (await wifiDetails())?.ipAddress ?? '';

export const onConnectionChange: OnConnectionChange = (listener) =>
  addEventListener((state) => listener(toConnection(state)));

const force = (isForced: boolean) => wifi.forceWifiUsageWithOptions(isForced, { noInternet: true });
let isWifiForced = false;

export const forceWifiUsage: ForceWifiUsage = async (isForced) => {
  if (!isAndroid) return;
  isWifiForced = isForced;
  await force(isForced);
  // Android looks for the Wi-Fi first. It may find one after the app has left, and would keep all of the app to it.
  if (isForced && !isWifiForced) await force(false);
};
