// Which notification sets which dot. A visit to what the dot points to answers the same notifications.
import { NOTIFICATION_EVENT_TYPE as EVENT, IS_FIRMWARE_BREADCRUMB_ENABLED } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene } from '@/store/scenes';
import type { Breadcrumb, NotificationsState, PushData, StoredNotification } from '@/store/state/content/notifications';

type Dots = NotificationsState['breadcrumbs'];

interface Dot {
  readonly key: Breadcrumb;
  readonly events: readonly string[];
  /** Without a condition, always. */
  readonly when?: (isOwner: boolean) => boolean;
}

const DOTS: readonly Dot[] = [
  { key: 'activity', events: [EVENT.FAMILY_SHARE_CONTENT_ADDED] },
  { key: 'apps', events: [EVENT.APP_UPDATE] },
  { key: 'firmware', events: [EVENT.WHATS_NEW], when: () => IS_FIRMWARE_BREADCRUMB_ENABLED },
  { key: 'storageAvailable', events: [EVENT.HARDDISK_OUT_OF_STORAGE] },
  { key: 'USB', events: [EVENT.USB_DETECTED], when: () => getCurrentScene() !== sceneKeys.USB },
  { key: 'users', events: [EVENT.USER_REQUEST, EVENT.USER_ATTACHED], when: (isOwner) => isOwner },
];

export const eventsAnsweredBy = (key?: string) => DOTS.find((dot) => dot.key === key)?.events ?? [];

type IsOwnerOf = (deviceId: string) => boolean;

function setBreadcrumbs(dots: Dots, { eventType = '', deviceId }: PushData, isOwnerOf: IsOwnerOf): Dots {
  const dot = DOTS.find(({ events }) => events.includes(eventType));
  if (!dot || !deviceId || dots[deviceId]?.[dot.key] || dot.when?.(isOwnerOf(deviceId)) === false) return dots;
  return { ...dots, [deviceId]: { ...dots[deviceId], [dot.key]: dot.key } };
}

/** Adds the dots of the unread entries. It clears none: only a visit does. */
export const parsingPayload = (entries: readonly StoredNotification[], dots: Dots, isOwnerOf: IsOwnerOf) =>
  entries
    .filter(({ read }) => !read)
    .reduce((all, { payload }) => setBreadcrumbs(all, payload?.additionalData ?? {}, isOwnerOf), dots);

export function removeBreadcrumbs(dots: Dots, visit: { readonly breadcrumbs: Breadcrumb; readonly deviceId: string }) {
  const { [visit.breadcrumbs]: visited, ...others } = dots[visit.deviceId] ?? {};
  return visited ? { ...dots, [visit.deviceId]: others } : dots;
}
