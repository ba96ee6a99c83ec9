import { IS_DEV_OR_QA, IS_ULO } from '../flags';
import { names } from '../names';
import { PRODUCT_FAMILY } from '../products';
import { type SceneKey, sceneKeys } from '../sceneKeys';

// When the app asks for attention. Times in milliseconds.

export const ONE_HOUR = 3_600_000;
const DAY = 24 * ONE_HOUR;
export const WEEK_IN_MS = 7 * DAY;

/** After one prompt, no other shows for so long. */
export const TRIGGER_COOLDOWN_MS = 300_000;

export const DELAY_SINCE_FIRST_APP_LAUNCH = IS_DEV_OR_QA ? ONE_HOUR : 7 * DAY;
export const DELAY_SINCE_LAST_PROMPT = IS_DEV_OR_QA ? DAY : 30 * DAY;
export const DELAY_TO_SHOW_LOVE_DIALOG = IS_ULO ? 3_000 : 5_000;

/** Where the phone keeps the times that these delays count from. */
export const APP_RATING_SERVICE_KEY = names('FIRST_LAUNCH_DATE', 'PROMPT_SHOWN');

/** After these moments the app considers asking for a rating. */
export const APPTENTIVE_EVENTS = names(
  'app_launch',
  'notification_album_create_completed',
  'notification_auto_backup_completed',
  'post_kinfold',
  'private_share_album',
  'private_share_folder',
  'album_public_share',
  'invite_to_collaborate',
);

export const DELAY_BEFORE_SHOWING_TIPS = 10_000;
export const DELAY_BEFORE_CHECK_BACKUP_STATUS = 10_000;

/** Where neither the tips nor the check of the firmware may interrupt. */
export const UNSUPPORTED_SCENES: readonly SceneKey[] = [
  sceneKeys.attachmentStatus,
  sceneKeys.contactSupport,
  sceneKeys.createAccountA0,
  sceneKeys.createAccountA0Failed,
  sceneKeys.addUserNameA0,
  sceneKeys.ftue,
  sceneKeys.landing,
  sceneKeys.multiDeviceSwitchSpinner,
  sceneKeys.onboardingAllDone,
  sceneKeys.passcodeVerify,
  sceneKeys.productImprovement,
  sceneKeys.productImprovementAreYouSureModal,
  sceneKeys.productImprovementLearnMoreModal,
  sceneKeys.zephOnBoarding,
  sceneKeys.zephSoftApOnboarding,
  sceneKeys.zephWiFiSettings,
  sceneKeys.zephWifiTroubleshooting,
];

// Where the phone keeps what each person has seen.
export const SIGN_IN_TIME = `SignInTime_${PRODUCT_FAMILY}`;
export const IS_AUTOBACKUP_TIPS_SHOWED = `IsAutoBackupTipsShowed_${PRODUCT_FAMILY}`;
export const SEEN_ALBUM_INFO_MODAL = 'seenAlbumFtueModal';
export const TERMS_OF_SERVICES = 'TermsOfServices';
export const PULL_TO_REFRESH_TOAST = 'PullToRefreshToast';
export const PULL_TO_REFRESH_TOAST_USERS = 'PullToRefreshToastUser';

// The lists that hint at pulling down, each with a hint of its own.
export const PULL_TO_REFRESH_TOAST_FILES = 'fileExplorerToast';
export const PULL_TO_REFRESH_TOAST_MEDIA = 'mediaToast';
export const PULL_TO_REFRESH_TOAST_SHARED_WITH_ME_TAB = 'shareTabToast';
