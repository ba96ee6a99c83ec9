import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { useTheme } from '@/components/theme/useTheme';

interface LanguageRowProps {
  /** What the language calls itself. */
  readonly name: string;
  readonly description: string;
  readonly isCurrent: boolean;
  readonly onPress: () => void;
}

/** One language to choose from. The one on show is checked, and cannot be pressed. */
export function LanguageRow({ name, description, isCurrent, onPress }: LanguageRowProps) {
  const { borderClr, textClr, tintClr } = useTheme();
  return (
    <Touchable
      accessibilityLabel={`${name}, ${description}`}
      disabled={isCurrent}
      onPress={onPress}
      style={[styles.row, borderClr.quaternary]}
    >
      <View style={styles.check}>{isCurrent && <Icon name="check" color={tintClr.primary.tintColor} />}</View>
      <View style={styles.texts}>
        <BaseText text={name} style={[styles.name, isCurrent && styles.current, textClr.primary]} />
        <BaseText text={description} style={[styles.description, textClr.quaternary]} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  check: { width: 24 },
  texts: { flexShrink: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 22 },
  current: { fontWeight: '700' },
  description: { fontSize: 16, lineHeight: 22 },
});
