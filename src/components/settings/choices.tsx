import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { reducesMotion } from '@/platform/appearance';
import { Touchable } from '../button/Touchable';
import { Icon } from '../icons/Icon';
import { fade } from '../motion/fade';
import { Label } from '../text/Label';
import { colors } from '../theme/colors';
import { MIN_TOUCH_SIZE, space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme, useThemeName } from '../theme/useTheme';
import { useRowStyle } from './Row';

const THUMB = 26;
const TRAVEL = 20;

interface SwitchProps {
  readonly accessibilityLabel: string;
  readonly switchValue?: boolean;
  /** Is not told the new value: the owner turns its own. */
  readonly onChange: (event: GestureResponderEvent) => void;
  readonly isDisabled?: boolean;
  readonly switchTrackColor?: string;
  readonly testID?: string;
}

/** A switch alone, for a row that is laid out by its owner. */
export function Switch(props: SwitchProps) {
  const { switchValue = false, isDisabled, switchTrackColor = colors.switchToggle } = props;
  const [on] = useState(() => new Animated.Value(switchValue ? 1 : 0));
  const isDark = useThemeName() === 'dark';
  useEffect(() => fade(on, switchValue ? 1 : 0, reducesMotion() ? 0 : 150).start(), [on, switchValue]);
  const translateX = on.interpolate({ inputRange: [0, 1], outputRange: [0, TRAVEL] });

  return (
    <Touchable
      role="switch"
      aria-checked={switchValue}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}
      disabled={isDisabled}
      activeOpacity={0.5}
      onPress={props.onChange}
      style={[styles.switch, isDisabled && styleAtoms.op4]}
    >
      <View style={[styles.track, isDark && styles.trackInTheDark]}>
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: switchTrackColor, opacity: on }]} />
        <Animated.View style={[styles.thumb, { transform: [{ translateX }] }]} />
      </View>
    </Touchable>
  );
}

interface LabelledSwitchProps extends Omit<SwitchProps, 'accessibilityLabel'> {
  readonly labelText: string;
  /** A text in a style of its own that flows on after the label. */
  readonly labelEnd?: ReactNode;
  readonly labelStyle?: StyleProp<TextStyle>;
  readonly accessibilityLabel?: string;
}

/** A label with a switch. Only the switch takes a tap. */
export function SwitchToggleWithLabel({ labelText, labelEnd, labelStyle, ...props }: LabelledSwitchProps) {
  const { textClr } = useTheme();
  return (
    <View style={styles.switchRow}>
      <Label style={[styleAtoms.flx1, textClr.primary, labelStyle]}>
        {labelText}
        {labelEnd}
      </Label>
      <Switch {...props} accessibilityLabel={props.accessibilityLabel ?? labelText} />
    </View>
  );
}

interface RadioProps {
  readonly labelText: string;
  readonly selected: boolean;
  readonly onSelect: () => void;
  readonly styles?: StyleProp<ViewStyle>;
  readonly textStyles?: StyleProp<TextStyle>;
  readonly accessibilityLabel?: string;
  readonly testID?: string;
}

/** One of several choices. Its fellows and it belong in a view with the role `radiogroup`. */
export function RadioButtonWithLabel({ labelText, selected, onSelect, ...props }: RadioProps) {
  const { textClr, tintClr } = useTheme();
  const rowStyle = useRowStyle();
  return (
    <Touchable
      role="radio"
      aria-checked={selected}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}
      activeOpacity={1}
      onPress={() => onSelect()}
      style={[rowStyle, props.styles]}
    >
      <Label text={labelText} style={[styleAtoms.flx1, styleAtoms.f4, textClr.primary, props.textStyles]} />
      {selected && <Icon name="check" size={20} bold style={tintClr.theme} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  switchRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    paddingVertical: 4,
    paddingLeft: space[2],
    paddingRight: space[1],
  },
  switch: { justifyContent: 'center', height: MIN_TOUCH_SIZE, paddingHorizontal: space[1], borderRadius: 22 },
  track: {
    width: THUMB + TRAVEL + 4,
    padding: 2,
    borderRadius: 15,
    overflow: 'hidden',
    backgroundColor: colors.switchToggleFalse,
  },
  // At full strength the pale track would outshine a switch that is on.
  trackInTheDark: { backgroundColor: `${colors.switchToggleFalse}4d` },
  thumb: {
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: colors.white,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.35)',
  },
});
