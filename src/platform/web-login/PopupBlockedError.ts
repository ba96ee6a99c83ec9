/** The browser opened no window: it does so only right after a press. */
export class PopupBlockedError extends Error {
  override readonly name = 'PopupBlockedError';
}
