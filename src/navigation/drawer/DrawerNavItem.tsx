import { StyleSheet } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import type { IconName } from '@/components/icons/Icon';
import { Icon } from '@/components/icons/Icon';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';

interface DrawerNavItemProps {
  readonly icon: IconName;
  readonly text: string;
  readonly onPress: () => void;
}

export function DrawerNavItem({ icon, text, onPress }: DrawerNavItemProps) {
  const { textClr, tintClr } = useTheme();
  return (
    <Touchable accessibilityLabel={text} testID={text} onPress={onPress} style={styles.item}>
      <Icon name={icon} color={tintClr.secondary.tintColor} />
      <Label text={text} truncate style={[styles.text, textClr.secondary]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center', gap: 20, minHeight: 56, paddingHorizontal: 20 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
});
