export type Edition = 'ulo' | 'crh' | 'pvo';
export type Environment = 'dev1' | 'staging' | 'prod';

/** What a build is: its edition, its environment and the outside services it uses. */
export interface BuildConfig {
  readonly PROJECT_ENV: Environment;
  readonly PROJECT_TYPE: Edition;
  readonly APP_VERSION: string;
  readonly BUILD_NUMBER: string;
  readonly IS_PSEUDO_LOCALE_ENABLED: boolean;
  readonly PACKAGE_NAME_ANDROID: string;
  readonly PACKAGE_NAME_IOS: string;
  readonly DISPLAY_NAME: string;
  readonly WEB_CREDENTIALS_DOMAIN: string;
  readonly AUTH0_CLIENT_ID: string;
  /** A host name; a build that talks to a service on this computer gives a whole address. */
  readonly AUTH0_DOMAIN: string;
  readonly GOOGLE_CAST_APP_ID: string;
  readonly ONE_SIGNAL_APP_ID: string;
  readonly GOOGLE_PHOTOS_CLIENT_ID_ANDROID: string;
  readonly GOOGLE_DRIVE_CLIENT_ID_ANDROID: string;
  readonly GOOGLE_PHOTOS_CLIENT_ID_IOS: string;
  readonly GOOGLE_DRIVE_CLIENT_ID_IOS: string;
  readonly DROPBOX_CLIENT_ID: string;
  /** The pages on which a person lets the box import from their account. */
  readonly GOOGLE_AUTHORIZATION_URL: string;
  readonly DROPBOX_AUTHORIZATION_URL: string;
  readonly IS_STREVON: boolean;
  readonly REMOTE_CONFIG_BASE_URL: string;
  readonly LOCALYTICS_TOKEN_IOS: string;
  /** Where analytics events and crash reports go. A build without an address sends none. */
  readonly ANALYTICS_URL?: string;
  readonly CRASH_REPORTS_URL?: string;
  /** The only cloud address that a build carries: the others are asked for there. */
  readonly CLOUD_CONFIG_SERVICE_URL: string;
  readonly AUTH0_AUDIENCE: string;
  /** A secret of 64 characters, mixed into the hashes that stand for people and boxes in the logs. */
  readonly SALT: string;
  /** The folder of the map's library, with its version, and the pattern of its tiles' addresses. */
  readonly MAP_LIBRARY_URL: string;
  readonly MAP_TILES_URL: string;
  /** The folder of the pictures of initials, where it is not the identity service's usual one. */
  readonly INITIALS_URL?: string;
  /** Where the push service takes requests, where it is not at its usual host. */
  readonly PUSH_SERVICE_URL?: string;
  /** Where a box answers on its own Wi-Fi, and the port of its logs, if not as real boxes do. */
  readonly WEB_SOCKET_URL?: string;
  readonly DEVICE_LOGS_PORT?: number;
  /** The storage that takes a box's logs. Anybody can read these fields, so no secret key belongs among them. */
  readonly S3_OPTIONS?: { readonly url?: string; readonly fields?: Readonly<Record<string, string>> };
  /** The web domains shown in texts. */
  readonly PRODUCT_WEBSITE: string;
  /** Apple has granted this app the entitlement without which an iPhone tells no name but "iPhone". */
  readonly IS_PHONE_NAME_GRANTED: boolean;
  /** The feature flags in which a build differs from the defaults of `flags.ts`. */
  readonly FEATURE_FLAGS?: Readonly<Record<string, boolean>>;
}

declare global {
  var __BUILD__: BuildConfig | undefined;
}

const injected = globalThis.__BUILD__;
if (!injected) throw new Error('No build record: it is injected before the app loads');

/** Injected before any module loads, so that one bundle serves every edition and no bundler's cache keeps an old value. */
export const buildConfig: BuildConfig = Object.freeze(injected);
