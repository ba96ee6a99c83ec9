// What the share service keeps. A share gives no right: that is the box's matter.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import type { Permission } from '../library/rights';
import type { World } from '../world/world';

export interface Share {
  readonly authId: string;
  readonly ownerId: string;
  readonly deviceId: string;
  /** Files and folders, or an album. */
  readonly itemIds: readonly string[];
  /** A link for anybody has none. */
  readonly userIds: readonly string[];
}

export const shares = () => new Set<Share>();

export const linkOf = (world: World, { authId }: Share) => `${world.url}/shares/${authId}`;

export function register(world: World, given: Omit<Share, 'authId'>, authId: string = randomUUID()): Share {
  const share = { ...given, authId };
  world.state(shares).add(share);
  return share;
}

function registerPermission(world: World, box: Box, { on, entity, grantedBy }: Permission) {
  if (!grantedBy || entity.type === 'device') return;
  const share = { ownerId: grantedBy, deviceId: box.id, itemIds: [on] };
  if (entity.type === 'cloudShare') register(world, { ...share, userIds: [] }, entity.id);
  else register(world, { ...share, userIds: [entity.id] });
}

/** Does both halves of sharing, as a client would: the permission on the box, and the share in the cloud. */
export const grantAndRegister = (world: World, box: Box, permission: Omit<Permission, 'id'>) =>
  registerPermission(world, box, box.content.grant(permission));

/** Tells the service of all that the content of a box has come with. */
export function registerContent(world: World, box: Box) {
  for (const permission of box.content.rights.all()) registerPermission(world, box, permission);
}

/** Takes one item from one person. The others of a share keep it, and the person keeps its other items. */
export function withdraw(world: World, box: Box, { on, entity }: Permission) {
  const all = world.state(shares);
  for (const share of [...all]) {
    if (share.deviceId !== box.id || !share.itemIds.includes(on) || !share.userIds.includes(entity.id)) continue;
    all.delete(share);
    const userIds = share.userIds.filter((id) => id !== entity.id);
    const itemIds = share.itemIds.filter((id) => id !== on);
    if (userIds.length > 0) all.add({ ...share, userIds });
    if (itemIds.length > 0) register(world, { ...share, itemIds, userIds: [entity.id] });
  }
}

/** The items of a share on which its box still holds a permission for a person or a link. */
export function standing(world: World, { deviceId, itemIds }: Share, entityId: string) {
  const box = world.boxes.get(deviceId);
  return itemIds.flatMap((id) => {
    const item = box?.content.find(id);
    return box && item && box.content.rights.on(id).some(({ entity }) => entity.id === entityId) ? [{ box, item }] : [];
  });
}
