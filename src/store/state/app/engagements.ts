import type { ENGAGEMENTS } from '../../types/app/engagements';

/** The dialogs that introduce a feature once. */
export type Engagement = (typeof ENGAGEMENTS)[
  | 'ALBUMS_TAB_ORGANIZE'
  | 'HAMBURGER_MENU_SYNC_CLOUD_APP'
  | 'HOLIDAY_THEME'
  | 'INSTALL_SPROCKET_APP'
  | 'KINFOLD_POST_MEMORY'
  | 'PHOTOS_TAB_FILTER_PHOTOS'
  | 'POOR_CONNECTION_EDUCATION'
  | 'PRINT_WITH_SPROCKET_GUIDE'
  | 'SIV_SHOW_ADD_DESCRIPTION'
  | 'STASHWELL_SERVICE'];

/** A flag is true once its dialog has been answered, unless it says otherwise. Times are milliseconds since the epoch. */
export interface EngagementsState {
  readonly albums: { readonly organizeAlbum: boolean };
  readonly ddBrdcrmb: { readonly pStatus: boolean; readonly status: boolean };
  readonly hamburgerMenu: { readonly syncCloudStorage: boolean };
  /** A dialog of the help page is open. */
  readonly help: { readonly status?: boolean };
  readonly holidayTheme: { readonly holidayEngagementShow: boolean };
  readonly kinfoldView: { readonly postMemory: boolean };
  readonly mediaView: { readonly filterPhotosTab: boolean };
  readonly stashwellService: { readonly stashwellServiceShown: boolean };
  readonly poorConnection: { readonly coolDownTime: number };
  /** The dialogs that are due. */
  readonly printWithSprocket: { readonly installSprocket: boolean; readonly sprocketGuide: 'show' | 'hide' | null };
  readonly siv: {
    readonly addDescription: boolean;
    /** The dialog on show over the viewer. */
    readonly dialogMounted: Engagement | null;
    readonly sivOpenedCount: number;
  };
  readonly triggerRules: {
    readonly appFirstLaunchTime: number | null;
    readonly appInstallTime: number;
    readonly appSecondLaunchTime: number | null;
    /** No dialog opens before. */
    readonly coolDownTime: number;
    /** When the last dialog came on show. */
    readonly timeSpent: number;
  };
}

const now = Date.now();

export const engagements: EngagementsState = {
  albums: { organizeAlbum: false },
  ddBrdcrmb: { pStatus: false, status: false },
  hamburgerMenu: { syncCloudStorage: false },
  help: { status: false },
  holidayTheme: { holidayEngagementShow: false },
  kinfoldView: { postMemory: false },
  mediaView: { filterPhotosTab: false },
  stashwellService: { stashwellServiceShown: false },
  poorConnection: { coolDownTime: now },
  printWithSprocket: { installSprocket: false, sprocketGuide: null },
  siv: { addDescription: false, dialogMounted: null, sivOpenedCount: 0 },
  triggerRules: {
    appFirstLaunchTime: null,
    appInstallTime: now,
    appSecondLaunchTime: null,
    coolDownTime: now,
    timeSpent: 0,
  },
};

/** Who has gone through the first steps on this phone: true under the person's id. */
export interface FinishedFtueState {
  readonly [userId: string]: true | number;
  /** How often the phone was asked to allow the backup of its pictures. */
  readonly abAndroidAlertCounter: number;
}

export const finishedFtue: FinishedFtueState = { abAndroidAlertCounter: 0 };
