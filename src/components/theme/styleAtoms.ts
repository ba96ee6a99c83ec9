/*
 * Builds one flat table of small styles, `styleAtoms`, that components combine in their style
 * lists. `family` makes most of them by joining a prefix to the step of a scale, and gives them
 * matching types, so a misspelt name does not compile. The rest are written out, where a style
 * sets several properties or fits no scale. The groups are spread into the table one after the
 * other, so a later atom replaces an earlier one of the same name. Everything is worked out when
 * the module loads, from the palette, the metrics and the window.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { isIOS } from '@/config/checks';
import { TABLET_MAX_WIDTH } from '@/config/screens/layout';
import { device } from '@/platform/device';
import { type ColorName, colors } from './colors';
import { MIN_TOUCH_SIZE, NAV_HEIGHT, STATUS_BAR_HEIGHT, space, TAB_BAR_HEIGHT } from './metrics';

/**
 * Keys become the end of an atom's name and values go into its style. The values are `unknown`
 * because numbers, words and colours all occur.
 */
type Scale = Readonly<Record<string, unknown>>;
/**
 * The style property behind each prefix. A prefix may be empty, and the step alone is then the
 * name, as in `center` or `bold`.
 */
type Properties = Readonly<Record<string, keyof TextStyle>>;

/**
 * The type of what `family` returns, which `Object.fromEntries` cannot work out by itself. It has
 * to pair prefixes and steps just as the function does, since a cast joins the two.
 */
type Family<P extends Properties, S extends Scale> = {
  /**
   * Steps such as `1` are number keys in the type, though `Object.entries` gives them as strings,
   * so both kinds are let through.
   */
  readonly [Prefix in keyof P & string as `${Prefix}${keyof S & (string | number)}`]: {
    /**
     * The value is typed as any step of the scale, not as the one that belongs to this name.
     */
    readonly [Property in P[Prefix]]: S[keyof S];
  };
};

/** One atom for each prefix with each step: `{ mt: 'marginTop' }` and `{ 1: 8 }` give `mt1`. */
const family = <const P extends Properties, const S extends Scale>(properties: P, scale: S) =>
  Object.fromEntries(
    Object.entries(properties).flatMap(([prefix, property]) =>
      Object.entries(scale).map(([step, value]) => [prefix + step, { [property]: value }]),
    ),
  ) as Family<P, S>;

/**
 * The last step of `space`, 256, is left out: `mt5` is 128 and there is no `mt6`.
 */
const STEPS = { 0: space[0], 1: space[1], 2: space[2], 3: space[3], 4: space[4], 5: space[5] };
/**
 * For fixed widths and heights: `h1` is 16, while `h_16` further down is a sixteenth of the
 * window.
 */
const SIZES = { 1: 16, 2: 32, 3: 48, 4: 64, 5: 128, 6: 256, 8: 320 };
/**
 * `as const` keeps the words as literal types. As plain strings they would not be accepted for
 * `alignItems` or `justifyContent`.
 */
const ALIGNMENTS = { Center: 'center', Start: 'flex-start', End: 'flex-end' } as const;

/**
 * Raises the first letter so that a prefix can stand before it: `white` gives `bgWhite` and
 * `borderWhite`. The cast repeats the renaming for the compiler and has to change along with it.
 */
const capitalizedColors = Object.fromEntries(
  Object.entries(colors).map(([name, color]) => [name.charAt(0).toUpperCase() + name.slice(1), color]),
) as Readonly<Record<Capitalize<ColorName>, string>>;

/**
 * A prefix can serve several families as long as their steps differ: `flx1` is a share of the
 * space and `flxRow` a direction, `left0` is a position and `left` an alignment.
 */
