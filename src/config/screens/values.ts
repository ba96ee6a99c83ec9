export const EMPTY = '';
/** One list for all, so that a selector that has nothing to give always gives the same thing. */
export const EMPTY_ARRAY: readonly never[] = [];

/** The size of the cache until it has been measured. */
export const ZERO_BYTES = 'zero bytes';
/** Keeps letters joined where a part of a name is highlighted. */
export const _zwj = '\u200d';

export const ITEM_NAME_MAX_LENGTH = 200;

export const HAPTIC_FEEDBACK_OPTIONS = { enableVibrateFallback: false, ignoreAndroidSystemSettings: true } as const;

/** In the words of the phone's system. */
export const APP_STATE = { ACTIVE: 'active', BACKGROUND: 'background', INACTIVE: 'inactive' } as const;

/** What opened the app. */
export const APP_LAUNCH_SOURCE = {
  direct: 'Direct',
  notificationPush: 'Push Notification',
  notificationLocal: 'Local Notification',
  otherApp: 'Other App',
} as const;

/** The link into the app that asks for a rating. */
export const DEEP_LINK_CONSTANTS = { RATING: 'rating' } as const;
