import { expect, test } from 'vitest';
import type { Device } from '@/platform/device/types';
import { loadAs } from './loadAs';

const iPhone = (modelId: string, width: number, height: number): Partial<Device> => ({
  os: 'ios',
  apiLevel: 0,
  systemVersion: '17.2',
  modelId,
  window: { width, height },
});
const iPad = (model: string): Partial<Device> => ({ ...iPhone('iPad14,3', 834, 1194), model, isTablet: true });

const SCREEN_CLASSES = [
  'isTablet',
  'isSmallAndroid',
  'isNarrowPhone',
  'isIPhoneX',
  'isIPhone17',
  'isIPhone55sSE',
  'isIPadPro',
  'isAndroidVersion10orHigher',
] as const;

test.each<[string, Partial<Device>, (typeof SCREEN_CLASSES)[number][]]>([
  ['Pixel 8', {}, ['isAndroidVersion10orHigher']],
  ['a small old Android phone', { window: { width: 360, height: 640 }, systemVersion: '8.1.0' }, ['isSmallAndroid']],
  ['a browser', { os: 'web', systemVersion: '' }, ['isAndroidVersion10orHigher']],
  ['iPhone SE of 2016', iPhone('iPhone8,4', 320, 568), ['isNarrowPhone', 'isIPhone55sSE']],
  ['iPhone 8', iPhone('iPhone10,1', 375, 667), []],
  ['iPhone X', iPhone('iPhone10,3', 375, 812), ['isIPhoneX']],
  ['iPhone X with everything larger', iPhone('iPhone10,3', 320, 693), ['isNarrowPhone', 'isIPhoneX']],
  ['iPhone 16, lying on its side', iPhone('iPhone17,3', 852, 393), ['isIPhoneX', 'isIPhone17']],
  ['iPad Air', iPad('iPad Air 11-inch (M2)'), ['isTablet']],
  ['iPad Pro', iPad('iPad Pro 11-inch (M4)'), ['isTablet', 'isIPadPro']],
])('the screen classes of %s', async (_, phone, expected) => {
  const classes = await loadAs({ phone }, () => import('./phone'));
  expect(SCREEN_CLASSES.filter((name) => classes[name]).sort()).toEqual(expected.sort());
});

test('a low-resolution tablet lies on its side and is low or coarse', async () => {
  const sharp = await loadAs({ phone: { pixelRatio: 2 } }, () => import('./phone'));
  expect(sharp.isLowResolutionTablet(720, 1280)).toBe(true);
  expect(sharp.isLowResolutionTablet(800, 1280)).toBe(false);
  expect(sharp.isLowResolutionTablet(720, 600)).toBe(false);

  const coarse = await loadAs({ phone: { pixelRatio: 1.5 } }, () => import('./phone'));
  expect(coarse.isLowResolutionTablet(800, 1280)).toBe(true);
});

test('logs carry the build number within the version on iOS only', async () => {
  const android = await loadAs({}, () => import('./phone'));
  expect(android.getDeviceInfo()).toMatchObject({ deviceOs: 'Android 14', deviceType: 1 });
  expect(android.getAppVersionAndBuildVersion()).toEqual({ version: '4.30.2', build: 3100, type: 'crh' });

  const ios = await loadAs({ phone: iPhone('iPhone17,3', 393, 852) }, () => import('./phone'));
  expect(ios.getDeviceInfo()).toMatchObject({ deviceOs: 'iOS 17.2', deviceType: 0 });
  expect(ios.getAppVersionAndBuildVersion()).toEqual({ version: '4.30.2.3100', build: 3100, type: 'crh' });
});

test.each<[string, Partial<Device>, boolean[]]>([
  ['Android 14', { apiLevel: 34 }, [true, true, false, false]],
  ['iOS 12.4', { ...iPhone('iPhone7,2', 375, 667), systemVersion: '12.4' }, [false, false, false, true]],
  ['iOS 13.0', { ...iPhone('iPhone7,2', 375, 667), systemVersion: '13.0' }, [false, false, false, false]],
])('the checks of %s', async (_, phone, expected) => {
  const { isAndroidSdk33OrAbove, isAndroidSdk34OrAbove, isAndroidSdk35OrAbove, isUnderIOS13 } = await loadAs(
    { phone },
    () => import('./checks'),
  );
  expect([isAndroidSdk33OrAbove, isAndroidSdk34OrAbove, isAndroidSdk35OrAbove, isUnderIOS13]).toEqual(expected);
});
