import { expect, test } from 'vitest';
import { findCircle } from './shared/style.mjs';

const using = (...paths: string[]) => paths.map((path) => `import { thing } from '${path}';`).join('\n');

test('features may meet again further down, and their tests may look back up', () => {
  const circle = findCircle({
    'albums/Page.tsx': using('../viewer/open', '@/features/uploads/queue', './state'),
    'viewer/open.ts': using('../uploads/queue', '@/store/actions/content/albums'),
    'uploads/queue.ts': using('./albums/rule'),
    'uploads/queue.test.ts': using('../albums/Page'),
  });
  expect(circle).toBeUndefined();
});

test.each([
  ['../../albums/state', using('../../albums/state')],
  ['@/features/albums/state', "export type { Album } from '@/features/albums/state';"],
  ['../../albums/Map', "const load = () => import('../../albums/Map');"],
])('a circle of features is named although no file is in one: %s', (path, text) => {
  const circle = findCircle({
    'search/Page.tsx': using('../albums/Page'),
    'albums/Page.tsx': using('../viewer/open'),
    'viewer/open.ts': using('../uploads/queue'),
    'uploads/target/choose.ts': text,
  });
  expect(circle).toEqual([
    'albums/Page.tsx imports ../viewer/open',
    'viewer/open.ts imports ../uploads/queue',
    `uploads/target/choose.ts imports ${path}`,
  ]);
});
