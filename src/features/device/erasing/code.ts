// The code that is typed back before a box is erased. It guards against a slip of the finger, and is no secret.
import { useEffect, useEffectEvent, useState } from 'react';
import { SHAKE_TIME } from '@/features/passcode/entry';
import { randomBytes } from '@/platform/random';

export const CODE_LENGTH = 4;
const MOST_MISSES = 3;

/** From 1000 to 9999. */
export function verifyCodeGenerator(): string {
  const drawn = randomBytes(4).reduce((sum, byte) => sum * 256 + byte, 0);
  return String(1000 + (drawn % 9000));
}

/** Four digits stay on show for a moment. Then the code is confirmed or drawn anew, or the person has missed too often. */
export function useVerifyCode(onConfirmed: () => void, onGivenUp: () => void) {
  const [entry, setEntry] = useState(() => ({ code: verifyCodeGenerator(), typed: '', misses: 0 }));
  const { code, typed, misses } = entry;
  const isFull = typed.length === CODE_LENGTH;

  const judge = useEffectEvent(() => {
    if (typed === code) return onConfirmed();
    setEntry({ code: verifyCodeGenerator(), typed: '', misses });
    if (misses >= MOST_MISSES) onGivenUp();
  });
  useEffect(() => {
    if (!isFull) return undefined;
    const timer = setTimeout(judge, SHAKE_TIME);
    return () => clearTimeout(timer);
  }, [isFull]);

  const edit = (change: (typed: string) => string) =>
    setEntry((before) => {
      if (before.typed.length === CODE_LENGTH) return before;
      const after = change(before.typed);
      const isMiss = after.length === CODE_LENGTH && after !== before.code;
      return { ...before, typed: after, misses: before.misses + Number(isMiss) };
    });

  return {
    ...entry,
    type: (digit: string) => edit((digits) => digits + digit),
    erase: () => edit((digits) => digits.slice(0, -1)),
  };
}
