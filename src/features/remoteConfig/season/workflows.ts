import { put } from 'typed-redux-saga';
import { THEME_NAME } from '@/config/constants';
import { getNewAppThemeConfig } from '@/net/remoteConfig/requests';
import type { Season, SeasonalTheme } from '@/net/remoteConfig/shapes';
import { appTheme } from '@/store/actions/app/configuration';
import { wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';

/** Whether a day lies in a season, going by its first and its last month only: those between them do not count. */
export function isInSeason({ start, end }: Season, day = new Date()): boolean {
  if (!start || !end) return false;
  const [month, date] = [day.getMonth(), day.getDate()];
  const hasBegun = month === start.month && date >= start.date;
  const isNotOver = month === end.month && date <= end.date;
  return start.month === end.month ? hasBegun && isNotOver : hasBegun || isNotOver;
}

/** Holds when the file cannot be had. */
const DEFAULT_THEME: SeasonalTheme = {
  theme: THEME_NAME,
  config: { start: { month: 5, date: 15 }, end: { month: 5, date: 29 } },
};

/** Switches the theme of the season on. */
export function* getAppThemeConfig() {
  const meta = { activity: 'getNewAppThemeConfig', path: 'GET_APP_THEME_CONFIG' };
  const outcome = yield* request('GET_APP_THEME_CONFIG', [getNewAppThemeConfig], meta);
  if (wasCancelled(outcome)) return;
  const { theme, config } = outcome.payload ?? DEFAULT_THEME;
  if (theme !== THEME_NAME || !isInSeason(config)) return;
  yield* put(appTheme.onSetConfig({ theme }));
  yield* put(appTheme.onEnableAppTheme());
}
