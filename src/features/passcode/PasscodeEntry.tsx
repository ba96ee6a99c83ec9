import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { sweep } from '@/components/motion/fade';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { LiveRegion } from '@/components/text/LiveRegion';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { useOnChange } from '@/components/useOnChange';
import { readChange, readOut, reducesMotion } from '@/platform/appearance';
import { type Entry, PASSCODE_LENGTH, SHAKE_TIME } from './entry';
import { NumericKeyboard } from './NumericKeyboard';

const OFFSETS = [0, -20, 0, 20, 0, -20, 0, 20, 0, -20, 0];
const SWINGS = { inputRange: OFFSETS.map((_, step) => step / (OFFSETS.length - 1)), outputRange: OFFSETS };
const BOXES = Array.from({ length: PASSCODE_LENGTH }, (_, box) => box);

/** Shakes what it holds each time that `count` grows. */
export function Shake({ count, children }: { readonly count: number; readonly children: ReactNode }) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (count === 0 || reducesMotion()) return undefined;
    progress.setValue(0);
    const shake = sweep(progress, SHAKE_TIME);
    shake.start();
    return () => shake.stop();
  }, [count, progress]);
  return (
    <Animated.View style={{ transform: [{ translateX: progress.interpolate(SWINGS) }] }}>{children}</Animated.View>
  );
}

interface PasscodeEntryProps {
  readonly bar: ReactNode;
  readonly entry: Entry;
  readonly prompt: string;
  /** Stands under the boxes. */
  readonly note?: string;
  readonly disabled?: boolean;
}

/** The page on which a passcode is typed: a prompt, a box for each digit and the keypad. */
export function PasscodeEntry({ bar, entry, prompt, note, disabled }: PasscodeEntryProps) {
  const { bgClr, borderClr, textClr } = useTheme();
  useEffect(() => readOut([prompt, note].filter(Boolean).join('. ')), [prompt, note]);
  // Who cannot see it shake would wait for the next page, or go on typing. A tablet does not even buzz.
  useOnChange(entry.refusals, () => readChange(prompt));
  return (
    <Page edges={OPEN_BOTTOM}>
      {bar}
      <View style={[styles.middle, bgClr.tertiary]}>
        <Shake count={entry.refusals}>
          <BaseText
            aria-live="polite"
            text={prompt}
            allowFontScaling={false}
            style={[styles.prompt, textClr.primary]}
          />
        </Shake>
        <View
          accessible
          role="progressbar"
          aria-label={prompt}
          aria-valuemin={0}
          aria-valuemax={PASSCODE_LENGTH}
          aria-valuenow={entry.length}
          style={styles.boxes}
        >
          {BOXES.map((box) => (
            <View key={box} style={[styles.box, bgClr.primary, borderClr.quaternary]}>
              {box < entry.length && <View style={[styles.dot, { backgroundColor: textClr.primary.color }]} />}
            </View>
          ))}
        </View>
        <LiveRegion style={styles.noteRoom}>
          {note ? <BaseText text={note} style={[styles.note, textClr.secondary]} /> : null}
        </LiveRegion>
      </View>
      <NumericKeyboard onKeyPress={entry.type} onDelete={entry.erase} disabled={disabled} />
    </Page>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  prompt: { fontSize: 18, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  boxes: { flexDirection: 'row', gap: space[1], marginVertical: space[2] },
  box: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 12 },
  dot: { width: 14, height: 14, borderRadius: 7 },
  // It has its room also while it is empty, so that the boxes stay where they are.
  noteRoom: { flexShrink: 1, minHeight: 40, width: '80%', maxWidth: 440 },
  note: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
