import { List, Map, OrderedMap, Set, Stack } from 'immutable';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { keyValue } from '@/platform/key-value';
import { action } from '../actions/action';
import { eula } from '../actions/app/agreements';
import { createStore } from '../createStore';
import { on, reducer } from '../reducer';
import { initialState } from '../state';
import { EULA_AGREEMENT } from '../types/app/agreements';
import type { SliceTexts } from './persistor';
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

test('a person’s picture is stored once for all of its places, which keep what stands beside it', () => {
  const pictureOf = (letter: string) => `data:image/jpeg;base64,${letter.repeat(50_000)}`;
  const [ada, bo] = ['A', 'B'].map((letter) => ({ picture: pictureOf(letter), again: [pictureOf(letter)] }));
  const said = ['"data:image/png', 'data:image/gif;base64,R0lGOD', '\u00010"', '\u0002', '\\'];
  const slice = { byId: OrderedMap({ bo, ada }), people: [ada, bo, { said }], last: `${pictureOf('C')}"` };
  const stored = immutableTransform.in(slice);
  expect(stored.length).toBeLessThan(151_000);
  expect(immutableTransform.out(stored)).toEqual(slice);
  const cutShort = { said: `${pictureOf('D')}${said[0]}`, ada };
  expect(immutableTransform.out(immutableTransform.in(cutShort))).toEqual(cutShort);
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

    const own = { ...phone.entries };
    // The app ended between the two writes of another sign-in: its tokens are not the stored session's.
    phone.entries.tokens = JSON.stringify({ sessionId: 'another', idToken: 'secret-c' });
    expect((await start()).getState().session.token).toEqual({ expiresIn: 7 });

    phone.entries = own;
    dispatch({ type: 'HYDRATE', payload: { session: initialState.session }, meta: undefined });
    await persistor.flush();
    expect(Object.keys(phone.entries)).toEqual(['root']);
  });

  test.each([
    ['nothing is stored', undefined, initialState],
    ['the record cannot be read', '{', initialState],
    [
      'two slices cannot be decoded',
      { eula: immutableTransform.in({ EULAVersion: '3' }), nav: '{', session: '{' },
      { ...initialState, eula: { EULAVersion: '3' } },
    ],
    [
      'its layout is older than this build',
      { eula: immutableTransform.in({ EULAVersion: '3' }), version: '9' },
      initialState,
    ],
    ['a slice that is not stored has crept in', { media: '{"mediaErrored":true}' }, initialState],
  ])('opens the app when %s', async (_, stored, expected) => {
    phone.entries.tokens = JSON.stringify({ sessionId: 'another', idToken: 'secret' });
    if (stored) phone.entries.root = typeof stored === 'string' ? stored : JSON.stringify(stored);
    expect((await start()).getState()).toEqual(expected);
  });

  test('of an earlier version is taken over, and no longer rests in the clear', async () => {
    await keyValue.set('root', JSON.stringify({ eula: immutableTransform.in({ EULAVersion: '4' }) }));
    const { getState, persistor } = await start();
    expect(getState().eula).toEqual({ EULAVersion: '4' });
    await persistor.flush();
    expect(await keyValue.get('root')).toBeNull();
    expect((await start()).getState().eula).toEqual({ EULAVersion: '4' });
  });
});

describe('of two tabs', () => {
  type Tab = Awaited<ReturnType<typeof start>>;
  const enter = (tab: Tab, sessionId?: string) => {
    const session = { ...initialState.session, ...(sessionId && { sessionId, token: { idToken: `of-${sessionId}` } }) };
    tab.dispatch(action('HYDRATE', { session }));
    return tab.persistor.flush();
  };

  test.each([
    ['an idle one does not undo a sign-out', 'old', undefined, 'old', undefined],
    ['an idle one does not wipe a sign-in', undefined, 'new', undefined, 'of-new'],
    ['one that leaves an old session does not end a newer one', 'old', 'new', undefined, 'of-new'],
    ['the later sign-in stays', undefined, 'new', 'newest', 'of-newest'],
    ['either can end the session that they share', 'old', 'old', undefined, undefined],
  ])('%s', async (_, atFirst, inOne, thenInOther, token) => {
    await enter(await start(), atFirst);
    const [one, other] = [await start(), await start()];
    await enter(one, inOne);
    await enter(other, thenInOther);
    expect((await start()).getState().session.token?.idToken || undefined).toBe(token);
  });
});