const generated = {
  ...family({ m: 'margin', mh: 'marginHorizontal', mv: 'marginVertical' }, STEPS),
  ...family({ mt: 'marginTop', mb: 'marginBottom', ml: 'marginLeft', mr: 'marginRight' }, STEPS),
  ...family({ p: 'padding', ph: 'paddingHorizontal', pv: 'paddingVertical' }, STEPS),
  ...family({ pt: 'paddingTop', pb: 'paddingBottom', pl: 'paddingLeft', pr: 'paddingRight' }, STEPS),
  ...family({ top: 'top', bottom: 'bottom', left: 'left', right: 'right' }, STEPS),
  ...family({ w: 'width', h: 'height' }, SIZES),
  ...family({ f: 'fontSize' }, { 1: 32, 2: 24, 3: 20, 4: 16, 5: 14, 6: 12 }),
  ...family({ flx: 'flex' }, { 1: 1, 2: 2, 4: 4 }),
  ...family({ flx: 'flexDirection' }, { Row: 'row', Col: 'column' }),
  ...family({ items: 'alignItems', self: 'alignSelf' }, { ...ALIGNMENTS, Stretch: 'stretch' }),
  ...family({ jc: 'justifyContent' }, { ...ALIGNMENTS, Between: 'space-between', Around: 'space-around' }),
  ...family({ '': 'textAlign' }, { center: 'center', left: 'left', right: 'right' }),
  ...family({ '': 'color' }, colors),
  ...family({ bg: 'backgroundColor', border: 'borderColor' }, capitalizedColors),
  flxWrap: { flexWrap: 'wrap' },
  abs: { position: 'absolute' },
  relative: { position: 'relative' },
} as const;

/**
 * A hairline is the thinnest line that the screen can draw. Outside iOS a separator is one full
 * unit.
 */
const SEPARATOR = isIOS ? StyleSheet.hairlineWidth : 1;

/**
 * An empty step leaves the bare prefix, so `border` is 1 wide and `rounded` has a radius of 4.
 * `borderTHL` is a hairline on each platform, while `borderBHL` and `borderHL` follow `SEPARATOR`.
 * The 22 of `circleIconButton` is half of the 44 of `iconButton`, which makes that square a
 * circle.
 */
const borders = {
  ...family({ border: 'borderWidth' }, { '': 1, 2: 2, 3: 3, HL: SEPARATOR }),
  ...family({ border: 'borderTopWidth' }, { T: 1, '2T': 2, '3T': 3, THL: StyleSheet.hairlineWidth }),
  ...family({ border: 'borderBottomWidth' }, { B: 1, B0: 0, '2B': 2, '3B': 3, BHL: SEPARATOR }),
  ...family({ rounded: 'borderRadius' }, { '': 4, 1: 8 }),
  ...family({ circle: 'borderRadius' }, { '05': 4, 1: 8, 2: 16, 3: 24, 4: 32, 5: 64, 6: 128, IconButton: 22 }),
  borderHLR: { borderRightWidth: StyleSheet.hairlineWidth },
  circleDot: { width: 6, height: 6, borderRadius: 3 },
};

const textShadow = (textShadowColor: string) => ({ textShadowColor, textShadowOffset: { width: 1, height: 1 } });

/**
 * In each `boxShadow` the first length moves the shadow sideways, the second moves it down and the
 * third blurs it.
 */
export const shadows = {
  shadow: { boxShadow: '0 1px 2px gray' },
  lightShadow: { boxShadow: '0 1px 3px rgba(0, 0, 0, 0.05)' },
  activityCardsShadow: { boxShadow: '0 10px 20px rgba(0, 0, 0, 0.225)' },
  backupCardShadow: { boxShadow: '0 2px 2px rgba(0, 0, 0, 0.1)' },
  kinfoldCardsShadow: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.15)' },
  buttonShadow: { boxShadow: '0 2px 12px rgba(0, 0, 0, 0.18)' },
  darkTextShadow: textShadow('black'),
  lightTextShadow: textShadow('white'),
};

/**
 * In a window of 400 by 800, `w_20` is 400 / 5 = 80 and `h_private_share_special` is 800 - 165 =
 * 635.
 */
const { width: W, height: H } = device.window;

