// The box itself: who it is, how full it is, and its power.
import { type DRIVE_MODE, type Operation, USERS_STORAGE_CAPACITY_FIELDS } from '@/config/constants';
import type { DeviceNetwork, DeviceStateRecord, DeviceStorage, PowerChange } from '@/store/state/box/devices';
import { ACCEPT_JSON, ask, askRaw, timeoutWrapper } from '../http';

// In milliseconds.
const READ_LIMIT = 10_000;
const PING_LIMIT = 5_000;

const readState = (operation: Operation, base: string, token: string, msgid: string, query: string) =>
  ask<DeviceStateRecord>(operation, `${base}/sdk/v1/device${query}`, { token, msgid, headers: ACCEPT_JSON });

const changeState = (operation: Operation, base: string, token: string, msgid: string, change: DeviceStateRecord) =>
  ask(operation, `${base}/sdk/v1/device`, { method: 'PUT', token, msgid, body: JSON.stringify(change) });

export const pingDeviceUrls = (base: string, token: string, msgid: string, fields = 'id') =>
  readState('pingDeviceUrlType', base, token, msgid, fields ? `?fields=${fields}` : '?');

/** The reply of whoever has the address, also to a token that has run out; nothing when nobody has it. */
export const askWhoIsThere = (base: string, token: string, msgid: string) =>
  askRaw<{ readonly id?: string } | null>('pingDeviceUrlType', `${base}/sdk/v1/device?fields=id`, {
    token,
    msgid,
    headers: ACCEPT_JSON,
  }).catch(() => undefined);

/** Yields the error in place of an answer, and fails only when the relay stays silent. Compare the `id`. */
export function pingDeviceOverProxy(relay: string, token: string, msgid: string) {
  const ping = readState('pingDeviceOverProxy', relay, token, msgid, '?fields=id');
  return timeoutWrapper(
    PING_LIMIT,
    ping.catch((error: Error & { readonly id?: undefined }) => error),
  );
}

export const getDeviceInfo = (base: string, token: string, msgid: string) =>
  timeoutWrapper(READ_LIMIT, readState('getDeviceState', base, token, msgid, '?fields=boot'));

/** The local name may come bare, and every address is used with its scheme. */
export function withScheme(network: DeviceNetwork): DeviceNetwork {
  const { internalDNSName: name } = network;
  const isBare = typeof name === 'string' && name !== '' && !name.startsWith('http');
  return isBare ? { ...network, internalDNSName: `https://${name}` } : network;
}

/** A box need not know all its addresses. What it leaves blank is not to hide what the registry has told. */
const withKnownAddresses = ({ network, ...state }: DeviceStateRecord): DeviceStateRecord => ({
  ...state,
  ...(network && { network: Object.fromEntries(Object.entries(withScheme(network)).filter(([, known]) => known)) }),
});

export const fetchDeviceStorageCapacity = async (base: string, token: string, msgid: string, onlyWifi = false) => {
  const query = onlyWifi ? '?fields=wifi,id' : '';
  const asked = readState('fetchDeviceStorageCapacity', base, token, msgid, query);
  return withKnownAddresses(await timeoutWrapper(READ_LIMIT, asked));
};

/** What a user of the box, known by the id of their account, has stored on it. */
export interface EntityStorage {
  readonly extID: string;
  readonly type: string;
  readonly storage?: Pick<DeviceStorage, 'used'>;
}

export const getDeviceUsersStorageCapacity = (base: string, token: string, msgid: string) =>
  ask<{ readonly entities?: readonly EntityStorage[] }>('getDeviceUsersStorageCapacity', `${base}/sdk/v1/entities`, {
    token,
    msgid,
    headers: ACCEPT_JSON,
    query: { fields: USERS_STORAGE_CAPACITY_FIELDS, limit: 1000 },
  });

export const performUpdateDeviceStatus = (
  base: string,
  token: string,
  time: string,
  type: PowerChange,
  msgid: string,
) => changeState('performUpdateDeviceStatus', base, token, msgid, { boot: { time, type } });

export const shutDownZephFromTroubleshooting = (
  base: string,
  token: string,
  time: string,
  type: PowerChange,
  msgid: string,
) =>
  timeoutWrapper(
    PING_LIMIT,
    changeState('shutDownZephFromTroubleshooting', base, token, msgid, { boot: { time, type } }),
  );

export const performUpdateDeviceDiskMode = (
  base: string,
  token: string,
  mode: keyof typeof DRIVE_MODE,
  msgid: string,
) => changeState('performUpdateDeviceDiskMode', base, token, msgid, { disk: { mode } });

export const performFactoryResetDevice = (base: string, token: string, msgid: string) =>
  ask('performFactoryResetDevice', `${base}/sdk/v1/device`, { method: 'DELETE', token, msgid });
