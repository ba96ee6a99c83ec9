import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/components/theme/useTheme';
import type { ContainerProps } from './ContainerProps';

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
