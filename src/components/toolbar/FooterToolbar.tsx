/*
 * Draws a bar of actions for the foot of a screen and the buttons that go into it.
 * `FooterToolbarButton` settles the colours, from the theme or white for use over a photo, and
 * `ToolbarItem` draws icon and caption with them. The bar does not pass `darkTheme` on to its
 * children, so the caller sets it on the bar and on each button.
 */
import { memo, type ReactNode, useContext } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { isNarrowPhone, isTablet } from '@/config/phone';
import { Touchable } from '../button/Touchable';
import { Icon, type IconName } from '../icons/Icon';
import { BaseText } from '../text/BaseText';
import { colors } from '../theme/colors';
import { space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';

interface FooterToolbarProps {
  readonly children?: ReactNode;
  /** For use over a photo: it has no ground, and the screen places it. */
  readonly darkTheme?: boolean;
  /** Holds on tablets only. */
  readonly hideBorder?: boolean;
  /**
   * Comes last in the list, so it can override whatever the bar sets.
   */
  readonly style?: StyleProp<ViewStyle>;
}

/** What can be done with a selection. It pins itself to the bottom of its parent, above the phone's own bar. */
export const FooterToolbar = memo(({ children, darkTheme, hideBorder, style }: FooterToolbarProps) => {
  const { bgClr, borderClr } = useTheme();
  // Without a provider the context is null and the padding stays undefined, where the hook
  // `useSafeAreaInsets` would throw.
  const paddingBottom = useContext(SafeAreaInsetsContext)?.bottom;
  const border = !(hideBorder && isTablet) && [styleAtoms.borderTHL, borderClr.quaternary];
  // With `darkTheme` this whole list is dropped, the padding for the phone's own bar included.
  const pinned = [styles.pinned, bgClr.primary, border, { paddingBottom }];
  return (
    <View role="toolbar" style={[styles.toolbar, !darkTheme && pinned, style]}>
      {children}
    </View>
  );
});

export interface ToolbarItemProps {
  readonly text?: string;
  readonly iconSrc?: IconName;
  readonly onPress: (event: GestureResponderEvent) => void;
  readonly darkTheme?: boolean;
  /** Holds with `darkTheme` only. */
  readonly width?: number;
  /**
   * Goes before the colour that `FooterToolbarButton` would choose for the icon. The caption does
   * not follow it.
   */
  readonly tintColor?: string;
  readonly testID?: string;
}

/**
 * An `onPress` made anew in each render of the parent undoes the `memo`.
 */
export const FooterToolbarButton = memo((props: ToolbarItemProps) => {
  const { textClr, tintClr } = useTheme();
  // The roles of `tintClr` are styles, while the icon takes a bare colour, so the value is taken
  // out.
  const tintColor = props.tintColor ?? (props.darkTheme ? colors.white : tintClr.secondary.tintColor);
  return (
    <ToolbarItem {...props} tintColor={tintColor} textColor={props.darkTheme ? colors.white : textClr.primary.color} />
  );
});

/** An icon over its caption, in the colours that it is given. */
export function ToolbarItem(props: ToolbarItemProps & { readonly textColor: string }) {
  const { text, iconSrc, darkTheme, width } = props;
  // A `width` gives way on a tablet too, or when it is 0. The item then takes an equal share of
  // the row through `flx1`.
  return (
    <Touchable
      accessibilityLabel={text}
      testID={props.testID}
      onPress={props.onPress}
      style={[styles.item, darkTheme && width && !isTablet ? { width } : styleAtoms.flx1]}
    >
      {iconSrc && <Icon name={iconSrc} color={props.tintColor} style={styles.icon} />}
      {text ? <BaseText text={text} linesNumber={2} style={[styles.caption, { color: props.textColor }]} /> : null}
    </Touchable>
  );
}

/**
 * Padding, icon and one line of caption come to 8 + 42 + 14 + 8 = 72, which `minHeight` raises to
 * 74. A second line makes the item 86 high.
 */
const styles = StyleSheet.create({
  toolbar: { flexDirection: 'row', justifyContent: 'space-between', width: '100%' },
  pinned: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  item: { alignItems: 'center', minHeight: 74, paddingVertical: space[1], borderRadius: 12 },
  icon: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center' },
  caption: {
    maxWidth: isTablet ? '80%' : '100%',
    fontSize: isNarrowPhone ? 10 : 11,
    lineHeight: 14,
    textAlign: 'center',
  },
});
