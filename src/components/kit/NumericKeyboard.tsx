/*
 * Draws ten digit keys and a key that deletes, and tells its owner of each press. It keeps nothing
 * of what was entered, so the owner holds the digits and sets any limit to their number. A digit
 * is passed on as a string, so a leading zero is not lost when digits are joined.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { IconButton } from '../button/IconButton';
import { Touchable } from '../button/Touchable';
import { BaseText } from '../text/BaseText';
import { space } from '../theme/metrics';
import { useTheme } from '../theme/useTheme';

/**
 * Three keys and two gaps fill the width exactly, so the eleven keys wrap into rows of 3, 3, 3 and
 * 2. A wider key without a wider row would break that.
 */
const KEY_SIZE = 72;

interface NumericKeyboardProps {
  readonly onDigit: (digit: string) => void;
  readonly onDelete: () => void;
}

export function NumericKeyboard({ onDigit, onDelete }: NumericKeyboardProps) {
  const { bgClr, textClr } = useTheme();
  return (
    <View style={styles.keys}>
      {[...'1234567890'].map((digit) => (
        <Touchable key={digit} onPress={() => onDigit(digit)} style={[styles.key, bgClr.quaternary]}>
          <BaseText text={digit} style={[styles.digit, textClr.primary]} />
        </Touchable>
      ))}
      <IconButton name="backspace" accessibilityLabel={t('delete')} onPress={() => onDelete()} style={styles.key} />
    </View>
  );
}

const styles = StyleSheet.create({
  // The last row is short of a key. Set against the right edge, it has the zero in the middle.
  keys: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignSelf: 'center',
    gap: space[2],
    width: 3 * KEY_SIZE + 2 * space[2],
  },
  key: {
    width: KEY_SIZE,
    height: KEY_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: KEY_SIZE / 2,
  },
  digit: { fontSize: 27 },
});
