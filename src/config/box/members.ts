import { names } from '../names';

/** How far the signed-in person is with joining a box. */
export const DEVICE_ATTACHMENT_STATES = names('APPROVED', 'PENDING_APPROVAL');

/** What became of another person's wish to join. */
export const USER_ATTACHMENT_STATES = names('APPROVED', 'DENIED', 'PENDING_APPROVAL');

/** Stands on the attachment screen for a box that the cloud cannot reach. */
export const OFFLINE = 'OFFLINE';

/** The phases of a switch to another box. */
export const SWITCH_DEVICE = { DONE: 0, SPINNER: 1, DIALOG: 2 } as const;
