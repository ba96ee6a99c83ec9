import { names } from '../names';

/** Unless forced, the passcode is not asked for more often, in milliseconds. */
export const PASS_CODE_PUSH_THROTTLE = 900_000;

export const TOUCH_ID_ERRORS = names('AUTHENTICATION_FAILED', 'LOCKED_OUT', 'SENSOR_FAILED', 'UNKNOWN');
