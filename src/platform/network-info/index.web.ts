import type { Connection, GetConnection, OnConnectionChange } from './types';

/** A browser does not tell its network apart: while it is online it counts as Wi-Fi. */
const connection = (): Connection => ({ type: navigator.onLine ? 'wifi' : 'none' });

export const getConnection: GetConnection = async () => connection();

export const onConnectionChange: OnConnectionChange = (listener) => {
  const tell = () => listener(connection());
  window.addEventListener('online', tell);
  window.addEventListener('offline', tell);
  return () => {
    window.removeEventListener('online', tell);
    window.removeEventListener('offline', tell);
  };
};
