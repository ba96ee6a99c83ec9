/*
 * Sends a simulated iPhone to the front, away and back again, and checks which news is fetched at
 * each step.
 */
import { expect, test } from 'vitest';
import { buildConfig } from '@/config/build';
import { initialState } from '@/store/state';
import { startApp } from './testing/startApp';

test('who comes back to the app finds what has been published meanwhile', async () => {
  // A major version of 999 is meant to exceed that of any build, so an update is on offer.
  const availableAppVersion = { showForceUpdate: true, major: 999, minor: 0, patch: 0 };
  const state = { forceUpdate: { ...initialState.forceUpdate, availableAppVersion } };
  // An iPhone tells by itself that the app has come to the front.
  const app = await startApp({ os: 'ios', person: null, screens: true, state });
  const isMessageShown = () => app.state.remoteMessage.showRemoteMessageCard;
  expect(isMessageShown()).toBe(false);

  const message = { showRemoteMessageCard: true, remoteMessageCard: { data: { en: { title: 'Hello' } } } };
  app.box.answer('remote-message.json', { [buildConfig.APP_VERSION]: message });
  // The first arrival has no state before it: it checks for an update but does not fetch the
  // message.
  await app.settle(() => app.phone.appState.set('active'));
  expect(app.state.forceUpdate.updateAvailableCardVisible).toBe(true);
  expect(isMessageShown()).toBe(false);
  await app.settle(() => app.phone.appState.set('background'));
  // Now a state came before, so the message is fetched.
  await app.settle(() => app.phone.appState.set('active'));
  expect(isMessageShown()).toBe(true);
});
