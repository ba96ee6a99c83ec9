import { StyleSheet } from 'react-native';
import { BaseText, type BaseTextProps } from './BaseText';

interface MarkedTextProps extends Pick<BaseTextProps, 'style'> {
  readonly text?: string;
  /** In lower case. */
  readonly word: string;
  /** Stands before each piece, to keep the letters of joined scripts together where the weight changes. */
  readonly joiner?: string;
}

export const placeOf = (word: string, text: string) => (word ? text.toLowerCase().indexOf(word) : -1);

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
