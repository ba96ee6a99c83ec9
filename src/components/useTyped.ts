import { useRef, useState } from 'react';

/**
 * The text of a field, what changes it, and what it is at this moment. A phone that is busy hands over the last letter and the
 * press that follows at once, and draws nothing in between.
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
