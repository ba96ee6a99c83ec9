import { expect, test } from 'vitest';
import type { BuildConfig } from './build';
import { loadAs } from './loadAs';

const load = (build: Partial<BuildConfig>) => loadAs({ build }, () => import('./products'));

test('the Strevon flavour has its own names and keeps the stored entries of its edition', async () => {
  const strevon = await load({ PROJECT_TYPE: 'pvo', IS_STREVON: true });
  const pvo = await load({ PROJECT_TYPE: 'pvo' });

  expect(strevon).toMatchObject({
    PRODUCT_NAME: 'Strevon',
    DEFAULT_DEVICE_NAME: 'Strevon',
    DEFAULT_PHYSICAL_DEVICE_NAME: 'Strevon',
    PASSCODE: 'passcode_parvolo',
    USER_NAME: 'user_name_parvolo',
  });
  expect(pvo).toMatchObject({ PRODUCT_NAME: 'Cirrova Tarnis', PASSCODE: strevon.PASSCODE });
});

test('only the PVO edition keeps the words of its device name on one line', async () => {
  expect((await load({ PROJECT_TYPE: 'pvo' })).DEFAULT_DEVICE_NAME).toBe('Cirrova\u00a0Tarnis');
  expect((await load({ PROJECT_TYPE: 'crh' })).DEFAULT_DEVICE_NAME).toBe('Cirrova Tamsel');
});
