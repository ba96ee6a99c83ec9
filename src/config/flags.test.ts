/*
 * Checks the switches that are derived from the build's settings and from the phone's system. They
 * are constants worked out when the module is imported, so each case loads it with a build and a
 * phone of its own.
 */
import { expect, test } from 'vitest';
import type { BuildConfig } from './build';
import { loadAs } from './loadAs';

const load = (build: Partial<BuildConfig>, os: 'android' | 'ios' | 'web' = 'android') =>
  loadAs({ build, phone: { os } }, () => import('./flags'));

// Staging counts as both QA and "dev or QA", dev1 only as the latter.
test.each([
  { PROJECT_ENV: 'dev1', IS_DEV_OR_QA: true, IS_QA: false },
  { PROJECT_ENV: 'staging', IS_DEV_OR_QA: true, IS_QA: true },
  { PROJECT_ENV: 'prod', IS_DEV_OR_QA: false, IS_QA: false },
] as const)('environment $PROJECT_ENV', async ({ PROJECT_ENV, ...expected }) => {
  expect(await load({ PROJECT_ENV })).toMatchObject(expected);
});

// SHOW_TAGS is off by default and ALBUMS_ENABLED on, so both values here differ from their
// defaults. USB_EXPORT_ENABLED is not named and must stay on.
test('a build can switch a feature, and the others keep their defaults', async () => {
  const flags = await load({ FEATURE_FLAGS: { SHOW_TAGS: true, ALBUMS_ENABLED: false } });
  expect(flags).toMatchObject({ SHOW_TAGS: true, ALBUMS_ENABLED: false, USB_EXPORT_ENABLED: true });
});

// The flags ask only whether the system is iOS, so "web" takes the same branch as Android.
test('what differs by system goes by the phone, and a browser counts as Android', async () => {
  const build = { PACKAGE_NAME_ANDROID: 'example.android', PACKAGE_NAME_IOS: 'example.ios' };
  const android = { IS_OFFLINE_ENABLED: false, PLATFORM_PACKAGE_NAME: 'example.android' };

  expect(await load(build)).toMatchObject(android);
  expect(await load(build, 'web')).toMatchObject(android);
  expect(await load(build, 'ios')).toMatchObject({ IS_OFFLINE_ENABLED: true, PLATFORM_PACKAGE_NAME: 'example.ios' });
});
