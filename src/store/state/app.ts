export type AppState = 'active' | 'background' | 'inactive';

export type ThemeName = 'dark' | 'black' | 'cappuccino' | 'lavender' | 'peach' | 'cyan' | 'orange';

export interface ThemeColorState {
  readonly autoDarkMode: boolean;
  /** The theme to return to when the phone leaves its dark mode. */
  readonly persistedTheme: ThemeName;
  readonly themeColor: ThemeName;
}

export const themeColor: ThemeColorState = { autoDarkMode: true, persistedTheme: 'black', themeColor: 'black' };

export interface EulaState {
  readonly EULAVersion: string | null;
}

export const eula: EulaState = { EULAVersion: null };
