import { bindActionCreators } from 'redux';
import { expect, test, vi } from 'vitest';
import { buildConfig } from '@/config/build';
import { eol, forceUpdate, remoteMessage } from '@/store/actions/app/configuration';
import { network } from '@/store/actions/app/connection';
import { settingsActions } from '@/store/actions/app/settings';
import { initialState } from '@/store/state';
import { appStateHandler } from './appStateHandler';
import { setUp } from './testing/setUp';
import { watchers } from './watchers';

test('who comes back to the app finds what has been published meanwhile', async () => {
  const files: Record<string, unknown> = { 'remote-message.json': {} };
  const availableAppVersion = { showForceUpdate: true, major: 999, minor: 0, patch: 0 };
  const { store } = setUp(files, { forceUpdate: { ...initialState.forceUpdate, availableAppVersion } });
  for (const watcher of watchers) store.runSaga(watcher);
  const actions = { ...eol, ...forceUpdate, ...remoteMessage, ...network, ...settingsActions };
  const handle = appStateHandler(bindActionCreators(actions, store.dispatch) as typeof actions);
  const isMessageShown = () => store.getState().remoteMessage.showRemoteMessageCard;
  await vi.waitFor(() => expect(isMessageShown()).toBe(false));

  const message = { showRemoteMessageCard: true, remoteMessageCard: { data: { en: { title: 'Hello' } } } };
  files['remote-message.json'] = { [buildConfig.APP_VERSION]: message };
  handle('active');
  expect(store.getState().forceUpdate.updateAvailableCardVisible).toBe(true);
  expect(store.getState().requests.onGoing).toEqual({});
  handle('background');
  handle('active');
  await vi.waitFor(() => expect(isMessageShown()).toBe(true));
});
