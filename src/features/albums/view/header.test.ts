import { expect, test } from 'vitest';
import { subheaderOf } from './AlbumHeader';
import { facesOf } from './AlbumSharedWith';

const JUNE = '2025-06-15T12:00:00Z';

test.each([
  [{}, /^$/],
  [{ count: 1, minTime: JUNE }, /^1 item$/],
  [{ count: 0, minTime: JUNE, maxTime: JUNE }, /^Jun\w* 2025$/],
  [{ count: 12, minTime: '2024-01-15T12:00:00Z', maxTime: JUNE }, /^Jan\w* 2024 - Jun\w* 2025 · 12 items$/],
])('the line under the name of %j', (album, line) => {
  expect(subheaderOf(album)).toMatch(line);
});

test.each([
  { people: 2, ownerId: '0', currentUserId: '0', faces: ['0', '1'], more: undefined },
  { people: 3, ownerId: '0', currentUserId: '0', faces: ['1'], more: '+2' },
  { people: 100, ownerId: '2', currentUserId: '1', faces: ['2'], more: '+99' },
  { people: 101, ownerId: 'gone', currentUserId: '1', faces: [], more: '99+' },
])('of $people people, $currentUserId sees $faces and $more', ({ people, faces, more, ...ids }) => {
  const users = Array.from({ length: people }, (_, id) => ({ user_id: String(id), user_metadata: {} }));
  const shown = facesOf({ users, ...ids });
  expect([shown.faces.map(({ user_id }) => user_id), shown.more]).toEqual([faces, more]);
});
