import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';

/** What WCAG AA asks of text in the usual sizes. */
const LEAST_CONTRAST = 4.5;

const READABLE = [
  'primary',
  'secondary',
  'tertiary',
  'quaternary',
  'default',
  'error',
  'success',
  'link',
  'theme',
] as const;
const GROUNDS = ['primary', 'secondary', 'tertiary', 'quaternary'] as const;

const onLight = (color: string) => [`${color} on #FFFFFF`, `${color} on #F7F7F7`];

/** The given colours that fall short. They stay as they are; any other pair is a fault. */
const EVERYWHERE = [
  ...onLight('#D99489'), // the accent of peach
  ...onLight('#49AB6C'), // success
  ...onLight('#0087BD'), // link
  '#0087BD on #2D2D2D',
  '#0087BD on #202020',
  '#FF5555 on #2D2D2D', // error, on a row of the dark theme
];

/** The colour of the edition as text, and under the white label of a button. */
const BY_EDITION: [Edition, string[]][] = [
  ['ulo', ['#886946 on #111', '#886946 on #2D2D2D', '#886946 on #202020']],
  ['crh', [...onLight('#00A0DF'), '#FFFFFF on #0087BD']],
  ['pvo', [...onLight('#E77600'), '#FFFFFF on #E77600']],
];

function luminanceOf(color: string) {
  const digits = color.length === 4 ? color.replace(/\w/g, '$&$&') : color;
  return [0.2126, 0.7152, 0.0722].reduce((sum, weight, channel) => {
    const value = Number.parseInt(digits.slice(1 + 2 * channel, 3 + 2 * channel), 16) / 255;
    return sum + weight * (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
  }, 0);
}

function contrastOf(pair: string[]) {
  const light = pair.map((color) => luminanceOf(color) + 0.05);
  return Math.max(...light) / Math.min(...light);
}

test.each(BY_EDITION)('text can be read in all seven themes of %s', async (edition, known) => {
  const { themeStyles } = await loadAs({ build: { PROJECT_TYPE: edition } }, () => import('./useTheme'));
  const pairs = Object.values(themeStyles).flatMap(({ textClr, bgClr }) => [
    ...READABLE.flatMap((role) => GROUNDS.map((ground) => [textClr[role].color, bgClr[ground].backgroundColor])),
    [textClr.primary.color, bgClr.toast.backgroundColor],
    ...(edition === 'ulo' ? [] : [['#FFFFFF', bgClr.default.backgroundColor]]),
  ]);

  const weak = pairs.filter((pair) => !(contrastOf(pair) >= LEAST_CONTRAST)).map((pair) => pair.join(' on '));
  expect(new Set(weak)).toEqual(new Set([...EVERYWHERE, ...known]));
});
