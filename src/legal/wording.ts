// A legal text is written as paragraphs of kinds and words, and shown under numbered keys.
import { LEGAL_LINKS } from '@/config/links/links';

type Kind = 'text' | 'strong' | 'center' | 'link';

/** Plain words are of the kind "text". The items of a paragraph flow on, and bring their own blanks. */
type Item = string | { readonly kind: Kind; readonly words: string };

export type Wording = readonly (readonly Item[])[];

export const strong = (words: string): Item => ({ kind: 'strong', words });
export const center = (words: string): Item => ({ kind: 'center', words });
const link = (words: string): Item => ({ kind: 'link', words });

/** The same in every language. Within a notice in capitals an address is written in capitals too. */
export const links = {
  privacy: link(LEGAL_LINKS.privacy),
  privacyInCapitals: link(LEGAL_LINKS.privacy.toUpperCase()),
  conduct: link(LEGAL_LINKS.conduct),
  conductInCapitals: link(LEGAL_LINKS.conduct.toUpperCase()),
  security: link(LEGAL_LINKS.security),
  securityMailInCapitals: link(LEGAL_LINKS.securityMail.replace('mailto:', '').toUpperCase()),
  privacyStatement: link(LEGAL_LINKS.privacyStatement),
  copyright: link(LEGAL_LINKS.copyright),
  arbitration: link(LEGAL_LINKS.arbitration),
  support: link(LEGAL_LINKS.support),
};

/** A key is a number and the item's kind: "2227-text", "2230-link", "2197-strong", "2195-center". */
export type LegalParagraph = Readonly<Record<string, string>>;

/** Paragraphs in reading order. The numbers in the keys only make them unique. */
export type LegalText = Readonly<Record<string, LegalParagraph>>;

/** Gives each paragraph the next number, and its items those right after it. */
export function numberKeys(wording: Wording, firstNumber: number): LegalText {
  let next = firstNumber;
  const keyed = (item: Item) =>
    typeof item === 'string' ? [`${next++}-text`, item] : [`${next++}-${item.kind}`, item.words];
  return Object.fromEntries(wording.map((items) => [`paragraph-${next++}`, Object.fromEntries(items.map(keyed))]));
}

/** One text in all its languages, each loaded when it is first shown. */
export interface LegalDocument {
  readonly wordings: { readonly en: () => Promise<Wording> } & Readonly<Record<string, () => Promise<Wording>>>;
  /** A language that is not listed counts from 0. */
  readonly firstNumbers: Readonly<Record<string, number>>;
}

/** A language that has no text, or whose text cannot be loaded, gets the English one. */
export async function loadLegalText(document: LegalDocument, language: string): Promise<LegalText> {
  const load = document.wordings[language];
  if (!load) return loadLegalText(document, 'en');
  try {
    return numberKeys(await load(), document.firstNumbers[language] ?? 0);
  } catch (error) {
    if (language === 'en') throw error;
    return loadLegalText(document, 'en');
  }
}
