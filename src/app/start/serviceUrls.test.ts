import { expect, test, vi } from 'vitest';
import { CONFIG_URL_LIST } from '@/config/constants';
import { network } from '@/store/actions/app/connection';
import type { ServiceUrls } from '@/store/state/app/configuration';
import { watchConnectionRequested } from '../connection/workflows';
import { configurationAnswer } from '../testing/configurationAnswer';
import { setUp } from '../testing/setUp';
import { checkConfigURL, watchConnectionChangedContext } from './serviceUrls';

const addresses: ServiceUrls = Object.fromEntries(CONFIG_URL_LIST.map((name) => [name, 'https://old']));
const soon = () => Date.now() + 60_000;

test.each([
  [{}, true],
  [{ ota: 'HTTP://cloud' }, true],
  [{ ota: undefined }, false],
  [{ ota: '' }, false],
  [{ ota: 'ftp://cloud' }, false],
  [{ ota: 'https:/cloud' }, false],
])('addresses with %j can be used: %s', (change, expected) => {
  expect(checkConfigURL({ ...addresses, ...change })).toBe(expected);
});

/** The addresses that the app has once it has looked at its connection. */
async function addressesAfterConnecting(context: ServiceUrls, answer: unknown) {
  const { store } = setUp({ config: answer }, { context });
  store.runSaga(watchConnectionRequested);
  store.runSaga(watchConnectionChangedContext);
  store.dispatch(network.requestInternetConnectivityInfo());
  await vi.waitFor(() => {
    expect(store.getState().connectionInfo.connectionType).toBe('wifi');
    expect(store.getState().requests.onGoing).toEqual({});
  });
  return store.getState().context;
}

test.each([
  ['at the first start', {}, 'https://new'],
  ['when one is missing', { ...addresses, ota: undefined, expirationTime: soon() }, 'https://new'],
  ['when they are a day old', { ...addresses, expirationTime: Date.now() - 1 }, 'https://new'],
  ['but not while they are good', { ...addresses, expirationTime: soon() }, 'https://old'],
])('a connection brings new addresses %s', async (_, stored, expected) => {
  const { device, expirationTime } = await addressesAfterConnecting(stored, configurationAnswer('https://new'));
  expect(device).toBe(expected);
  expect(expirationTime).toBeGreaterThan(Date.now());
});

test.each([
  ['does not answer', undefined],
  ['sends a page', '<html>Sign in to this network</html>'],
  ['sends something else', { data: { componentMap: [] } }],
  ['names no services', { data: { componentMap: { 'cloud.service.urls': {} } } }],
])('the old addresses stay when the configuration service %s', async (_, answer) => {
  const old = { ...addresses, expirationTime: 1 };
  expect(await addressesAfterConnecting(old, answer)).toEqual(old);
});
