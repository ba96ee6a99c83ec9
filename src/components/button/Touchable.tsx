import type { ReactNode } from 'react';
import { type GestureResponderEvent, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Brings the lowest buttons, which are 40 high, to the 44 that a finger needs. */
const HIT_SLOP = 2;

interface TouchableProps {
  readonly accessibilityLabel: string;
  readonly onPress?: (event: GestureResponderEvent) => void;
  readonly children?: ReactNode;
  readonly disabled?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string;
}

/** What every button is made of: it fades while it is pressed, and a screen reader knows it by name. */
export const Touchable = ({ accessibilityLabel, disabled = false, style, ...props }: TouchableProps) => (
  <Pressable
    {...props}
    role="button"
    aria-label={accessibilityLabel}
    disabled={disabled}
    hitSlop={HIT_SLOP}
    style={({ pressed }) => [style, pressed && styles.pressed]}
  />
);

const styles = StyleSheet.create({
  pressed: { opacity: 0.6 },
});
