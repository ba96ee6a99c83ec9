import { openAuthSessionAsync } from 'expo-web-browser';
import type { OpenAuth, RedirectAddress, RedirectLink, WebLogin } from './types';
import { PopupBlockedError } from './types';

export { PopupBlockedError };

export const openAuth: OpenAuth = async (url, redirectUri) => {
  const result = await openAuthSessionAsync(url, redirectUri).catch((error) => {
    throw error.code === 'ERR_WEB_BROWSER_BLOCKED' ? new PopupBlockedError() : error;
  });
  if (result.type === 'success') return { type: 'success', url: result.url };
  return { type: result.type === 'dismiss' ? 'cancel' : 'other' };
};

export const webLogin: WebLogin = async (url, redirectUri) => {
  const result = await openAuth(url, redirectUri);
  return result.type === 'success' ? result.url : null;
};

export const redirectAddress: RedirectAddress = () => window.location.origin;

export const redirectLink: RedirectLink = () => `${window.location.origin}/`;
