import { on, reducer } from '@/store/reducer';
import { type AppThemeState, appTheme as initial } from '@/store/state/app/configuration';
import { APP_THEME } from '@/store/types/app/configuration';

/** Once on, the theme stays until the person signs out or the app ends. */
export const appTheme = reducer<AppThemeState>(
  initial,
  on(APP_THEME.ON_ENABLE_THEME, (state) => ({ ...state, appThemeEnabled: true })),
  on(APP_THEME.ON_SET_CONFIG, (state, { payload: { theme } }) => ({ ...state, theme: theme || state.theme })),
);
