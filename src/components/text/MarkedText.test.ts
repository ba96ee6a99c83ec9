/*
 * Feeds `splitAround` pairs of a typed word and a text, and compares its three pieces, joined by
 * bars, with the row: accents, double letters, emoji and curly quotes are all among them.
 */
import { expect, test } from 'vitest';
import { splitAround } from './MarkedText';

test.each([
  ['weiss', 'Søren Weiß', 'Søren |Weiß|'],
  ['æ', 'Anna Kjær', 'Anna Kj|æ|r'],
  ['strasse', 'Am Straßenrand', 'Am |Straße|nrand'],
  ['helene', 'He\u0301le\u0300ne Dupont', '|He\u0301le\u0300ne| Dupont'],
  ['ibr', '😀 İbrahim', '😀 |İbr|ahim'],
  ['ærø', 'Faro', undefined],
  ['muel', 'Jürgen Mu\u0308ller', 'Jürgen |Mu\u0308l|ler'],
  ["o'br", 'Nora O’Brien', 'Nora |O’Br|ien'],
  ['l’aq', "L'Aquila", "|L'Aq|uila"],
  ['‘s-h', "'s-Hertogenbosch", "|'s-H|ertogenbosch"],
  ['soere', 'Søren Weiß', '|Søre|n Weiß'],
])('"%s" in "%s" is marked as "%s"', (word, text, marked) => {
  // A word that is not found gives undefined, which `&&` hands on unjoined.
  const parts = splitAround(word, text);
  expect(parts && `${parts.lead}|${parts.bold}|${parts.rest}`).toBe(marked);
});
