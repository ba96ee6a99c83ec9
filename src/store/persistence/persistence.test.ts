import { List, Map, OrderedMap, Set, Stack } from 'immutable';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { eula } from '../actions/app/agreements';
import { createStore } from '../createStore';
import { on, reducer } from '../reducer';
import { initialState } from '../state';
import { EULA_AGREEMENT } from '../types/session';
import { immutableSerializer, immutableTransform } from './serializer';
import { storedSlices } from './storedSlices';

const phone = vi.hoisted(() => ({ entries: {} as Record<string, string> }));
vi.mock('@/platform/vault', () => ({
  vault: {
    get: async (name: string) => phone.entries[name] ?? null,
    set: async (name: string, text: string) => {
      phone.entries[name] = text;
    },
    remove: async (name: string) => {
      delete phone.entries[name];
    },
  },
}));
beforeEach(() => {
  phone.entries = {};
});

test.each([
  ['map', Map({ a: Map({ b: 1 }) })],
  [
    'ordered map',
    OrderedMap([
      ['b', 1],
      ['a', 2],
    ]),
  ],
  ['list', List([1, List([2])])],
  ['set', Set(['a'])],
  ['stack', Stack([1, 2])],
  ['plain record', { a: [1, null, 'x', true], b: { c: {} } }],
])('a %s comes back as it was', (_, value) => {
  const back = immutableSerializer.parse(immutableSerializer.stringify({ value })) as { value: unknown };
  expect(back.value).toEqual(value);
  expect(Object.getPrototypeOf(back.value)).toBe(Object.getPrototypeOf(value));
});

const agreed = reducer(
  initialState.eula,
  on(EULA_AGREEMENT.EULA_AGREED, (_, { payload }) => payload),
);
const start = async () => {
  const store = createStore({ eula: agreed }, storedSlices());
  const early = store.getState();
  await store.persistor.restored;
  return { ...store, early };
};

describe('the stored state', () => {
  test('is back after a restart and wins over what changed before it came', async () => {
    const first = await start();
    first.dispatch(eula.onLicenseAgree('2'));
    await first.persistor.flush();

    const second = createStore({ eula: agreed }, storedSlices());
    second.dispatch(eula.onLicenseAgree('1'));
    await second.persistor.restored;
    expect(second.getState().eula).toEqual({ EULAVersion: '2' });
  });

  test('holds no token; the tokens rest apart, come back with it and go with the session', async () => {
    const { dispatch, persistor } = await start();
    const session = { ...initialState.session, token: { idToken: 'secret-a', refreshToken: 'secret-b', expiresIn: 7 } };
    dispatch({ type: 'HYDRATE', payload: { session }, meta: undefined });
    await persistor.flush();
    expect(phone.entries.root).not.toContain('secret');
    expect((await start()).getState().session).toEqual(session);

    // The app ended between the two writes of another sign-in: its tokens are not the stored session's.
    phone.entries.tokens = JSON.stringify({ sessionId: 'another', idToken: 'secret-c' });
    expect((await start()).getState().session.token).toEqual({ expiresIn: 7 });

    dispatch({ type: 'HYDRATE', payload: { session: initialState.session }, meta: undefined });
    await persistor.flush();
    expect(Object.keys(phone.entries)).toEqual(['root']);
  });

  test.each([
    ['nothing is stored', undefined, initialState],
    ['the record cannot be read', '{', initialState],
    [
      'one slice cannot be decoded',
      { eula: immutableTransform.in({ EULAVersion: '3' }), nav: '{' },
      { ...initialState, eula: { EULAVersion: '3' } },
    ],
    [
      'its layout is older than this build',
      { eula: immutableTransform.in({ EULAVersion: '3' }), version: '9' },
      initialState,
    ],
    ['a slice that is not stored has crept in', { media: '{"mediaErrored":true}' }, initialState],
  ])('opens the app when %s', async (_, stored, expected) => {
    if (stored) phone.entries.root = typeof stored === 'string' ? stored : JSON.stringify(stored);
    expect((await start()).getState()).toEqual(expected);
  });

  test('is written at most once in 500 ms', async () => {
    vi.useFakeTimers();
    const write = vi.fn(async () => {});
    const { dispatch, persistor } = createStore({ eula: agreed }, { read: async () => ({}), write });
    await persistor.restored;
    for (const version of ['1', '2', '3']) dispatch(eula.onLicenseAgree(version));
    await vi.advanceTimersByTimeAsync(499);
    expect(write).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(501);
    expect(write).toHaveBeenCalledOnce();
    vi.useRealTimers();
  });
});
