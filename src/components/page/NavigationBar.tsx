import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/i18n/t';
import { IconButton } from '../button/IconButton';
import { BaseText } from '../text/BaseText';
import { useTheme } from '../theme/useTheme';

interface NavigationBarProps {
  readonly title?: string;
  /** Shows the back button, which calls `leftOnPress`. */
  readonly defaultLeft?: boolean;
  readonly leftOnPress?: () => void;
  readonly left?: ReactNode;
  readonly right?: ReactNode;
  readonly noBorder?: boolean;
  readonly style?: StyleProp<ViewStyle>;
}

/** The bar across the top of a screen. Both sides are of one width, so that the title stands in the middle. */
export function NavigationBar(props: NavigationBarProps) {
  const { title, defaultLeft = false, leftOnPress, left, right, noBorder = false } = props;
  const { bgClr, borderClr, textClr } = useTheme();

  return (
    <View style={[styles.bar, bgClr.primary, borderClr.quaternary, noBorder && styles.noBorder, props.style]}>
      <View style={styles.side}>
        {defaultLeft && leftOnPress && (
          <IconButton name="back" accessibilityLabel={t('back')} testID="button-back" onPress={leftOnPress} />
        )}
        {left}
      </View>
      {title ? <BaseText role="heading" truncate text={title} style={[styles.title, textClr.primary]} /> : null}
      <View style={[styles.side, styles.right]}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 56,
    paddingHorizontal: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  noBorder: { borderBottomWidth: 0 },
  side: { flexGrow: 1, flexBasis: 44, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  title: { flexShrink: 1, paddingHorizontal: 8, fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
});
