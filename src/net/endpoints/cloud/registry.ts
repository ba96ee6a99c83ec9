// The device registry: which boxes a person has, and who else uses them.
import { DEVICE_TYPE, NAS_DEVICE_TYPE, SUPPORTED_DEVICE_TYPES } from '@/config/constants';
import { IS_DEVICE_SWITCHING_ON, IS_PVO } from '@/config/flags';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { chooseDevice, isApproved } from '@/store/deviceAccess';
import { getCurrentDeviceID, getDevices, getSessionId } from '@/store/selectors';
import type { DeviceUserRecord } from '@/store/state/app/users';
import type { DeviceRecord } from '@/store/state/box/devices';
import { ACCEPT_JSON, ask, BOTH_JSON, SEND_JSON, url } from '../../http';
import { isRecord } from '../../readers';
import { pingDeviceOverProxy, withScheme } from '../deviceState';
import { type Envelope, listIn } from './envelope';

export const deviceAt = (registry: string, deviceId: string) => url`${registry}/device/v1/device/${deviceId}`;

const { TAVRELLE, ZENTA_MORL, SKORVAN, ULMERA, NOLVARIN } = DEVICE_TYPE;
const NOT_LISTED: readonly string[] = [ZENTA_MORL, SKORVAN, ULMERA, NOLVARIN];

/** The models that an edition lists. Those of `PVO` are not quite the ones that it may attach. */
const LISTED_TYPES = IS_PVO
  ? [TAVRELLE, ...SUPPORTED_DEVICE_TYPES.filter((type) => !NOT_LISTED.includes(type))]
  : SUPPORTED_DEVICE_TYPES;

const completed = (device: DeviceRecord): DeviceRecord => ({
  ...device,
  ...(device.network && { network: withScheme(device.network) }),
  ENUM_DEVICE_TYPE: NAS_DEVICE_TYPE[device.type],
});

const rank = ({ cloudConnected, ownerAccess, attachedStatus }: DeviceRecord) =>
  (cloudConnected ? 0 : 4) + (ownerAccess ? 0 : 2) + (isApproved({ attachedStatus }) ? 0 : 1);

/** By the record that calls a box offline, whether it answers over its relay all the same. */
export const relayAnswers = new WeakMap<DeviceRecord, Promise<boolean>>();

/** The registry learns late that a box is back, so the box itself is asked. Silence settles nothing. */
export function checkOverRelay(device: DeviceRecord, token: string) {
  const asker = getSessionId(store.getState());
  const tell = (answer: { readonly id?: string }) => {
    // A box that is found online starts what follows a sign-in, which must not happen after a sign-out.
    if (getSessionId(store.getState()) !== asker) return false;
    const isThere = answer?.id === device.deviceId;
    store.dispatch(
      isThere
        ? session.onDevicePingedOnlineOverProxy([{ ...device, cloudConnected: true }])
        : session.onDevicePingedOfflineOverProxy([device]),
    );
    return isThere;
  };
  const ping = pingDeviceOverProxy(device.network?.proxyURL ?? '', token, 'PING_DEVICE_OVER_PROXY');
  relayAnswers.set(
    device,
    ping.then(tell, () => false),
  );
}

/**
 * The registry may leave an empty list out. But whoever has lost their boxes is signed out, and that must not rest on a
 * reply that only speaks of other things.
 */
const isBesideThePoint = (body: unknown) =>
  isRecord(body) && !body.data && Object.values(body).some((value) => value !== null);

/** The person's boxes of this edition: reachable ones first, then their own, then approved ones. */
export async function getUserDevices(registry: string, userId: string, token: string, msgid: string) {
  const reply = await ask('getDevices', url`${registry}/device/v1/user/${userId}`, {
    token,
    msgid,
    headers: ACCEPT_JSON,
    shape: (body) => (isBesideThePoint(body) && getDevices(store.getState()).length > 0 ? undefined : body),
  });
  const devices = (listIn<DeviceRecord>(reply, 'deviceId') ?? [])
    .filter(({ type }) => LISTED_TYPES.includes(type))
    .map(completed)
    .sort((one, other) => rank(one) - rank(other));
  if (devices.length === 1 && devices[0]?.attachedStatus === 'PENDING_APPROVAL') return devices;

  for (const device of devices) if (device.cloudConnected === false) checkOverRelay(device, token);
  if (IS_DEVICE_SWITCHING_ON) return devices;
  const only = chooseDevice(devices, getCurrentDeviceID(store.getState())) ?? devices[0];
  return devices.filter((device) => device === only);
}

