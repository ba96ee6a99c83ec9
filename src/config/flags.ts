import type { Edition } from './build';
import { buildConfig } from './build';
import { isIOS } from './checks';

export const { PROJECT_TYPE, PROJECT_ENV, IS_STREVON, IS_PSEUDO_LOCALE_ENABLED } = buildConfig;
export const PLATFORM_PACKAGE_NAME = isIOS ? buildConfig.PACKAGE_NAME_IOS : buildConfig.PACKAGE_NAME_ANDROID;

export const IS_ULO = PROJECT_TYPE === 'ulo';
export const IS_CRH = PROJECT_TYPE === 'crh';
export const IS_PVO = PROJECT_TYPE === 'pvo';

export const IS_QA = PROJECT_ENV === 'staging';
export const IS_DEV_OR_QA = IS_QA || PROJECT_ENV === 'dev1';

/** The features that a build can switch, each with its default. */
export const {
  CHROMECAST_FEATURE_FLAG = true,
  IS_DEVICE_SWITCHING_ON = true,
  ALLOW_MULTI_SORT = true,
  ALLOW_FILE_GROUPS_SORT = true,
  USB_EXPORT_ENABLED = true,
  FULL_ONBOARDING_ENABLED = true,
  SEARCH_RANK_TIMEOUT = true,
  IS_MTG_ON = true, // the month and day groups of the timeline
  PRINT_WITH_SPROCKET = false,
  SETTINGS_HELP_ENABLED = true,
  SETTINGS_ULO_SEND_LOGS_ENABLED = true,
  IS_TAGGING_ENABLED = true,
  IS_PRIVATE_SHARING_ENABLED = true,
  ALBUMS_ENABLED = true,
  SHOW_PERMISSION_LEVELS = false,
  IS_AUTO_UPDATE_ENABLED = true, // the change feed that keeps lists current
  IS_LONG_PRESS_ENABLED = true,
  ANIMATE_FAMILY_POST = true,
  SHOW_TAGS = false,
  IS_CAPTIONS_ENABLED = true,
  IS_ANIMATE_COMMENTS_LIST = true,
  IS_ANIMATE_COMMENTS_LIST_IOS = true,
  IS_ANIMATE_COMMENTS_LIST_ANDROID = true,
  IS_FORCE_UPDATE_ON = true,
  IS_WHATS_NEW_ON = true,
  IS_FILE_INFO = true,
  IS_IOS_MAPS = true,
  IS_ANDROID_MAPS = false,
  IS_REVERSE_GEO_LOOKUP = true,
  SHOW_ENGAGEMENT_NOTIFICATIONS = true,
  IS_TAG_LOCATION_GROUPS_ENABLES = true,
  IS_IMPORT_DISABLED = false,
  PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT = false,
  USE_DARK_MODE = true,
  IS_MOSAIC_GRID = true,
  IS_RAID_PUSH_NOTIFICATION_HANDLED = true,
} = buildConfig.FEATURE_FLAGS ?? {};

export const FETCH_EOL_CONFIG = IS_ULO;
export const ZEPH_WIFI_SETTINGS_ENABLED = IS_ULO;
export const ZEPH_WIFI_TROUBLESHOOTING_ENABLED = IS_ULO;
export const IS_INTERACTIONS_ENABLED = !IS_PVO;
export const IS_OFFLINE_ENABLED = isIOS;
export const IS_OFFLINE_ENABLED_ALBUMS = isIOS;

/** The running edition's column of a table. Every table names all three editions, so that any build can be read off it. */
export const byEdition = <T>(columns: Readonly<Record<Edition, T>>): T => columns[PROJECT_TYPE];

/** Answers requests from canned records, for work without a box or the simulator. */
export const USE_MOCK_API: boolean = false;
