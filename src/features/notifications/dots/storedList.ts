// The notifications of everybody who signs in on this phone, newest first. They outlive a sign-out.
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { isRecord } from '@/net/readers';
import { keyValue } from '@/platform/key-value';
import { inTurn } from '@/storage/inTurn';
import { isJsonString } from '@/store/requests/request';
import type { PushNotification, StoredNotification } from '@/store/state/content/notifications';
import { readPayload } from '../records';

/** Phones already hold a list under this spelling. */
const LIST = 'notitification_centr';
const LAST_USER = 'notification_last_user';
const MOST_ENTRIES = 100;

type Entry = StoredNotification;
type List = readonly Entry[];

export const eventOf = ({ payload }: Entry) => payload.additionalData?.eventType;
const isOfUSB = (entry: Entry) => !!eventOf(entry)?.startsWith('USB_');
const isWhatsNew = (entry: Entry) => !!eventOf(entry)?.startsWith(NOTIFICATION_EVENT_TYPE.WHATS_NEW);

const firstOf = (list: List, userId: string, fits: (entry: Entry) => boolean) =>
  list.find((entry) => entry.userId === userId && fits(entry));

/** The new entry goes to the top. */
function checkUSBNotifications(list: List, entry: Entry): List {
  const older = firstOf(list, entry.userId, isOfUSB);
  return [entry, ...list.filter((each) => each !== older)];
}

/** The new entry takes the place of the old one. */
function replaceOldWhatsNewNotification(list: List, entry: Entry): List {
  const older = firstOf(list, entry.userId, isWhatsNew);
  return older ? list.map((each) => (each === older ? entry : each)) : [entry, ...list];
}

function withEntry(list: List, entry: Entry): List {
  if (eventOf(entry) === undefined) return list;
  if (isOfUSB(entry)) return checkUSBNotifications(list, entry);
  return isWhatsNew(entry) ? replaceOldWhatsNewNotification(list, entry) : [entry, ...list];
}

/** The entry about a drive stays, marked as read. */
const removeFromNotifications = (list: List, entry?: Entry): List =>
  list.flatMap((each) => {
    if (each !== entry) return each;
    return isOfUSB(each) ? { ...each, read: true } : [];
  });

/** A phone without room refuses the list. Then it is held here until one is taken again. */
let refused: List | undefined;

/** A text that is no list counts as an empty one, so that one bad write does not end the dots for good. */
async function read(): Promise<List> {
  if (refused) return refused;
  const stored = isJsonString((await keyValue.get(LIST)) ?? '');
  if (!Array.isArray(stored)) return [];
  return stored
    .filter((entry): entry is Entry => isRecord(entry) && isRecord(entry.payload))
    .map((entry) => ({ ...entry, payload: readPayload(entry.payload) }));
}

async function setNotificationsArray(list: List) {
  refused = await keyValue.set(LIST, JSON.stringify(list)).then(
    () => undefined,
    () => list,
  );
}

const update = (change: (list: List) => List) => inTurn(LIST, async () => setNotificationsArray(change(await read())));

export const getNotificationsArray = () => inTurn(LIST, read);

export const setCurrentUserId = (userId: string) => inTurn(LIST, () => keyValue.set(LAST_USER, userId));

/** Without a person it goes to the one who was signed in last, and without such a one nowhere. */
export const addNewNotification = (entry: Omit<Entry, 'userId'>, signedIn?: string) =>
  inTurn(LIST, async () => {
    const userId = signedIn || (await keyValue.get(LAST_USER));
    if (userId) await setNotificationsArray(withEntry(await read(), { ...entry, userId }).slice(0, MOST_ENTRIES));
  });

const removeFirst = (userId: string, fits: (entry: Entry) => boolean) =>
  update((list) => removeFromNotifications(list, firstOf(list, userId, fits)));

export const removeSingleNotification = ({ payload: { notificationID } = {} }: PushNotification, userId: string) =>
  removeFirst(userId, ({ payload }) => !!notificationID && payload.notificationID === notificationID);

/** A request for access, known by the address at which it is answered. */
export const removeAnsweredRequest = (accessPushLink: unknown, userId: string) =>
  removeFirst(userId, ({ payload }) => payload.additionalData?.accessPushLink === accessPushLink);

export const findSingleNotifycationByType = (eventType: string, userId: string) =>
  removeFirst(userId, (entry) => eventOf(entry) === eventType);

/** Without an album, all that comes from the box is meant. */
export function findMultipleNotificationByTypeAndDelete(
  events: readonly string[],
  userId: string,
  deviceId?: string,
  albumId?: string,
) {
  const isMeant = ({ payload: { additionalData }, ...entry }: Entry) =>
    entry.userId === userId &&
    additionalData?.deviceId === deviceId &&
    (!albumId || additionalData?.fileGroupId === albumId) &&
    events.includes(additionalData?.eventType ?? '');
  return update((list) => list.filter((entry) => !isMeant(entry)));
}
