/*
 * Runs the real Rows component in a simulated browser, with a window of 800 and rows that are
 * mostly 100 high, so that expected places can be worked out by hand. Each test mounts a list
 * through show, moves it by scroll events or its handle, and reads what is drawn from the
 * document. Timers are faked, since part of the work waits until the list has stood still.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Dimensions, Pressable, Text } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { withStore } from '../testing/withStore';
import { Rows } from './Rows';
import type { RowsHandle, RowsProps } from './types';

// Nothing is laid out in the test browser, so the height that Rows reads here when it mounts
// decides which rows count as near.
vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 400, height: 800, scale: 1, fontScale: 1 });

// This fakes the clock as well, which scroll moves on by hand.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The end is left out: from 0 to 5 gives the keys 0 to 4.
 */
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => String(from + index));

/**
 * One function for all the tests, so that a new draw of the list does not by itself draw its rows
 * again. Its calls are counted.
 */
const drawn = vi.fn((row: string) => (
  <Pressable aria-label={`Row ${row}`}>
    <Text>{row}</Text>
  </Pressable>
));
/**
 * Row n of a list that begins at 0 starts at n × 100, and eight rows fill the window.
 */
const common = { heightOf: () => 100, keyOf: (row: string) => row, renderRow: drawn, testID: 'list' };

/**
 * Mounts a list and hands back the ways to move, change and measure it. The count of drawn rows
 * starts anew with each call.
 */
function show(props: Partial<RowsProps<string>> & Pick<RowsProps<string>, 'rows'>) {
  drawn.mockClear();
  const ref = createRef<RowsHandle<string>>();
  const { element } = withStore(<Rows {...common} {...props} ref={ref} />);
  const { rerender } = render(element);
  const list = screen.getByTestId('list');
  return {
    list,
    scrollTo: (target: Parameters<RowsHandle<string>['scrollTo']>[0]) => act(() => ref.current?.scrollTo(target)),
    scroll(y: number) {
      vi.setSystemTime(Date.now() + 16); // no two scrolls fall into one frame
      list.scrollTop = y;
      fireEvent.scroll(list);
    },
    // The new props take the place of the old ones and are not merged with them, so leaving out
    // onNearEnd takes the listener away. The ref stays the same, and so does the mounted list.
    change: (next: typeof props) => rerender(withStore(<Rows {...common} {...next} ref={ref} />).element),
    /** How far below the top of the window a row stands. */
    placeOf(row: string) {
      // The nearest element with a top in its own style is the line that holds the row. Its top
      // less the scrolled distance is the place in the window: a top of 2000 at a scroll of 2030
      // gives -30.
      const line = screen.getByText(row).closest<HTMLElement>('[style*="top"]');
      return Number.parseFloat(line?.style.top ?? '') - list.scrollTop;
    },
  };
}

test('only rows near the window are drawn, and each once however the list scrolls', () => {
  const { scroll } = show({ rows: numbers(0, 10_000) });
  expect(drawn.mock.calls.length).toBeLessThan(40);
  for (const y of [30, 90, 150, 210, 1000]) scroll(y);
  scroll(500_000);
  expect(screen.getByText('5000')).toBeTruthy();
  expect(screen.queryByText('0')).toBeNull();
  // A row drawn twice would make the calls outnumber the different rows among them.
  expect(drawn.mock.calls.length).toBe(new Set(drawn.mock.calls.map(([row]) => row)).size);
});

test('a list may open with what is on screen, and the rest follows when it rests or as soon as it scrolls', () => {
  const onNearEnd = vi.fn();
  // Row 8 starts at 800, right at the lower edge, and is there from the start. Row 12 stands for
  // the rest, which comes later. The third value counts the requests for more.
  const seen = () => [screen.queryByText('8') !== null, screen.queryByText('12') !== null, onNearEnd.mock.calls.length];
  const { scroll } = show({ rows: numbers(0, 30), onNearEnd, opensSparsely: true });
  expect(seen()).toEqual([true, false, 0]);
  scroll(10);
  expect(seen()).toEqual([true, true, 1]);
  cleanup();

  show({ rows: numbers(0, 30), onNearEnd, opensSparsely: true });
  expect(seen()).toEqual([true, false, 1]);
  act(() => void vi.advanceTimersByTime(200));
  expect(seen()).toEqual([true, true, 2]);
  cleanup();

  show({ rows: numbers(0, 5), onNearEnd, opensSparsely: true }); // and leaves a gap
  expect(onNearEnd).toHaveBeenCalledTimes(3);
});

test('a list that opens further down draws what is on screen first, though a phone puts it on a whole pixel', () => {
  const { scroll } = show({ rows: numbers(0, 100), startRow: 20, heightOf: () => 100.03, opensSparsely: true });
  // The list opens at 20 × 100.03 = 2000.6 and the phone reports 2000. That must not pass for a
  // scroll by the person, which would draw row 35 at once.
  scroll(2000);
  expect([screen.queryByText('25') !== null, screen.queryByText('35')]).toEqual([true, null]);
  act(() => void vi.advanceTimersByTime(200));
  expect(screen.getByText('35')).toBeTruthy();
});

