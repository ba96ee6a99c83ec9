// @ts-check
import { readFileSync } from 'node:fs';

const { version } = JSON.parse(readFileSync('package.json', 'utf8'));

/** What the editions do not share: the name that a phone shows, and the family's web domain. */
const EDITIONS = {
  ulo: { name: 'ulo', domain: 'ulo.example.com' },
  crh: { name: 'Cirrova Tamsel', domain: 'cirrova.example.com' },
  pvo: { name: 'Cirrova Tarnis', domain: 'cirrova.example.com' },
};

/**
 * The build record of an edition where nobody names real services: its hosts answer nobody, but for the public ones of the
 * map and of two sign-in pages.
 * @param {keyof typeof EDITIONS} edition
 * @returns {import('../../src/config/build').BuildConfig}
 */
export function buildRecord(edition) {
  const { name, domain } = EDITIONS[edition];
  return {
    PROJECT_ENV: 'prod',
    PROJECT_TYPE: edition,
    APP_VERSION: version,
    BUILD_NUMBER: '1',
    IS_PSEUDO_LOCALE_ENABLED: false,
    PACKAGE_NAME_ANDROID: `com.example.${edition}`,
    PACKAGE_NAME_IOS: `com.example.${edition}`,
    DISPLAY_NAME: name,
    WEB_CREDENTIALS_DOMAIN: domain,
    AUTH0_CLIENT_ID: 'client-id',
    AUTH0_DOMAIN: `identity.${domain}`,
    AUTH0_AUDIENCE: domain,
    SALT: 'development-only'.repeat(4),
    GOOGLE_CAST_APP_ID: 'null',
    ONE_SIGNAL_APP_ID: '00000000-0000-0000-0000-000000000000',
    GOOGLE_PHOTOS_CLIENT_ID_ANDROID: 'null',
    GOOGLE_DRIVE_CLIENT_ID_ANDROID: 'null',
    GOOGLE_PHOTOS_CLIENT_ID_IOS: 'null',
    GOOGLE_DRIVE_CLIENT_ID_IOS: 'null',
    DROPBOX_CLIENT_ID: '000000000000000',
    GOOGLE_AUTHORIZATION_URL: 'https://accounts.google.com/o/oauth2/v2/auth',
    DROPBOX_AUTHORIZATION_URL: 'https://www.dropbox.com/oauth2/authorize',
    IS_STREVON: false,
    REMOTE_CONFIG_BASE_URL: `https://files.${domain}/prod`,
    LOCALYTICS_TOKEN_IOS: 'analytics-key',
    CLOUD_CONFIG_SERVICE_URL: `https://config-${edition}.example.com/config/v1/config`,
    MAP_LIBRARY_URL: 'https://cdn.jsdelivr.net/npm/ol@10.11.0',
    MAP_TILES_URL: 'https://tile.openstreetmap.org/{z}/{x}/{y}.png',
    PRODUCT_WEBSITE: domain,
    IS_PHONE_NAME_GRANTED: false,
    FEATURE_FLAGS: {},
  };
}

/**
 * The same record with a simulator in place of every outside service.
 * @param {keyof typeof EDITIONS} edition
 * @param {string} address
 * @param {import('../../src/config/build').Environment} environment
 * @returns {import('../../src/config/build').BuildConfig}
 */
export const simulatedRecord = (edition, address, environment = 'dev1') => ({
  ...buildRecord(edition),
  PROJECT_ENV: environment,
  AUTH0_DOMAIN: `${address}/identity`,
  AUTH0_AUDIENCE: `${address}/cloud`,
  CLOUD_CONFIG_SERVICE_URL: `${address}/cloud/config/v1/config`,
  REMOTE_CONFIG_BASE_URL: `${address}/cloud/remote-config`,
  GOOGLE_AUTHORIZATION_URL: `${address}/providers/o/oauth2/v2/auth`,
  DROPBOX_AUTHORIZATION_URL: `${address}/providers/oauth2/authorize`,
  MAP_LIBRARY_URL: `${address}/map/library`,
  MAP_TILES_URL: `${address}/map/tiles/{z}/{x}/{y}.png`,
  INITIALS_URL: `${address}/cloud/initials/`,
  PUSH_SERVICE_URL: `${address}/cloud/push`,
  WEB_SOCKET_URL: `${address.replace('http', 'ws')}/simulator/access-point`,
  DEVICE_LOGS_PORT: Number(new URL(address).port || 80),
  S3_OPTIONS: { url: `${address}/storage/logs`, fields: { policy: 'box-logs' } },
  FEATURE_FLAGS: { IS_ANDROID_MAPS: true },
  ANALYTICS_URL: `${address}/collector/analytics`,
  CRASH_REPORTS_URL: `${address.replace('//', '//simulator@')}/collector/crashes/1`,
});
