/*
 * Keeps the theme in use apart from the theme the person chose, so that dark mode can replace the
 * one without losing the other. Payloads that are no usable name leave the state as it is.
 */
import { getColorScheme } from '@/platform/appearance';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { initialState } from '@/store/state';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';

type ThemeColor = typeof initialState.themeColor;

/**
 * Tests for a string only, not for a known theme. The empty string passes, which is why the
 * setters check for it as well.
 */
const isName = (value: unknown): value is ThemeColor['themeColor'] => typeof value === 'string';

export const themeColor = reducer<ThemeColor>(
  initialState.themeColor,
  // Earlier versions stored the theme's bare name.
  on(
    when(REHYDRATE.DONE, ({ payload }) => isName(payload.themeColor)),
    (_, { payload }) => {
      const name = payload.themeColor as unknown as ThemeColor['themeColor'];
      // On a dark phone a stored 'cyan' gives 'dark' in use and 'cyan' persisted.
      return { autoDarkMode: true, persistedTheme: name, themeColor: getColorScheme() === 'dark' ? 'dark' : name };
    },
  ),
  on(SETTINGS.SET_THEME_COLOR, (state, { payload }) =>
    payload && isName(payload) ? { ...state, themeColor: payload } : state,
  ),
  on(SETTINGS.SET_AUTO_DARK_MODE, (state, { payload }) => ({ ...state, autoDarkMode: payload })),
  on(SETTINGS.SET_PERSISTED_THEME, (state, { payload }) =>
    payload && isName(payload) ? { ...state, persistedTheme: payload } : state,
  ),
);
