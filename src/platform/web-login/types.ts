/** Opens the hosted sign-in page and gives the whole address it came back with, or null when the person closed it. */
export type WebLogin = (url: string, redirectUri: string) => Promise<string | null>;

/** Where the sign-in page comes back to. */
export type RedirectAddress = () => string;

/** The browser opened no window: it does so only right after a press. */
export class PopupBlockedError extends Error {
  override readonly name = 'PopupBlockedError';
}

/** How a page of authorization has ended: at its redirect link, closed by the person, or in any other way. */
export type AuthResult = { readonly type: 'success'; readonly url: string } | { readonly type: 'cancel' | 'other' };

/** Shows another company's page until it leads to the redirect link. It fails where no browser can show it. */
export type OpenAuth = (url: string, redirectUri: string) => Promise<AuthResult>;

/** The link by which such a page comes back, given the one that a phone would be called by. */
export type RedirectLink = (onPhone: string) => string;
