import { useSyncExternalStore } from 'react';
import { getCurrentLanguage, onLanguageChange } from './currentLanguage';

/** The code of the language on show. */
export const useLanguage = (): string => useSyncExternalStore(onLanguageChange, getCurrentLanguage);
