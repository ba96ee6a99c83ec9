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
