import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';

const load = async (edition: Edition) => {
  const { themeStyles } = await loadAs({ build: { PROJECT_TYPE: edition } }, () => import('./useTheme'));
  return themeStyles;
};

test.each<[Edition, string]>([
  ['ulo', '#A38F78'],
  ['crh', '#0087BD'],
  ['pvo', '#E77600'],
])('every theme of %s carries the colour of the edition', async (edition, backgroundColor) => {
  const themes = await load(edition);
  expect(themes.dark.bgClr.default).toEqual({ backgroundColor });
  expect(themes.peach.bgClr.default).toEqual({ backgroundColor });
});

test('the light themes differ in their accent alone', async () => {
  const { black, cyan } = await load('crh');
  expect(cyan.textClr).toEqual({ ...black.textClr, theme: { color: '#207C81' } });
  expect(cyan.bgClr).toEqual({ ...black.bgClr, theme: { backgroundColor: '#44999E' } });
  expect(cyan.borderClr).toEqual({ ...black.borderClr, theme: { borderColor: '#44999E' } });
  expect(black.textClr.theme).toEqual({ color: '#000000' });
});

test('the dark theme has no accent of its own', async () => {
  const { dark } = await load('crh');
  expect([dark.bgClr.theme, dark.textClr.theme]).toEqual([{ backgroundColor: '#111' }, { color: '#FFFFFF' }]);
});
