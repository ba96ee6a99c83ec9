import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { buildConfig } from '@/config/build';
import { getCurrentScene } from '@/navigation/nav';
import { getUserName, saveEULAAgreement } from '@/storage/person';
import { action } from '@/store/actions/action';
import { session } from '@/store/actions/app/session';
import { createStore } from '@/store/createStore';
import { immutableTransform } from '@/store/persistence/serializer';
import { HYDRATE } from '@/store/rootReducer';
import { getCurrentDeviceID, getIsSigningIn, getMediaFiles, getToken } from '@/store/selectors';
import { initialState, type RootState } from '@/store/state';
import { slices } from '../slices';
import { root } from '../start/root';
import { configurationAnswer } from '../testing/configurationAnswer';

/** What the hosted page comes back with, given what it was opened with. */
const hosted = vi.hoisted(() => ({ answer: (_: URLSearchParams): string | null => null }));
vi.mock('@/platform/web-login', () => ({
  redirectAddress: () => 'sorelo://auth',
  webLogin: async (page: string) => hosted.answer(new URL(page).searchParams),
}));

const tokenUntil = (exp: number) => `x.${btoa(JSON.stringify({ exp }))}.x`;
const inAnHour = () => Math.round(Date.now() / 1000) + 3600;

const SERVICES = 'https://cloud';
const box = {
  deviceId: 'box-1',
  name: 'Home',
  type: 'arven2',
  attachedStatus: 'APPROVED',
  cloudConnected: true,
  network: { proxyURL: `${SERVICES}/relay` },
};
const photo = { id: 'p1', name: 'one.jpg', mimeType: 'image/jpeg' };

/** The cloud and the box, by the end of an address or what it holds. */
const replies: Record<string, () => unknown> = {
  [buildConfig.CLOUD_CONFIG_SERVICE_URL]: () => configurationAnswer(SERVICES),
  '/oauth/token': () => ({ access_token: tokenUntil(inAnHour()), refresh_token: 'fresh' }),
  '/userinfo': () => ({ user_id: 'mira', nickname: 'Mira' }),
  '/device/v1/user/mira': () => ({ data: [box] }),
  '/sdk/v2/filesSearch/mediaTime': () => ({ files: [photo] }),
};

const asked: string[] = [];

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  asked.length = 0;
  vi.stubGlobal('fetch', async (url: string) => {
    const known = Object.keys(replies).find((part) => url.includes(part));
    if (known) asked.push(known);
    return known ? Response.json(replies[known]?.()) : Response.json({}, { status: 404 });
  });
});
afterEach(() => vi.useRealTimers());

const realTurn = setTimeout;

/** Lets time pass for the app, and some of the real one for the phone's store and its cryptography. */
async function pass(ms: number) {
  for (let passed = 0; passed < ms; passed += 50) {
    await vi.advanceTimersByTimeAsync(50);
    await new Promise((resolve) => realTurn(resolve, 2));
  }
}

async function start(stored: Partial<RootState> = {}) {
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  await store.persistor.restored;
  store.dispatch(action(HYDRATE, stored));
  store.runSaga(root);
  await pass(2500);
  return store;
}

const signedIn: Partial<RootState> = {
  session: {
    ...initialState.session,
    sessionId: 'one',
    token: { idToken: 'stale', refreshToken: 'kept', expiresIn: 1 },
  },
};

test('a person signs in, sees their photos, and signs out', async () => {
  const store = await start({ eula: { EULAVersion: '1' } });
  expect(getCurrentScene()).toBe('landing');

  hosted.answer = (page) => `sorelo://auth?code=42&state=${page.get('state')}`;
  store.dispatch(session.onLoginPressed());
  expect(getIsSigningIn(store.getState())).toBe(true);
  await pass(500);

  expect(getIsSigningIn(store.getState())).toBe(false);
  expect(getCurrentDeviceID(store.getState())).toBe('box-1');
  expect(getMediaFiles(store.getState())).toEqual([photo]);
  expect(getCurrentScene()).toBe('activity');
  expect(await getUserName()).toBe('Mira');

  store.dispatch(session.onLogout());
  await pass(500);
  expect(store.getState().session).toEqual(initialState.session);
  expect(getMediaFiles(store.getState())).toBeUndefined();
  expect(getCurrentScene()).toBe('landing');
  expect(await getUserName()).toBeNull();
});

test('who has agreed to the licence is not asked again when the stored state does not know it', async () => {
  await saveEULAAgreement('1');
  const stored = async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    return { eula: immutableTransform.in(initialState.eula) };
  };
  const store = createStore(slices, { read: stored, write: async () => {} });
  store.runSaga(root);
  await pass(2500);
  expect(store.getState().nav.scene).toBe('landing');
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
  const store = await start();
  hosted.answer = answer;
  store.dispatch(session.onLoginPressed());
  await pass(500);
  expect(getToken(store.getState())).toBeUndefined();
  expect(getIsSigningIn(store.getState())).toBe(false);
  expect(store.getState().requests.errored.session).toEqual(errored);
  expect(asked).not.toContain('/oauth/token');
});

test('a start with an expired token renews it before anything else is asked', async () => {
  const store = await start(signedIn);
  expect(asked).toEqual(Object.keys(replies));
  expect(getToken(store.getState())).not.toBe('stale');
  expect(store.getState().session).toMatchObject({ sessionId: 'one', token: { refreshToken: 'kept' } });
});
