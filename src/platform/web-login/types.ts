/** Opens the hosted sign-in page and gives the whole address it came back with, or null when the person closed it. */
export type WebLogin = (url: string, redirectUri: string) => Promise<string | null>;

/** Where the sign-in page comes back to. */
export type RedirectAddress = () => string;
