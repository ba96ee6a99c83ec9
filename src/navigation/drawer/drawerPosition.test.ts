import { expect, test } from 'vitest';
import { loadAs } from '@/config/loadAs';

test.each([
  ['en-GB', 'left'],
  ['ar-EG', 'right'],
  ['he-IL', 'right'],
])('the side menu of a phone in %s opens from the %s', async (locale, expected) => {
  expect((await loadAs({ phone: { locale } }, () => import('./drawerPosition'))).drawerPosition).toBe(expected);
});
