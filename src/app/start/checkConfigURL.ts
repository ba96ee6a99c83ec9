/*
 * Says whether each listed service has an address that begins with http or https.
 */
import { CONFIG_URL_LIST } from '@/config/constants';
import type { ServiceUrls } from '@/store/state/app/configuration';

export const checkConfigURL = (services: ServiceUrls): boolean =>
  CONFIG_URL_LIST.every((name) => /^https?:\/\//i.test(services[name] ?? ''));
