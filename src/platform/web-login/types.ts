/** Opens the hosted sign-in page and gives the whole address it came back with, or null when the person closed it. */
export type WebLogin = (url: string, redirectUri: string) => Promise<string | null>;

/** Where the sign-in page comes back to. */
export type RedirectAddress = () => string;

/** The browser opened no window: it does so only right after a press. */
export class PopupBlockedError extends Error {
  override readonly name = 'PopupBlockedError';
}
