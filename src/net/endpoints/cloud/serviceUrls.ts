/*
 * Asks the configuration service where the other cloud services are, and turns its answer into a
 * record of addresses with a time of expiry. The answer passes through a reader that checks its
 * shape, and SERVICE_KEYS then translates the service's names into those the store uses.
 */
import { buildConfig } from '@/config/build';
import { CLOUD_CONFIG_SERVICE_URL, CLOUD_CONFIG_SERVICE_URL_CACHE_TIME } from '@/config/constants';
import type { ServiceUrls } from '@/store/state/app/configuration';
import { ACCEPT_JSON, ask, timeoutWrapper } from '../../http';
import { byName, record, text } from '../../readers';

type AddressName = Exclude<keyof ServiceUrls, 'expirationTime'>;

/** Each address with its name at the configuration service. */
const SERVICE_KEYS: Readonly<Record<AddressName, string>> = {
  accessRequestsUrl: 'service.invitations.url',
  appCatalogUrl: 'service.appcatalog.url',
  auth: 'service.auth0.url',
  authCloud: 'service.auth.url',
  authRedirectUrl: 'service.account.redirect.url',
  client: 'service.client.url',
  config: 'service.config.url',
  device: 'service.device.url',
  deviceNetwork: 'service.devicenetwork.url',
  ota: 'service.ota.url',
  productServiceUrl: 'service.product.url',
  share: 'service.share.url',
  sharedFiles: 'service.sharedfiles.url',
  sumoLogicUrl: 'analytics.client.mobile.url',
  webViewUrl: `webclient.cirrova.url.${buildConfig.PROJECT_TYPE === 'ulo' ? 'ulo' : 'crh'}`,
};

const TIME_LIMIT = 60_000;

/**
 * The reader describes just the path to the map of addresses.
 */
const configuration = record({ data: record({ componentMap: record({ 'cloud.service.urls': byName(text) }) }) });

/** The addresses of the cloud services, good for a day. It fails on an answer that names none. */
export async function getServiceUrls(): Promise<ServiceUrls> {
  const asked = ask('getServiceUrls', CLOUD_CONFIG_SERVICE_URL, {
    msgid: 'CLOUD_CONFIG_SERVICE_URL_V1',
    headers: ACCEPT_JSON,
    cache: 'no-store',
  });
  const answer = await timeoutWrapper(TIME_LIMIT, asked);
  // An answer of another shape becomes an empty map here, and so ends in the same error as one
  // without addresses.
  const map = configuration(answer)?.data.componentMap['cloud.service.urls'] ?? {};
  // A missing or empty address is left out, so the result can have fewer names than SERVICE_KEYS.
  const addresses = Object.entries(SERVICE_KEYS).filter(([, key]) => map[key]);
  if (addresses.length === 0) throw new Error('The configuration names no services');
  // The clock is read after the answer has come, so the wait does not shorten the lifetime.
  return {
    ...Object.fromEntries(addresses.map(([name, key]) => [name, map[key]])),
    expirationTime: Date.now() + CLOUD_CONFIG_SERVICE_URL_CACHE_TIME,
  };
}
