export interface PushPayload {
  readonly notificationID?: string;
  readonly title?: string;
  readonly body?: string;
  /** Its `eventType` says what the other fields mean. */
  readonly additionalData?: Readonly<Record<string, unknown>>;
}

/** One without a `payload` is its own. */
export interface PushNotification extends PushPayload {
  readonly payload?: PushPayload;
  /** The app was in front when the notification was shown. */
  readonly isAppInFocus?: boolean;
}

/** A notification arrives while the app is in front, or one is tapped. */
export type PushEventName = 'foregroundWillDisplay' | 'click';

export interface PushEvent {
  readonly notification: PushNotification;
}

export interface Push {
  /** Comes before any other call. A second time it does nothing. */
  initialize(appId: string): void;
  setOptedIn(isOptedIn: boolean): void;
  /** Names the person to the service. */
  login(externalId: string): void;
  logout(): void;
  /** Where it was refused before, the phone offers its settings. */
  requestPermission(): Promise<boolean>;
  /** The subscription's id and its token, as far as the service has given them. */
  getIds(): Promise<{ readonly userId?: string; readonly pushToken?: string }>;
  /** The number on the app's icon. */
  getBadgeNumber(): Promise<number>;
  clearNotifications(): void;
  /** Until the returned function is called. */
  on(name: PushEventName, listener: (event: PushEvent) => void): () => void;
}
