import { useEffect, useMemo, useState } from 'react';
import { Animated, View } from 'react-native';
import { loop } from './fade';
import { armOf, CYCLE, type DashesProps, pulseOf, TILT } from './pulse';

/** The spinner's ring. It fills its parent. */
export function Dashes({ count, shape }: DashesProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const dashes = useMemo(
    () => Array.from({ length: count }, (_, dash) => ({ dash, scale: progress.interpolate(pulseOf(dash, count)) })),
    [count, progress],
  );
  useEffect(() => {
    const wave = loop(progress, CYCLE);
    wave.start();
    return () => wave.stop();
  }, [progress]);

  return dashes.map(({ dash, scale }) => (
    <View key={dash} style={armOf(dash, count)}>
      <Animated.View style={[shape, { transform: [{ rotate: TILT }, { scale }] }]} />
    </View>
  ));
}
