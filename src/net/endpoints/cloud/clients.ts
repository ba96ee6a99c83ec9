// The client service, which knows whose notifications go to which phone, and the push service's count on the icon.
import { NOTIFICATION_EVENT_TYPE, ONE_SIGNAL_APP_ID, ONESIGNAL_PUSH_NOTIFICATION_URL } from '@/config/constants';
import { getDeviceInfo } from '@/config/phone';
import { getLocalInitials } from '@/i18n/currentLanguage';
import type { OnesignalState } from '@/store/state/content/notifications';
import { ask, BOTH_JSON, url } from '../../http';
import { either, number, record, text } from '../../readers';
import type { Envelope } from './envelope';

type Client = OnesignalState['clientDetails'];

/** The phone can be taken off only by its id, so a reply without it is none. The service may number its clients. */
function aClient(value: unknown) {
  const known = record({ clientId: either(text, number) })(value);
  return known && { ...(value as NonNullable<Client>), clientId: String(known.clientId) };
}
const boundClient = record({ data: aClient });

const POST = { method: 'POST', headers: BOTH_JSON } as const;

export async function getClientGUID(client: string, token: string, pushId: string, msgid: string) {
  const { appVersion, model: deviceModel, deviceOs, deviceType, uniqueId: externalId } = getDeviceInfo();
  const language = getLocalInitials();
  const json = {
    appId: ONE_SIGNAL_APP_ID,
    appVersion,
    deviceModel,
    deviceOs,
    deviceType,
    externalId,
    language,
    pushId,
  };
  const question = { ...POST, token, msgid, json };
  const reply = await ask<Envelope<{ clientDetails?: Client }>>(
    'getClientGUID',
    `${client}/client/v2/client`,
    question,
  );
  return reply?.data?.clientDetails;
}

export async function registerUserIdToClientGUID(
  client: string,
  token: string,
  notificationId: string,
  clientGuid: string,
  msgid: string,
) {
  const address = url`${client}/client/v1/client/${clientGuid}/user`;
  const json = { notificationId, type: 'OneSignal' };
  return (await ask('registerUserIdToClientGUID', address, { ...POST, token, msgid, json, shape: boundClient })).data;
}

export const deRegisterUser = async (client: string, token: string, clientId: string, msgid: string) =>
  ask('deRegisterUser', url`${client}/client/v1/client/${clientId}/user`, { method: 'DELETE', token, msgid });

/** The push service belongs to another company, so this call carries no token. */
export const setAppBadgeCounter = (subscription: string, count: number, mode: string) =>
  ask('setBadgeCount', ONESIGNAL_PUSH_NOTIFICATION_URL, {
    ...POST,
    msgid: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET,
    json: {
      app_id: ONE_SIGNAL_APP_ID,
      include_player_ids: [subscription],
      ios_badgeType: mode,
      ios_badgeCount: count,
      content_available: true,
      data: { eventType: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET },
    },
  });