/** One box as the registry knows it now. */
export async function getDeviceInfoById(registry: string, deviceId: string, token: string, msgid: string) {
  const question = { token, msgid, headers: ACCEPT_JSON };
  const reply = await ask<Envelope<DeviceRecord>>('getDevices', deviceAt(registry, deviceId), question);
  return (reply?.data ? completed(reply.data) : {}) as Partial<DeviceRecord>;
}

/** The country from which the phone calls, by its English name. */
export const getUserCountryRegion = (registry: string, msgid: string) =>
  ask<Envelope<string>>('getUserCountryRegion', `${registry}/device/v1/geo`, { msgid, headers: ACCEPT_JSON });

export async function getDeviceUsers(registry: string, deviceId: string, token: string, msgid: string) {
  const question = { token, msgid, headers: ACCEPT_JSON, query: { limit: 1000 } };
  const reply = await ask('getDeviceUsers', `${deviceAt(registry, deviceId)}/user`, question);
  return listIn<DeviceUserRecord>(reply, 'userId');
}

export const removeUserFromDevice = async (
  registry: string,
  token: string,
  deviceId: string,
  userId: string,
  msgid: string,
) =>
  ask('removeUserFromDevice', url`${deviceAt(registry, deviceId)}/user/${userId}`, {
    method: 'DELETE',
    token,
    msgid,
    headers: BOTH_JSON,
  });

const answerRequest =
  (operation: 'approveUser' | 'rejectUser', status: DeviceUserRecord['status']) =>
  async (registry: string, token: string, approvalId: string, msgid: string) => {
    const address = url`${registry}/device/v1/device/attach/${approvalId}`;
    const question = { method: 'POST', token, msgid, headers: BOTH_JSON, json: { status } } as const;
    return (await ask<Envelope<DeviceUserRecord>>(operation, address, question))?.data;
  };

/** The owner's two answers to somebody who asks to join. */
export const approveUser = answerRequest('approveUser', 'APPROVED');
export const rejectUser = answerRequest('rejectUser', 'DENIED');

export async function performUpdateDeviceName(
  registry: string,
  deviceId: string,
  token: string,
  name: string,
  msgid: string,
) {
  const reply = await ask<Envelope<DeviceRecord>>('updateDeviceName', deviceAt(registry, deviceId), {
    method: 'PUT',
    token,
    msgid,
    json: { name },
  });
  // The reply may be cut after the name has been taken.
  return reply?.data ?? { deviceId, name };
}

/** The owner's answer to whether a box takes part in product improvement. */
export interface Agreement {
  readonly accepted: boolean;
  readonly agreementId: string;
}

const agreementOf = (entry?: Agreement): Agreement | false =>
  !!entry?.agreementId && { accepted: entry.accepted, agreementId: entry.agreementId };

export async function getAgreementStatus(registry: string, token: string, deviceId: string, msgid: string) {
  const reply = await ask('getAgreementStatus', `${deviceAt(registry, deviceId)}/agreement`, {
    token,
    msgid,
    headers: SEND_JSON,
  });
  const agreements = listIn<Agreement & { readonly type: string }>(reply, 'type') ?? [];
  return agreementOf(agreements.filter(({ type }) => type === 'pip').at(-1));
}

export async function setAgreementStatus(
  registry: string,
  token: string,
  agreementId: string,
  accepted: boolean,
  msgid: string,
) {
  const address = url`${registry}/device/v1/agreement/${agreementId}`;
  const reply = await ask<Envelope<Agreement>>('setAgreementStatus', address, {
    method: 'PATCH',
    token,
    msgid,
    json: { accepted },
  });
  return agreementOf(reply?.data);
}
