import { expect, test } from 'vitest';
import { loadAs } from '@/config/loadAs';

const phone = { isTablet: false, window: { width: 844, height: 391 } };
const tablet = { isTablet: true, window: { width: 768, height: 1024 } };

test.each([
  ['en-GB', phone, { drawerPosition: 'left', DRAWER_WIDTH: 313 }],
  ['ar-EG', phone, { drawerPosition: 'right', DRAWER_WIDTH: 313 }],
  ['he-IL', tablet, { drawerPosition: 'right', DRAWER_WIDTH: 360 }],
])('the side menu of a phone in %s', async (locale, device, expected) => {
  expect(await loadAs({ phone: { ...device, locale } }, () => import('./layout'))).toMatchObject(expected);
});
