import { buildConfig } from '../build';

type ByLanguage<T> = Readonly<Record<string, T>>;

/** The languages of the app, in the order in which they are offered: what each calls itself, and its usual region. */
// biome-ignore format: a table
const LANGUAGES = {
  cs:      { translation: 'Čeština',            locale: 'cs-CZ' },
  da:      { translation: 'Dansk',              locale: 'da-DK' },
  de:      { translation: 'Deutsch',            locale: 'de-DE' },
  el:      { translation: 'Ελληνικά',           locale: 'el-GR' },
  en:      { translation: 'English',            locale: 'en-US' },
  es:      { translation: 'Español',            locale: 'es-ES' },
  fi:      { translation: 'Suomi',              locale: 'fi-FI' },
  fr:      { translation: 'Français',           locale: 'fr-FR' },
  it:      { translation: 'Italiano',           locale: 'it-IT' },
  ja:      { translation: '日本語',              locale: 'ja-JP' },
  ko:      { translation: '한국어',              locale: 'ko-KR' },
  nb:      { translation: 'Norsk bokmål',       locale: 'nb-NO' },
  nl:      { translation: 'Nederlands',         locale: 'nl-NL' },
  pl:      { translation: 'Polski',             locale: 'pl-PL' },
  pt:      { translation: 'Português (Brasil)', locale: 'pt-BR' },
  ru:      { translation: 'Русский',            locale: 'ru-RU' },
  sk:      { translation: 'Slovenčina',         locale: 'sk-SK' },
  sv:      { translation: 'Svenska',            locale: 'sv-SE' },
  tr:      { translation: 'Türkçe',             locale: 'tr-TR' },
  zh:      { translation: '繁體中文',            locale: 'zh-TW' },
  'zh-CN': { translation: '简体中文',            locale: 'zh-CN' },
} as const;

export type AppLocale = keyof typeof LANGUAGES;

export const PREFERRED_LANGUAGE_MAPPER: ByLanguage<{ readonly translation: string; readonly locale: string }> =
  LANGUAGES;
export const VALID_APP_LOCALES: readonly string[] = Object.keys(LANGUAGES);

/** Codes that stay whole wherever others are cut to the language: without its region, this one is the other Chinese. */
export const LOCALES_BLACKLIST: readonly string[] = ['zh-CN'];

/** Written from right to left. */
export const RTL_LANGUAGES: readonly string[] = ['ar', 'fa', 'he', 'ur'];

export const LASTNAME_FIRSTNAME_LANGUAGES: readonly string[] = ['ja', 'ko', 'zh', 'zh-CN'];
/** All others write a comma before the fraction of a number. */
export const DECIMAL_POINT_LANGUAGES: readonly string[] = ['en', 'ja', 'ko', 'zh', 'zh-CN'];

export const LASTNAME_FIRSTNAME_LENGTH = 40;

/** How the feedback page and the page that registers a product call the language. */
export const LANGUAGE_MAPPER: ByLanguage<string> = Object.fromEntries(
  Object.entries(LANGUAGES).map(([code, { locale }]) => [code, locale]),
);
export const LANGUAGES_FOR_APP_REGISTRATION = LANGUAGE_MAPPER;

/** The name under which a phone shows the app. */
export const DEFAULT_APP_NAME = buildConfig.DISPLAY_NAME;
