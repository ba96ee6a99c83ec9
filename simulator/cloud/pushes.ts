// The notifications that the cloud sends of its own accord.
import { randomUUID } from 'node:crypto';
import type { Person } from '../family';
import type { World } from '../world/world';

interface PushData {
  readonly eventType: string;
  readonly [field: string]: unknown;
}

/** The push service knows a phone by the address of whoever is signed in on it. */
export function pushTo({ phones }: World, { email }: Person, title: string, additionalData: PushData) {
  const detail = { notificationID: randomUUID(), title, body: '', additionalData };
  for (const phone of phones.all) {
    const { isOptedIn, externalId } = phone.record.push;
    if (isOptedIn && externalId === email) phone.tell({ event: 'foregroundWillDisplay', detail });
  }
}
