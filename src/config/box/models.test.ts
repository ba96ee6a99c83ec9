import { expect, test } from 'vitest';
import type { Edition } from '../build';
import { loadAs } from '../loadAs';

const load = (PROJECT_TYPE: Edition) => loadAs({ build: { PROJECT_TYPE } }, () => import('./models'));

test('an edition attaches its own models only', async () => {
  expect((await load('ulo')).SUPPORTED_DEVICE_TYPES).toEqual(['zeph', 'zephplus', 'zephplus2']);
  expect((await load('crh')).SUPPORTED_DEVICE_TYPES).toEqual(['arven', 'arven2', 'briskal', 'briskal2']);

  const pvo = (await load('pvo')).SUPPORTED_DEVICE_TYPES;
  expect(pvo).toHaveLength(13);
  expect(pvo).not.toContain('Tavrelle');
});

test('a model is found by its type to the letter', async () => {
  const { DEVICE_PRODUCT_NAME, NAS_DEVICE_TYPE, PVO_DEVICE_ICONS_SOURCES, DEFAULT_DEVICE_ICON } = await load('pvo');
  const find = (type: string | undefined) => ({
    number: NAS_DEVICE_TYPE[`${type}`],
    name: DEVICE_PRODUCT_NAME[`${type}`],
    isGeneric: PVO_DEVICE_ICONS_SOURCES[`${type}`] === DEFAULT_DEVICE_ICON,
  });

  expect(find('Quorvane')).toEqual({ number: 17, name: 'Strevon', isGeneric: true });
  expect(find('Tavrelle')).toEqual({ number: 4, name: 'Cirrova', isGeneric: true });
  expect(find('Cirrova TZ3')).toEqual({ number: 13, name: 'Cirrova TZ3', isGeneric: false });
  expect(find('quorvane')).toEqual({ isGeneric: false });
  expect(find(undefined)).toEqual({ isGeneric: true });
});
