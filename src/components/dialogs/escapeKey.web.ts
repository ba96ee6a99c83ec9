/** A dialog of the browser's own, such as the picker of contacts, lies above everything that the app draws. */
export const isBrowserInFront = () => !!document.querySelector('dialog[open]');

/** Takes the presses that are meant for the listener from everybody else, until the returned function is called. */
export function onEscapeKey(isMine: () => boolean, press: () => void): () => void {
  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Escape' || event.isComposing || isBrowserInFront() || !isMine()) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    press();
  }
  // On the way down, because a text field lets no key rise.
  document.addEventListener('keydown', onKeyDown, true);
  return () => document.removeEventListener('keydown', onKeyDown, true);
}
