// The apps of a box. The maker's catalogue lists them for the older boxes; the newer ones list them themselves.
import { APP_PARAM_FIELDS_V2, APPS_FLAGS, APPS_FLAGS_V2 } from '@/config/constants';
import { getLocalInitials } from '@/i18n/currentLanguage';
import { store } from '@/store/access';
import { getSelectedDeviceLocalIpAddress, getSelectedDeviceProxyUrl, getToken } from '@/store/selectors';
import type { CloudAppRecord, DeviceAppRecord } from '@/store/state/box/deviceApps';
import { ACCEPT_JSON, ask, askRaw, BOTH_JSON, url } from '../http';
import { either, flag, listOf, number, oneOf, partial, type Reader, record, text } from '../readers';
import type { Envelope } from './cloud/envelope';

const isoDate = (value: unknown) => (typeof value === 'number' ? (new Date(value).toJSON() ?? undefined) : undefined);

const cloudApp: Reader<CloudAppRecord> = record(
  { appId: text },
  {
    title: text,
    shortDescription: text,
    longDescription: text,
    companyName: text,
    companyWebsiteUrl: text,
    supportEmail: text,
    iconUrl: text,
    version: text,
    updated: either(text, isoDate),
    releaseNoteUrl: text,
    action: oneOf(APPS_FLAGS.DELETE, APPS_FLAGS.INSTALL, APPS_FLAGS.LAUNCH, APPS_FLAGS.UPDATE),
    launchUrl: text,
    promotedApp: flag,
    promo: partial({ templateHtml: text }),
  },
);

const { ERROR, INSTALLED, INSTALLING, UNINSTALLED, UNINSTALLING, ONDEVICEAPP, OFFDEVICEAPP } = APPS_FLAGS_V2;

const deviceApp: Reader<DeviceAppRecord> = record(
  { id: text },
  {
    configURL: text,
    info: partial({
      availableVersion: text,
      name: text,
      shortDescription: text,
      longDescription: text,
      iconURL: text,
      supportEmail: text,
      companyName: text,
      releaseNotes: text,
      companyURL: text,
      type: oneOf(ONDEVICEAPP, OFFDEVICEAPP),
      externalURL: text,
    }),
    lastError: text,
    localAccessOnly: flag,
    port: either(number, (value) => Number(text(value)) || undefined),
    state: oneOf(ERROR, INSTALLED, INSTALLING, UNINSTALLED, UNINSTALLING),
    version: text,
  },
);

export const getAppsLists = async (catalogue: string, userId: string, token: string, deviceId: string, msgid: string) =>
  ask('getAppsLists', url`${catalogue}/appcatalog/v2/applications/${userId}/${deviceId}`, {
    token,
    msgid,
    headers: ACCEPT_JSON,
    shape: (body) => record({ data: listOf(cloudApp) })(body)?.data,
  });

export const getAppsListV2 = (base: string, token: string, msgid: string) =>
  ask('getAppsLists', `${base}/sdk/v1/apps`, {
    token,
    msgid,
    headers: BOTH_JSON,
    query: { fields: APP_PARAM_FIELDS_V2 },
    shape: (body) => record({ apps: listOf(deviceApp) })(body)?.apps,
  });

const appAt = (base: string, id: string) => url`${base}/sdk/v1/apps/${id}`;

/** How an app stands on the box, in either catalogue. */
export const getApp = async (base: string, token: string, id: string, msgid: string) =>
  ask('handleApp', appAt(base, id), { token, msgid, headers: ACCEPT_JSON, shape: deviceApp });

/** Reads, installs or removes an app. Unless it is mapped, it yields the reply whatever its status. */
export const handleApp = async (
  base: string,
  token: string,
  id: string,
  method: 'GET' | 'PUT' | 'DELETE',
  msgid: string,
  isMapped: boolean,
): Promise<unknown> =>
  (isMapped ? ask : askRaw)('handleApp', appAt(base, id), { method, token, msgid, headers: ACCEPT_JSON });

// The links to an app's own page open in the browser, which sends no headers, so they carry the token themselves.

/** The empty text for a box without a relay. */
export function apiGetAppUrl(appId: string): string {
  const state = store.getState();
  const relay = getSelectedDeviceProxyUrl(state);
  if (!relay) return '';
  const page = `${appAt(relay, appId)}/proxy/`;
  return `${page}?redirect-ip=${page}&access_token=${getToken(state) ?? ''}`;
}

/** Anything else behind the colon could name another host, as "80@other.host/" does, which would get the token. */
const PORT_AND_PATH = /^\d+([/?]|$)/;

type AppPage = Pick<DeviceAppRecord, 'id' | 'port' | 'configURL' | 'localAccessOnly'>;

function baseOf({ id, port, configURL = '', localAccessOnly }: AppPage) {
  const state = store.getState();
  const [host, relay] = [getSelectedDeviceLocalIpAddress(state), getSelectedDeviceProxyUrl(state)];
  if (!localAccessOnly) return relay && `${appAt(relay, id)}/proxy${configURL}`;
  const rest = `${port}${configURL}`;
  return host && PORT_AND_PATH.test(rest) && `http://${host}:${rest}`;
}

export function apiGetAppConfigUrlV2(page: AppPage, token: string | undefined): string | undefined {
  const base = baseOf(page);
  return base && token ? `${base}?access_token=${token}` : undefined;
}

export const apiCheckAppUrl = async (appId: string) =>
  askRaw('openApp', apiGetAppUrl(appId), { msgid: APPS_FLAGS.OPEN_CONFIG_URL });

export async function apiCheckAppUrlV2(page: AppPage) {
  const token = getToken(store.getState());
  return askRaw('openApp', apiGetAppConfigUrlV2(page, token) ?? '', { token, msgid: APPS_FLAGS.OPEN_CONFIG_URL });
}

/** Asks the cloud to mail the person a link to the app for computers. */
export async function sendDesktopAppLink(
  client: string,
  token: string,
  email: string,
  deviceType: string,
  msgid: string,
) {
  const reply = await ask<Envelope<unknown>>('sendDesktopAppLink', `${client}/client/v2/client/notification`, {
    method: 'POST',
    token,
    msgid,
    headers: ACCEPT_JSON,
    json: { emailIds: [email], eventType: 'DESKTOP_APP_DOWNLOAD', deviceType, locale: getLocalInitials() },
  });
  return reply?.data;
}
