/*
 * Runs series of taps through the guards of `./leading` on a clock of its own and checks which
 * handlers act. beforeEach fetches the four functions through loadAs, sets `now` to 50 and makes
 * performance.now return it, so a test moves time by adding to `now` before the next tap.
 * `leading` is tried by time alone; the others also by place, by the view tapped and by what lies
 * in front.
 */
import { renderHook } from '@testing-library/react';
import type { GestureResponderEvent } from 'react-native';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';

let groundTap: typeof import('./leading').groundTap;
let leading: typeof import('./leading').leading;
let ownTap: typeof import('./leading').ownTap;
let passPress: typeof import('./leading').passPress;
let now: number;

beforeEach(async () => {
  ({ groundTap, leading, ownTap, passPress } = await loadAs({}, () => import('./leading')));
  // lastPress starts at negative infinity. Had it started at 0, 50 - 0 <= 300 would drop this
  // first press.
  now = 50; // a press right after the start counts as well
  vi.spyOn(performance, 'now').mockImplementation(() => now);
});

/**
 * With no `detail` the tap is judged by place, as on a phone, and with no `timestamp` by the
 * mocked clock. pageX stays the same, so the distance is the difference in pageY.
 */
const at = (pageY: number) => ({ nativeEvent: { pageX: 180, pageY } }) as GestureResponderEvent;

/** Presses the controls in turn, each so many milliseconds after the one before, and tells which acted. */
const press = (...presses: [control: () => string | undefined, after: number][]) =>
  presses.map(([control, after]) => {
    now += after;
    return control();
  });

test('a fast series of taps acts once an interval, and a dropped tap does not prolong it', () => {
  const like = leading(() => 'liked');
  // The taps fall at 50, 150, 250, 350 and 450. The one at 350 is exactly 300 after the first and
  // still dropped; 450 is compared with 50, since a dropped tap leaves lastPress alone.
  const taps = press([like, 0], [like, 100], [like, 100], [like, 100], [like, 100]);
  expect(taps).toEqual(['liked', undefined, undefined, undefined, 'liked']);
});

test('one control holds back another, for as long as the other asks', () => {
  const open = leading(() => 'opened');
  const remove = leading(() => 'removed', 3000);
  // `remove` comes 400 after the first press and later 2501 after the second, both within its own
  // 3000, while `open` needs just over 300.
  expect(press([open, 0], [remove, 400], [open, 100], [remove, 2501])).toEqual([
    'opened',
    undefined,
    'opened',
    undefined,
  ]);
  expect(press([remove, 500], [open, 301])).toEqual(['removed', 'opened']);
});

// The second tap counts as the other half only if it comes within 300 ms and 40 points: 200 and 8
// do, 120 is too far, 400 too late.
test.each([
  ['the other half of a double tap', 200, 8, 1],
  ['a quick tap elsewhere', 200, 120, 2],
  ['a tap that takes its time', 400, 8, 2],
])('on a phone a control that may come up under the finger: %s', (_, after, away, answers) => {
  const answer = vi.fn();
  const tap = (pageY: number, onPress: () => void) => passPress(at(pageY), onPress);
  tap(700, leading(answer));
  now += after;
  tap(700 + away, ownTap(answer));
  expect(answer).toHaveBeenCalledTimes(answers);
});

test('a menu stays open under the other half of the double tap that has opened it, and its shade counts each tap of its own', () => {
  const close = vi.fn();
  passPress(at(700), () => undefined);
  now += 200;
  groundTap(close)(at(705));
  expect(close).not.toHaveBeenCalled();
  // The dropped tap has called dropTap, so this one begins anew. The next, 50 later, passes
  // because the last tap was on the ground too and nothing has changed in front.
  now += 150;
  groundTap(close)(at(705));
  now += 50;
  groundTap(close)(at(705));
  expect(close).toHaveBeenCalledTimes(2);
});

describe('the next tap at the same place, where the last one has', () => {
  type Change = 'page' | 'question' | 'button' | 'nothing';
  test.each<[did: string, change: Change, meets: string, after: number, counts: boolean]>([
    ['opened a page', 'page', 'Delete', 450, false],
    ['opened a page that has been there for a while', 'page', 'Delete', 550, true],
    ['led from one "Back" to the next', 'page', 'Back', 350, true],
    ['opened a question whose answer is called the same', 'question', 'Back', 450, false],
    ['made another button of its own', 'button', 'Pause', 450, false],
    ['left its button as it was, such as a like or a digit', 'nothing', 'Back', 150, true],
  ])('%s', async (_, change, meets, after, counts) => {
    const { useLayer } = await import('../dialogs/layers');
    // lastTap keeps this very object, so setting isConnected to false later tells hasMadeWay that
    // the view has gone.
    const view = { isConnected: true };
    const tapOn = (target: object, y: number) =>
      ({ ...at(y), currentTarget: target }) as unknown as GestureResponderEvent;
    const first = () => {
      if (change === 'page') view.isConnected = false;
      if (change === 'question') renderHook(() => useLayer());
    };
    passPress(tapOn(view, 40), first, 'Back');
    // A new object stands for another control. The same one under another name is what isRenamed
    // looks for.
    const next = change === 'button' || change === 'nothing' ? view : { isConnected: true };
    const act = vi.fn();
    now += after;
    passPress(tapOn(next, 45), act, meets);
    expect(act).toHaveBeenCalledTimes(counts ? 1 : 0);
    // Whoever taps once more is not held back.
    now += 50;
    passPress(tapOn(next, 45), act, meets);
    expect(act).toHaveBeenCalledTimes(counts ? 2 : 1);
  });
});

test('the shade of a menu takes no unhurried second half of the double tap that has opened it', async () => {
  const { useLayer } = await import('../dialogs/layers');
  const close = vi.fn();
  passPress(at(700), () => void renderHook(() => useLayer()));
  for (const [after, times] of [
    [450, 0],
    [100, 1],
  ] as const) {
    now += after;
    groundTap(close)(at(705));
    expect(close).toHaveBeenCalledTimes(times);
  }
});

test.each([
  ['the shade of a menu', (close: () => void) => groundTap(close)],
  ['a button', (close: () => void) => (event: GestureResponderEvent) => passPress(event, close)],
])('a double tap on %s that goes with it presses nothing beneath, and the next tap there counts', (_, pressing) => {
  const view = { isConnected: true };
  const close = () => {
    view.isConnected = false;
  };
  const open = vi.fn();
  // Each kind of control beneath has a check of its own: groundTap needs hasMadeWay here, as the
  // last tap may have been on the ground, and passPress goes by isUnread.
  for (const tapBeneath of [groundTap(open), (event: GestureResponderEvent) => passPress(event, open)]) {
    now += 1000;
    view.isConnected = true;
    pressing(close)({ ...at(700), currentTarget: view } as unknown as GestureResponderEvent);
    now += 200;
    tapBeneath(at(705));
  }
  expect(open).not.toHaveBeenCalled();
  now += 50;
  passPress(at(705), open);
  expect(open).toHaveBeenCalledOnce();
});
