import { type CSSProperties, type RefObject, useLayoutEffect, useRef } from 'react';
import { Surrounding } from '@/components/dialogs/layers';
import { reducesMotion } from '@/platform/appearance';
import type { LayerProps } from './Layer';

const ENTRANCE = [
  { opacity: 0, transform: 'translateY(8px)' },
  { opacity: 1, transform: 'none' },
];
const TIMING = { duration: 140, easing: 'ease-out' };

/** One of several views that fill the same place. A layer that is not seen stays as it was. */
export function Layer(props: LayerProps) {
  const { children, isFront, isVisible = isFront, isAnimated = false, staysUntilCovered } = props;
  const element = useRef<HTMLDivElement>(null);
  useFocusHandover(element, isFront);
  useLayoutEffect(() => {
    if (isAnimated && !reducesMotion()) element.current?.animate?.(ENTRANCE, TIMING);
  }, [isAnimated]);

  // Hidden layers keep their size, so that their lists need not be laid out again when they return.
  return (
    <div
      ref={element}
      tabIndex={-1}
      inert={!isFront}
      aria-hidden={!isFront}
      style={isVisible ? layerStyle : staysUntilCovered ? coveredStyle : hiddenStyle}
    >
      <Surrounding isCovered={!isFront}>{children}</Surrounding>
    </div>
  );
}

/** Nothing in a layer that is not in front can have the keyboard. */
const isReachable = (element: Element | null) =>
  !!element?.isConnected && element !== document.body && !element.closest('[inert]');

/** The keyboard's place moves into the layer that comes to the front, and back to where it was in one that returns. */
function useFocusHandover(element: RefObject<HTMLElement | null>, isFront: boolean) {
  const lastFocused = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const layer = element.current;
    if (!isFront || !layer) return undefined;
    const target = isReachable(lastFocused.current) ? lastFocused.current : layer;
    if (!isReachable(document.activeElement)) target?.focus({ preventScroll: true });
    return () => {
      const { activeElement } = document;
      lastFocused.current =
        activeElement instanceof HTMLElement && layer.contains(activeElement) ? activeElement : null;
    };
  }, [element, isFront]);
}

const layerStyle: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
};

const hiddenStyle: CSSProperties = { ...layerStyle, visibility: 'hidden' };
const coveredStyle: CSSProperties = { ...hiddenStyle, transition: `visibility 0s ${TIMING.duration}ms` };
