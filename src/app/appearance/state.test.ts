/*
 * Feeds the theme reducer names and values that are none, and expects the latter to change
 * nothing.
 */
import { expect, test } from 'vitest';
import { action } from '@/store/actions/action';
import { initialState } from '@/store/state';
import { SETTINGS } from '@/store/types/app/settings';
import { themeColor } from './state';

test.each<[payload: unknown, changes: object]>([
  ['cyan', { themeColor: 'cyan', persistedTheme: 'cyan' }],
  ['', {}],
  [7, {}],
  [{ themeColor: 'cyan' }, {}],
])('only a name changes the theme: %j', (payload, changes) => {
  const chosen = themeColor(initialState.themeColor, action(SETTINGS.SET_THEME_COLOR, payload));
  // Builds on the first result, so one comparison covers both fields.
  const kept = themeColor(chosen, action(SETTINGS.SET_PERSISTED_THEME, payload));
  expect(kept).toEqual({ ...initialState.themeColor, ...changes });
});
