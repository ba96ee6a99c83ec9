import { isFileOwnerPermission } from '@/config/constants';
import {
  createPermission,
  deletePermission,
  getPermissionLevel,
  type PermissionChangeItem,
  patchPermission,
} from '@/store/people/permissions';
import type { EntityRecord, PermissionRecord } from '@/store/state/content/records';

/** What must change for somebody to have `value` on an item, given all permissions on it and on the folders above. */
export function changeFor(
  itemId: string,
  entity: EntityRecord,
  value: string,
  permissions: readonly PermissionRecord[],
): PermissionChangeItem | undefined {
  const held = permissions.filter((permission) => permission.entity?.id === entity.id);
  const direct = held.find(({ fileId }) => fileId === itemId);
  const isCovered = held.some((one) => one !== direct && getPermissionLevel(one.value) >= getPermissionLevel(value));
  if (!direct) return isCovered ? undefined : createPermission(itemId, entity, value);
  if (direct.value === value || isFileOwnerPermission(direct)) return undefined;
  return isCovered ? deletePermission(direct.id) : patchPermission(itemId, entity, value, direct.id);
}
