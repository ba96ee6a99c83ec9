import type { RootState } from '../../state';
import { path } from '../path';

const getStoredTheme = path('themeColor', 'themeColor');
export const getThemeColor = (state: RootState) => getStoredTheme(state) ?? 'black';
export const getPersistedTheme = path('themeColor', 'persistedTheme');
export const getAutoDarkMode = path('themeColor', 'autoDarkMode');

export const getLanguage = path('language');
export const getLanguageIso = path('languageIso');
