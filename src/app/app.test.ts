/*
 * Starts the whole app against a simulated box and checks it through the selectors or the screen.
 * Time is moved by hand, so limits of seconds or hours are tested without waiting.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { media } from '@/store/actions/content/timeline';
import { getCurrentDeviceID, getMediaErrored, getMediaFiles, getToken } from '@/store/selectors';
import { startApp } from './testing/startApp';

const TIMELINE = 'filesSearch/mediaTime';

test.each(['ulo', 'crh', 'pvo'] as const)('%s: who signs in sees the photos of their box', async (edition) => {
  const app = await startApp({ edition, photos: 12 });
  expect(app.nav.getCurrentScene()).not.toBe('landing');
  expect(app.select(getCurrentDeviceID)).toBe(`${edition}-box-0001`);
  expect(app.select(getMediaFiles)).toHaveLength(12);
});

test('a page of photos is given up after half a minute', async () => {
  const app = await startApp();
  // The answer is held back for 90 s, far beyond the limit, so the error can only come from the
  // app giving up.
  app.box.faults.add({ match: TIMELINE, delayMs: 90_000 });
  await app.dispatch(media.onRefreshMedia());
  await app.advance(29_999);
  expect(app.select(getMediaErrored)).toBeFalsy();
  // 29,999 ms and this one make exactly 30 s.
  await app.advance(1);
  expect(app.select(getMediaErrored)).toBeTruthy();
});

test('a token that has run out is renewed', async () => {
  const app = await startApp();
  const stale = app.select(getToken);
  // Moves just the clock, 25 hours ahead. Timers run only with `advance` below.
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.dispatch(media.onRefreshMedia());
  await app.advance(4000);
  expect(app.select(getToken)).not.toBe(stale);
  expect(app.select(getMediaErrored)).toBeFalsy();
});

test('the screens follow a change of language', async () => {
  const app = await startApp({ screens: true });
  // The names after 'Confirm' are German because the language has changed by then.
  for (const name of ['Menu', 'Settings', /^Language/, /^Deutsch/, 'Confirm', 'Zurück', 'Zurück'])
    await app.press(name);
  expect(screen.getByRole('tab', { name: 'Fotos' })).toBeTruthy();
});
