import { useRef, useState } from 'react';
import type { TextInputProps } from 'react-native';

/**
 * Yields the text of a field, what changes it, and a way to read it at this moment: a phone that is busy hands over the last
 * letter and the press that follows at once, and draws nothing in between.
 */
export function useTyped(initial = '') {
  const [text, setText] = useState(initial);
  const latest = useRef(text);
  const type = (typed: string) => {
    latest.current = typed;
    setText(typed);
  };
  return [text, type, () => latest.current] as const;
}

/**
 * How long the text of a field may be. What is longer already, as a name from a computer, stays so: Android would cut off its end
 * unseen, and an iPhone delete no letter of it.
 */
export const roomFor = ({ value = '', maxLength }: Pick<TextInputProps, 'value' | 'maxLength'>) =>
  maxLength && Math.max(maxLength, value.length);
