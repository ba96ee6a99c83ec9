import { type RefObject, useEffect, useState } from 'react';
import type { View } from 'react-native';
import { isBrowserInFront } from './escapeKey.web';
import { frontLayer } from './layers';

let traps: readonly HTMLElement[] = [];

/** Where each trap took the keyboard from. An alert that a sheet raises inherits the place, as the sheet is gone by then. */
const openers = new WeakMap<Element, HTMLElement | undefined>();

function currentOpener() {
  const focused = (document.activeElement ?? undefined) as HTMLElement | undefined;
  const menu = traps.find((trap) => trap.contains(focused ?? null) && trap.querySelector('[role="menu"]'));
  return menu ? openers.get(menu) : focused;
}

const stopsIn = (trap: HTMLElement) =>
  [...trap.querySelectorAll<HTMLElement>('button, input, textarea, a[href], [tabindex]')].filter(
    (stop) => stop.tabIndex >= 0 && !stop.matches(':disabled'),
  );

/** Arrows move through a menu; everywhere else they scroll, or move the caret. */
function stepOf({ key, shiftKey }: KeyboardEvent, trap: HTMLElement) {
  if (key === 'Tab') return shiftKey ? -1 : 1;
  if (!trap.querySelector('[role="menu"]')) return 0;
  return { ArrowUp: -1, ArrowDown: 1 }[key] ?? 0;
}

/** Keeps the keyboard within the view of a layer, and afterwards gives it back to where it was. */
export function useKeyboardTrap(view: RefObject<View | null>, layer: number): void {
  // Read while drawing: by the time of the effect a field inside may have taken the focus.
  const [opener] = useState(currentOpener);

  useEffect(() => {
    const trap = view.current as unknown as HTMLElement;
    const isInFront = () => frontLayer()?.id === layer;
    function onKeyDown(event: KeyboardEvent) {
      if (!isInFront() || event.isComposing || isBrowserInFront()) return;
      const step = stepOf(event, trap);
      if (!step) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      const stops = stopsIn(trap);
      const at = stops.indexOf(document.activeElement as HTMLElement);
      stops.at(at < 0 ? Math.min(step, 0) : (at + step) % stops.length)?.focus();
    }

    traps = [...traps, trap];
    openers.set(trap, opener);
    trap.tabIndex = -1;
    trap.style.outline = 'none';
    if (isInFront() && !trap.contains(document.activeElement)) trap.focus({ preventScroll: true });
    // On the way down, because a text field lets no key rise.
    document.addEventListener('keydown', onKeyDown, true);
    return () => {
      document.removeEventListener('keydown', onKeyDown, true);
      traps = traps.filter((each) => each !== trap);
      if (document.activeElement === document.body) opener?.focus({ preventScroll: true });
    };
  }, [view, layer, opener]);
}