/** Parts of the window as it was at the start. What must follow a turn of the screen takes `useWindowDimensions`. */
const sizes = {
  ...family({ h_: 'height' }, { 100: H, 65: 0.65 * H, 50: H / 2, 30: 0.3 * H, 16: H / 16 }),
  ...family({ h_private_share_: 'height' }, { special: H - 165, suggestion: H - 325 }),
  ...family({ w_: 'width' }, { 100: W, 90: 0.9 * W, 80: 0.8 * W, 75: 0.75 * W, 70: 0.7 * W, 60: 0.6 * W }),
  ...family({ w_: 'width' }, { 50: W / 2, 30: 0.3 * W, 25: W / 4, 20: W / 5, '90_button': 0.9 * W - 35 }),
  ...family({ w_: 'width' }, { '100_responsive': '100%', '60_responsive': '60%', '50_responsive': '50%' }),
  ...family({ pt: 'paddingTop', pb: 'paddingBottom' }, { 12: 12 }),
  ...family({ flexGrow: 'flexGrow' }, { 0: 0, 1: 1 }),
  tabletLandscapeWidth: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center' },
} as const;

/** `BaseText` takes the typeface of a weight by itself. */
const fonts = {
  ...family({ font: 'fontSize' }, { 12: 12, 14: 14, 17: 17, 22: 22, 27: 27, 30: 30, 48: 48 }),
  font15: { fontSize: 15, lineHeight: 20 },
  font16: { fontSize: 16, lineHeight: 21 },
  font18: { fontSize: 18, lineHeight: 24 },
  font20: { fontSize: 20, lineHeight: 28 },
  font24: { fontSize: 24, lineHeight: 34 },
  tabletDefaultFont: { fontSize: 18 },
  f6Platform: { fontSize: isIOS ? 12 : 13 },
  italic: { fontStyle: 'italic' },
  ...family({ fontWeight: 'fontWeight' }, { 100: '100', 200: '200', 300: '300', 400: '400', 500: '500' }),
  ...family({ fontWeight: 'fontWeight' }, { 600: '600', 700: '700', 800: '800', 900: '900' }),
  ...family({ font: 'fontWeight' }, { Lighter: '200', Light: '300', Bold: '700' }),
  ...family({ '': 'fontWeight' }, { normal: '400', bold: '700' }),
  ...family({ lh: 'lineHeight' }, { 1: 36, 2: 28, 3: 24, 4: 20, 5: 18, 6: 16 }),
} as const;

/**
 * Opacity goes in tenths, so `op1` is 0.1 and nearly invisible, not full.
 */
const layers = {
  ...family({ op: 'opacity' }, { 0: 0, 1: 0.1, 2: 0.2, 3: 0.3, 4: 0.4, 5: 0.5, 6: 0.6, 7: 0.7, 8: 0.8, 9: 0.9 }),
  ...family({ z: 'zIndex' }, { 1: 1, 2: 100, 3: 200, 4: 300, 5: 400 }),
};

/**
 * `navItemLineHeight` equals `navItemHeight`, so a single line of text stands in the middle of its
 * item. `as const` keeps the weight `'500'` a literal, as a text style asks for.
 */
const bars = {
  ptStatusBar: { paddingTop: STATUS_BAR_HEIGHT },
  navHeight: { height: NAV_HEIGHT },
  navItemHeight: { height: MIN_TOUCH_SIZE },
  navItemLineHeight: { lineHeight: MIN_TOUCH_SIZE },
  iconButton: { width: MIN_TOUCH_SIZE, height: MIN_TOUCH_SIZE },
  iconButton28: { width: 28, height: 28 },
  tabBarIcon: { height: 24, marginTop: 8 },
  tabBarText: { marginTop: 6, marginBottom: 4, fontWeight: '500' },
  tabBarHeight: { height: TAB_BAR_HEIGHT },
  messageBox: { width: 270, height: 165 },
  exportBox: { width: 270 },
  textAlignmentIOS: { paddingTop: 0 },
} as const;

/** Small named styles for what all screens share: a separator, a shadow, a size of type, a step of spacing. */
export const styleAtoms = {
  ...generated,
  ...borders,
  ...shadows,
  ...sizes,
  ...fonts,
  ...layers,
  ...bars,
  config: { clrs: colors },
};
