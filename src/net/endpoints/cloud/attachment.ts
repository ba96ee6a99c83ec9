// Finding a box on the home network, and attaching a person to it.
import type { AttachedDeviceRecord, FoundDeviceRecord, LocalDeviceRecord } from '@/store/state/box/onboarding';
import { ask, BOTH_JSON, encodeUserId, url } from '../../http';
import { timeoutWrapper } from '../../http/errors';
import type { Envelope } from './envelope';
import { deviceAt } from './registry';

const LIST_TIME_LIMIT = 7000;
const PING_TIME_LIMIT = 8000;

/** Only running out of time fails these calls. Any other failure is handed back in place of the reply. */
const orItsError = <Body>(ms: number, reply: Promise<Body>) =>
  timeoutWrapper(
    ms,
    reply.catch((error: Error & Partial<Body>) => error),
  );

/** The boxes that the registry sees on the phone's network. */
export const getLocalDevices = (registry: string, token: string, msgid: string) =>
  orItsError(
    LIST_TIME_LIMIT,
    ask<Envelope<LocalDeviceRecord[]>>('getLocalDevices', `${registry}/device/v1/localdevice?status=all`, {
      token,
      msgid,
      headers: BOTH_JSON,
    }),
  );

/** Asks a box on the home network for its id and its codes. */
export const localPingDevice = (address: string, token: string, msgid: string) =>
  orItsError(
    PING_TIME_LIMIT,
    ask<FoundDeviceRecord>('localPingDevice', `${address}/sdk/v1/device`, { token, msgid, headers: BOTH_JSON }),
  );

type Attached = Envelope<AttachedDeviceRecord>;

const post = (token: string, msgid: string, json: unknown) =>
  ({ method: 'POST', token, msgid, json, headers: BOTH_JSON }) as const;

export async function securityCodeAttachment(
  registry: string,
  token: string,
  securityCode: string,
  userId: string,
  msgid: string,
) {
  const address = url`${registry}/device/v2/user/${encodeUserId(userId)}/device`;
  return (await ask<Attached>('createAccount', address, post(token, msgid, { securityCode })))?.data;
}

export async function localCodeAttachment(
  registry: string,
  token: string,
  localCode: string,
  userId: string,
  deviceId: string,
  msgid: string,
) {
  const address = url`${registry}/device/v2/device/${deviceId}/user`;
  return (await ask<Attached>('attachUserByLocalCode', address, post(token, msgid, { localCode, userId })))?.data;
}

/** The first agreements of a new box: the owner's answer to product improvement, and a yes to automatic updates. */
export const adminPIPAgreement = async (
  registry: string,
  token: string,
  deviceId: string,
  accepted: boolean,
  msgid: string,
) =>
  ask(
    'adminPIPAgreement',
    `${deviceAt(registry, deviceId)}/agreement`,
    post(token, msgid, [
      { type: 'pip', accepted },
      { type: 'autoupdate', accepted: true },
    ]),
  );
