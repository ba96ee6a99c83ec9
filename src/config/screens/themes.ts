/**
 * The themes that a person can choose, in the order in which they are offered: their accent, and the shade of it for
 * texts. Each name is also the key of its text, and of that below it with "-title".
 */
export const THEMES = {
  black: { accent: '#000000', text: '#000000' },
  cappuccino: { accent: '#A38F78', text: '#886946' },
  lavender: { accent: '#9F85BA', text: '#8163A0' },
  peach: { accent: '#DFBAB4', text: '#D99489' },
  cyan: { accent: '#44999E', text: '#207C81' },
  orange: { accent: '#EE5F33', text: '#CC3F14' },
} as const;

export type LightTheme = keyof typeof THEMES;

export const LIGHT_THEMES = Object.keys(THEMES) as readonly LightTheme[];

/** The dark one comes with the phone's dark mode, and cannot be chosen. */
export type ThemeName = LightTheme | 'dark';

export const isTheme = (name: unknown): name is ThemeName => name === 'dark' || Object.hasOwn(THEMES, String(name));
