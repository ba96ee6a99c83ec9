import { StyleSheet } from 'react-native';
import { Icon, type IconName, type IconStyle } from '../icons/Icon';
import { MIN_TOUCH_SIZE } from '../theme/metrics';
import { Touchable, type TouchableProps } from './Touchable';

const PRESSED_OPACITY = 0.2;

interface IconButtonProps extends Omit<TouchableProps, 'children'> {
  readonly name: IconName;
  readonly accessibilityLabel: string;
  readonly size?: number;
  readonly color?: string;
  readonly iconStyle?: IconStyle;
  /** The button is only as large as its icon. */
  readonly rawIconSize?: boolean;
}

/** An icon to press. Disabled, it looks the same: whether to dim it is the caller's choice. */
export const IconButton = ({ name, size, color, iconStyle, rawIconSize, style, ...touchable }: IconButtonProps) => (
  <Touchable
    {...touchable}
    activeOpacity={touchable.activeOpacity || PRESSED_OPACITY}
    style={[styles.button, !rawIconSize && styles.touchSize, style]}
  >
    <Icon name={name} size={size} color={color} style={iconStyle} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: MIN_TOUCH_SIZE / 2 },
  touchSize: { width: MIN_TOUCH_SIZE, height: MIN_TOUCH_SIZE },
});
