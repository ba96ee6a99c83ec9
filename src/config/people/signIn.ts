import { buildConfig } from '../build';

/** The id of the session while nobody is signed in. */
export const LOGGED_OUT = 'LOGGED_OUT';

export const { AUTH0_DOMAIN, AUTH0_CLIENT_ID, AUTH0_AUDIENCE } = buildConfig;
/** Offline access is what yields a refresh token. */
export const AUTH0_SCOPE = 'openid offline_access';
/** The path under which the request for a new password is tracked. */
export const AUTH0_PATH = 'auth0UniversalLogin';
/** What the sign-in page answers when it was closed. */
export const AUTH0_MSGS = { a0SessionUserCancelled: 'a0.session.user_cancelled' } as const;
