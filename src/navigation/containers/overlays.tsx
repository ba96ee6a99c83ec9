import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/components/theme/useTheme';
import type { ContainerProps } from '../router/route';
import { sceneOf } from '../router/sceneTable';
import { Layer } from './Layer';

/** Scenes drawn over the app, which stays in place and visible around them. The lock does not fade in over it. */
export const Lightbox = ({ route, children }: ContainerProps) =>
  route.routes?.map(({ key, routeName }, at) => (
    <Layer key={key} isFront={at === route.index} isVisible isAnimated={at > 0 && !sceneOf(routeName).lock}>
      {children[at]}
    </Layer>
  ));

/** All of its scenes at once, later ones on top. Touches go through where a scene draws nothing. */
export function Overlay({ route, children }: ContainerProps) {
  const { bgClr } = useTheme();
  return (
    <View style={[styles.overlay, bgClr.primary]}>
      {route.routes?.map(({ key }, at) => (
        <View key={key} style={[StyleSheet.absoluteFill, styles.scene]}>
          {children[at]}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ overlay: { flex: 1 }, scene: { pointerEvents: 'box-none' } });
