// The phone's own side: what a browser lacks, and its stand-ins take from the simulator.
// The app imports the types of this file, so the file itself imports nothing.

export const networkTypes = ['wifi', 'cellular', 'none'] as const;

export const callStates = ['idle', 'ringing', 'taken'] as const;

export const sensors = ['none', 'finger', 'face'] as const;

/** With "none" a scan goes on waiting. */
export const scans = [
  'none',
  'SUCCESS',
  'AUTHENTICATION_FAILED',
  'SENSOR_FAILED',
  'LOCKED_OUT',
  'UNKNOWN',
  'OTHER',
] as const;

/** What the push service knows of a phone. It gives the id and the token; the app sets the rest. */
export interface PushSubscription {
  readonly id?: string;
  readonly token?: string;
  readonly appId?: string;
  readonly isOptedIn?: boolean;
  readonly externalId?: string;
}

export interface Notification {
  readonly notificationID: string;
  readonly title: string;
  readonly body: string;
  readonly additionalData: Readonly<Record<string, unknown>>;
  /** Of one that is tapped: it came while the app was in front. */
  readonly isAppInFocus?: boolean;
}

export interface Network {
  /** One of `networkTypes`, or another kind that a phone names. */
  readonly type: string;
  /** The name of a Wi-Fi network. */
  readonly name?: string;
  readonly ipAddress?: string;
  /** The generation of a cellular network. */
  readonly effectiveType?: string;
}

export const TELEVISION = { id: 'living-room', name: 'Living room TV', model: 'Simulated TV' } as const;

export interface CastMedia {
  readonly mediaUrl: string;
  readonly title: string;
  readonly imageUrl: string;
  /** In seconds. */
  readonly playPosition: number;
}

export type CastCommand =
  | { readonly name: 'connect' | 'play' | 'pause' | 'stop' }
  | { readonly name: 'disconnect'; readonly stopsPlayback: boolean }
  | { readonly name: 'load'; readonly media: CastMedia };

export interface CastEvent {
  readonly name:
    | `Session${'Starting' | 'Started' | 'StartFailed' | 'Ended'}`
    | `Media${'PlaybackStarted' | 'PlaybackEnded' | 'ProgressUpdated' | 'StatusUpdated'}`;
  /** A position in seconds, or the state of the television's player. */
  readonly value?: number | { readonly playerState: number; readonly hasFailed?: boolean };
}

export const adapterStates = ['on', 'off', 'turning_on', 'turning_off', 'unauthorized', 'unsupported'] as const;

export const radioOperations = [
  'checkState',
  'scan',
  'stopScan',
  'connect',
  'disconnect',
  'isConnected',
  'retrieveServices',
  'requestMTU',
  'read',
  'write',
  'startNotification',
] as const;

/** What the app asks of the phone's Bluetooth. Each operation has the fields that it needs. */
export interface RadioRequest {
  readonly operation: (typeof radioOperations)[number];
  readonly services?: readonly string[];
  /** Of the peripheral. */
  readonly id?: string;
  readonly size?: number;
  readonly service?: string;
  readonly characteristic?: string;
  readonly value?: readonly number[];
}

export type RadioEvent =
  | { readonly name: 'state'; readonly state: string }
  | { readonly name: 'discover'; readonly peripheral: { id: string; name: string; rssi: number } }
  | { readonly name: 'scanStopped' }
  | { readonly name: 'value'; readonly id: string; readonly characteristic: string; readonly value: readonly number[] }
  | { readonly name: 'disconnect'; readonly id: string };

export const permissionNames = [
  'photo',
  'camera',
  'contacts',
  'media_location',
  'notification',
  'location',
  'bluetooth_connect',
  'bluetooth_scan',
] as const;
export const permissionStatuses = ['undetermined', 'authorized', 'denied', 'restricted'] as const;

type ByPermission<Value = (typeof permissionStatuses)[number]> = {
  readonly [Name in (typeof permissionNames)[number]]?: Value;
};

