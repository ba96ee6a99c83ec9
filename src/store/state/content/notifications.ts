import type { PushData, PushNotification, PushPayload } from '@/platform/push/types';
import type { UserRecord } from '../app/users';
import type { ItemRecord } from './records';

export type { PushData, PushNotification, PushPayload };

export interface OnesignalState {
  readonly userId?: string;
  readonly pushToken?: string;
  /** This phone as the client service knows it. */
  readonly clientDetails?: { readonly clientGuid?: string; readonly clientId?: string };
  /** Somebody asks for access to a box. */
  readonly notification?: {
    readonly deviceId?: string;
    readonly requestorId?: string;
    readonly approveId?: string;
    readonly eventType?: string;
  };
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
export type Breadcrumb = 'USB' | 'about' | 'activity' | 'apps' | 'firmware' | 'storageAvailable' | 'users';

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
