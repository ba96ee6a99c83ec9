import { useEffect, useRef, useState } from 'react';
import type { GestureResponderEvent, PointerEvent } from 'react-native';

/** Pulled so far, a list refreshes when it is let go. */
export const FULL_PULL = 64;
/** The hand moves this much further than what it pulls. */
const RESISTANCE = 2;
/** A mouse that has pulled so far means no click. */
const DRAG = 4;

/** A mouse that lets go over the row it took hold of would also click that row. */
function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
}

/** Pulling a list down beyond its top, with a finger or a mouse. */
export function usePull(isAtTop: () => boolean, onRefresh: (() => void) | undefined) {
  const [pulled, setPulled] = useState(0);
  const pull = useRef<{ readonly start: number; way: number }>(undefined);
  const mouse = useRef<AbortController>(undefined);
  useEffect(() => () => mouse.current?.abort(), []);

  const takeHold = (y: number) => {
    pull.current = isAtTop() ? { start: y, way: 0 } : undefined;
  };
  const move = (y: number) => {
    if (!pull.current) return;
    pull.current.way = Math.max(0, Math.min((y - pull.current.start) / RESISTANCE, FULL_PULL));
    setPulled(pull.current.way);
  };
  const giveUp = () => {
    pull.current = undefined;
    mouse.current?.abort();
    setPulled(0);
  };
  const letGo = () => {
    if (pull.current?.way === FULL_PULL) onRefresh?.();
    giveUp();
  };

  /** The mouse is followed on the window, as it may leave the list while it pulls. */
  const followMouse = ({ nativeEvent: { pointerType, button, pageY }, target, currentTarget }: PointerEvent) => {
    const isOnScrollbar = target === currentTarget;
    if (pointerType !== 'mouse' || button !== 0 || isOnScrollbar || !isAtTop()) return;
    mouse.current?.abort();
    mouse.current = new AbortController();
    const { signal } = mouse.current;
    takeHold(pageY);
    const release = () => {
      if ((pull.current?.way ?? 0) > DRAG) swallowClick();
      letGo();
    };
    window.addEventListener('pointermove', (event) => move(event.pageY), { signal });
    window.addEventListener('pointerup', release, { signal });
    window.addEventListener('pointercancel', giveUp, { signal });
  };

  const heightOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches[0]?.pageY ?? 0;
  return {
    pulled,
    handlers: onRefresh && {
      onPointerDown: followMouse,
      onTouchStart: (event: GestureResponderEvent) => takeHold(heightOf(event)),
      onTouchMove: (event: GestureResponderEvent) => move(heightOf(event)),
      onTouchEnd: letGo,
      onTouchCancel: giveUp,
    },
  };
}
