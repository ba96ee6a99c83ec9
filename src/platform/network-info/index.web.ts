import { onPhoneChange, readPhone } from '../simulatedPhone';
import type { Connection, GetConnection, OnConnectionChange } from './types';

/** A browser does not tell its network apart: while it is online it counts as Wi-Fi, unless the simulator says more. */
function connection(): Connection {
  const { type = 'wifi', effectiveType } = (navigator.onLine ? readPhone('network') : { type: 'none' }) ?? {};
  return { type, effectiveType };
}

export const getConnection: GetConnection = async () => connection();

export const onConnectionChange: OnConnectionChange = (listener) => {
  const tell = () => listener(connection());
  window.addEventListener('online', tell);
  window.addEventListener('offline', tell);
  const stop = onPhoneChange('network', tell);
  return () => {
    stop();
    window.removeEventListener('online', tell);
    window.removeEventListener('offline', tell);
  };
};
