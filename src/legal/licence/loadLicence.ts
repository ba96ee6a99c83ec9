import type { LegalText } from '../legalText';

const english = (): Promise<LegalText> => import('./texts/en').then(({ en }) => en);

const LICENCES: Readonly<Record<string, (() => Promise<LegalText>) | undefined>> = { en: english };

/** The agreement in a language. Nobody is asked to agree to an empty page: where the language has no text, it is English. */
export const loadLicence = (language: string) => (LICENCES[language] ?? english)();
