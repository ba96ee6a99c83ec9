// The browser's back button stands in for the phone's. A press takes one entry off the page's history, so the page keeps
// a row of spare ones. Browsers skip entries that a page adds by itself: the row is filled up on each tap and key.

const SPARE_ENTRIES = 12;

let listeners: readonly (() => void)[] = [];
let position = 0;

const positionOf = (state: { spare?: number } | null) => state?.spare ?? 0;

function fillUp() {
  while (position < SPARE_ENTRIES) {
    position += 1;
    history.pushState({ spare: position }, '');
  }
}

function onMove({ state }: PopStateEvent) {
  const isBack = positionOf(state) < position;
  position = positionOf(state);
  if (isBack) listeners.at(-1)?.();
}

/** May be called again: a page keeps a listener once. */
function listenToBrowser() {
  position = positionOf(history.state);
  addEventListener('pointerup', fillUp, true);
  addEventListener('keyup', fillUp, true);
  addEventListener('popstate', onMove);
}

/** Calls the listener on each press of the back button. Of several, only the one that came last is asked. */
export function onHardwareBack(listener: () => void): () => void {
  listenToBrowser();
  listeners = [...listeners, listener];
  return () => {
    listeners = listeners.filter((other) => other !== listener);
  };
}
