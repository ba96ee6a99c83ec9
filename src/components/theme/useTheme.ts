/*
 * Turns a table of colour roles into one ready theme for each theme name, and lets components read
 * the current one. `buildTheme` looks up each role's colour name in the palette and wraps the
 * result in a style of one property. All themes are built when the module loads, so `useTheme`
 * merely picks one by the name in the store, and the same name gives the same object each time.
 */
import { useSelector } from 'react-redux';
import { LIGHT_THEMES, type ThemeName } from '@/config/constants';
import { getThemeColor } from '@/store/selectors';
import { type ColorName, colors } from './colors';

/**
 * Placeholders that `buildTheme` fills with the colours of the theme it builds.
 */
type Accent = 'accent' | 'accentText';
/**
 * Accents are allowed in the second column only, so the compiler refuses one for the dark theme.
 */
type RoleTable = Readonly<Record<string, readonly [dark: ColorName, light: ColorName | Accent]>>;

/** Texts and icons alike, from the strongest contrast to the weakest. */
const ON_PAGE = {
  primary: ['white', 'black'],
  secondary: ['gainsboroMaterial', 'lightBlackFont'],
  tertiary: ['lightGray', 'lightBlack'],
  quaternary: ['gray999', 'gray'],
  quinary: ['noteText', 'grayLight'],
  senary: ['fontGrey', 'lightGray'],
  septenary: ['darkGray', 'silver'],
  default: ['defaultText', 'defaultText'],
  error: ['darkRedError', 'redError'],
} as const satisfies RoleTable;

/** The colour of every role: first in the dark theme, then in the light ones, which differ in their accent alone. */
const ROLES = {
  bgClr: {
    primary: ['lighterBlack', 'white'],
    secondary: ['lightBlackFont', 'white'],
    tertiary: ['lighterBlack', 'silver'],
    quaternary: ['neroMaterial', 'silver'],
    default: ['default', 'default'],
    transparent: ['transparent', 'transparent'],
    toast: ['fontGrey', 'lightGrayEC'],
    error: ['darkRedError', 'redError'],
    theme: ['lighterBlack', 'accent'],
  },
  textClr: {
    ...ON_PAGE,
    success: ['greenSuccess', 'greenSuccess'],
    transparent: ['lighterBlack', 'white'],
    link: ['blue', 'blue'],
    theme: ['white', 'accentText'],
  },
  tintClr: {
    ...ON_PAGE,
    theme: ['white', 'accent'],
  },
  borderClr: {
    primary: ['white', 'lighterBlack'],
    secondary: ['lightGray', 'greyBorder'],
    tertiary: ['gray999', 'formGhostFont'],
    quaternary: ['greyBorder', 'grayBorder'],
    error: ['darkRedError', 'errorText'],
    transparent: ['transparent', 'transparent'],
    theme: ['white', 'accent'],
  },
} as const satisfies Record<string, RoleTable>;

/**
 * `buildTheme` and `Theme` both look the property up by the name of the map, so each map in
 * `ROLES` needs an entry here.
 */
const PROPERTIES = {
  bgClr: 'backgroundColor',
  textClr: 'color',
  tintClr: 'tintColor',
  borderClr: 'borderColor',
} as const;

type RoleMap = keyof typeof ROLES;

/** Each role is a style of one property, so it goes into a style list as it is: `[styles.title, theme.textClr.primary]`. */
export type Theme = {
  /**
   * Roles are taken from `ROLES` map by map, so one that a map lacks, such as `borderClr.link`,
   * does not compile.
   */
  readonly [M in RoleMap]: {
    readonly [Role in keyof (typeof ROLES)[M]]: { readonly [P in (typeof PROPERTIES)[M]]: string };
  };
};

function buildTheme(name: ThemeName): Theme {
  // `cyan` takes `colors.cyan` as its accent and `colors.cyanText` for texts. `black` has no such
  // second shade in this palette and uses itself.
  const palette: Readonly<Record<ColorName | Accent, string>> = {
    ...colors,
    accent: colors[name],
    accentText: name === 'black' ? colors.black : colors[`${name}Text`],
  };
  const column = name === 'dark' ? 0 : 1;
  // In `bgClr` of a light theme, `theme: ['lighterBlack', 'accent']` becomes `theme: {
  // backgroundColor: palette.accent }`.
  const buildRoles = (map: RoleMap) =>
    Object.entries<RoleTable[string]>(ROLES[map]).map(([role, names]) => [
      role,
      { [PROPERTIES[map]]: palette[names[column]] },
    ]);
  const maps = Object.keys(ROLES) as RoleMap[];
  return Object.fromEntries(maps.map((map) => [map, Object.fromEntries(buildRoles(map))])) as Theme;
}

/**
 * The cast hides a gap: a `ThemeName` that is neither `dark` nor in `LIGHT_THEMES` would have no
 * theme here, and `useTheme` would return undefined.
 */
export const themeStyles = Object.fromEntries(
  (['dark', ...LIGHT_THEMES] as const).map((name) => [name, buildTheme(name)]),
) as Readonly<Record<ThemeName, Theme>>;

/**
 * Needs the store's `Provider` above it, and renders the component again when the name changes.
 */
export const useThemeName = () => useSelector(getThemeColor);

/** The colours of the current theme by role: `theme.textClr.primary`. */
export const useTheme = () => themeStyles[useThemeName()];
