import { expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';

const PHONE = 'App-Prefs:root';
const APP = 'app-settings:';

test.each([
  ['takes every address', [], [PHONE]],
  ['says that it cannot open its own settings', [PHONE], [APP]],
  ['opens no settings at all', [PHONE, APP], []],
])('where iOS %s', async (_, refused, expected) => {
  const opened: string[] = [];
  await loadAs({ phone: { os: 'ios' } }, async () => {
    const { Linking } = await import('react-native');
    vi.spyOn(Linking, 'canOpenURL').mockImplementation(async (url) => !refused.includes(url));
    vi.spyOn(Linking, 'openURL').mockImplementation(async (url) => void opened.push(url));
    const { openPhoneSettings } = await import('./permissionSteps');
    await openPhoneSettings();
  });
  expect(opened).toEqual(expected);
});
