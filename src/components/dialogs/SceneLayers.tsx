import { createContext, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isScreenRead } from '@/platform/appearance';
import { useIsInScene } from './layers';

type Layers = ReadonlyMap<string, ReactNode>;

const SetLayers = createContext<((change: (layers: Layers) => Layers) => void) | undefined>(undefined);

/**
 * Draws the layers of a scene beside all else that is in it, for a phone that is read out. Its screen reader goes on beneath
 * a layer, unless that is hidden from it, and hides with a view all that the view holds.
 *
 * A layer is drawn a moment after its host. So what holds the text of a field lies on the layer too: otherwise the phone is
 * given the earlier text with each letter, and loses the place of the caret.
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

/** Hands a layer to its scene. Returns it where nobody has the screen read, over all scenes, and on another layer. */
export function useSceneLayer(layer: ReactNode): ReactNode {
  const ofScene = use(SetLayers);
  const [isRead] = useState(isScreenRead);
  const setLayers = useIsInScene() && isRead ? ofScene : undefined;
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
