import { openAuthSessionAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import { buildConfig } from '@/config/build';
import type { OpenAuth, RedirectAddress, RedirectLink, WebLogin } from './types';

/** In a task of its own, Android would keep the page after a return to the app, where nobody awaits its answer any more. */
const WITHIN_APP = { createTask: false };

export const webLogin: WebLogin = async (url, redirectUri) => {
  const result = await openAuthSessionAsync(url, redirectUri, WITHIN_APP);
  return result.type === 'success' ? result.url : null;
};

/** By the scheme that app.config.ts gives to this edition alone: another one on the phone must not get the answer. */
export const redirectAddress: RedirectAddress = () => `${buildConfig.PACKAGE_NAME_ANDROID}://auth`;

const QUIET_BROWSER = {
  ...WITHIN_APP,
  preferEphemeralSession: false,
  showTitle: false,
  enableBarCollapsing: true,
  enableDefaultShareMenuItem: false,
};

export const openAuth: OpenAuth = async (url, redirectUri) => {
  const result = await openAuthSessionAsync(url, redirectUri, QUIET_BROWSER);
  if (result.type === 'success') return { type: 'success', url: result.url };
  // On Android the package says "dismiss" when the person has closed the page.
  const isClosed = result.type === 'cancel' || (result.type === 'dismiss' && Platform.OS === 'android');
  return { type: isClosed ? 'cancel' : 'other' };
};

export const redirectLink: RedirectLink = (onPhone) => onPhone;
