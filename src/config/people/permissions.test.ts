import { expect, test } from 'vitest';
import { GET_PERMISSION, isFileOwnerPermission } from './permissions';

test.each([
  ['ReadFile_ReadFilePerms', ['IS_READ_ONLY']],
  ['ReadFile_ReadFilePerms_WriteFileChildren', ['IS_WRITE_AND_READ']],
  ['FileAll', ['IS_OWNER']],
  ['fileall', []],
  [undefined, []],
])('the permission "%s" is %s', (permission, expected) => {
  const kinds = Object.entries(GET_PERMISSION).filter(([, isKind]) => isKind(permission));
  expect(kinds.map(([name]) => name)).toEqual(expected);
});

test.each([
  [{ value: 'FileAll' }, true],
  [{ value: 'FileAll', creatorEntity: { id: 'ada' } }, false],
  [{ value: 'ReadFile' }, false],
  [null, false],
])('%j is the permission of an owner: %s', (permission, expected) => {
  expect(isFileOwnerPermission(permission)).toBe(expected);
});