test('what is on screen stays where it is while rows come in above and below, and grow', () => {
  const { change, placeOf, scrollTo } = show({ rows: numbers(0, 1000) });
  // Row 500 then begins 30 above the top of the window, hence the -30.
  scrollTo({ row: '500', offset: 30 });
  expect(placeOf('500')).toBe(-30);
  // The 200 new rows add 20,000 above, and the list has to make up for all of it.
  change({ rows: numbers(-200, 1000) });
  expect(placeOf('500')).toBe(-30);
  change({ rows: numbers(-200, 3000) });
  expect(placeOf('500')).toBe(-30);
  // Row 502 was on screen and goes to the very front, so the place has to be kept by a row that
  // did not move.
  const moved = ['502', ...numbers(-200, 3000).filter((row) => row !== '502')];
  change({ rows: moved });
  expect(placeOf('500')).toBe(-30);

  // This goes to the top of the list, 50 into its first row, which is now 502.
  scrollTo({ offset: 50 });
  change({ rows: moved, heightOf: () => 300 });
  // Half of the row was out of sight, and half still is once it has grown: 50 of 100 becomes 150
  // of 300.
  expect(placeOf('502')).toBe(-150);
  act(() => void vi.advanceTimersByTime(200));
  expect(placeOf('502')).toBe(-150);
});

test('a list runs on while rows come in above, which a phone would end by moving it, and leads to them all the same', () => {
  const { change, list, placeOf, scroll } = show({ rows: numbers(0, 1000) });
  for (const y of [2000, 2030]) scroll(y);
  change({ rows: numbers(-20, 1000) });
  // The 20 new rows put row 20 at 4000, but while the list moves it is still drawn at 2000 and the
  // scroll position is left alone.
  expect([list.scrollTop, placeOf('20')]).toEqual([2030, -30]);
  scroll(2080);
  expect([list.scrollTop, placeOf('20')]).toEqual([2080, -80]);
  act(() => void vi.advanceTimersByTime(200));
  // At rest the 2000 is added to the scroll position, 2080 to 4080, and nothing moves on screen.
  expect([list.scrollTop, placeOf('20')]).toEqual([4080, -80]);

  scroll(4000);
  change({ rows: numbers(-60, 1000) });
  for (const y of [2000, 700]) scroll(y);
  // Here 4000 has come in above. At 700 the list is close to the top of what it can scroll while
  // those rows still lie beyond, so it does not wait for a rest: 700 becomes 4700, where row -13
  // starts.
  expect([list.scrollTop, placeOf('-13')]).toEqual([4700, 0]);
});

test('no row lies over the last one on screen when others above are gone', () => {
  const { change, placeOf, scrollTo } = show({ rows: numbers(0, 30) });
  scrollTo({ row: '20' });
  change({ rows: numbers(2, 30) });
  // Rows 20 to 27 fill the window. With two rows gone above, 28 must begin right below it and not
  // over 27.
  expect([placeOf('27'), placeOf('28')]).toEqual([700, 800]);
});

test('a list that was away opens where it stood, and another one at its start', () => {
  const bookmark = {};
  const first = show({ rows: numbers(0, 1000), bookmark });
  first.scrollTo({ row: '500', offset: 30 });
  cleanup();
  // The place is found again by the row's key, as 200 rows have come in above it meanwhile.
  expect(show({ rows: numbers(-200, 1000), bookmark }).placeOf('500')).toBe(-30);
  cleanup();
  expect(show({ rows: numbers(0, 1000), bookmark: {} }).placeOf('0')).toBe(0);
});

test('more is asked for once near each end', () => {
  const onNearEnd = vi.fn();
  const { change, scroll } = show({ rows: numbers(0, 200), onNearEnd });
  expect(onNearEnd).not.toHaveBeenCalled();
  for (const y of [15_000, 15_100, 15_200]) scroll(y);
  // Three scrolls near the same end make one request. Longer rows, as in the next step, allow
  // another.
  expect(onNearEnd).toHaveBeenCalledTimes(1);
  change({ rows: numbers(0, 210), onNearEnd });
  expect(onNearEnd).toHaveBeenCalledTimes(2);
  // What was asked for then may have failed.
  for (const y of [1_000_000, 15_100, 1_000_000, 1_000_000]) scroll(y);
  // Four more scrolls over unchanged rows add two requests, not four.
  expect(onNearEnd).toHaveBeenCalledTimes(4);
  // Nobody may have been listening.
  change({ rows: numbers(0, 210) });
  // Both rounds pass a new array with the same 210 rows, and together they make one request.
  for (let times = 0; times < 2; times++) change({ rows: numbers(0, 210), onNearEnd });
  expect(onNearEnd).toHaveBeenCalledTimes(5);
});

test('the row with the focus keeps it while the list scrolls on', () => {
  const { scroll } = show({ rows: numbers(0, 10_000) });
  act(() => screen.getByLabelText('Row 3').focus());
  scroll(450_000);
  // Row 3 is far outside the window by now. Were its line taken away, the browser would drop the
  // focus.
  expect(document.activeElement?.textContent).toBe('3');
});
