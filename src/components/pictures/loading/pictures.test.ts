/*
 * Checks the cache, the queue of turns and the loading of one picture, all under fake timers, so
 * that seconds of waiting pass at once and in a known order. The queue is tried with jobs that
 * note when they begin. Loading is tried against a stubbed fetch and a real store, whose token
 * each test changes by signing in. How far a test moves the clock matters, because it has to stop
 * just before or just after a pause ends.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { refreshEnded } from '@/net/http/tokens';
import { action } from '@/store/actions/action';
import { createStore } from '@/store/createStore';
import { HYDRATE } from '@/store/rootReducer';
import { initialState } from '@/store/state';
import { createCache } from './createCache';
import { createTurns } from './createTurns';
import { loadPicture } from './loadPicture';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// Three entries of 10 fill the 30 bytes. With 'a' held and 'b' read again, 'c' is the one used
// longest ago when 'e' no longer fits. That 'b' stays as well shows that a held entry takes up
// none of the room: b, d and e make up the 30.
test('the cache lets go what was used longest ago, but never what is on screen', () => {
  const gone: string[] = [];
  const cache = createCache<{ name: string; bytes: number }>({ bytes: 30, count: 10 }, ({ name }) => gone.push(name));
  const add = (name: string) => cache.add(name, { name, bytes: 10 });
  for (const name of ['a', 'b', 'c']) add(name);
  const free = cache.hold('a');
  cache.get('b');
  for (const name of ['d', 'e']) add(name);
  expect(gone).toEqual(['c']);

  // Clearing passes over what is held, so 'a' goes only once its hold is released. The sorted list
  // also proves that each entry is let go exactly once.
  cache.clear();
  expect(gone).not.toContain('a');
  free?.();
  expect([...gone].sort()).toEqual(['a', 'b', 'c', 'd', 'e']);
});

test('pictures on screen come first, then those asked for last; what scrolled away is not fetched', async () => {
  const inTurn = createTurns(1);
  const begun: string[] = [];
  const ask = (name: string, { signal = new AbortController().signal, isUrgent = (): boolean => false } = {}) =>
    inTurn({ signal, isUrgent }, async () => {
      begun.push(name);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }).catch(() => {});

  const gone = new AbortController();
  const asked = [ask('first')];
  // The first job takes the only turn and keeps it for 5 ms, so whatever is asked for in the next
  // two milliseconds has to wait and can be put in order.
  await vi.advanceTimersByTimeAsync(1);
  // The controller itself serves as the options, since only its `signal` is read from it.
  asked.push(ask('old'), ask('gone', gone), ask('on screen', { isUrgent: () => true }));
  await vi.advanceTimersByTimeAsync(1);
  asked.push(ask('new 1'), ask('new 2'));
  gone.abort();
  await vi.advanceTimersByTimeAsync(500);
  await Promise.all(asked);
  // The two new ones were asked for in the same moment and keep their order among themselves, yet
  // both overtake 'old'.
  expect(begun).toEqual(['first', 'on screen', 'new 1', 'new 2', 'old']);
});

function startSession() {
  const seen: string[] = [];
  // An extra reducer that leaves its state alone and notes the type of each action, which is how a
  // test sees whether a renewal was asked for.
  const appLaunched = (time = 0, { type }: { type: string }) => {
    seen.push(type);
    return time;
  };
  const store = createStore({ appLaunched }, { read: async () => ({}), write: async () => {} });
  const signIn = (idToken: string) =>
    store.dispatch(action(HYDRATE, { session: { ...initialState.session, token: { idToken } } }));
  return { seen, signIn };
}

test('a picture is asked for with the token of the moment, and again once a refused one has been renewed', async () => {
  const { seen, signIn } = startSession();
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: { Authorization: string } }) => {
    asked.push(headers.Authorization);
    return new Response('picture', { status: headers.Authorization === 'Bearer fresh' ? 200 : 401 });
  });

  signIn('stale');
  const onError = vi.fn();
  const loaded = loadPicture('https://box/1', {
    signal: new AbortController().signal,
    isOnScreen: () => true,
    onError,
  });
  // Three looks at the token, one a second, find it unchanged, so there must still be one request
  // only.
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toEqual(['Bearer stale']);
  expect(seen).toContain('SESSION_REFRESH_TOKEN');
  signIn('fresh');
  await vi.advanceTimersByTimeAsync(1000);
  expect(await loaded).toBeTruthy();
  expect(asked).toEqual(['Bearer stale', 'Bearer fresh']);
  expect(onError.mock.calls).toEqual([[401]]);
});

test('a new token that a box with a slow clock refuses is not renewed, but tried again a little later', async () => {
  const { seen, signIn } = startSession();
  signIn('new');
  // Marks the token as just renewed. Without this the 401 would lead to another renewal instead of
  // a pause.
  refreshEnded('new');
  const box = vi.fn(async () => new Response('picture')).mockResolvedValueOnce(new Response('', { status: 401 }));
  vi.stubGlobal('fetch', box);
  const { signal } = new AbortController();
  const loaded = loadPicture('https://box/1', { signal, isOnScreen: () => true, onError: () => {} });
  // After one failure the pause is 1 × 5000 ms: nothing more at 4 s, the second request by 6 s.
  await vi.advanceTimersByTimeAsync(4000);
  expect(box).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(2000);
  expect([box.mock.calls.length, seen.includes('SESSION_REFRESH_TOKEN')]).toEqual([2, false]);
  expect(await loaded).toBeTruthy();
});

test.each([
  ['once holds up nothing', 1, true],
  ['frame after frame makes the next wait', 3, false],
])('to give up pictures in passing %s', async (_, frames, beginsAtOnce) => {
  const inTurn = createTurns(5);
  const ask = (signal: AbortSignal, job = async () => {}) =>
    inTurn({ signal, isUrgent: () => true }, job).catch(() => {});
  // Each frame gives up two pictures, so one frame makes two and three frames make six, which is
  // more than the five turns.
  for (let frame = 0; frame < frames; frame++) {
    const gone = new AbortController();
    for (const _ of [1, 2]) void ask(gone.signal);
    await vi.advanceTimersByTimeAsync(16);
    gone.abort();
  }
  const job = vi.fn(async () => {});
  void ask(new AbortController().signal, job);
  await vi.advanceTimersByTimeAsync(1);
  expect(job.mock.calls.length > 0).toBe(beginsAtOnce);
  // The wait must be short and must end: the job still runs, and runs once.
  await vi.advanceTimersByTimeAsync(100);
  expect(job).toHaveBeenCalledOnce();
});
