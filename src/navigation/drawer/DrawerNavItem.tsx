/*
 * Draws one pressable row with an icon, a text and, if there is news, a dot that is also put into
 * words for a screen reader.
 */
import { StyleSheet } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';

interface DrawerNavItemProps {
  readonly icon: IconName;
  readonly text: string;
  /**
   * Left out by rows that never have news, such as those for help; they show no dot.
   */
  readonly hasNews?: boolean;
  readonly onPress: () => void;
}

/** A row of the side menu. */
export function DrawerNavItem({ icon, text, hasNews, onPress }: DrawerNavItemProps) {
  const { textClr } = useTheme();
  // The press event is not passed on, so a handler is called without arguments.
  return (
    <Touchable
      accessibilityLabel={text}
      spokenNote={noteOfNews(hasNews)}
      testID={text}
      onPress={() => onPress()}
      style={styles.item}
    >
      <Icon name={icon} />
      <Label text={text} style={[styles.text, textClr.primary]} />
      {hasNews && <Breadcrumb position={styles.dot} />}
    </Touchable>
  );
}

/**
 * The wide padding on the right keeps long texts away from the dot, which sits 10 from the edge.
 */
const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 52,
    marginHorizontal: 8,
    paddingLeft: 14,
    paddingRight: 40,
    borderRadius: 12,
  },
  text: { flexShrink: 1, paddingVertical: 10, fontSize: 16, lineHeight: 22, fontWeight: '500' },
  dot: { right: 10 },
});
