import { createListeners } from '@/store/listeners';
import { type Layout, rowAt, topOf, totalHeight } from './geometry/layOut';
import { drawnRows, follow, moveTo, offsetOf, relay, rest, type View } from './geometry/view';
import type { Listeners, RowsProps, Target } from './types';

/** How long after it has opened or scrolled the list rests. */
const REST = 150;
/** Of a longer animated way only the last windows are shown: nobody can follow the rest. */
const ANIMATED_WAY = 3;
const NEAR_END = 8;
const HALF_A_PIXEL = 0.5;

type Start = Pick<RowsProps<unknown>, 'startRow' | 'opensSparsely'>;
type ScrollTo = (y: number, animated: boolean) => void;

/** What a bookmark holds. */
interface Marked<Row> {
  readonly view: View<Row>;
  readonly headerHeight: number;
}

const drawsSame = (a: View<unknown>, b: View<unknown>) => {
  if (a === b) return true;
  if (a.layout !== b.layout || a.shift !== b.shift || a.rush !== b.rush) return false;
  const [rowsOfA, rowsOfB] = [drawnRows(a), drawnRows(b)];
  // In a window that turns out lower, what a new list has drawn beneath it stays: once it rests that is due again.
  return rowsOfA.first === rowsOfB.first && (b.isNew ? rowsOfA.last >= rowsOfB.last : rowsOfA.last === rowsOfB.last);
};

/**
 * The scrolling of one list, outside React, which hears of it only when other rows are to be drawn. What an outside store
 * tells React it draws before the browser paints; React's own state would come a frame late and leave gaps.
 */
export function createScrolling<Row>(
  layout: Layout<Row>,
  windowHeight: number,
  first: Listeners<Row>,
  { startRow = 0, opensSparsely: isNew = false }: Start = {},
) {
  const { subscribe, tell } = createListeners();
  let listeners = first;
  let scrollScroller: ScrollTo | undefined;
  const marked = first.bookmark?.place as Marked<Row> | undefined;
  let view = marked
    ? { ...relay(marked.view, layout, first.keyOf, first), isNew }
    : moveTo(
        { layout, height: windowHeight, below: 0, position: 0, shift: 0, rush: 0, isNew },
        topOf(layout, startRow),
      );
  let drawn = view;
  let headerHeight = marked?.headerHeight ?? 0;
  let resting: ReturnType<typeof setTimeout> | undefined;
  let movedAt = Number.NEGATIVE_INFINITY;
  let rowsAtLastEnd = 0;
  let wasAtEnd = true;

  /** Shows a view, and moves the scroller unless it stands there already: a needless call would stop it in its run. */
  const show = (next: View<Row>, standsAt = view.position) => {
    view = next;
    if (Math.abs(next.position - standsAt) >= HALF_A_PIXEL) scrollScroller?.(next.position + headerHeight, false);
    if (drawsSame(drawn, next)) return;
    drawn = next;
    tell();
  };

  const tellOfEnd = () => {
    const { rows } = view.layout;
    const left = totalHeight(view.layout) - view.height - offsetOf(view);
    // What has just opened needs the connection for its pictures. Only rows that leave a gap cannot wait for more.
    const ahead = view.isNew ? 0 : (listeners.nearEnd ?? NEAR_END);
    const isNear = rows.length > 0 && left < ahead * view.height;
    // Who comes to the very end once more asks again for what may have failed to load.
    const isAtEnd = left < 1;
    if (isNear && (rows.length !== rowsAtLastEnd || (isAtEnd && !wasAtEnd))) listeners.onNearEnd?.();
    rowsAtLastEnd = isNear ? rows.length : 0;
    wasAtEnd = isAtEnd;
  };

  const restSoon = () => {
    clearTimeout(resting);
    resting = setTimeout(() => {
      resting = undefined;
      show(rest(view));
      tellOfEnd();
    }, REST);
  };

  const tellOfPlace = (isRelaid = false) => {
    const offset = offsetOf(view);
    listeners.onScroll?.({
      offset: offset + headerHeight,
      height: view.height,
      contentHeight: totalHeight(view.layout) + headerHeight,
      // A scroller stops on whole pixels, and so may show a sliver of the row above the one it was sent to.
      firstRow: rowAt(view.layout, offset + 1),
      lastRow: rowAt(view.layout, offset + view.height),
      isRelaid,
    });
  };

  return {
    subscribe,

    /** The view for which React last had to draw. */
    drawn: () => drawn,

    headerHeight: () => headerHeight,

    stillFor: () => performance.now() - movedAt,

    attach(scrollTo: ScrollTo | undefined) {
      scrollScroller = scrollTo;
      if (listeners.bookmark)
        listeners.bookmark.place = scrollTo ? undefined : ({ view, headerHeight } satisfies Marked<Row>);
      if (!scrollTo) return clearTimeout(resting);
      restSoon();
      if (view.position + headerHeight > 0) scrollTo(view.position + headerHeight, false);
    },

    listen(to: Listeners<Row>) {
      const isNew = !!to.onNearEnd && !listeners.onNearEnd;
      listeners = to;
      if (!isNew) return;
      rowsAtLastEnd = 0;
      tellOfEnd();
    },

    /** The scroller went to `y`. */
    scrolled(y: number) {
      const position = y - headerHeight;
      if (position !== view.position) {
        movedAt = performance.now();
        restSoon();
      }
      show(follow(view, position), position);
      tellOfPlace();
      tellOfEnd();
    },

    /** Other rows, or the same at other heights, are in the document: what was on screen goes back to its place. */
    relay(next: Layout<Row>) {
      if (next !== view.layout) {
        const { shift } = view;
        show(relay(view, next, listeners.keyOf, listeners));
        // Where the scroller has to follow them, the phone needs time to lay them out first.
        if (!resting || view.shift !== shift) restSoon();
      }
      tellOfPlace(true);
      tellOfEnd();
    },

    resize(height: number) {
      if (!height) return; // hidden behind another screen: it comes back as it was
      show({ ...view, height });
      tellOfPlace(true);
      tellOfEnd();
    },

    resizeFooter(below: number) {
      view = { ...view, below };
    },

    /** The header got another height: rows that were read below it stay in place. */
    resizeHeader(height: number) {
      const grown = height - headerHeight;
      headerHeight = height;
      if (offsetOf(view) > 0) scrollScroller?.(view.position + height, false);
      else show({ ...view, position: view.position - grown }, view.position - grown);
      tellOfPlace(true);
    },

    scrollTo({ row, offset = 0, animated = false }: Target<Row>) {
      const top = row === undefined ? -headerHeight : topOf(view.layout, view.layout.rows.indexOf(row));
      const goal = Math.max(-headerHeight, Math.min(top + offset, totalHeight(view.layout) - view.height));
      const way = goal - offsetOf(view);
      const shown = animated ? Math.sign(way) * Math.min(Math.abs(way), ANIMATED_WAY * view.height) : 0;
      show(moveTo(view, goal - shown));
      if (shown) scrollScroller?.(view.position + headerHeight + shown, true);
    },
  };
}
