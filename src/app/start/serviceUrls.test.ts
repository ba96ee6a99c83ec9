import { expect, test } from 'vitest';
import { CONFIG_URL_LIST } from '@/config/constants';
import { action } from '@/store/actions/action';
import { HYDRATE } from '@/store/rootReducer';
import { getToken } from '@/store/selectors';
import type { ServiceUrls } from '@/store/state/app/configuration';
import { startApp, type TestApp } from '../testing/startApp';
import { checkConfigURL } from './serviceUrls';

const addresses: ServiceUrls = Object.fromEntries(CONFIG_URL_LIST.map((name) => [name, 'https://old']));
const NOW = Date.UTC(2026, 0, 10);
/**
 * One minute after NOW: not yet past, and not so far ahead that checkConfigURLExpiration would
 * doubt it.
 */
const SOON = NOW + 60_000;

// Each change is laid over a full set of good addresses, so one bad entry must fail the whole set.
// The scheme may be in capitals but needs both slashes.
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
async function addressesAfterConnecting(app: TestApp, context: ServiceUrls) {
  // The stored addresses must be in the state before the connection comes, because its arrival is
  // what makes the app check them.
  await app.dispatch(action(HYDRATE, { context }));
  await app.settle(() => app.phone.connection.set({ type: 'cellular' }));
  expect(app.state.connectionInfo.connectionType).toBe('cellular');
  // With a request still under way, the context returned could be the one from before the answer.
  expect(app.state.requests.onGoing).toEqual({});
  return app.state.context;
}

const NEW = expect.stringMatching(/\/cloud$/);

// In the second row the time is good, so the missing address alone must cause the fetch. In the
// fourth, 31_536_000_000 ms are 365 days, more than the cache time can leave.
test.each([
  ['at the first start', {}, NEW],
  ['when one is missing', { ...addresses, ota: undefined, expirationTime: SOON }, NEW],
  ['when they are a day old', { ...addresses, expirationTime: NOW - 1 }, NEW],
  ['when the clock was a year ahead', { ...addresses, expirationTime: NOW + 31_536_000_000 }, NEW],
  ['but not while they are good', { ...addresses, expirationTime: SOON }, 'https://old'],
])('a connection brings new addresses %s', async (_, stored, expected) => {
  const app = await startApp({ person: null, now: NOW });
  const { device, expirationTime } = await addressesAfterConnecting(app, stored);
  expect(device).toEqual(expected);
  expect(expirationTime).toBeGreaterThan(Date.now());
});

test('what was asked for over one connection and fails only over the next is asked for again, and a sign-in waits for it', async () => {
  // The 503 comes once, after four seconds. The connection arrives within that wait and sets
  // hasReconnected, so fetchOverEachConnection goes round again, and its next call meets no fault.
  const before = ({ box }: Pick<TestApp, 'box'>) =>
    box.controls.addFault({ match: '/config/v1/config', status: 503, delayMs: 4000, times: 1 });
  const app = await startApp({ person: null, before });
  await app.settle(() => app.phone.connection.set({ type: 'cellular' }));
  await app.dispatch(app.actions.session.onLoginPressed());
  await app.advance(5000);
  expect(app.state.context.device).toEqual(NEW);
  expect(app.select(getToken)).toBeTruthy();
});

test.each([
  ['does not answer', undefined],
  ['sends a page', '<html>Sign in to this network</html>'],
  ['sends something else', { data: { componentMap: [] } }],
  ['names no services', { data: { componentMap: { 'cloud.service.urls': {} } } }],
])('the old addresses stay when the configuration service %s', async (_, answer) => {
  // The addresses themselves are good, but a time of 1 is long past, so a fetch is due.
  const old = { ...addresses, expirationTime: 1 };
  const app = await startApp({ person: null });
  app.box.answer('/config/v1/config', answer);
  // Comparing the whole context also proves that expirationTime is still 1: a failed fetch must
  // not make old addresses look fresh.
  expect(await addressesAfterConnecting(app, old)).toEqual(old);
});
