import { fireEvent } from '@testing-library/react';

/** Pulls the page that an element stands on down, and lets it go. */
export function pull(element: Element) {
  const at = (pageY: number) => ({ touches: [{ identifier: 0, pageY }], changedTouches: [{ identifier: 0, pageY }] });
  fireEvent.touchStart(element, at(0));
  fireEvent.touchMove(element, at(300));
  fireEvent.touchEnd(element, { ...at(300), touches: [] });
}
