/*
 * Asks the cloud where its services are and which boxes a person has. Both calls go through
 * `fetchLogger` and turn the answer into records for the store: the first keeps the known
 * addresses and stamps them with an expiry, the second filters, labels and sorts the boxes. The
 * device service's address is handed in by the caller.
 */
import { buildConfig } from '@/config/build';
import {
  CLOUD_CONFIG_SERVICE_URL,
  CLOUD_CONFIG_SERVICE_URL_CACHE_TIME,
  NAS_DEVICE_TYPE,
  SUPPORTED_DEVICE_TYPES,
} from '@/config/constants';
import type { ServiceUrls } from '@/store/state/app/configuration';
import type { DeviceRecord } from '@/store/state/box/devices';
import { fetchLogger } from './http/fetchLogger';
import { byName, record, text } from './readers';

/**
 * The expiry is computed here and not looked up, so it needs no key. Any other field added to
 * `ServiceUrls` must get one below, or the table does not compile.
 */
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

const configuration = record({ data: record({ componentMap: record({ 'cloud.service.urls': byName(text) }) }) });

/** The addresses of the cloud services, good for a day. It fails on an answer that names none. */
export async function getServiceUrls(): Promise<ServiceUrls> {
  const answer = await fetchLogger<unknown>(CLOUD_CONFIG_SERVICE_URL, {
    operation: 'getServiceUrls',
    cache: 'no-store',
    headers: { Accept: 'application/json', msgid: 'CLOUD_CONFIG_SERVICE_URL_V1' },
  });
  // An answer of another shape becomes an empty map and so ends in the error below.
  const map = configuration(answer)?.data.componentMap['cloud.service.urls'] ?? {};
  // A missing or empty address is dropped without an error as long as one other is found.
  const addresses = Object.entries(SERVICE_KEYS).filter(([, key]) => map[key]);
  if (addresses.length === 0) throw new Error('The configuration names no services');
  return {
    ...Object.fromEntries(addresses.map(([name, key]) => [name, map[key]])),
    expirationTime: Date.now() + CLOUD_CONFIG_SERVICE_URL_CACHE_TIME,
  };
}

/** The person's boxes of this edition: reachable ones first, then their own, then approved ones. */
export async function getUserDevices(
  device: string,
  userId: string,
  token: string,
  msgid: string,
): Promise<DeviceRecord[]> {
  const { data } = await fetchLogger<{ data?: DeviceRecord[] }>(`${device}/device/v1/user/${userId}`, {
    operation: 'getDevices',
    headers: { Accept: 'application/json', Authorization: `Bearer ${token}`, msgid },
  });
  // The weights make reachability outweigh the other two together: a connected box that is neither
  // owned nor approved ranks 3, an unreachable one that is both ranks 4.
  const rank = ({ cloudConnected, ownerAccess, attachedStatus }: DeviceRecord) =>
    (cloudConnected ? 0 : 4) + (ownerAccess ? 0 : 2) + (attachedStatus === 'APPROVED' ? 0 : 1);
  // Boxes of equal rank keep the order in which the service sent them.
  return (data ?? [])
    .filter(({ type }) => SUPPORTED_DEVICE_TYPES.includes(type))
    .map((box) => ({ ...box, ENUM_DEVICE_TYPE: NAS_DEVICE_TYPE[box.type] }))
    .sort((one, other) => rank(one) - rank(other));
}
