/*
 * Reads the session, the service addresses and some settings of the app from the store. Apart from
 * the theme colour, which has a default, a value that is missing comes back as undefined and a
 * stored null as null.
 */
import type { RootState } from '../state';
import { path } from './path';

export const getToken = path('session', 'token', 'idToken');
export const getRefreshToken = path('session', 'token', 'refreshToken');
export const getTokenTtl = path('session', 'token', 'expiresIn');
export const getSessionId = path('session', 'sessionId');
export const getUser = path('session', 'user');
export const getUserId = path('session', 'user', 'user_id');
/**
 * Four keys deep; a user without user_metadata gives undefined instead of throwing.
 */
export const getUserName = path('session', 'user', 'user_metadata', 'first_name');

export const getBaseUrls = path('context');
export const getAuthRedirectUrl = path('context', 'authRedirectUrl');
export const getAuthService = path('context', 'auth');
export const getDeviceService = path('context', 'device');

export const getEULAVersion = path('eula', 'EULAVersion');
export const getLanguage = path('language');
export const getAppLaunched = path('appLaunched');
export const getIsHydrateComplete = path('isHydrateComplete');
/**
 * Replaces both null and undefined, so the caller always gets a colour.
 */
export const getThemeColor = (state: RootState) => path('themeColor', 'themeColor')(state) ?? 'black';
export const getAutoDarkMode = path('themeColor', 'autoDarkMode');