describe('with a storage that fails or takes its time', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  const setUp = () => {
    /** The licence versions written so far. */
    const written: string[] = [];
    const read = vi.fn(async (): Promise<SliceTexts> => ({ eula: immutableTransform.in({ EULAVersion: 'stored' }) }));
    const write = vi.fn(async (slices: SliceTexts) => void written.push(JSON.parse(slices.eula ?? '').EULAVersion));
    return { written, read, write, open: () => createStore({ eula: agreed }, { read, write }) };
  };

  test('changes are written at most once in 500 ms', async () => {
    const { written, open } = setUp();
    const { dispatch, persistor } = open();
    await persistor.restored;
    for (const version of ['1', '2', '3']) dispatch(eula.onLicenseAgree(version));
    await vi.advanceTimersByTimeAsync(499);
    expect(written).toEqual([]);
    await vi.advanceTimersByTimeAsync(501);
    expect(written).toEqual(['3']);
  });

  test('what comes again as it was is not written again, unless it has not been stored yet', async () => {
    const { written, write, open } = setUp();
    const { dispatch, persistor } = open();
    await persistor.restored;
    const come = async (version: string) => {
      dispatch(eula.onLicenseAgree(version));
      await persistor.flush().catch(() => {});
    };
    for (const version of ['1', '1', '2']) await come(version);
    write.mockRejectedValueOnce(new Error('full'));
    for (const version of ['1', '2', '2']) await come(version);
    expect(written).toEqual(['1', '2', '2']);
  });

  test('a failed reading is tried again before anything is written over', async () => {
    const { written, read, open } = setUp();
    read.mockRejectedValueOnce(new Error('busy'));
    const { dispatch, getState, persistor } = open();
    dispatch(eula.onLicenseAgree('early'));
    const flushed = persistor.flush();
    await vi.advanceTimersByTimeAsync(500);
    await flushed;
    expect(getState().eula).toEqual({ EULAVersion: 'stored' });
    expect(written).toEqual(['stored']);
  });

  test('the app opens when nothing can be read at all, and writes nothing over it until someone signs in', async () => {
    const { written, read, open } = setUp();
    read.mockRejectedValue(new Error('broken'));
    const { dispatch, getState, persistor } = open();
    await vi.advanceTimersByTimeAsync(5000);
    await persistor.restored;
    expect(getState()).toEqual(initialState);

    dispatch(eula.onLicenseAgree('1'));
    await persistor.flush();
    expect(written).toEqual([]);
    dispatch(action('HYDRATE', { session: { ...initialState.session, sessionId: 'new' } }));
    await persistor.flush();
    expect(written).toEqual(['1']);
  });

  test('a failed write is told to whoever forced it, and made up for with the next action', async () => {
    const { written, write, open } = setUp();
    write.mockRejectedValueOnce(new Error('full'));
    const { dispatch, persistor } = open();
    await persistor.restored;
    dispatch(eula.onLicenseAgree('1'));
    await expect(persistor.flush()).rejects.toThrow('full');
    dispatch(action('ANY'));
    await vi.advanceTimersByTimeAsync(500);
    expect(written).toEqual(['1']);
  });

  test('a storage that stays broken is tried ever more seldom, and has the state once it works', async () => {
    const { written, write, open } = setUp();
    const store = write.getMockImplementation() ?? (async () => {});
    write.mockRejectedValue(new Error('full'));
    const { dispatch, persistor } = open();
    await persistor.restored;
    for (const version of ['1', '2', '3']) {
      dispatch(eula.onLicenseAgree(version));
      await vi.advanceTimersByTimeAsync(700);
    }
    await vi.advanceTimersByTimeAsync(3_600_000);
    expect(write.mock.calls.length).toBeLessThan(80);
    write.mockImplementation(store);
    await vi.advanceTimersByTimeAsync(61_000);
    expect(written).toEqual(['3']);
  });

  test('of two writes the later state stays, however long the first one takes', async () => {
    const { written, write, open } = setUp();
    const store = write.getMockImplementation();
    write.mockImplementationOnce(async (slices) => {
      await new Promise((resolve) => setTimeout(resolve, 3000));
      await store?.(slices);
    });
    const { dispatch, persistor } = open();
    await persistor.restored;
    dispatch(eula.onLicenseAgree('1'));
    const flushed = [persistor.flush()];
    await vi.advanceTimersByTimeAsync(100);
    dispatch(eula.onLicenseAgree('2'));
    flushed.push(persistor.flush());
    await vi.advanceTimersByTimeAsync(3000);
    await Promise.all(flushed);
    expect(written).toEqual(['1', '2']);
  });
});
