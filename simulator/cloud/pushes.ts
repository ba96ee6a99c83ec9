// The push service, and the notifications that the cloud sends through it of its own accord.
// Assumed: a comment or a like is told to whoever made the album or the post, and never to its own author.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import type { Person } from '../family';
import { readFields } from '../http/call';
import { json } from '../http/reply';
import type { Routes } from '../http/routes';
import { type Group, type Item, typeOf } from '../library/items';
import type { Phone } from '../phones/phones';
import type { Notification } from '../phones/record';
import type { World } from '../world/world';

const TRAY_SIZE = 50;

interface PushData {
  readonly eventType: string;
  readonly [field: string]: unknown;
}

export function deliver(phone: Phone, detail: Notification) {
  const { tray, badgeNumber } = phone.record;
  phone.set({ tray: [detail, ...tray].slice(0, TRAY_SIZE), badgeNumber: badgeNumber + 1 });
  phone.tell({ event: 'foregroundWillDisplay', detail });
}

/** The push service knows a phone by the address of whoever is signed in on it. */
export function pushTo({ phones }: World, { email }: Person, title: string, additionalData: PushData, body = '') {
  const notification = { notificationID: randomUUID(), title, body, additionalData };
  for (const phone of phones.all) {
    const { isOptedIn, externalId } = phone.record.push;
    if (isOptedIn && externalId === email) deliver(phone, notification);
  }
}

const nameOf = ({ firstName, email }: Person) => firstName ?? email;

export function tellOfPost(world: World, box: Box, author: Person) {
  const data = { eventType: 'FAMILY_SHARE_CONTENT_ADDED', deviceId: box.id, deviceName: box.name };
  for (const person of world.people.all)
    if (person.id !== author.id && box.admits(person.id)) pushTo(world, person, `${nameOf(author)} has posted`, data);
}

interface Said {
  readonly box: Box;
  readonly group: Group;
  readonly file?: Item;
  readonly author: Person;
  /** A like has none. */
  readonly text?: string;
}

export function tellOfTalk(world: World, { box, group, file, author, text }: Said) {
  const creator = world.people.find(group.ownerId);
  if (!creator || creator.id === author.id) return;
  const data = {
    eventType: text ? 'COMMENT_ADDED' : 'REACTION_ADDED',
    deviceId: box.id,
    deviceName: box.name,
    fileGroupId: group.id,
    ...(file && { fileId: file.id, mimeType: typeOf(file) }),
    isPost: group.isPost,
    isAlbum: !group.isPost,
    network: { proxyUrl: box.network.proxyURL },
  };
  pushTo(world, creator, `${nameOf(author)} ${text ? 'has commented' : 'likes this'}`, data, text);
}

/** What apps have asked the push service to send. */
export const pushRequests = (): unknown[] => [];

export const pushRoutes = (world: World): Routes => ({
  'POST /push/api/v1/notifications': async (call) => {
    world.state(pushRequests).push(await readFields(call));
    return json({ id: randomUUID() });
  },
});
