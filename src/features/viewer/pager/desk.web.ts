/*
 * Attaches the browser's own listeners for keys, wheel and clicks when a component mounts, and
 * removes them when it goes. Keys are heard on the window, the rest on the element of the surface.
 * Key and wheel handlers are effect events, so they see the latest render without being attached
 * again.
 */
import { useEffect, useEffectEvent } from 'react';
import type * as Desk from './desk';
import { SLOP } from './zoom';

/** A turn of the wheel by so many pixels doubles the size. A pinch on a touchpad comes in far smaller steps. */
const DOUBLING = { wheel: 300, pinch: 70 };

/**
 * Shortcuts with a modifier stay with the browser, and a text field, a slider or a modal dialog
 * keeps the keys pressed inside it.
 */
const isTaken = ({ target, ctrlKey, metaKey, altKey, defaultPrevented }: KeyboardEvent) =>
  ctrlKey ||
  metaKey ||
  altKey ||
  defaultPrevented ||
  (target instanceof Element && !!target.closest('input, textarea, [role="slider"], [aria-modal]'));

export const useKeys: typeof Desk.useKeys = (keys) => {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (keys && !isTaken(event)) keys[event.key]?.();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent) => onKeyDown(event);
    addEventListener('keydown', listener);
    return () => removeEventListener('keydown', listener);
  }, []);
};

export const useWheel: typeof Desk.useWheel = (surface, onZoom) => {
  const onWheel = useEffectEvent((event: WheelEvent) => {
    // Or a pinch would zoom the whole page.
    event.preventDefault();
    // Scrolling up by 300 pixels gives 2 ** 1, and down by 300 a half. Browsers report a pinch on
    // a touchpad as a wheel event with ctrlKey set, so there 70 is enough.
    onZoom(2 ** (-event.deltaY / DOUBLING[event.ctrlKey ? 'pinch' : 'wheel']), { x: event.pageX, y: event.pageY });
  });
  useEffect(() => {
    const element = surface.current as unknown as HTMLElement;
    const listener = (event: WheelEvent) => onWheel(event);
    // In a passive listener preventDefault would have no effect.
    element.addEventListener('wheel', listener, { passive: false });
    return () => element.removeEventListener('wheel', listener);
  }, [surface]);
};

export const useDragWithoutClick: typeof Desk.useDragWithoutClick = (surface) => {
  useEffect(() => {
    const element = surface.current as unknown as HTMLElement;
    let startX: number | undefined;
    const onDown = ({ pageX }: MouseEvent) => {
      startX = pageX;
    };
    const onClick = (event: MouseEvent) => {
      // A key presses a button with a click that counts 0.
      if (event.detail > 0 && Math.abs(event.pageX - (startX ?? event.pageX)) > SLOP) event.stopPropagation();
    };
    element.addEventListener('mousedown', onDown, true);
    // Capturing stops the click before it gets to a button inside the surface.
    element.addEventListener('click', onClick, true);
    return () => {
      element.removeEventListener('mousedown', onDown, true);
      element.removeEventListener('click', onClick, true);
    };
  }, [surface]);
};
