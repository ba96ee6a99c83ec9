import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '../theme/useTheme';
import * as icons from './icons';

export type IconName = keyof typeof icons;

/** A box's style that may also hold one of the theme's `tintClr`. */
export type IconStyle = StyleProp<ViewStyle & { readonly tintColor?: string }>;

interface IconProps {
  readonly name: IconName;
  readonly size?: number;
  /** Else the tint in `style`, else the theme's main colour. */
  readonly color?: string;
  readonly bold?: boolean;
  /** For an icon that tells something by itself. Any other is hidden from a screen reader. */
  readonly label?: string;
  readonly style?: IconStyle;
}

const GRID = 24;
const STROKE = 1.75;
const BOLD_STROKE = 3;

export function Icon({ name, size = GRID, color, bold, label, style }: IconProps) {
  const { tintClr } = useTheme();
  const { tintColor, ...box } = StyleSheet.flatten([tintClr.primary, style]);
  // biome-ignore lint/performance/noDynamicNamespaceImportAccess: the file holds only the icons that are in use.
  const Drawing = icons[name];
  // A large icon keeps a fine line.
  const strokeWidth = (bold ? BOLD_STROKE : STROKE) * Math.min(1, Math.sqrt(GRID / size));

  return (
    <View role={label ? 'img' : undefined} aria-label={label} aria-hidden={!label} style={box}>
      <Drawing size={size} color={color ?? tintColor} strokeWidth={strokeWidth} />
    </View>
  );
}

interface RoundIconProps {
  readonly source: IconName;
  readonly size?: number;
  readonly style?: StyleProp<ViewStyle>;
}

/** An icon in a circle, which `style` fills. */
export const RoundIcon = ({ source, size = 44, style }: RoundIconProps) => (
  <View style={[styles.round, { width: size, height: size, borderRadius: size / 2 }, style]}>
    <Icon name={source} size={size / 2} />
  </View>
);

const styles = StyleSheet.create({
  round: { alignItems: 'center', justifyContent: 'center' },
});
