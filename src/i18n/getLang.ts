import { isLanguage, withoutRegion } from './languages';

/** The language of the app that a code stands for: "de" for "de-CH", and English for one that the app does not speak. */
export function getLang(code: string): string {
  const language = withoutRegion(code);
  return isLanguage(language) ? language : 'en';
}
