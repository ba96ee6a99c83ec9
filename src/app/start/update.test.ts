/*
 * Starts the app on data stored in the form of an earlier version and checks what survives. The
 * update helper first runs the app once to gain tokens that the simulator accepts, then swaps the
 * storage for the recorded values and restarts. Each test may replace single slices before that
 * restart, and then looks at the state or the screen.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { getMediaFiles, getThemeColor } from '@/store/selectors';
import { startApp } from '../testing/startApp';
import { slices, values } from '../testing/storedBefore';

/** Starts the app on what the earlier version has stored. Only the tokens are new: they must be those of this simulator. */
async function update(changes: Partial<typeof slices> = {}) {
  const app = await startApp({ edition: 'ulo', screens: true, now: new Date('2026-12-28T10:00:00Z') });
  await app.advance(1000);
  const { storage } = app.phone;
  // Must be read before storage.clear() wipes them.
  const tokens = JSON.parse(storage.get('vault:tokens') ?? '');
  storage.clear();
  for (const [key, text] of Object.entries(values)) storage.set(key, text);
  // Each slice is itself a JSON text, so the root is JSON within JSON, and a change has to be
  // passed as text too.
  storage.set('vault:root', JSON.stringify({ ...slices, ...changes }));
  // The fresh tokens take over the session id of the stored session, so that the two belong
  // together after the restart.
  storage.set('vault:tokens', JSON.stringify({ ...tokens, sessionId: JSON.parse(slices.session).sessionId }));
  await app.restart({ atOnce: true });
  await app.advance(3000);
  await app.press('SPÄTER'); // of the invitation to post something, which is due by now
  return app;
}

test('who updates the app is still signed in, and finds it as they had set it', async () => {
  const app = await update();
  await app.press('Fotos', 'tab');
  expect(app.select(getMediaFiles)).toHaveLength(40);
  expect(app.state).toMatchObject({
    themeColor: { themeColor: 'cyan' },
    multiSort: { fileExplorer: { orderBy: 'size', order: 'desc' } },
    settings: { cameraAutoBackup: true, cameraAutoBackupTo: { deviceId: 'ulo-box-0001' } },
    ui: { pullToRefreshToastVisibility: { mediaToast: false } },
  });
  // The chosen box must have reached the transfers as well, not just the settings in the state.
  expect(await import('@/platform/transfers').then(({ transfers }) => transfers.getBackupProgress())).toMatchObject({
    isDeviceSelected: true,
  });
});

test('the app opens on what a newer version has stored, or what nobody can read any more', async () => {
  const themeColor = JSON.stringify({ ...JSON.parse(slices.themeColor), themeColor: 'moss', persistedTheme: 'moss' });
  // The text "null" in its quotes parses to a string, not to null, so remoteMessage holds
  // something other than a message. The unknown colour moss has to end as black.
  const app = await update({ version: '99', themeColor, remoteMessage: '"null"' });
  expect(screen.getByRole('tab', { name: 'Fotos' })).toBeTruthy();
  expect(app.select(getThemeColor)).toBe('black');
});

test('nobody is led back to the set-up of a box that they have had for long', async () => {
  const onboarding = JSON.parse(slices.onboarding);
  // The stored onboarding still names a box, as if its set-up were under way. Seeing the Fotos tab
  // shows that the app went past it.
  const attachedDevice = { deviceId: 'ulo-box-0001', type: 'zephplus2', adminFlag: true };
  await update({ onboarding: JSON.stringify({ ...onboarding, attachedDevice }) });
  expect(screen.getByRole('tab', { name: 'Fotos' })).toBeTruthy();
});
