// Typing a passcode, and checking it. The digits stay in here: no action and no log ever carries them.
import { useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useAreScenesCovered } from '@/components/dialogs/layers';
import { showAlert } from '@/components/prompts/showAlert';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { feelError, feelSuccess } from '@/platform/haptics';
import { getMisses, getPasscode, saveMisses } from '@/storage/passcode';
import { session } from '@/store/actions/app/session';
import { useActions } from '@/store/useActions';

export const PASSCODE_LENGTH = 4;
export const SHAKE_TIME = 500;
/** How many wrong codes in a row sign the person out. */
const MOST_MISSES = 10;

export interface Entry {
  readonly length: number;
  /** How often it has been refused. Each time the prompt shakes. */
  readonly refusals: number;
  readonly type: (digit: string) => void;
  readonly erase: () => void;
  readonly empty: () => void;
  /** Shakes, and then empties. */
  readonly refuse: () => void;
}

/** `onComplete` is called by the press that fills the entry, and by none that follows. */
export function useEntry(onComplete: (digits: string) => void): Entry {
  // Not state: two presses may come before the next drawing.
  const digits = useRef('');
  const shakeEnd = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [length, setLength] = useState(0);
  const [refusals, setRefusals] = useState(0);
  useEffect(() => () => clearTimeout(shakeEnd.current), []);

  const set = useCallback((text: string) => {
    digits.current = text;
    setLength(text.length);
  }, []);
  const empty = useCallback(() => {
    clearTimeout(shakeEnd.current);
    set('');
  }, [set]);

  return {
    length,
    refusals,
    empty,
    erase: () => set(digits.current.slice(0, -1)),
    type(digit) {
      if (digits.current.length === PASSCODE_LENGTH) return;
      set(digits.current + digit);
      if (digits.current.length === PASSCODE_LENGTH) onComplete(digits.current);
    },
    refuse() {
      feelError();
      setRefusals((count) => count + 1);
      clearTimeout(shakeEnd.current);
      shakeEnd.current = setTimeout(empty, SHAKE_TIME);
    },
  };
}

export interface CheckedEntry extends Entry {
  /** One more wrong code signs the person out. */
  readonly isLastTry: boolean;
}

/** An entry that is compared with the stored passcode. Its refusals are misses, and add to those of earlier screens. */
export function useCheckedEntry(onMatch: () => void, onNothingStored: () => void): CheckedEntry {
  const { onLogout } = useActions(session);
  const [misses, setMisses] = useState(0);
  useNoPhoneKeyboard();
  useEffect(() => void getMisses().then(setMisses), []);

  const entry = useEntry(async (digits) => {
    const stored = await getPasscode().catch(() => undefined);
    // A sign-out takes a while, which must not allow for further guesses.
    if (misses >= MOST_MISSES) return;
    // The phone could not read it, which says nothing about the digits.
    if (stored === undefined) return entry.empty();
    if (!stored) return onNothingStored();
    if (digits === stored) {
      feelSuccess();
      return onMatch();
    }
    entry.refuse();
    // A slow phone may not have told of the earlier ones yet, and one without room keeps none.
    const count = Math.max(misses, await getMisses()) + 1;
    setMisses(count);
    if (count < MOST_MISSES) saveMisses(count);
    else onLogout();
  });
  return { ...entry, isLastTry: misses === MOST_MISSES - 1 };
}

/** A field beneath the page may call the phone's keyboard up, over the keypad. One that lies over the page needs it. */
function useNoPhoneKeyboard() {
  const isFocused = useIsFocused();
  const isCovered = useAreScenesCovered();
  const isInFront = isFocused && !isCovered;
  useEffect(() => {
    if (!isInFront) return undefined;
    Keyboard.dismiss();
    const shown = Keyboard.addListener('keyboardDidShow', () => Keyboard.dismiss());
    return () => shown.remove();
  }, [isInFront]);
}

/** The phone could not store or remove the passcode, so the lock is as it was. */
export function reportFailure(entry: Entry) {
  entry.empty();
  showAlert({ title: t('something-went-wrong'), noCancelButton: true });
}
