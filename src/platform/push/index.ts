import type { Push } from './types';

const nothing = () => {};

/** The phone's build has no push service yet: without ids it is never registered for notifications. */
export const push: Push = {
  initialize: nothing,
  setOptedIn: nothing,
  login: nothing,
  logout: nothing,
  requestPermission: async () => false,
  getIds: async () => ({}),
  getBadgeNumber: async () => 0,
  clearNotifications: nothing,
  on: () => nothing,
};
