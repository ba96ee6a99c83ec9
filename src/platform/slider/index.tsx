import NativeSlider from '@react-native-community/slider';
import { type AccessibilityActionEvent, Platform, StyleSheet, View } from 'react-native';
import { SLIDER, type SliderProps } from './types';
import { useMove } from './useMove';

/** How many steps a screen reader takes from one end to the other, as Android has it. */
const STEPS = 20;

export function Slider({ label, value, valueText, maximum, secondValue = 0, ...told }: SliderProps) {
  const { hold, change, release } = useMove(told);
  const spoken = { accessibilityLabel: label, accessibilityValue: { text: valueText } };

  function onAccessibilityAction({ nativeEvent }: AccessibilityActionEvent) {
    const step = Math.max(1, Math.round(maximum / STEPS));
    const next = value + (nativeEvent.actionName === 'increment' ? step : -step);
    change(Math.max(0, Math.min(maximum, next)));
  }
  // An iPhone's screen reader stops at the package's view around the system's slider, which knows of no steps. Its double
  // tap would land in the middle, and move there.
  const steps = {
    accessible: true,
    accessibilityRole: 'adjustable',
    onAccessibilityAction,
    onAccessibilityTap() {},
  } as const;
  const isIOS = Platform.OS === 'ios';

  return (
    <View {...(isIOS && { ...spoken, ...steps })} style={styles.frame}>
      <View style={styles.track}>
        <View style={[styles.second, { width: `${Math.min(100, (100 * secondValue) / maximum)}%` }]} />
      </View>
      <NativeSlider
        {...(!isIOS && spoken)}
        testID="seek-bar"
        value={value}
        maximumValue={maximum}
        step={1}
        tapToSeek
        minimumTrackTintColor={SLIDER.filled}
        maximumTrackTintColor={SLIDER.empty}
        thumbTintColor={SLIDER.filled}
        onSlidingStart={hold}
        onValueChange={change}
        onSlidingComplete={release}
        style={styles.frame}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { height: SLIDER.height, justifyContent: 'center' },
  // The system's track leaves room for half a thumb at each end.
  track: { position: 'absolute', left: 16, right: 16, height: SLIDER.track / 2 },
  second: { height: '100%', backgroundColor: SLIDER.empty },
});
