import { buildConfig } from '../build';
import { names } from '../names';

/** The id of the session while nobody is signed in. */
export const LOGGED_OUT = 'LOGGED_OUT';

export const { AUTH0_DOMAIN, AUTH0_CLIENT_ID, AUTH0_AUDIENCE } = buildConfig;
/** Offline access is what yields a refresh token. */
export const AUTH0_SCOPE = 'openid offline_access';
/** The path under which the request for a new password is tracked. */
export const AUTH0_PATH = 'auth0UniversalLogin';
/** What the sign-in page answers when it was closed. */
export const AUTH0_MSGS = { a0SessionUserCancelled: 'a0.session.user_cancelled' } as const;

/** Unless forced, the passcode is not asked for more often, in milliseconds. */
export const PASS_CODE_PUSH_THROTTLE = 900_000;

export const TOUCH_ID_ERRORS = names('AUTHENTICATION_FAILED', 'LOCKED_OUT', 'SENSOR_FAILED', 'UNKNOWN');

/** How far the signed-in person is with joining a box. */
export const DEVICE_ATTACHMENT_STATES = names('APPROVED', 'PENDING_APPROVAL');

/** What became of another person's wish to join. */
export const USER_ATTACHMENT_STATES = names('APPROVED', 'DENIED', 'PENDING_APPROVAL');

/** Stands on the attachment screen for a box that the cloud cannot reach. */
export const OFFLINE = 'OFFLINE';

/** The phases of a switch to another box. */
export const SWITCH_DEVICE = { DONE: 0, SPINNER: 1, DIALOG: 2 } as const;
