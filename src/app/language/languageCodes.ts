import { withoutRegion } from '@/i18n/languages';

const LICENCE_LANGUAGES = 'ar zh zh-CN cs da nl en fi fr de el hu it ja ko nb pl pt br ro ru sk es se sv tr'.split(' ');

/** The language of the legal texts for a language of the app. */
export function licenceLanguage(code: string): string {
  const language = withoutRegion(code);
  return LICENCE_LANGUAGES.includes(language) ? language : 'en';
}

/** The code with a region, as the cloud is told it: "de" goes out as "de-DE". */
export function languageTag(code: string): string {
  if (code.length >= 5) return code;
  return code === 'zh' ? 'zh-TW' : `${code}-${code.toUpperCase()}`;
}
