/*
 * Tests the scrolling logic without React. The tests play the scroller: they attach a function
 * that takes requests to scroll and report positions back. One part imitates a phone that applies
 * such requests a frame late, and the others check what listeners are told and when a new draw is
 * due.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createScrolling } from './createScrolling';
import { layOut, rowAt, totalHeight } from './geometry/layOut';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const WINDOW = 800;
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => String(from + index));

/** A list on Android, which scrolls before it lays out, and so no further than the rows of the frame before reached. */
function onAndroid(rows: readonly string[], start: number) {
  // Keeps two states apart: the layout the list already knows, and the end that the phone can
  // scroll to so far.
  let layout = layOut(rows, () => 100);
  let end = totalHeight(layout) - WINDOW;
  let y = 0;
  // Only the latest request counts. It waits for the next frame.
  let goal: number | undefined;
  const scrolling = createScrolling(layout, WINDOW, { keyOf: (row: string) => row });
  scrolling.attach((to) => {
    goal = to;
  });
  const goTo = (to: number) => {
    y = Math.max(0, Math.min(to, end));
  };
  const phone = {
    drag(way: number) {
      // A finger moves the list and is reported at once, without waiting for a frame.
      goTo(y + way);
      scrolling.scrolled(y);
    },
    change(next: readonly string[]) {
      layout = layOut(next, layout.heightOf);
      // The end stays as it was, since the phone has not laid out the new rows yet.
      scrolling.relay(layout);
    },
    frame() {
      const before = y;
      // Still held to the old end: when 30 rows have become 40, a request for 3200 stops at 2200
      // in this frame. Only after it does the end move to 3200.
      if (goal !== undefined) goTo(goal);
      goal = undefined;
      end = totalHeight(layout) - WINDOW;
      // Fewer rows may have put the end above the present position.
      goTo(y);
      if (y !== before) scrolling.scrolled(y);
    },
    rest() {
      // These 320 milliseconds are enough for the list to come to rest and for late requests to be
      // carried out.
      for (let frames = 0; frames < 20; frames++) {
        vi.advanceTimersByTime(16);
        phone.frame();
      }
    },
    // While new rows above are not yet made up for, what is drawn differs from the scroll position
    // by the shift.
    topRow: () => layout.rows[rowAt(layout, y + scrolling.drawn().shift)],
  };
  phone.drag(start);
  phone.rest();
  return phone;
}

const rows = numbers(0, 30);

// Each case gives where the list stands, the rows that come, what the finger does next, the row
// expected on top, and how long the list has stood still before the change. In the first, 38 rows
// end at 3800 - 800 = 3000, so row 20 is the furthest that can be on top.
test.each([
  ['at the end, while the last ones go', 2200, [...numbers(100, 110), ...numbers(0, 28)], () => {}, '20'],
  ['at the end, a moment before the list rests', 2200, [...numbers(100, 110), ...rows], () => {}, '22', 145],
  [
    'on the way up from the end',
    2200,
    [...numbers(100, 110), ...rows],
    (drag: (way: number) => void) => drag(-100),
    '21',
  ],
  [
    'on the way up a short list',
    700,
    [...numbers(100, 140), ...rows],
    (drag: (way: number) => void) => drag(-100),
    '6',
  ],
])(
  'Android: the same rows stay on screen when others come in above %s',
  (_, start, next, move, expected, rested = 0) => {
    const phone = onAndroid(rows, start);
    // Down and up by one leaves the list where it was, but in motion when the rows change.
    phone.drag(-1);
    phone.drag(1);
    vi.advanceTimersByTime(rested);
    phone.change(next);
    vi.advanceTimersByTime(10);
    move(phone.drag);
    phone.rest();
    expect(phone.topRow()).toBe(expected);
  },
);

test('a list that was away opens below its header at once, and not only when that has been measured', () => {
  const bookmark = {};
  const onScroll = vi.fn();
  const open = () => {
    const scrolling = createScrolling(
      layOut(rows, () => 100),
      WINDOW,
      { keyOf: (row: string) => row, bookmark, onScroll },
    );
    const scrollTo = vi.fn();
    scrolling.attach(scrollTo);
    return { scrolling, scrollTo };
  };
  const { scrolling } = open();
  scrolling.resizeHeader(40);
  scrolling.scrolled(540);
  // As the component does when it goes away.
  scrolling.attach(undefined);
  onScroll.mockClear();

  const { scrolling: again, scrollTo } = open();
  // The height of 40 comes from the bookmark, before anything is measured. The rows stood at 500,
  // so the request is for 540, without animation.
  expect([again.headerHeight(), scrollTo.mock.calls]).toEqual([40, [[540, false]]]);
  again.resizeHeader(40);
  again.scrolled(540);
  // Measuring the same height again must not shift the reported offset.
  expect(onScroll.mock.calls.map(([{ offset }]) => offset)).toEqual([540, 540]);
});

// From 500, a header of 40 pushes the offset to 540, while a window of half the height leaves it
// at 500. Listeners are told in both cases that nobody scrolled.
test.each<[string, number, (scrolling: ReturnType<typeof createScrolling<string>>) => void]>([
  ['a taller header', 540, ({ resizeHeader }) => resizeHeader(40)],
  ['a lower window', 500, ({ resize }) => resize(WINDOW / 2)],
])('rows that follow %s are told of as such, and not as scrolled', (_, offset, change) => {
  const onScroll = vi.fn();
  const layout = layOut(rows, () => 100);
  const scrolling = createScrolling(layout, WINDOW, { keyOf: (row: string) => row, onScroll });
  scrolling.attach(() => {});
  scrolling.scrolled(500);
  change(scrolling);
  expect(onScroll.mock.lastCall).toMatchObject([{ offset, isRelaid: true }]);
});

test('a list that has just opened keeps the rows it has drawn when its window turns out lower', () => {
  const scrolling = createScrolling(
    layOut(rows, () => 100),
    WINDOW,
    { keyOf: (row) => row },
    { opensSparsely: true },
  );
  const drawAnew = vi.fn();
  scrolling.subscribe(drawAnew);
  scrolling.attach(() => {});
  // A window of 630 needs fewer rows than the 800 first assumed, so there is nothing to add yet.
  scrolling.resize(WINDOW - 170);
  expect(drawAnew).not.toHaveBeenCalled();
  vi.advanceTimersByTime(200);
  // The one new draw is that of the rows held back on opening.
  expect(drawAnew).toHaveBeenCalledTimes(1);
});
