import { createContext, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsInScene } from './layers';

type Layers = ReadonlyMap<string, ReactNode>;

const SetLayers = createContext<((change: (layers: Layers) => Layers) => void) | undefined>(undefined);

/**
 * Draws the layers of a scene beside all else that is in it. A phone's screen reader goes on beneath a layer, unless that is
 * hidden from it, and hides with a view all that the view holds.
 */
export function SceneLayers({ children }: { readonly children: ReactNode }) {
  const [layers, setLayers] = useState<Layers>(() => new Map());
  return (
    <>
      <View collapsable={false} aria-hidden={layers.size > 0} style={styles.scene}>
        <SetLayers value={setLayers}>{children}</SetLayers>
      </View>
      {[...layers].map(([id, layer], at) => (
        <View
          key={id}
          collapsable={false}
          aria-hidden={at < layers.size - 1}
          style={[StyleSheet.absoluteFill, styles.layer]}
        >
          {layer}
        </View>
      ))}
    </>
  );
}

/** Hands a layer to its scene. Returns it where there is none, as over all scenes and on another layer. */
export function useSceneLayer(layer: ReactNode): ReactNode {
  const ofScene = use(SetLayers);
  const setLayers = useIsInScene() ? ofScene : undefined;
  const id = useId();
  useLayoutEffect(() => setLayers?.((layers) => new Map(layers).set(id, layer)), [setLayers, id, layer]);
  useLayoutEffect(
    () => () => setLayers?.((layers) => new Map([...layers].filter(([other]) => other !== id))),
    [setLayers, id],
  );
  return setLayers ? null : layer;
}

const styles = StyleSheet.create({
  scene: { flex: 1, pointerEvents: 'box-none' },
  layer: { pointerEvents: 'box-none' },
});
