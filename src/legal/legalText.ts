/**
 * The items of a paragraph, which flow on from one to the next and bring their own blanks. A key is a number and the
 * item's kind: "2227-text", "2230-link", "2197-strong", "2195-center".
 */
export type LegalParagraph = Readonly<Record<string, string>>;

/** Paragraphs in reading order. The numbers in the keys only make them unique. */
export type LegalText = Readonly<Record<string, LegalParagraph>>;
