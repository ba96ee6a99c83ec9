import { openAuthSessionAsync } from 'expo-web-browser';
import type { RedirectAddress, WebLogin } from './types';

export { PopupBlockedError } from './types';

export const webLogin: WebLogin = async (url, redirectUri) => {
  const result = await openAuthSessionAsync(url, redirectUri);
  return result.type === 'success' ? result.url : null;
};

export const redirectAddress: RedirectAddress = () => 'sorelo://auth';
