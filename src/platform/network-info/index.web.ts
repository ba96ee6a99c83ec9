import { onPhoneChange, readPhone, writePhone } from '../simulatedPhone';
import {
  type Connection,
  type ForceWifiUsage,
  type GetConnectionInfo,
  type GetIPAddress,
  type GetSSID,
  type OnConnectionChange,
  UNKNOWN_SSID,
} from './types';

/** A browser does not tell its networks apart. While it is online it is in one Wi-Fi, unless the simulator says otherwise. */
const network = () => readPhone('network') ?? { type: 'wifi', name: 'Wi-Fi', ipAddress: '127.0.0.1' };

function connection(): Connection {
  const { type, effectiveType } = network();
  return navigator.onLine ? { type, effectiveType } : { type: 'none' };
}

export const getConnectionInfo: GetConnectionInfo = async () => connection();

export const getSSID: GetSSID = async () => (connection().type === 'wifi' && network().name) || UNKNOWN_SSID;

export const getIPAddress: GetIPAddress = async () => network().ipAddress ?? '';

export const onConnectionChange: OnConnectionChange = (listener) => {
  const tell = () => listener(connection());
  const stopListening = onPhoneChange('network', tell);
  window.addEventListener('online', tell);
  window.addEventListener('offline', tell);
  return () => {
    stopListening();
    window.removeEventListener('online', tell);
    window.removeEventListener('offline', tell);
  };
};

export const forceWifiUsage: ForceWifiUsage = async (isForced) => writePhone('isBoundToWifi', isForced);
