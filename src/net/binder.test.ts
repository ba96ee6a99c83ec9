/*
 * Checks that bound endpoints and the request context get the right values from the state, and
 * that they keep their identity while those values stay equal. Each state is built afresh, so a
 * kept function shows that the selectors compare their inputs and not the state object.
 */
import { expect, test } from 'vitest';
import { initialState, type RootState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import {
  getRequestContext,
  partializeFunctionsToSelectors,
  partializeFunctionToSelector,
  partializeFunctionToSelectorWithFmVersion,
  partializeFunctionToTokenSelector,
} from './binder';

/**
 * With no address given, `currentDeviceUrl` is empty and the relay is used.
 */
const stateWith = ({ address = '', idToken = 'token', wiri = '5.1' } = {}): RootState => ({
  ...initialState,
  network: { ...initialState.network, currentDeviceUrl: address },
  session: {
    ...initialState.session,
    token: { ...initialState.session.token, idToken },
    currentDeviceID: 'box',
    devices: [{ deviceId: 'box', firmware: { wiri }, network: { proxyURL: 'https://relay' } } as DeviceRecord],
  },
});

const echo = (...given: string[]) => given.join(' ');

// The flags follow the order of `changes`: nothing, address, token, firmware. The token selector
// alone survives a new address.
test.each([
  [partializeFunctionToSelector(echo), 'https://relay token id', [true, false, false, true]],
  [partializeFunctionToSelectorWithFmVersion(echo), 'https://relay token 5.1 id', [true, false, false, false]],
  [partializeFunctionToTokenSelector(echo), 'token id', [true, true, false, true]],
])('a bound endpoint stays the same until what it is bound to changes (%#)', (selector, called, kept) => {
  const bound = selector(stateWith());
  expect(bound('id')).toBe(called);
  const changes = [{}, { address: 'https://local' }, { idToken: 'next' }, { wiri: '6.0' }];
  // Each change starts from the defaults. So the last `true` also needs the first function to be
  // remembered after the token was another.
  expect(changes.map((change) => selector(stateWith(change)) === bound)).toEqual(kept);
});

test('of a module, the functions are bound under their names', () => {
  const selectors = partializeFunctionsToSelectors({ echo, LIMIT: 5 });
  expect(Object.keys(selectors)).toEqual(['echo']);
  expect(selectors.echo(stateWith({ address: 'https://local' }))('id')).toBe('https://local token id');
});

test('the request context stays the same record while its values do', () => {
  const context = getRequestContext(stateWith());
  expect(context).toMatchObject({ deviceId: 'box', deviceUrl: 'https://relay', token: 'token' });
  expect(getRequestContext(stateWith({ wiri: '6.0' }))).toBe(context);
});
