import { on, record, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { getDevices } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import * as initial from '@/store/state/content/notifications';
import { SETTINGS } from '@/store/types/app/settings';
import { USER_APPROVAL } from '@/store/types/box/devices';
import { NOTIFICATIONS, ONESIGNAL } from '@/store/types/content/notifications';
import { notificationDetailedView } from './detail/state';
import { parsingPayload, removeBreadcrumbs } from './dots/dots';

const onesignal = reducer(
  initial.onesignal,
  on(ONESIGNAL.ON_IDS_AVAILABLE, (state, { payload: { userId, pushToken } }) => ({
    ...state,
    userId,
    pushToken,
    // The cloud has bound the subscription of before, so the phone is registered anew.
    clientDetails: userId && userId !== state.userId ? undefined : state.clientDetails,
  })),
  on(
    succeeded<initial.OnesignalState['clientDetails']>({
      activity: [ONESIGNAL.ON_IDS_AVAILABLE, ONESIGNAL.ON_REGISTER_USER_ID],
    }),
    (state, { payload }) => ({ ...state, clientDetails: payload }),
  ),
  on(ONESIGNAL.ON_USER_ACCESS_REQUEST, (state, { payload }) => ({ ...state, notification: payload })),
  on(
    succeeded<readonly UserRecord[] | undefined>({ activity: ONESIGNAL.ON_USER_ACCESS_REQUEST_FETCH_USER }),
    (state, { payload }) => ({ ...state, userAccessRequestInfo: payload?.[0] }),
  ),
  on(USER_APPROVAL.CLEAR_USER_ACCESS_REQUEST_INFO, (state) => ({
    ...state,
    userAccessRequestInfo: {},
    notification: {},
  })),
  on(ONESIGNAL.ON_SAVE_NOTIFICATION, (state, { payload }) => ({ ...state, savedNotification: payload ?? {} })),
);

const notifications = reducer(
  initial.notifications,
  on(NOTIFICATIONS.LISTED, ({ breadcrumbs }, { payload: list = [], meta }, before) => {
    /** The flag tells of the selected box, and the notification may be about another. */
    const isOwnerOf = (id: string) => {
      const box = getDevices(before).find(({ deviceId }) => deviceId === id);
      return box ? !!box.ownerAccess : !!meta?.isOwner;
    };
    return { list, breadcrumbs: parsingPayload(list, breadcrumbs, isOwnerOf) };
  }),
  on(SETTINGS.REMOVE_BREADCRUMBS, (state, { payload }) => ({
    ...state,
    breadcrumbs: removeBreadcrumbs(state.breadcrumbs, payload),
  })),
);

export const notificationSlices = {
  onesignal,
  notifications,
  notificationsCenter: record<initial.NotificationsCenterState>({ notificationDetailedView }),
};
