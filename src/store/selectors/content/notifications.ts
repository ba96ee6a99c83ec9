import type { RootState } from '../../state';
import type { Breadcrumb } from '../../state/content/notifications';
import { getCurrentDeviceID } from '../box/devices';
import { path } from '../path';

export const getOneSignalUserId = path('onesignal', 'userId');
export const getOneSignalPushToken = path('onesignal', 'pushToken');
export const getClientGuid = path('onesignal', 'clientDetails', 'clientGuid');
export const getClientId = path('onesignal', 'clientDetails', 'clientId');
export const getOneSignalSavedNotification = path('onesignal', 'savedNotification');

// The person who asks for access to the box, not the signed-in one.
export const getOneSignalNotificationRequestorId = path('onesignal', 'notification', 'requestorId');
export const getOneSignalNotificationApproveId = path('onesignal', 'notification', 'approveId');
export const getOneSignalNotificationDeviceId = path('onesignal', 'notification', 'deviceId');
export const getNotificationUser = path('onesignal', 'userAccessRequestInfo');
export const getNotificationEmail = path('onesignal', 'userAccessRequestInfo', 'email');
export const getNotificationPictureUrl = path('onesignal', 'userAccessRequestInfo', 'picture');
export const getNotificationFirstName = path('onesignal', 'userAccessRequestInfo', 'user_metadata', 'first_name');
export const getNotificationLastName = path('onesignal', 'userAccessRequestInfo', 'user_metadata', 'last_name');
export const getUserProfilePicture = path(
  'onesignal',
  'userAccessRequestInfo',
  'user_metadata',
  'profile_picture_data',
);
export const getApprovalRequestStarted = path('userApproval', 'approveUserRequestStarted');
export const getRejectRequestStarted = path('userApproval', 'rejectUserRequestStarted');

/** Those that the phone keeps; `getUINotifications` are the short messages on show. */
export const getNotifications = path('notifications', 'list');
export const getNotificationList = getNotifications;
/** The dots of every box. */
export const getBreadcrumbs = path('notifications', 'breadcrumbs');

const noBreadcrumbs: { readonly [B in Breadcrumb]?: B } = {};
export const getCurrentDeviceBreadCrumbsSelector = (state: RootState) =>
  getBreadcrumbs(state)?.[getCurrentDeviceID(state)] || noBreadcrumbs;

type DetailedView = RootState['notificationsCenter']['notificationDetailedView'];

/** Of the item that a tapped notification is about. */
const detail = <Key extends keyof DetailedView>(key: Key) =>
  path('notificationsCenter', 'notificationDetailedView', key);

export const getNotificationDetailedViewDeviceID = detail('deviceId');
export const getNotificationDetailedViewFileGroupID = detail('fileGroupID');
export const getNotificationDetailedViewFileID = detail('fileIDInFileGroup');
export const getNotificationDetailedViewIsAlbum = detail('isAlbum');
export const getNotificationDetailedViewIsPost = detail('isPost');
export const getNotificationDetailedViewItemData = detail('itemData');
export const getNotificationDetailedViewItemMediaType = detail('mediaType');
export const getNotificationDetailedViewIsErrored = detail('isErrored');
