/** The addresses of the cloud services, received from the configuration service. */
export interface ServiceUrls {
  readonly accessRequestsUrl?: string;
  readonly appCatalogUrl?: string;
  readonly auth?: string;
  readonly authCloud?: string;
  readonly authRedirectUrl?: string;
  readonly client?: string;
  readonly config?: string;
  readonly device?: string;
  readonly deviceNetwork?: string;
  readonly ota?: string;
  readonly productServiceUrl?: string;
  readonly share?: string;
  readonly sharedFiles?: string;
  readonly sumoLogicUrl?: string;
  readonly webViewUrl?: string;
  /** Milliseconds since the epoch after which the map is stale. */
  readonly expirationTime?: number;
}

export const context: ServiceUrls = {};

export interface AppVersionRecord {
  /** The version is offered at all. */
  readonly showForceUpdate?: boolean;
  readonly major: number;
  readonly minor: number;
  readonly patch: number;
}

export interface AppUrls {
  readonly appStoreUrl?: string;
  readonly playMarketUrl?: string;
}

export interface ForceUpdateState {
  readonly appUrls: AppUrls | null;
  /** A newer version than the running one. */
  readonly availableAppVersion: AppVersionRecord | null;
  /** The app version whose notes the person has closed; false while they show. */
  readonly availableAppVersionWhatsNew: string | false | null;
  /** When the update card was hidden last, in milliseconds since the epoch. */
  readonly skipUpdateTime: number | null;
  readonly updateAvailableBreadcrumbs: boolean | null;
  readonly updateAvailableCardVisible: boolean | null;
}

export const forceUpdate: ForceUpdateState = {
  appUrls: null,
  availableAppVersion: null,
  availableAppVersionWhatsNew: null,
  skipUpdateTime: null,
  updateAvailableBreadcrumbs: null,
  updateAvailableCardVisible: null,
};

/** A paragraph (0), a picture (1 and 2), a wide picture (3) or a paragraph with links (4). */
export type WhatsNewItem =
  | { readonly type: 0; readonly text: string }
  | { readonly type: 1 | 2 | 3; readonly url: string; readonly imageDescription?: string }
  | { readonly type: 4; readonly texts: readonly { readonly text: string; readonly link?: string }[] };

export interface WhatsNewContent {
  readonly releaseHeaderDescription?: string;
  readonly features?: readonly { readonly featureName: string; readonly featureBody: readonly WhatsNewItem[] }[];
}

/** The notes of a release in the app's language. */
export interface WhatsNewBody {
  readonly whatsNew?: WhatsNewContent;
  readonly releaseDate?: string;
  readonly releaseVersion?: string;
}

export interface WhatsNewState {
  /** Null once the page has been closed. */
  readonly showWhatsNewPopUp: boolean | null;
  readonly whatsNewBody: WhatsNewBody;
}

export const whatsNew: WhatsNewState = { showWhatsNewPopUp: false, whatsNewBody: {} };

/** A notice that fills the screen. */
export interface RemotePopUpContent {
  readonly title?: string;
  readonly headerDescription?: string;
  readonly list?: {
    readonly listHeader?: string;
    /** Lines, each made of runs of text. */
    readonly listItems?: readonly (readonly { readonly text: string; readonly isBold?: boolean }[])[];
  };
  readonly footerText?: string;
  readonly actionButton?: { readonly title?: string; readonly url?: string };
}

/** What the cloud tells of the end of the product's life. */
export interface EolConfig {
  readonly eolCard?: { readonly title?: string; readonly text?: string };
  readonly eolPopUp?: RemotePopUpContent;
  readonly isEndOfSupport?: boolean;
  readonly showEndOfLife?: boolean;
}

export interface EolState extends EolConfig {
  /** Whether the person had agreed to analytics when the end of support signed them out. */
  readonly eolPipStatus?: boolean;
  readonly showEolPopUp: boolean;
}

export const eol: EolState = {
  eolCard: {},
  eolPipStatus: false,
  eolPopUp: {},
  isEndOfSupport: false,
  showEndOfLife: false,
  showEolPopUp: false,
};

export interface RemoteMessageCard {
  readonly id?: string | number;
  /** "popup" opens the notice, "url" the link; anything else does nothing. */
  readonly clickAction?: string;
  readonly dismissible?: boolean;
  readonly title?: string;
  readonly text?: string;
  readonly url?: string;
}

export interface RemoteMessageConfig {
  /** The app version that the message is for. */
  readonly appVersion: string;
  readonly remoteMessageCard: RemoteMessageCard;
  readonly remoteMessagePopUp?: RemotePopUpContent;
  readonly showRemoteMessageCard: boolean;
}

export interface RemoteMessageState extends RemoteMessageConfig {
  /** Each the app version, "-" and the id of the message. */
  readonly dismissedRemoteMessages: readonly string[];
}

export const remoteMessage: RemoteMessageState = {
  appVersion: '',
  dismissedRemoteMessages: [],
  remoteMessageCard: {},
  remoteMessagePopUp: {},
  showRemoteMessageCard: true,
};

export interface PopupState {
  readonly showRemoteMessagePopUp: boolean;
}

export const popup: PopupState = { showRemoteMessagePopUp: false };

/** The theme of a season, which the cloud switches on for some days. */
export interface AppThemeState {
  readonly appThemeEnabled: boolean;
  readonly theme: string;
}

export const appTheme: AppThemeState = { appThemeEnabled: false, theme: '' };
