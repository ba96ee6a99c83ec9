/*
 * Renders the landing page in a chosen edition, with a store whose connection state the test sets,
 * and checks which buttons can be pressed and where they lead. Each test starts with `open`, which
 * hands back the store and the navigation that belong to the rendered page. Tests then drive the
 * page by clicks or by dispatching to that store.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { put } from 'typed-redux-saga';
import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';
import { request } from '@/store/actions/app/requests';
import { requests } from '@/store/requests/state';
import { connectionInfo } from '@/store/state/app/connection';
import { SESSION } from '@/store/types/app/session';
import { every } from '@/store/workflows/watch';
import './LandingPage'; // compiled before the first test's clock runs

/**
 * Start and cancel are both dispatched with this, so that they concern the same request.
 */
const SIGN_IN = { activity: SESSION.LOGIN_PRESSED, path: 'session' };

async function open(edition: Edition, { isOnline = true } = {}) {
  // The three modules are imported within one load, so that `nav` is the one the page itself
  // navigates with.
  const { LandingPage, withStore, nav } = await loadAs({ build: { PROJECT_TYPE: edition } }, async () => ({
    ...(await import('./LandingPage')),
    ...(await import('@/components/testing/withStore')),
    nav: await import('@/navigation/nav'),
  }));
  const state = { connectionInfo: { ...connectionInfo, isOnline } };
  const { store, element } = withStore(<LandingPage />, { state, reducers: { requests } });
  render(element);
  return { store, nav };
}

const button = (name: string) => screen.getByRole('button', { name });
/**
 * Gives the visible texts in the order of the page, while `button` finds by accessible name. That
 * is why one button appears here as "SIGN IN" and is clicked under a longer name.
 */
const disabledButtons = () =>
  screen
    .getAllByRole('button')
    .filter((element) => element.getAttribute('aria-disabled') === 'true')
    .map((element) => element.textContent);

test.each<[Edition, string[]]>([
  ['ulo', ['CREATE AN ACCOUNT', 'SIGN IN']],
  ['crh', ['CREATE AN ACCOUNT', 'SIGN IN']],
  ['pvo', ['SIGN IN TO CLOUD ACCOUNT']],
])('offline, %s tells so and offers only what works without a connection', async (edition, blocked) => {
  await open(edition, { isOnline: false });
  expect(screen.getByRole('status').textContent).toContain('Offline');
  expect(disabledButtons()).toEqual(blocked);
});

test('nothing can be pressed from the start of a sign-in to its end', async () => {
  const { store } = await open('crh');
  // This saga starts the request and never ends it, so the page stays busy until the test cancels.
  store.runSaga(
    every(SESSION.LOGIN_PRESSED, function* () {
      yield* put(request.onStart(SIGN_IN));
    }),
  );
  expect(disabledButtons()).toEqual([]);

  fireEvent.click(button('Sign in to cirrova'));
  expect(screen.getByRole('progressbar', { name: 'Loading' })).toBeTruthy();
  expect(disabledButtons()).toEqual(['CREATE AN ACCOUNT', 'SIGN IN']);

  store.dispatch(request.onCancel(SIGN_IN));
  // The dispatch is no testing-library event, so the page may render a little later.
  await expect.poll(() => screen.queryByRole('progressbar')).toBeNull();
  expect(disabledButtons()).toEqual([]);
});

test.each<[Edition, string, scene: string, params: unknown]>([
  ['crh', 'Get started with cirrova', 'createAccountA0', undefined],
  ['pvo', 'I don’t have an account', 'cannotSignIn', { noAccount: true, themeColor: 'black' }],
])('on %s, "%s" opens %s', async (edition, name, scene, params) => {
  const { nav } = await open(edition);
  fireEvent.click(button(name));
  expect(nav.getCurrentScene()).toBe(scene);
  expect(nav.calculateCurrentRoute(9).params).toEqual(params);
});
