// What the app makes of the records that a push brings. They come from outside, so nothing about their form is sure.
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { isRecord } from '@/net/readers';
import type { DeliveredNotification, PushData, PushPayload, RawPush } from '@/platform/push/types';
import type { StoredNotification } from '@/store/state/content/notifications';
import { NOTIFICATIONS } from '@/store/types/content/notifications';

type Forms<Shape> = { readonly [Field in keyof Shape]?: (value: unknown) => boolean };

const isText = (value: unknown) => typeof value === 'string';
const isFlag = (value: unknown) => typeof value === 'boolean';

const DATA: Required<Forms<PushData>> = {
  eventType: isText,
  deviceId: isText,
  deviceName: isText,
  fileGroupId: isText,
  fileId: isText,
  parentId: isText,
  mimeType: isText,
  isPost: isFlag,
  isAlbum: isFlag,
  network: isRecord,
  requestorId: isText,
  userRequestGuid: isText,
  accessPushLink: isText,
  body: isText,
};
const PAYLOAD: Forms<PushPayload> = { notificationID: isText, title: isText, body: isText, additionalData: isRecord };

function withoutMisfits<Shape extends object>(record: Shape, forms: Forms<Shape>): Shape {
  const fits = ([field, value]: [string, unknown]) =>
    !Object.hasOwn(forms, field) || forms[field as keyof Shape]?.(value);
  return Object.fromEntries(Object.entries(record).filter(fits)) as Shape;
}

/** A copy in which a field of the wrong type counts as missing. */
export function readPayload(given: PushPayload): PushPayload {
  const { additionalData, ...payload } = withoutMisfits(given, PAYLOAD);
  return additionalData ? { ...payload, additionalData: withoutMisfits(additionalData, DATA) } : payload;
}

/** Of a record that iOS has kept, only a request to join says more than its event. */
function generateAdditionalData(data?: PushData): PushData | undefined {
  if (!data) return undefined;
  const { eventType = '', deviceId, requestorId, userRequestGuid } = data;
  const isRequest = eventType === NOTIFICATION_EVENT_TYPE.USER_REQUEST;
  return isRequest ? { eventType, deviceId, requestorId, userRequestGuid } : { eventType };
}

function payloadOf({ custom, aps }: RawPush) {
  const { title, body } = typeof aps?.alert === 'string' ? { title: undefined, body: aps.alert } : (aps?.alert ?? {});
  return readPayload({ additionalData: generateAdditionalData(custom?.a), notificationID: custom?.i, title, body });
}

export const parseLocalNotification = ({ initialNotification: launch }: { readonly initialNotification?: RawPush }) =>
  launch?.custom?.a && launch.custom.i && launch.aps?.alert ? { payload: payloadOf(launch) } : undefined;

export const parseDeliveredNotification = (
  { userInfo }: DeliveredNotification,
  userId: string,
): StoredNotification | undefined => userInfo && { type: NOTIFICATIONS.RECEIVED, payload: payloadOf(userInfo), userId };
