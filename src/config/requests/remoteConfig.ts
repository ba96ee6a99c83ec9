import { buildConfig } from '../build';

// Files that the maker publishes, so that the app can change its ways without a new build.

const { REMOTE_CONFIG_BASE_URL, PROJECT_TYPE, PROJECT_ENV } = buildConfig;

export const NEW_APP_VERSION_JSON_URL = `${REMOTE_CONFIG_BASE_URL}/${PROJECT_TYPE}/force-update.json`;
export const EOL_CONFIG_URL = `${REMOTE_CONFIG_BASE_URL}/${PROJECT_TYPE}/eol.json`;
export const REMOTE_MESSAGE_CONFIG_URL = `${REMOTE_CONFIG_BASE_URL}/${PROJECT_TYPE}/remote-message.json`;
/** Which clouds a box cannot import from at the moment. */
export const SCI_CONFIG_URL = `${REMOTE_CONFIG_BASE_URL}/${PROJECT_TYPE}/sci.json`;
/** One for all editions. */
export const APP_THEME_CONFIG_URL_JSON = `${REMOTE_CONFIG_BASE_URL}/m_whatsnew/${PROJECT_ENV}/app-theme.config.json`;

/** The only theme of a season that the app knows. */
export const THEME_NAME = 'fathers-day';

/** How long the card that offers an update stays away once it was closed, in milliseconds. */
export const HIDE_FORCE_UPDATE_CARD_TIME_LIMIT = 3_600_000;

/** The notes of all releases. The address of the web client comes first. */
export const WHATS_NEW_WEB_PAGE_URL = '/whats_new';
