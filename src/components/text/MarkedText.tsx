import { StyleSheet } from 'react-native';
import { BaseText, type BaseTextProps } from './BaseText';

interface MarkedTextProps extends Pick<BaseTextProps, 'style'> {
  readonly text?: string;
  readonly word: string;
  /** Stands before each piece, to keep the letters of joined scripts together where the weight changes. */
  readonly joiner?: string;
}

/** Letters that have no accent to take off, as people type them who do not look for the key. */
const PLAIN: Readonly<Record<string, string>> = { ı: 'i', ł: 'l', ø: 'o', đ: 'd', æ: 'ae', ß: 'ss', ς: 'σ' };

/** A text as people type it when they look for it: in small letters, without accents, a Turkish "İ" or "ı" as any other. */
export function folded(text: string): string {
  const small = text.toLowerCase();
  if (!/[^ -~]/.test(small)) return small;
  const plain = small.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
  return plain.normalize().replace(/[ıłøđæßς]/g, (letter) => PLAIN[letter] ?? letter);
}

/** With every letter in its place. */
export const foldedInPlace = (text: string) =>
  text.replace(/./gsu, (letter) => folded(letter).slice(0, letter.length) || letter);

const placeOf = (word: string, text: string) => (word ? foldedInPlace(text).indexOf(foldedInPlace(word)) : -1);

/** A line in which the word that was searched for is bold. */
export function MarkedText({ text = '', word, joiner = '', style }: MarkedTextProps) {
  const start = placeOf(word, text);
  if (start < 0) return <BaseText text={text} truncate style={style} />;
  const end = start + word.length;
  return (
    <BaseText truncate style={style}>
      {joiner + text.slice(0, start)}
      <BaseText text={joiner + text.slice(start, end)} style={[style, styles.found]} />
      {joiner + text.slice(end)}
    </BaseText>
  );
}

const styles = StyleSheet.create({
  found: { fontWeight: '700' },
});
