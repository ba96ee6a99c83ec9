import { buildConfig } from '../build';

/** The one cloud address that a build knows. It tells the addresses of the others. */
export const { CLOUD_CONFIG_SERVICE_URL } = buildConfig;
export const CLOUD_CONFIG_SERVICE_URL_CACHE_TIME = 86_400_000;

/** The services without which the app cannot work. */
export const CONFIG_URL_LIST = [
  'accessRequestsUrl',
  'appCatalogUrl',
  'auth',
  'authCloud',
  'authRedirectUrl',
  'client',
  'config',
  'device',
  'deviceNetwork',
  'ota',
  'share',
  'sharedFiles',
  'sumoLogicUrl',
  'webViewUrl',
] as const;

export const { ONE_SIGNAL_APP_ID } = buildConfig;
