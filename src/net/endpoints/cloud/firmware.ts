// Updates of a box's firmware: the registry enrols the box, the update service does the rest.
import type { OtaStatus, OtaStatusDetails } from '@/store/state/box/devices';
import { ask, SEND_JSON, url } from '../../http';
import type { Envelope } from './envelope';
import { deviceAt } from './registry';

export const setDeviceToOtaBucket = async (registry: string, deviceId: string, token: string, msgid: string) =>
  ask('setDeviceToOtaBucket', `${deviceAt(registry, deviceId)}/ota`, {
    method: 'POST',
    token,
    msgid,
    headers: SEND_JSON,
  });

export async function checkAutoUpdateDevice(
  ota: string,
  correlationId: string,
  currVersion: string,
  deviceId: string,
  deviceType: string,
  token: string,
  msgid: string,
) {
  const reply = await ask<Envelope<unknown>>('checkAutoUpdateDevice', url`${ota}/ota/v1/version/deviceId/${deviceId}`, {
    method: 'POST',
    token,
    msgid,
    headers: { correlationId },
    json: { currVersion, deviceType, validate: false, userCheck: true },
  });
  return reply?.data;
}

export const getDeviceOtaDetails = async (ota: string, deviceId: string, token: string, msgid: string) =>
  ask<Envelope<OtaStatusDetails>>('getDeviceOtaDetails', url`${ota}/ota/v1/device/deviceId/${deviceId}`, {
    token,
    msgid,
    headers: SEND_JSON,
  });

export const setDeviceOtaStatus = async (
  ota: string,
  deviceId: string,
  token: string,
  status: OtaStatus,
  toVersion: string | undefined,
  msgid: string,
) =>
  ask('setDeviceOtaStatus', url`${ota}/ota/v1/status/deviceId/${deviceId}`, {
    method: 'PUT',
    token,
    msgid,
    json: { status, toVersion },
  });
