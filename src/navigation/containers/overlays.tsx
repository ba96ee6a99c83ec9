import { Platform, StyleSheet, View } from 'react-native';
import { useAreScenesCovered, useKeyboardClosed } from '@/components/dialogs/layers';
import { useTheme } from '@/components/theme/useTheme';
import type { ContainerProps } from '../router/route';
import { frontOf } from '../router/route';
import { sceneOf } from '../router/sceneTable';
import { Layer } from './Layer';

/** Scenes drawn over the app, which stays in place and visible around them. The lock does not fade in over it. */
export function Lightbox({ route, children }: ContainerProps) {
  useKeyboardClosed(route.index ? frontOf(route)?.key : undefined);
  return route.routes?.map(({ key, routeName }, at) => (
    <Layer key={key} isFront={at === route.index} isVisible isAnimated={at > 0 && !sceneOf(routeName).lock}>
      {children[at]}
    </Layer>
  ));
}

/**
 * All of its scenes at once, later ones on top. Touches go through where a scene draws nothing. A phone's screen reader
 * would too where it draws something, so it is kept from the scenes beneath; a browser's goes by the layer itself.
 */
export function Overlay({ route, children }: ContainerProps) {
  const { bgClr } = useTheme();
  const isCovered = useAreScenesCovered() && Platform.OS !== 'web';
  return (
    <View style={[styles.overlay, bgClr.primary]}>
      {route.routes?.map(({ key }, at) => (
        <View
          key={key}
          collapsable={false}
          aria-hidden={isCovered && at === 0}
          style={[StyleSheet.absoluteFill, styles.scene]}
        >
          {children[at]}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ overlay: { flex: 1 }, scene: { pointerEvents: 'box-none' } });
