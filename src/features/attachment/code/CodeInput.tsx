import { useEffect, useRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { BaseText } from '@/components/text/BaseText';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

interface CodeInputProps {
  readonly code: string;
  readonly isInvalid: boolean;
  readonly onChange: (text: string) => void;
  readonly onSubmit: () => void;
}

/** The scene has slid in by then, so the keyboard does not rise in the middle of that. */
const FOCUS_DELAY = 400;
const GROUPS = [0, 3, 6].map((first) => [first, first + 1, first + 2]);

/** Nine boxes that show what a real input, which lies unseen on top of them, holds. */
export function CodeInput({ code, isInvalid, onChange, onSubmit }: CodeInputProps) {
  const { textClr, borderClr } = useTheme();
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, []);

  const box = (at: number) => (
    <View
      key={at}
      style={[styles.box, isInvalid ? borderClr.error : borderClr.primary, at === code.length && styles.next]}
    >
      <BaseText text={code[at]} style={[styles.character, textClr.primary]} />
    </View>
  );
  const dash = (at: number) => <BaseText key={`before ${at}`} text="—" style={textClr.quaternary} />;

  return (
    <View style={styles.field}>
      <View aria-hidden style={styles.boxes}>
        {GROUPS.flatMap((group, index) => [index > 0 && dash(index), ...group.map(box)])}
      </View>
      <TextInput
        ref={input}
        value={code}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        aria-label={t('enter-device-code')}
        aria-invalid={isInvalid}
        testID="security-code"
        autoCapitalize="characters"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        allowFontScaling={false}
        caretHidden
        // An iPhone would open its Greek or Japanese keyboard, none of whose letters is in a code.
        keyboardType="ascii-capable"
        returnKeyType="done"
        style={[StyleSheet.absoluteFill, styles.input]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { alignSelf: 'center', width: '100%', maxWidth: 380 },
  boxes: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  box: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', borderBottomWidth: 2 },
  next: { borderWidth: 2, borderRadius: 6, borderColor: '#00A0DF', backgroundColor: '#b8e6ff' },
  character: { fontSize: 20, fontWeight: '600' },
  // iOS gives a wholly clear view no touches. With so small a text, every tap lands behind its end.
  input: { opacity: 0.02, color: 'transparent', fontSize: 1, outlineStyle: 'solid', outlineWidth: 0 },
});
