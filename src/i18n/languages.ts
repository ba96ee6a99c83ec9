import { type AppLocale, LOCALES_BLACKLIST } from '@/config/constants';
import { en } from './texts/en';

/** Every text of a language by its key. */
export type Texts = Readonly<Record<string, string>>;

/** The texts of each language. All but English are bundles of their own in a browser, loaded when they are first shown. */
export const languages: Readonly<Record<string, () => Promise<Texts>>> = {
  cs: () => import('./texts/cs').then(({ cs }) => cs),
  da: () => import('./texts/da').then(({ da }) => da),
  de: () => import('./texts/de').then(({ de }) => de),
  el: () => import('./texts/el').then(({ el }) => el),
  en: async () => en,
  es: () => import('./texts/es').then(({ es }) => es),
  fi: () => import('./texts/fi').then(({ fi }) => fi),
  fr: () => import('./texts/fr').then(({ fr }) => fr),
  it: () => import('./texts/it').then(({ it }) => it),
  ja: () => import('./texts/ja').then(({ ja }) => ja),
  ko: () => import('./texts/ko').then(({ ko }) => ko),
  nb: () => import('./texts/nb').then(({ nb }) => nb),
  nl: () => import('./texts/nl').then(({ nl }) => nl),
  pl: () => import('./texts/pl').then(({ pl }) => pl),
  pt: () => import('./texts/pt').then(({ pt }) => pt),
  ru: () => import('./texts/ru').then(({ ru }) => ru),
  sk: () => import('./texts/sk').then(({ sk }) => sk),
  sv: () => import('./texts/sv').then(({ sv }) => sv),
  tr: () => import('./texts/tr').then(({ tr }) => tr),
  zh: () => import('./texts/zh').then(({ zh }) => zh),
  'zh-CN': () => import('./texts/zh-CN').then(({ zhCN }) => zhCN),
} satisfies Record<AppLocale, () => Promise<Texts>>;

export const isLanguage = (code: string): boolean => Object.hasOwn(languages, code);

/** "de" of "de-DE", but all of "zh-CN", which would be the other Chinese without its region. */
export const withoutRegion = (code: string): string =>
  LOCALES_BLACKLIST.includes(code) ? code : code.replace(/-.*/, '');

/** The language of the app that a code stands for: "de" for "de-CH", and English for one that the app does not speak. */
export function getLang(code: string): string {
  const language = withoutRegion(code);
  return isLanguage(language) ? language : 'en';
}
