// The people who hold permissions, and the changes to these that are sent to the box.
import { GET_PERMISSION, isFileOwnerPermission } from '@/config/constants';
import type { UserRecord } from '../state/app/users';
import type { PermissionUserRecord } from '../state/content/people';
import type { EntityRecord, PermissionRecord } from '../state/content/records';
import { getFullName, inLocaleOrder, matchesUser, type Person } from './names';

/** Of two permissions, the one with the higher level allows more. */
export function getPermissionLevel(value?: string) {
  if (GET_PERMISSION.IS_OWNER(value)) return 3;
  if (GET_PERMISSION.IS_WRITE_AND_READ(value)) return 2;
  return GET_PERMISSION.IS_READ_ONLY(value) ? 1 : 0;
}

/** One entry for each permission whose holder is a known person with an address. Links and the box itself drop out. */
export const getMergedUsers = (
  permissions: readonly PermissionRecord[],
  users: readonly UserRecord[],
  deviceUsers: readonly Person[] = [],
): PermissionUserRecord[] =>
  permissions.flatMap(({ id, entity, creatorEntity, fileId, value }) => {
    const user = users.find(({ user_id }) => user_id && user_id === entity?.id);
    if (!user?.email) return [];
    const isDeviceUser = deviceUsers.some(matchesUser(user));
    return { ...user, id, entity, creatorEntity, fileId, value, userFullName: getFullName(user), isDeviceUser };
  });

/** The owner, oneself, the users of the box, others, and last those without an account; each group by name. */
export function getSortedUsersInfo(people: readonly (PermissionUserRecord | null | undefined)[], selfId = '') {
  const comesFirst: readonly ((person: PermissionUserRecord) => boolean)[] = [
    (person) => isFileOwnerPermission(person),
    ({ entity }) => !!selfId && entity?.id === selfId,
    ({ isPreUser }) => !isPreUser,
    ({ isDeviceUser }) => !!isDeviceUser,
  ];
  return people
    .filter((person): person is PermissionUserRecord => !!person?.email)
    .sort((one, other) => {
      const deciding = comesFirst.find((holds) => holds(one) !== holds(other));
      if (deciding) return deciding(one) ? -1 : 1;
      return inLocaleOrder(one.userFullName || one.email, other.userFullName || other.email);
    });
}

export const createPermission = (fileID: string, entity: EntityRecord, value: string) =>
  ({ action: 'create', fileID, entity, value }) as const;

export const patchPermission = (fileID: string, entity: EntityRecord, value: string, id: string) =>
  ({ action: 'patch', id, entity, fileID, value }) as const;

export const deletePermission = (id: string) => ({ action: 'delete', id }) as const;

export type PermissionChangeItem = ReturnType<
  typeof createPermission | typeof patchPermission | typeof deletePermission
>;
