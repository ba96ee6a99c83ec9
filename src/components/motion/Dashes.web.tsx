import { StyleSheet, View } from 'react-native';
import { armOf, CYCLE, type DashesProps, LARGEST, SMALLEST, TILT } from './pulse';

/**
 * The spinner's ring, moved by the browser itself. `Animated` would render every dash anew in every frame, and the
 * garbage of half a minute's wait adds some 50 MB to the page.
 */
export const Dashes = ({ count, shape }: DashesProps) =>
  [...Array(count).keys()].map((dash) => (
    <View key={dash} style={armOf(dash, count)}>
      <View style={[shape, styles.dash, startOf(dash, count)]} />
    </View>
  ));

/** A delay below zero begins in the middle of the cycle, so the wave is whole from the first frame. */
const startOf = (dash: number, count: number): object => ({ animationDelay: `${CYCLE * ((dash + 1) / count - 1)}ms` });

const sized = (scale: number) => ({ transform: `rotate(${TILT}) scale(${scale})` });

const styles = StyleSheet.create({
  dash: {
    animationKeyframes: [{ from: sized(LARGEST), to: sized(SMALLEST) }],
    animationDuration: `${CYCLE}ms`,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  } as object,
});
