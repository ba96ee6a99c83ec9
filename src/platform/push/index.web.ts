import type { PushSubscription } from '../../../simulator/phones/record';
import { onPhoneEvent, readPhone, writePhone } from '../simulatedPhone';
import type { Push } from './types';

const change = (changes: PushSubscription) => writePhone('push', { ...readPhone('push'), ...changes });

/** The simulator plays the push service. */
export const push: Push = {
  initialize: (appId) => change({ appId }),
  setOptedIn: (isOptedIn) => change({ isOptedIn }),
  login: (externalId) => change({ externalId }),
  logout: () => change({ externalId: undefined }),
  requestPermission: async () => true,
  getIds: async () => ({ userId: readPhone('push')?.id, pushToken: readPhone('push')?.token }),
  getBadgeNumber: async () => readPhone('badgeNumber') ?? 0,
  clearNotifications: () => writePhone('badgeNumber', 0),
  on: (name, listener) => onPhoneEvent(name, (notification) => listener({ notification })),
};
