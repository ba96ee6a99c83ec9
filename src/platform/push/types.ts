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
  readonly notificationID?: string;
  readonly title?: string;
  readonly body?: string;
  readonly additionalData?: PushData;
  /** Only one that the phone has raised itself has this. */
  readonly custom?: unknown;
}

/** One without a `payload` is its own. */
export interface PushNotification extends PushPayload {
  readonly payload?: PushPayload;
  /** The app was in front when the notification was shown. */
  readonly isAppInFocus?: boolean;
}

/** A notification arrives while the app is in front, or one is tapped. */
type PushEventName = 'foregroundWillDisplay' | 'click';

export interface PushEvent {
  readonly notification: PushNotification;
}

/** A push as iOS keeps it: its data, its id and its texts. */
export interface RawPush {
  readonly custom?: { readonly a?: PushData; readonly i?: string };
  readonly aps?: { readonly alert?: string | { readonly title?: string; readonly body?: string } };
}

/** One that the app has raised itself has no `userInfo`. */
export interface DeliveredNotification {
  readonly userInfo?: RawPush;
}

export interface Push {
  /** Comes before any other call. A second time it does nothing. */
  initialize(appId: string): void;
  setOptedIn(isOptedIn: boolean): void;
  /** Names the person to the service. */
  login(externalId: string): void;
  logout(): void;
  /** Whoever has refused before is not asked again. At best the service offers them the phone's settings. */
  requestPermission(offersSettings: boolean): Promise<boolean>;
  /** The subscription's id and its token, as far as the service has given them. */
  getIds(): Promise<{ readonly userId?: string; readonly pushToken?: string }>;
  /** The number on the app's icon. */
  getBadgeNumber(): Promise<number>;
  setBadgeNumber(count: number): Promise<void>;
  /** Those that iOS still shows. */
  getDelivered(): Promise<readonly DeliveredNotification[]>;
  /** Empties the tray. */
  clearNotifications(): void;
  /** Until the returned function is called. */
  on(name: PushEventName, listener: (event: PushEvent) => void): () => void;
}
