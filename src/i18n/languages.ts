import { en } from './texts/en';

/** Every text of a language by its key. */
export type Texts = Readonly<Record<string, string>>;

/** The languages of the app. All but English are bundles of their own in a browser, loaded when they are first shown. */
export const languages: Readonly<Record<string, () => Promise<Texts>>> = {
  de: () => import('./texts/de').then(({ de }) => de),
  en: async () => en,
};

export const isLanguage = (code: string): boolean => Object.hasOwn(languages, code);

/** "de" of "de-DE". */
export const withoutRegion = (code: string): string => code.replace(/-.*/, '');
