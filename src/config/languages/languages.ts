import { buildConfig } from '../build';

type ByLanguage<T> = Readonly<Record<string, T>>;

interface Language {
  /** What it calls itself. */
  readonly translation: string;
  /** With its usual region. */
  readonly locale: string;
  /** What stands before the fraction of a number. */
  readonly decimal: ',' | '.';
  /** Where the last name of a person stands. */
  readonly lastName: 'first' | 'last';
  /** The words with which a date begins. */
  readonly days: readonly [today: string, yesterday: string, tomorrow: string];
}

/** The languages of the app, in the order in which they are offered. */
// biome-ignore format: a table
export const LANGUAGES = {
  cs:      { translation: 'Čeština',            locale: 'cs-CZ', decimal: ',', lastName: 'last',  days: ['Dnes', 'Včera', 'Zítra'] },
  da:      { translation: 'Dansk',              locale: 'da-DK', decimal: ',', lastName: 'last',  days: ['I dag', 'I går', 'I morgen'] },
  de:      { translation: 'Deutsch',            locale: 'de-DE', decimal: ',', lastName: 'last',  days: ['Heute', 'Gestern', 'Morgen'] },
  el:      { translation: 'Ελληνικά',           locale: 'el-GR', decimal: ',', lastName: 'last',  days: ['Σήμερα', 'Χθες', 'Αύριο'] },
  en:      { translation: 'English',            locale: 'en-US', decimal: '.', lastName: 'last',  days: ['Today', 'Yesterday', 'Tomorrow'] },
  es:      { translation: 'Español',            locale: 'es-ES', decimal: ',', lastName: 'last',  days: ['Hoy', 'Ayer', 'Mañana'] },
  fi:      { translation: 'Suomi',              locale: 'fi-FI', decimal: ',', lastName: 'last',  days: ['Tänään', 'Eilen', 'Huomenna'] },
  fr:      { translation: 'Français',           locale: 'fr-FR', decimal: ',', lastName: 'last',  days: ['Aujourd’hui', 'Hier', 'Demain'] },
  it:      { translation: 'Italiano',           locale: 'it-IT', decimal: ',', lastName: 'last',  days: ['Oggi', 'Ieri', 'Domani'] },
  ja:      { translation: '日本語',             locale: 'ja-JP', decimal: '.', lastName: 'first', days: ['今日', '昨日', '明日'] },
  ko:      { translation: '한국어',             locale: 'ko-KR', decimal: '.', lastName: 'first', days: ['오늘', '어제', '내일'] },
  nb:      { translation: 'Norsk bokmål',       locale: 'nb-NO', decimal: ',', lastName: 'last',  days: ['I dag', 'I går', 'I morgen'] },
  nl:      { translation: 'Nederlands',         locale: 'nl-NL', decimal: ',', lastName: 'last',  days: ['Vandaag', 'Gisteren', 'Morgen'] },
  pl:      { translation: 'Polski',             locale: 'pl-PL', decimal: ',', lastName: 'last',  days: ['Dzisiaj', 'Wczoraj', 'Jutro'] },
  pt:      { translation: 'Português (Brasil)', locale: 'pt-BR', decimal: ',', lastName: 'last',  days: ['Hoje', 'Ontem', 'Amanhã'] },
  ru:      { translation: 'Русский',            locale: 'ru-RU', decimal: ',', lastName: 'last',  days: ['Сегодня', 'Вчера', 'Завтра'] },
  sk:      { translation: 'Slovenčina',         locale: 'sk-SK', decimal: ',', lastName: 'last',  days: ['Dnes', 'Včera', 'Zajtra'] },
  sv:      { translation: 'Svenska',            locale: 'sv-SE', decimal: ',', lastName: 'last',  days: ['I dag', 'I går', 'I morgon'] },
  tr:      { translation: 'Türkçe',             locale: 'tr-TR', decimal: ',', lastName: 'last',  days: ['Bugün', 'Dün', 'Yarın'] },
  zh:      { translation: '繁體中文',           locale: 'zh-TW', decimal: '.', lastName: 'first', days: ['今天', '昨天', '明天'] },
  'zh-CN': { translation: '简体中文',           locale: 'zh-CN', decimal: '.', lastName: 'first', days: ['今天', '昨天', '明天'] },
} as const satisfies ByLanguage<Language>;

export type AppLocale = keyof typeof LANGUAGES;

export const PREFERRED_LANGUAGE_MAPPER: ByLanguage<Language> = LANGUAGES;
export const VALID_APP_LOCALES = Object.keys(LANGUAGES) as readonly AppLocale[];

const languagesWith = (fits: (language: Language) => boolean): readonly string[] =>
  VALID_APP_LOCALES.filter((code) => fits(LANGUAGES[code]));

export const LASTNAME_FIRSTNAME_LANGUAGES = languagesWith(({ lastName }) => lastName === 'first');
export const DECIMAL_POINT_LANGUAGES = languagesWith(({ decimal }) => decimal === '.');

/** Codes that stay whole wherever others are cut to the language: without its region, this one is the other Chinese. */
export const LOCALES_BLACKLIST: readonly string[] = ['zh-CN'];

/** Written from right to left. */
export const RTL_LANGUAGES: readonly string[] = ['ar', 'fa', 'he', 'ur'];

export const LASTNAME_FIRSTNAME_LENGTH = 40;

/** How the feedback page and the page that registers a product call the language. */
export const LANGUAGE_MAPPER: ByLanguage<string> = Object.fromEntries(
  Object.entries(LANGUAGES).map(([code, { locale }]) => [code, locale]),
);
export const LANGUAGES_FOR_APP_REGISTRATION = LANGUAGE_MAPPER;

/** The name under which a phone shows the app. */
export const DEFAULT_APP_NAME = buildConfig.DISPLAY_NAME;
