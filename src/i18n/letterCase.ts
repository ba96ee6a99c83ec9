import { getCurrentLanguage } from './currentLanguage';
import { withoutRegion } from './languages';

// A Turkish "i" has another capital than an English one.
export const upperCase = (text: string): string => text.toLocaleUpperCase(withoutRegion(getCurrentLanguage()));
export const lowerCase = (text: string): string => text.toLocaleLowerCase(withoutRegion(getCurrentLanguage()));
