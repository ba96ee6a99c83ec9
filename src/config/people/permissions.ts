/** What a person may do with a file, a folder or a file system, as the box writes it. */
export const FILE_PERMISSION = {
  OWNER: 'FileAll',
  READ_0: 'ReadFile',
  READ_1: 'ReadFile_ReadFilePerms',
  WRITE_0: 'WriteFile',
  WRITE_1: 'WriteFileChildren',
  WRITE_2: 'ReadFile_ReadFilePerms_WriteFileChildren',
  WRITE_3: 'ReadFile_ReadFilePerms_WriteFileChildren_WriteFilePermsChildren',
  /** Never sent: the app's own mark on a person whose permission is being changed. */
  ONGOING: 'we start file permission changing process for this user',
  USB_WRITE: 'ReadFile_ReadFilePerms_WriteFile',
  USB_READ: 'ReadFile_ReadFilePerms',
} as const;

// What a share can grant, and the word that takes it away.
export const CAN_VIEW = FILE_PERMISSION.READ_1;
export const CAN_EDIT = FILE_PERMISSION.WRITE_2;
export const REMOVE = 'REMOVE';

const isOneOf =
  (...permissions: string[]) =>
  (permission: string | null | undefined): boolean =>
    permissions.includes(permission ?? '');

const { OWNER, READ_0, READ_1, WRITE_0, WRITE_1, WRITE_2, WRITE_3, ONGOING } = FILE_PERMISSION;

export const GET_PERMISSION = {
  IS_READ_ONLY: isOneOf(READ_0, READ_1),
  IS_WRITE_AND_READ: isOneOf(WRITE_0, WRITE_1, WRITE_2, WRITE_3),
  IS_ONGOING: isOneOf(ONGOING),
  IS_OWNER: isOneOf(OWNER),
};

/** A permission that someone created was granted: only the owner's own has no creator. */
export const isFileOwnerPermission = (
  permission: { readonly value?: string; readonly creatorEntity?: unknown } | null | undefined,
): boolean => permission?.value === OWNER && !permission.creatorEntity;

/** What a person may do with an album. */
export const FILE_GROUP_PERMISSIONS = {
  OWNER: 'FileGroupAll',
  READ_0: 'ReadFileGroup',
  READ_1: 'ReadFileGroup_ReadFileGroupPerms',
  WRITE_0: 'WriteFileGroup',
  WRITE_1: 'WriteFileGroupChildren',
  WRITE_2: 'ReadFileGroup_ReadFileGroupPerms_WriteFileGroup',
} as const;

/** What an owner answers to a person who asks for access. */
export const ACCESS_REQUESTS_TYPES = { APPROVED: 'approved', DENIED: 'denied' } as const;

// The keys of the texts that name a permission.
export const PERMISSION_TO_VIEW = 'people-with-access-view';
export const PERMISSION_TO_EDIT = 'people-with-access-edit';
