/*
 * Checks the seasonal theme twice over: the date arithmetic by itself, then the state after the
 * app has started on a given day with a given file. The last test makes sure that changing boxes
 * leaves the theme on.
 */
import { expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { isInSeason } from './workflows';

/**
 * Months count from 0 as in Date, so [11, 20] is the 20th of December.
 */
const season = (start: readonly [number, number], end: readonly [number, number]) => ({
  start: { month: start[0], date: start[1] },
  end: { month: end[0], date: end[1] },
});
const TURN_OF_THE_YEAR = season([11, 20], [0, 5]);
const MAY_TO_JULY = season([4, 20], [6, 10]);
/**
 * Starts after it ends within one month, so no day fits: the 15th is before 20, and the 25th is
 * after 10.
 */
const BACKWARDS = season([5, 20], [5, 10]);

test.each([
  [TURN_OF_THE_YEAR, '2025-12-19', false],
  [TURN_OF_THE_YEAR, '2025-12-20', true],
  [TURN_OF_THE_YEAR, '2026-01-05', true],
  [TURN_OF_THE_YEAR, '2026-01-06', false],
  [MAY_TO_JULY, '2026-05-31', true],
  [MAY_TO_JULY, '2026-06-15', false],
  [MAY_TO_JULY, '2026-07-10', true],
  [BACKWARDS, '2026-06-15', false],
  [BACKWARDS, '2026-06-25', false],
  [{}, '2026-06-15', false],
])('%j on %s: %s', (days, day, expected) => {
  // A time without a zone is read as local, which matches getMonth and getDate; a bare date would
  // be read as UTC and could fall on the day before.
  expect(isInSeason(days, new Date(`${day}T12:00`))).toBe(expected);
});

const inJune = season([5, 1], [5, 30]);
const OFF = '';

// The 2nd of June lies outside the default season of the 15th to the 29th. The theme being on that
// day proves that the file's own days were used, and its being off for the record proves that the
// default took over.
test.each([
  ['no file', undefined, 14, OFF],
  ['no file', undefined, 15, 'fathers-day'],
  ['no file', undefined, 29, 'fathers-day'],
  ['no file', undefined, 30, OFF],
  ['a page instead of a file', '<html>', 15, 'fathers-day'],
  ['a record instead of a list', { theme: 'fathers-day', config: inJune }, 2, OFF],
  ['a list without days', [{ theme: 'fathers-day' }], 15, 'fathers-day'],
  ['other days', [{ theme: 'fathers-day', config: inJune }], 2, 'fathers-day'],
  ['a theme that the app does not know', [{ theme: 'halloween', config: inJune }], 15, OFF],
])('%s (%j) on the %ith of June: the theme "%s"', async (_, file, date, theme) => {
  const app = await startApp({
    now: new Date(2026, 5, date, 12),
    before: ({ box }) => box.answer('app-theme.config.json', file),
  });
  expect(app.state.appTheme).toEqual({ theme, appThemeEnabled: theme !== OFF });
});

test('the theme stays when another box is chosen', async () => {
  // Lies within the default season, on its first day.
  const app = await startApp({ now: new Date(2026, 5, 15, 12) });
  const { id: deviceId } = await app.controls.addBox({ name: 'Cabin', photos: 1 });
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
  await app.advance(5000);
  expect(app.state.session.currentDeviceID).toBe(deviceId);
  expect(app.state.appTheme).toEqual({ theme: 'fathers-day', appThemeEnabled: true });
});
