import { openAuthSessionAsync } from 'expo-web-browser';
import type { RedirectAddress, WebLogin } from './types';
import { PopupBlockedError } from './types';

export { PopupBlockedError };

export const webLogin: WebLogin = async (url, redirectUri) => {
  const result = await openAuthSessionAsync(url, redirectUri).catch((error) => {
    throw error.code === 'ERR_WEB_BROWSER_BLOCKED' ? new PopupBlockedError() : error;
  });
  return result.type === 'success' ? result.url : null;
};

export const redirectAddress: RedirectAddress = () => window.location.origin;
