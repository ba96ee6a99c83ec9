import type { ServiceUrls } from '@/store/state/session';

/** The services without which the app cannot work. */
const CONFIG_URL_LIST = [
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

export const checkConfigURL = (services: ServiceUrls): boolean =>
  CONFIG_URL_LIST.every((name) => /^https?:\/\//i.test(services[name] ?? ''));
