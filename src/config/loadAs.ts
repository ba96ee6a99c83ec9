import { vi } from 'vitest';
import type { Device } from '@/platform/device/types';
import type { BuildConfig } from './build';

const PIXEL: Device = {
  os: 'android',
  systemVersion: '14',
  apiLevel: 34,
  manufacturer: 'Google',
  model: 'Pixel 8',
  modelId: 'shiba',
  name: 'Pixel of Ada',
  uniqueId: 'b5c3',
  appVersion: '4.30.2',
  buildNumber: '3100',
  isTablet: false,
  window: { width: 412, height: 915 },
  pixelRatio: 2.6,
  locale: 'en-US',
};

const RECORD = globalThis.__BUILD__;

interface Setting {
  readonly build?: Partial<BuildConfig>;
  readonly phone?: Partial<Device>;
}

/** For tests: loads a module as another build does, or on another phone. */
export async function loadAs<Module>({ build, phone }: Setting, load: () => Promise<Module>): Promise<Module> {
  vi.resetModules();
  vi.stubGlobal('__BUILD__', { ...RECORD, ...build });
  vi.doMock('@/platform/device', () => ({ device: { ...PIXEL, ...phone } }));
  return load();
}
