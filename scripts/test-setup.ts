import 'fake-indexeddb/auto';
import { cleanup } from '@testing-library/react';
import { afterEach } from 'vitest';
import { buildRecord } from './shared/buildRecord.mjs';

globalThis.__BUILD__ = buildRecord('crh');

afterEach(cleanup);

// jsdom loads no pictures: every picture counts as loaded.
Object.defineProperty(HTMLImageElement.prototype, 'src', {
  set(this: HTMLImageElement) {
    setTimeout(() => this.onload?.(new Event('load')), 0);
  },
});
