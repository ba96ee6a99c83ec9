import { buildConfig } from '@/config/build';
import { NAS_DEVICE_TYPE, SUPPORTED_DEVICE_TYPES } from '@/config/devices';
import type { DeviceRecord, ServiceUrls } from '@/store/state/session';
import { fetchLogger } from './http/fetchLogger';

type AddressName = Exclude<keyof ServiceUrls, 'expirationTime'>;

const DAY = 86_400_000;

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

/** The map of the cloud services, good for a day. It fails on an answer that holds none. */
export async function getServiceUrls(): Promise<ServiceUrls> {
  const { data } = await fetchLogger<{ data: { componentMap: Record<string, Record<string, string>> } }>(
    buildConfig.CLOUD_CONFIG_SERVICE_URL,
    {
      operation: 'getServiceUrls',
      headers: { Accept: 'application/json', msgid: 'CLOUD_CONFIG_SERVICE_URL_V1' },
    },
  );
  const map = data.componentMap['cloud.service.urls'];
  if (!map) throw new Error('The configuration names no services');
  const addresses = Object.entries(SERVICE_KEYS).map(([name, key]) => [name, map[key]]);
  return { ...Object.fromEntries(addresses), expirationTime: Date.now() + DAY };
}

const boxesOfEdition: readonly string[] = SUPPORTED_DEVICE_TYPES;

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
  const rank = ({ cloudConnected, ownerAccess, attachedStatus }: DeviceRecord) =>
    (cloudConnected ? 0 : 4) + (ownerAccess ? 0 : 2) + (attachedStatus === 'APPROVED' ? 0 : 1);
  return (data ?? [])
    .filter(({ type }) => boxesOfEdition.includes(type))
    .map((box) => ({ ...box, ENUM_DEVICE_TYPE: NAS_DEVICE_TYPE[box.type as keyof typeof NAS_DEVICE_TYPE] }))
    .sort((one, other) => rank(one) - rank(other));
}
