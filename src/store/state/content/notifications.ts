import type { UserRecord } from '../app/users';
import type { ItemRecord } from './records';

/** What a push is about. Which fields it has depends on its event. */
export interface PushData {
  readonly eventType?: string;
  readonly deviceId?: string;
  readonly deviceName?: string;
  /** The item that somebody shared, commented or liked. */
  readonly fileGroupId?: string;
  readonly fileId?: string;
  readonly parentId?: string;
  readonly mimeType?: string;
  readonly isPost?: boolean;
  readonly isAlbum?: boolean;
  /** How to reach the item when it is on another box. */
  readonly network?: { readonly proxyUrl?: string };
  /** Who asks for access to the box, and the id of that request. */
  readonly requestorId?: string;
  readonly userRequestGuid?: string;
  /** Where the owner of an item answers somebody who asks for access to it. */
  readonly accessPushLink?: string;
  readonly body?: string;
}

export interface PushPayload {
  readonly additionalData?: PushData;
  readonly notificationID?: string;
  readonly title?: string;
  readonly body?: string;
}

export interface PushNotification {
  readonly payload?: PushPayload;
  /** The app was in front when the phone showed it. */
  readonly isAppInFocus?: boolean;
}

export interface OnesignalState {
  readonly userId?: string;
  readonly pushToken?: string;
  /** This phone as the client service knows it. */
  readonly clientDetails?: { readonly clientGuid?: string; readonly clientId?: string };
  /** Somebody asks for access to the box. */
  readonly notification?: { readonly requestorId?: string; readonly approveId?: string; readonly eventType?: string };
  readonly userAccessRequestInfo?: Partial<UserRecord>;
  /** Tapped while the passcode was being asked for. */
  readonly savedNotification?: PushNotification;
}

export const onesignal: OnesignalState = {};

/** A notification as the phone keeps it for a person. */
export interface StoredNotification {
  readonly type?: string;
  readonly payload: PushPayload;
  readonly userId: string;
  readonly read?: boolean;
}

/** What a dot can point to. */
export type Breadcrumb = 'USB' | 'activity' | 'apps' | 'firmware' | 'storageAvailable' | 'users';

export interface NotificationsState {
  readonly list: readonly StoredNotification[];
  /** The dots of each box, each under its own name. */
  readonly breadcrumbs: Readonly<Record<string, { readonly [B in Breadcrumb]?: B } | undefined>>;
}

export const notifications: NotificationsState = { list: [], breadcrumbs: {} };

export interface NotificationsCenterState {
  /** The item that a tapped notification is about. */
  readonly notificationDetailedView: {
    readonly deviceId?: string;
    readonly fileGroupID?: string | null;
    readonly fileIDInFileGroup?: string | null;
    readonly mediaType?: 'image' | 'video' | 'post' | 'album' | '' | null;
    readonly isPost?: boolean;
    readonly isAlbum?: boolean;
    readonly isErrored?: boolean;
    readonly itemData?: ItemRecord | null;
  };
}

export const notificationsCenter: NotificationsCenterState = {
  notificationDetailedView: {
    deviceId: '',
    fileGroupID: null,
    fileIDInFileGroup: null,
    mediaType: '',
    isPost: false,
    isAlbum: false,
    isErrored: false,
    itemData: null,
  },
};
