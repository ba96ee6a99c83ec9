import { expect, test, vi } from 'vitest';
import { session } from '@/store/actions/app/session';
import { immutableTransform } from '@/store/persistence/serializer';
import { getCurrentDeviceID, getIsSigningIn, getMediaFiles, getToken } from '@/store/selectors';
import { initialState } from '@/store/state';
import { owner } from '../../../simulator/family';
import { startApp } from '../testing/startApp';

test('a person signs in, sees their photos, and signs out', async () => {
  const app = await startApp({ person: null, photos: 1 });
  const { getUserName } = await import('@/storage/person');
  expect(app.nav.getCurrentScene()).toBe('landing');

  app.box.faults.add({ match: '/oauth/token', delayMs: 100 });
  await app.signIn(owner);
  expect(app.select(getIsSigningIn)).toBe(true);
  await app.advance(500);

  expect(app.select(getIsSigningIn)).toBe(false);
  expect(app.select(getCurrentDeviceID)).toBe('crh-box-0001');
  expect(app.select(getMediaFiles)).toEqual([expect.objectContaining({ mimeType: 'image/jpeg' })]);
  expect(app.nav.getCurrentScene()).toBe('activity');
  expect(await getUserName()).toBe('Mira');

  await app.dispatch(session.onLogout());
  await app.advance(500);
  expect(app.state.session).toEqual(initialState.session);
  expect(app.select(getMediaFiles)).toBeUndefined();
  expect(app.nav.getCurrentScene()).toBe('landing');
  expect(await getUserName()).toBeNull();
});

test('who has agreed to the licence is not asked again when the stored state does not know it', async () => {
  const record = JSON.stringify({ eula: immutableTransform.in(initialState.eula) });
  const app = await startApp({
    person: null,
    // The record comes back later than the agreement does.
    before: ({ phone }) =>
      phone.storage.set('vault:root', new Promise((resolve) => setTimeout(resolve, 1000, record)) as never),
  });
  expect(app.state.nav.scene).toBe('landing');
});

test.each([
  ['was closed', () => null, undefined],
  ['came back to another request than ours', () => 'sorelo://auth?code=42&state=forged', expect.anything()],
  [
    'refused',
    (page: URLSearchParams) => `sorelo://auth?error=access_denied&state=${page.get('state')}`,
    expect.anything(),
  ],
])('nobody is signed in when the sign-in page %s', async (_, answer, errored) => {
  const app = await startApp({ person: null });
  app.phone.signInPage = async (page) => answer(new URL(page).searchParams);
  await app.signIn();
  expect(app.select(getToken)).toBeUndefined();
  expect(app.select(getIsSigningIn)).toBe(false);
  expect(app.state.requests.errored.session).toEqual(errored);
  expect(app.box.requests('/oauth/token')).toEqual([]);
});

test('a start with an expired token renews it before anything else is asked', async () => {
  const app = await startApp();
  const { sessionId, token } = app.state.session;
  const earlier = app.box.requests().length;
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.restart();

  const asked = app.box
    .requests()
    .slice(earlier)
    .filter(({ address }) => !/remote-config|geo|agreement|\/sdk\/v1\/device/.test(address));
  const order = [
    '/config/v1/config',
    '/oauth/token',
    '/userinfo',
    `/device/v1/user/${owner.id}`,
    '/filesSearch/mediaTime',
  ];
  expect(asked.map(({ address }) => address)).toEqual(order.map((part) => expect.stringContaining(part)));
  expect(app.select(getToken)).not.toBe(token?.idToken);
  expect(app.state.session).toMatchObject({ sessionId, token: { refreshToken: token?.refreshToken } });
});
