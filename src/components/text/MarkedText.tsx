import { StyleSheet } from 'react-native';
import { BaseText, type BaseTextProps } from './BaseText';

interface MarkedTextProps extends Pick<BaseTextProps, 'style'> {
  readonly text?: string;
  readonly word: string;
  /** Stands before each piece, to keep the letters of joined scripts together where the weight changes. */
  readonly joiner?: string;
}

/**
 * Letters that have no accent to take off, as people type them who do not look for the key. An iPhone writes "O’Brien" and
 * "‘s-Hertogenbosch" in some fields, and straight ones in others.
 */
const PLAIN: Readonly<Record<string, string>> = {
  ı: 'i',
  ł: 'l',
  ø: 'o',
  đ: 'd',
  æ: 'ae',
  ß: 'ss',
  ς: 'σ',
  '’': "'",
  '‘': "'",
};

/** A text as people type it when they look for it: in small letters, without accents, a Turkish "İ" or "ı" as any other. */
export function folded(text: string): string {
  const small = text.toLowerCase();
  if (!/[^ -~]/.test(small)) return small;
  const plain = small.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
  return plain.normalize().replace(/[ıłøđæßς’‘]/g, (letter) => PLAIN[letter] ?? letter);
}

/** Two letters for one, as people type it who have no key for it. */
const SPELLED: Readonly<Record<string, string>> = { ä: 'ae', ö: 'oe', ø: 'oe', ü: 'ue', å: 'aa' };

const spelled = (text: string) =>
  folded(
    text
      .toLowerCase()
      .normalize()
      .replace(/[äöøüå]/g, (letter) => SPELLED[letter] ?? letter),
  );

/** What a folded word is looked for in, so that "mueller" finds Müller as well as "muller". */
export const searchable = (text: string) => `${folded(text)}\n${spelled(text)}`;

/** The text before the word, the word as the text writes it, and what follows. Nothing when the text does not hold it. */
export function splitAround(word: string, text: string) {
  const letters = text.match(/.[\u0300-\u036f]*/gsu) ?? [];
  const plain = folded(word);
  const fold = folded(text).includes(plain) ? folded : spelled;
  const start = letters.map(fold).join('').indexOf(plain);
  if (start < 0) return undefined;
  const parts = { lead: '', bold: '', rest: '' };
  let at = 0;
  for (const letter of letters) {
    // An "ß" is two letters long here.
    const next = at + fold(letter).length;
    if (next <= start) parts.lead += letter;
    else if (at < start + plain.length) parts.bold += letter;
    else parts.rest += letter;
    at = next;
  }
  return parts;
}

/** A line in which the word that was searched for is bold. */
export function MarkedText({ text = '', word, joiner = '', style }: MarkedTextProps) {
  const parts = word && splitAround(word, text);
  if (!parts) return <BaseText text={text} truncate style={style} />;
  return (
    <BaseText truncate style={style}>
      {joiner + parts.lead}
      <BaseText text={joiner + parts.bold} style={[style, styles.found]} />
      {joiner + parts.rest}
    </BaseText>
  );
}

const styles = StyleSheet.create({
  found: { fontWeight: '700' },
});
