import { expect, test } from 'vitest';
import { action } from './actions/action';
import { session } from './actions/app/session';
import { settingsActions } from './actions/app/settings';
import { createRootReducer, HYDRATE } from './rootReducer';
import { initialState, type RootState } from './state';

const reduce = createRootReducer({});

const used: RootState = {
  ...initialState,
  eula: { EULAVersion: '1' },
  nav: { ...initialState.nav, scene: 'albumsTab' },
  media: { ...initialState.media, mediaErrored: true },
  session: { ...initialState.session, sessionId: 'x', token: { idToken: 't' } },
  onesignal: { userId: 'u', pushToken: 'p', clientDetails: { clientId: 'c' }, savedNotification: {} },
  requests: { onGoing: { devices: true }, errored: {} },
};
const phone = { eula: used.eula, onesignal: { userId: 'u', pushToken: 'p' } };

test('a sign-out keeps what is the phone’s, a switch of boxes also what is the person’s', () => {
  const signedOut = reduce(used, session.onLogoutClearState());
  expect(signedOut).toEqual({ ...initialState, ...phone });

  const switched = reduce(used, settingsActions.switchDevice({ deviceId: 'b' }));
  const onesignal = { ...phone.onesignal, clientDetails: { clientId: 'c' } };
  expect(switched).toEqual({ ...initialState, ...phone, onesignal, nav: used.nav, session: used.session });
});

test('a loaded state replaces the slices it names, and a name without a slice is dropped', () => {
  const themeColor = { autoDarkMode: false, persistedTheme: 'cyan', themeColor: 'cyan' };
  expect(reduce(used, action(HYDRATE, { themeColor, foo: 1 }))).toEqual({ ...used, themeColor });
});

test('an action that concerns no slice leaves the very same state', () => {
  expect(reduce(used, action('NOBODY_LISTENS'))).toBe(used);
});
