import { type ReactNode, type Ref, useState } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';
import { countTaps, passPress } from './leading';

/** Brings the lowest buttons, which are 40 high, to the 44 that a finger needs. */
const HIT_SLOP = 2;

/** A browser presses a button by itself. For the other roles it leaves their usual key to us. */
const KEY_OF_ROLE = {
  button: undefined,
  menuitem: ' ',
  link: 'Enter',
  switch: ' ',
  radio: ' ',
  checkbox: ' ',
  tab: ' ',
};

type Passed =
  'aria-checked' | 'aria-selected' | 'aria-expanded' | 'aria-busy' | 'onLongPress' | 'onPressOut' | 'testID';

export interface TouchableProps extends Pick<PressableProps, Passed> {
  /** Without it a screen reader reads the texts inside. */
  readonly accessibilityLabel?: string;
  /** What a phone's screen reader adds to that label, which silences the texts inside: a count, or a second line. */
  readonly spokenNote?: string;
  readonly role?: keyof typeof KEY_OF_ROLE;
  readonly onPress?: (event: GestureResponderEvent) => void;
  /** What an iPhone's screen reader does with it, in place of `onPress`. */
  readonly onAccessibilityTap?: (event: GestureResponderEvent) => void;
  /** The opacity while it is pressed. */
  readonly activeOpacity?: number;
  readonly children?: ReactNode;
  readonly disabled?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly ref?: Ref<View>;
}

/**
 * For the view around controls that go with a text field. A browser takes the focus from the field as the mouse goes down,
 * and whatever then moves or closes is no longer under the pointer when the press would count.
 */
export const KEEPS_FOCUS: object = { onMouseDown: (event: Event) => event.preventDefault() };

type KeyEvent = GestureResponderEvent & { readonly key: string; readonly repeat: boolean };

/** What every control is made of. It answers finger, mouse and keyboard, and a screen reader knows its role and name. */
export function Touchable(props: TouchableProps) {
  const {
    accessibilityLabel,
    spokenNote,
    role = 'button',
    activeOpacity = 0.6,
    disabled = false,
    style,
    onPress,
    onAccessibilityTap = onPress,
    ...passed
  } = props;
  const [cameAt] = useState(countTaps);

  const onKeyDown = (event: KeyEvent) => {
    if (disabled || event.key !== KEY_OF_ROLE[role]) return;
    event.preventDefault();
    if (!event.repeat) onPress?.(event);
  };
  // Without an answer an iPhone's screen reader taps the middle of the control, and so presses what floats over that.
  const answerReader = (event: GestureResponderEvent) => {
    if (onAccessibilityTap && !disabled) passPress(event, onAccessibilityTap);
  };

  // A switch may take another name with each of its states, and remains what it is.
  const nameOfAction = role === 'switch' ? undefined : accessibilityLabel;
  const value = accessibilityLabel && spokenNote !== undefined && { accessibilityValue: { text: spokenNote } };

  return (
    <Pressable
      {...passed}
      {...Platform.select<object>({ web: { onKeyDown }, default: { onAccessibilityTap: answerReader, ...value } })}
      onPress={onPress && ((event) => passPress(event, onPress, nameOfAction, cameAt))}
      role={role}
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={HIT_SLOP}
      style={({ pressed, hovered }: { pressed: boolean; hovered?: boolean }) => [
        styles.control,
        style,
        hovered && !disabled && styles.hovered,
        pressed && { opacity: activeOpacity },
      ]}
    />
  );
}

const WASH = 'rgba(128, 128, 128, 0.12)';

const styles = StyleSheet.create({
  // The focus ring lies inside, where neither a neighbour nor the edge of a list can cut it off.
  control: Platform.select<object>({ web: { outlineOffset: -2, transition: 'opacity 120ms' }, default: {} }),
  // A grey veil shows on every ground, light or dark, and leaves the control's own colour beneath it.
  hovered: Platform.select<object>({ web: { backgroundImage: `linear-gradient(${WASH}, ${WASH})` }, default: {} }),
});
