import NativeSlider from '@react-native-community/slider';
import { StyleSheet, View } from 'react-native';
import { SLIDER, type SliderProps } from './types';
import { useMove } from './useMove';

export function Slider({ label, value, valueText, maximum, secondValue = 0, ...told }: SliderProps) {
  const { hold, change, release } = useMove(told);
  return (
    <View style={styles.frame}>
      <View style={styles.track}>
        <View style={[styles.second, { width: `${Math.min(100, (100 * secondValue) / maximum)}%` }]} />
      </View>
      <NativeSlider
        accessibilityLabel={label}
        accessibilityValue={{ text: valueText }}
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
