import { getColorScheme } from '@/platform/appearance';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { initialState } from '@/store/state';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';

type ThemeColor = typeof initialState.themeColor;

/** Earlier versions stored the theme's bare name. */
const isBareName = (stored: unknown): stored is ThemeColor['themeColor'] => typeof stored === 'string';

export const themeColor = reducer<ThemeColor>(
  initialState.themeColor,
  on(
    when(REHYDRATE.DONE, ({ payload }) => isBareName(payload.themeColor)),
    (_, { payload }) => {
      const name = payload.themeColor as unknown as ThemeColor['themeColor'];
      return { autoDarkMode: true, persistedTheme: name, themeColor: getColorScheme() === 'dark' ? 'dark' : name };
    },
  ),
  on(SETTINGS.SET_THEME_COLOR, (state, { payload }) => (payload ? { ...state, themeColor: payload } : state)),
  on(SETTINGS.SET_AUTO_DARK_MODE, (state, { payload }) => ({ ...state, autoDarkMode: payload })),
  on(SETTINGS.SET_PERSISTED_THEME, (state, { payload }) => (payload ? { ...state, persistedTheme: payload } : state)),
);
