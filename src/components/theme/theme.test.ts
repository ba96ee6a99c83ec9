/*
 * Checks the colours, bar heights and atoms that the theme modules work out from the edition and
 * the phone. The modules do this while they load, so the tests that depend on either hand `loadAs`
 * the settings together with the import.
 */
import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';

/**
 * The import is wrapped in a function because one at the top of the file would run before the
 * edition is set.
 */
const load = async (edition: Edition) => {
  const { themeStyles } = await loadAs({ build: { PROJECT_TYPE: edition } }, () => import('./useTheme'));
  return themeStyles;
};

test.each<[Edition, string]>([
  ['ulo', '#A38F78'],
  ['crh', '#0087BD'],
  ['pvo', '#E77600'],
])('every theme of %s carries the colour of the edition', async (edition, backgroundColor) => {
  // `dark` reads the first column of the role table and `peach` the second, so both columns are
  // covered.
  const themes = await load(edition);
  expect(themes.dark.bgClr.default).toEqual({ backgroundColor });
  expect(themes.peach.bgClr.default).toEqual({ backgroundColor });
});

test('the light themes differ in their accent alone', async () => {
  const { black, cyan } = await load('crh');
  // Only `theme` is replaced in the copy of `black`, so a difference in any other role fails the
  // test. The accent for texts is a darker shade than the one for grounds and borders.
  expect(cyan.textClr).toEqual({ ...black.textClr, theme: { color: '#207C81' } });
  expect(cyan.bgClr).toEqual({ ...black.bgClr, theme: { backgroundColor: '#44999E' } });
  expect(cyan.borderClr).toEqual({ ...black.borderClr, theme: { borderColor: '#44999E' } });
  expect(black.textClr.theme).toEqual({ color: '#000000' });
});

test('only the palette of the parts without a theme has a shade of black for texts', async () => {
  const [{ colors }, { kitColors }] = await Promise.all([import('./colors'), import('../kit/kitColors')]);
  expect(['blackText' in colors, kitColors.blackText]).toEqual([false, '#000000']);
});

test('the dark theme has no accent of its own', async () => {
  const { dark } = await load('crh');
  expect([dark.bgClr.theme, dark.textClr.theme]).toEqual([{ backgroundColor: '#111' }, { color: '#FFFFFF' }]);
});

const iPhone = (modelId: string, width: number, height: number) =>
  ({ os: 'ios', modelId, window: { width, height } }) as const;

// With a notch the navigation bar is 44 + 44 + 5 = 93 high, and the main status bar 44 + 22 = 66.
// A status bar of 50 makes them 99 and 72.
test.each([
  ['Android', {}, [0, 44, 85, 68, 22]],
  ['an iPhone without a notch', iPhone('iPhone12,8', 375, 667), [20, 64, 100, 68, 42]],
  ['an iPhone with a notch', iPhone('iPhone14,5', 390, 844), [44, 93, 125, 88, 66]],
  ['an iPhone with a deeper one', iPhone('iPhone17,1', 402, 874), [50, 99, 125, 88, 72]],
])('the heights of the bars on %s', async (_, phone, heights) => {
  const m = await loadAs({ phone }, () => import('./metrics'));
  // The order has to match the lists in the rows above.
  expect([
    m.STATUS_BAR_HEIGHT,
    m.NAV_HEIGHT,
    m.MIN_MAX_NAV_HEIGHT,
    m.NAV_SMALL_HEIGHT,
    m.MAIN_STATUS_BAR_HEIGHT,
  ]).toEqual(heights);
});

// A height of 800 gives `h_16` 800 / 16 = 50, and a width of 400 gives `w_90_button` 360 - 35 =
// 325.
test('atoms are made from the scales, the palette and the window', async () => {
  const phone = { window: { width: 400, height: 800 } };
  const { styleAtoms } = await loadAs({ phone, build: { PROJECT_TYPE: 'pvo' } }, () => import('./styleAtoms'));
  expect(styleAtoms).toMatchObject({
    mh3: { marginHorizontal: 32 },
    left: { textAlign: 'left' },
    left0: { left: 0 },
    defaultText: { color: '#E77600' },
    bgOpBlack: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
    border: { borderWidth: 1 },
    borderBHL: { borderBottomWidth: 1 },
    h_16: { height: 50 },
    w_90_button: { width: 325 },
  });
});
