// A push may name any address, and a request there would carry the person's token. These decide which ones count.
import { CLOUD_CONFIG_SERVICE_URL } from '@/config/constants';
import { store } from '@/store/access';
import { getBaseUrls, getDevices, getSharedFilesUrl, getSWMDevicesContext, getToken } from '@/store/selectors';
import type { PushData } from '@/store/state/content/notifications';
import { getSharedWithMeFiles } from './shared';

/** With anything before an "@" left in, so that such an address equals no service's. */
const originOf = (address: unknown) =>
  /^https?:\/\/[^/?#]+/i
    .exec(String(address))?.[0]
    .toLowerCase()
    .replace(/^(https:.*):443$/, '$1');

/** Only a build for development finds its cloud without TLS, on the developer's own computer. */
const isProtected = (origin: string) => origin.startsWith('https:') || origin === originOf(CLOUD_CONFIG_SERVICE_URL);

export function isServiceAddress(address: string): boolean {
  const origin = originOf(address);
  if (!origin || !isProtected(origin)) return false;
  return Object.values(getBaseUrls(store.getState())).some((service) => originOf(service) === origin);
}

async function readRelay(deviceId: string, msgid: string) {
  const asked = new Set<string | undefined>();
  let pageToken: string | undefined;
  do {
    asked.add(pageToken);
    const state = store.getState();
    const page = await getSharedWithMeFiles(getSharedFilesUrl(state) ?? '', getToken(state) ?? '', pageToken, msgid);
    // Of what a box shares, one entry alone may tell the way to it.
    const [relay] = page.sharedFiles.flatMap(
      (item) => (item.deviceID === deviceId && item.deviceNetwork?.network?.proxyURL) || [],
    );
    if (relay) return relay;
    pageToken = page.pageToken;
  } while (pageToken && !asked.has(pageToken));
}

/** The relay address that the cloud gives for a box: in the registry, or in the list of what is shared with the person. */
export async function findRelay(deviceId: string, msgid: string) {
  const state = store.getState();
  const known =
    getDevices(state).find((device) => device.deviceId === deviceId)?.network?.proxyURL ||
    getSWMDevicesContext(state)[deviceId]?.network?.proxyURL;
  return known || readRelay(deviceId, msgid);
}

/** A push with the cloud's relay address in place of its own, or without `network` when the cloud knows none. */
export async function withKnownRelay({ network, ...push }: PushData, msgid: string): Promise<PushData> {
  const proxyUrl = network && push.deviceId && (await findRelay(push.deviceId, msgid).catch(() => undefined));
  return proxyUrl ? { ...push, network: { proxyUrl } } : push;
}
