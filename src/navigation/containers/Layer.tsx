import { type ReactNode, useEffect, useRef } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { Surrounding } from '@/components/dialogs/layers';
import { leadReader } from '@/platform/appearance';

export interface LayerProps {
  readonly children: ReactNode;
  /** Takes touches and is read out. Only one layer of a container is in front. */
  readonly isFront: boolean;
  /** A layer behind the one in front may still be seen around it. */
  readonly isVisible?: boolean;
  /** The layer comes up over the others. In a browser it does so with a short movement; phones bring their own. */
  readonly isAnimated?: boolean;
  /** In a browser the layer is seen until the one that comes in above it has covered it. */
  readonly staysUntilCovered?: boolean;
}

/** On Android, keys go from control to control also beneath what lies in front, such as the lock, and press them by this event. */
const BEHIND = { onClickCapture: (event: GestureResponderEvent) => event.stopPropagation() };

/**
 * One of several views that fill the same place. A layer that is not seen stays as it was.
 *
 * A phone builds no view that only lays out. One that is also hidden now and then must not be `collapsable`, or with each
 * change all that it holds would leave the window and come back, its pictures, documents and text fields begun anew.
 */
export function Layer({ children, isFront, isVisible = isFront, isAnimated = false }: LayerProps) {
  const view = useRef<View>(null);
  const hasComeUp = isFront && isAnimated;
  // To the scenes of a stack an iPhone leads its screen reader by itself.
  useEffect(() => (hasComeUp ? leadReader(view.current) : undefined), [hasComeUp]);
  return (
    <View
      ref={view}
      collapsable={false}
      style={[StyleSheet.absoluteFill, !isFront && styles.behind, !isVisible && styles.hidden]}
      aria-hidden={!isFront}
      {...(!isFront && BEHIND)}
    >
      <Surrounding isCovered={!isFront}>{children}</Surrounding>
    </View>
  );
}

const styles = StyleSheet.create({ behind: { pointerEvents: 'none' }, hidden: { display: 'none' } });
