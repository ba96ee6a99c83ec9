import { IS_PVO } from '@/config/flags';

/** An app of the maker's catalogue. */
export interface CloudAppRecord {
  readonly appId: string;
  readonly title?: string;
  readonly shortDescription?: string;
  readonly longDescription?: string;
  readonly companyName?: string;
  readonly companyWebsiteUrl?: string;
  readonly supportEmail?: string;
  readonly iconUrl?: string;
  readonly version?: string;
  readonly updated?: string;
  /** The notes themselves, whatever its name says. */
  readonly releaseNoteUrl?: string;
  /** What the person can do with it; absent while an installed app has yet to come up. */
  readonly action?: 'DELETE' | 'INSTALL' | 'LAUNCH' | 'UPDATE';
  readonly launchUrl?: string;
  readonly promotedApp?: boolean;
  readonly promo?: { readonly templateHtml?: string };
  /** The text shown while it is being installed or removed. */
  readonly progress?: string;
}

/** An app as the newer boxes list them. */
export interface DeviceAppRecord {
  readonly id: string;
  readonly configURL?: string;
  readonly info?: {
    readonly availableVersion?: string;
    readonly name?: string;
    readonly shortDescription?: string;
    readonly longDescription?: string;
    readonly iconURL?: string;
    readonly supportEmail?: string;
    readonly companyName?: string;
    readonly releaseNotes?: string;
    readonly companyURL?: string;
    readonly type?: 'onDevice' | 'offDevice';
    readonly externalURL?: string;
  };
  readonly lastError?: string;
  /** Its page is served on the home network only. */
  readonly localAccessOnly?: boolean;
  readonly port?: number;
  readonly state?: 'error' | 'installed' | 'installing' | 'notInstalled' | 'uninstalling';
  readonly version?: string;
  readonly progress?: string;
}

export type AppRecord = CloudAppRecord | DeviceAppRecord;

export interface AppsState {
  readonly description: boolean;
  readonly isListLoaded: boolean;
  readonly listedApps: readonly AppRecord[];
  readonly releaseNotes: boolean;
  /** The id of the app whose page is open. */
  readonly selectApp: string | null;
  /** The check whether the app's own page answers. */
  readonly selectedAppConfigureSpinner: {
    readonly buttonDisabled: boolean;
    readonly requestErrored: boolean;
    readonly showSpinner: boolean;
  };
}

export const apps: AppsState = {
  description: false,
  isListLoaded: false,
  listedApps: [],
  releaseNotes: false,
  selectApp: null,
  selectedAppConfigureSpinner: { buttonDisabled: false, requestErrored: false, showSpinner: false },
};

export type CloudProvider = 'dropbox' | 'googleDrive' | 'googlePhotos';

/** A notice about one of the clouds from which a box imports. */
export interface SciProviderBanner {
  readonly payload?: {
    /** By language. */
    readonly text?: { readonly description?: Readonly<Record<string, string>> };
    readonly custom?: Readonly<Record<string, unknown>>;
  };
}

export interface SciPopUpsState {
  readonly isSciInfoPopupShown: boolean;
  readonly isSciProviderDisabled?: {
    readonly data?: Readonly<Partial<Record<CloudProvider, SciProviderBanner>>>;
    readonly showBreadcrumb: boolean;
    readonly shown: boolean;
  };
}

export const sciPopUps: SciPopUpsState = IS_PVO
  ? { isSciInfoPopupShown: true }
  : { isSciInfoPopupShown: false, isSciProviderDisabled: { data: {}, showBreadcrumb: false, shown: false } };

/** An account from which the box imports. */
export interface CloudFilesystemRecord {
  readonly id?: string;
  readonly cloudProvider: string;
  readonly accountHolder?: string;
  readonly stats?: { readonly scanStatus?: string; readonly error?: string; readonly filesCount?: number };
}

/** The pages that show something of the imports. */
export type SciPage = 'apps' | 'sci';

export type SciDialog = { readonly provider: CloudProvider } & (
  | { readonly kind: 'started' | 'configurationError' | 'cancelled' }
  | { readonly kind: 'addError'; readonly isGeneric: boolean }
  | { readonly kind: 'disable'; readonly id: string }
);

interface CloudImportsState {
  /** The box is asked for as long as one of them is open. */
  readonly pages: readonly SciPage[];
  /** Absent until the box has answered, and for a box that cannot import. */
  readonly cloudFilesystems?: readonly CloudFilesystemRecord[];
  /** The box has told of them, if only that it cannot import. */
  readonly hasAnswered: boolean;
  /** Where the person has put switches since the last answer of the box. */
  readonly switched: Readonly<Partial<Record<CloudProvider, boolean>>>;
  /** The last one is on show. */
  readonly dialogs: readonly SciDialog[];
}

export const cloudImports: CloudImportsState = { pages: [], hasAnswered: false, switched: {}, dialogs: [] };
