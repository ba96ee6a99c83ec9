import { memo, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIPadPro, isIPhoneX } from '@/config/phone';
import { t } from '@/i18n/t';

const DELETE = 'delete';
const ROWS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['.', '0', DELETE],
];
const LETTERS = ['', '', 'ABC', 'DEF', 'GHI', 'JKL', 'MNO', 'PQRS', 'TUV', 'WXYZ'];
const ABOVE_HOME_BAR = isIPhoneX || isIPadPro ? 25 : 0;

interface NumericKeyboardProps {
  readonly onKeyPress?: (key: string) => void;
  readonly onDelete?: () => void;
  readonly disabled?: boolean;
  /** Only the decimal pad has a point. */
  readonly keyboardType?: 'number-pad' | 'decimal-pad';
}

/** The keypad of a telephone, on which every code is typed. It reaches down to the edge of the screen. */
export const NumericKeyboard = memo(({ onKeyPress, onDelete, disabled, keyboardType }: NumericKeyboardProps) => {
  const { bgClr, borderClr, textClr, tintClr } = useTheme();
  const paddingBottom = Math.max(useContext(SafeAreaInsetsContext)?.bottom ?? 0, ABOVE_HOME_BAR);
  const style = [styles.key, borderClr.tertiary];

  function drawKey(key: string) {
    if (key === '.' && keyboardType !== 'decimal-pad') return <View key={key} style={style} />;
    if (key === DELETE) {
      return (
        <Touchable key={key} accessibilityLabel={t('delete')} {...{ disabled, style }} onPress={() => onDelete?.()}>
          <Icon name="backspace" style={tintClr.tertiary} />
        </Touchable>
      );
    }
    const letters = LETTERS[Number(key)];
    return (
      <Touchable key={key} accessibilityLabel={key} {...{ disabled, style }} onPress={() => onKeyPress?.(key)}>
        <BaseText text={key} allowFontScaling={false} style={[styles.digit, textClr.primary]} />
        {letters ? (
          <BaseText text={letters} allowFontScaling={false} style={[styles.letters, textClr.secondary]} />
        ) : null}
      </Touchable>
    );
  }

  return (
    <View style={[bgClr.secondary, { paddingBottom }, disabled && styleAtoms.op2]}>
      {ROWS.map((row) => (
        <View key={row[0]} style={styles.row}>
          {row.map(drawKey)}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  key: {
    flex: 1,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  digit: { fontSize: 20, lineHeight: 24 },
  letters: { fontSize: 10, lineHeight: 12, letterSpacing: 1 },
});