/** What is so on a phone. A new facility adds its field here and to `NEW_PHONE`. */
export interface PhoneRecord {
  /** What the app has stored on it before it is opened in a browser for the first time. */
  readonly firstTexts: Readonly<Record<string, string>>;
  /** The app does not let the screen turn. */
  readonly isHeldUpright: boolean;
  readonly push: PushSubscription;
  /** The number on the app's icon. */
  readonly badgeNumber: number;
  /** The notifications on show, the newest first. */
  readonly tray: readonly Notification[];
  /** One that has been tapped. It waits here until the app listens. */
  readonly tap: Notification | null;
  readonly sensor: (typeof sensors)[number];
  /** How the scan ends that is running, or else the next one. */
  readonly nextScan: (typeof scans)[number];
  readonly contacts: readonly { readonly name: string; readonly emails: readonly string[] }[];
  readonly castState: 'NoDevicesAvailable' | 'NotConnected' | 'Connecting' | 'Connected';
  /** Those that the phone finds. */
  readonly televisions: readonly (typeof TELEVISION)[];
  readonly network: Network;
  /** The app has asked that all its traffic go over the Wi-Fi. */
  readonly isBoundToWifi: boolean;
  readonly bluetooth: (typeof adapterStates)[number];
  readonly hasLocationServices: boolean;
  /** Without one the mail composer does not open. */
  readonly hasMailAccount: boolean;
  /** In bytes. Null leaves it to the browser to tell. */
  readonly freeSpace: number | null;
  /** Without them no other app takes a file or plays a video. */
  readonly hasOtherApps: boolean;
  readonly isLowPowerMode: boolean;
  /** The permission for photos covers only those that the person has picked. */
  readonly sharesOnlySomePhotos: boolean;
  /** Rises whenever the photo library changes. */
  readonly libraryVersion: number;
  /** What the camera gives when it next opens. With "none" the person leaves it without a photo. */
  readonly nextPhoto: { readonly name: string; readonly uri: string } | 'none' | null;
  /** One that is left out has never been asked for. */
  readonly permissions: ByPermission;
  /** What the person says when next asked. Where nothing stands, they agree. */
  readonly permissionAnswers: ByPermission;
  /** Those that the phone fails to read or to ask for. */
  readonly permissionFailures: ByPermission<boolean>;
}

/** What can happen to a phone without being kept, by name, each with what it carries. */
export interface PhoneEvents {
  readonly link: string;
  readonly cast: CastEvent;
  readonly radio: RadioEvent;
  readonly radioAnswer: { readonly call: number; readonly value?: unknown; readonly error?: string };
  /** Another app hands over files, or what cannot be read for the reason given. */
  readonly share: {
    readonly files: readonly { readonly name: string; readonly text: string; readonly mimeType?: string }[];
    readonly refusal?: string;
  };
  /** The place of the telephone's new state in `callStates`. */
  readonly call: number;
  /** A notification arrives while the app is in front. */
  readonly foregroundWillDisplay: Notification;
}

/** What a stand-in can say that it was handed, by kind. */
export interface PhoneReports {
  /** It is passed on to the television. */
  readonly cast: CastCommand;
  /** It is passed on to the radio, whose answer bears the same number. */
  readonly radio: RadioRequest & { readonly call: number };
  /** The page of the phone's settings that was opened. */
  readonly settings: 'app' | 'bluetooth' | 'location' | 'wifi';
  /** The person was asked to rate the app. */
  readonly review: 'requested';
  /** The link that the share sheet was handed. */
  readonly shareSheet: string;
}

/** The network on which every box stands. */
export const HOME_NETWORK = { type: 'wifi', name: 'Lindholm', ipAddress: '192.168.1.23' } as const satisfies Network;

export const NEW_PHONE: PhoneRecord = {
  firstTexts: {},
  isHeldUpright: false,
  push: { id: 'push-subscription', token: 'push-token' },
  badgeNumber: 0,
  tray: [],
  tap: null,
  sensor: 'none',
  nextScan: 'none',
  contacts: [
    { name: 'Aunt Greta', emails: ['greta@example.com'] },
    { name: 'Grandpa Nils', emails: [] },
    { name: 'Mika Berg', emails: ['mika@example.com', 'mika.berg@work.example.com'] },
  ],
  castState: 'NotConnected',
  televisions: [TELEVISION],
  network: HOME_NETWORK,
  isBoundToWifi: false,
  bluetooth: 'on',
  hasLocationServices: true,
  hasMailAccount: true,
  freeSpace: null,
  hasOtherApps: true,
  isLowPowerMode: false,
  sharesOnlySomePhotos: false,
  libraryVersion: 0,
  nextPhoto: null,
  permissions: {},
  permissionAnswers: {},
  permissionFailures: {},
};

/** From the simulator to the app: fields that have changed, or an event. */
export type ToApp = { readonly changes: Partial<PhoneRecord> } | { readonly event: string; readonly detail: unknown };

/** From the app to the simulator: fields that it has changed, or a report. */
export type FromApp = { readonly changes: Partial<PhoneRecord> } | { readonly kind: string; readonly what: unknown };

/** What a page of the simulator finds in `globalThis.__PHONE__`. */
export interface PhoneChannel {
  /** Of the simulator, for what is too large for the channel. */
  readonly address?: string;
  /** Where a person changes what a phone has in its settings. */
  readonly settingsPage?: string;
  /** As it was when the page loaded. */
  readonly record: PhoneRecord;
  listen(listener: (message: ToApp) => void): void;
  send(message: FromApp): void;
}
