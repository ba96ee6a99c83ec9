import type { Anchoring } from '../types';
import { heightOf, type Layout, rowAt, topOf, totalHeight } from './layOut';
import { isTrue, SAFE_HEIGHT, toOffset, toPosition, trackHeight } from './track';

/** What the window shows of the rows. */
export interface View<Row> {
  readonly layout: Layout<Row>;
  /** The window's height. */
  readonly height: number;
  /** The height of what stands below the rows. */
  readonly below: number;
  /** Where the scroller stands on its track, counted from the first row. */
  readonly position: number;
  /** From the position to the offset among the rows: whole pixels, or the rows would land between them. */
  readonly shift: number;
  /** Which way it runs in a fast scroll: -1 up, 1 down, 0 in any other. */
  readonly rush: number;
  /** It has just opened, and what lies around the window is not drawn yet. */
  readonly isNew: boolean;
  /** The rows have changed since the scroller last told where it stands, and Android may not have laid them out. */
  readonly isFresh?: boolean;
  /** The item that kept its place when the rows last changed. The list goes by it for as long as the top row holds it. */
  readonly followed?: string;
}

/** A longer way than this many windows in one step comes from dragging the scrollbar, never from a wheel or a finger. */
const LEAP = 3;
/** How far the scroller may stand from its place on the track at rest: about a pixel of the scrollbar. */
const SLACK = 5_000;
/** How far above and below the window rows are drawn: further than a fast scroll goes in a frame. */
const MARGIN = 1_000;
/** More than this in one step is a rush, and so much further ahead rows are drawn: browsers scroll on while they paint. */
const RUSH = 200;
const LEAD = 1_500;

export const offsetOf = ({ position, shift }: View<unknown>) => position + shift;

const between = (low: number, value: number, high: number) => Math.max(low, Math.min(value, high));

/** The view moved to an offset among the rows, with the scroller in its place on the track. */
export function moveTo<Row>(view: View<Row>, offset: number): View<Row> {
  const shift = Math.round(offset - toPosition(offset, totalHeight(view.layout)));
  return { ...view, shift, position: offset - shift };
}

/** How far down the list goes: to the end of what stands below the rows. */
const endOf = (view: View<unknown>) => Math.max(0, totalHeight(view.layout) + view.below - view.height);

/** The view after the scroller went to `position`: pixel by pixel, or along the track when the scrollbar was dragged. */
export function follow<Row>(view: View<Row>, position: number): View<Row> {
  const way = position - view.position;
  // A phone puts a list that opens further down on a whole pixel, and tells of that as of a scroll.
  const moved = { ...view, isNew: view.isNew && Math.abs(way) < 1, isFresh: false, position };
  const total = totalHeight(view.layout);
  const isLeap = Math.abs(way) > LEAP * view.height;
  if (isLeap && total > SAFE_HEIGHT) return { ...moved, shift: Math.round(toOffset(position, total) - position) };
  if (!isLeap && Math.abs(way) > RUSH) moved.rush = Math.sign(way);
  // Until the scroller has followed rows that came in above, its track goes on below the last row…
  const end = endOf(view);
  if (offsetOf(moved) > end) moved.shift = Math.max(total - trackHeight(total), Math.round(end - position));
  // …and does not lead up to the first ones.
  const isAtTop = way < 0 && position < view.height && !view.isFresh;
  return isAtTop ? moveTo(moved, offsetOf(moved)) : letStray(moved);
}

/** The view at rest: a scroller that strayed goes to its place on the track, and the rows on screen stay where they are. */
export function rest<Row>(view: View<Row>): View<Row> {
  const slack = isTrue(offsetOf(view), view.height, totalHeight(view.layout)) ? 0 : SLACK;
  const settled = moveTo(view, offsetOf(view));
  const strays = Math.abs(settled.shift - view.shift) > slack;
  return { ...(strays ? settled : view), rush: 0, isNew: false, isFresh: false };
}

/**
 * Leaves the scroller where it stands until the list rests, as a phone ends the run of one that it has to move. Only where the
 * rows or the track end near the window it goes up at once. It never goes down: Android scrolls before it has laid out the new
 * rows, and so no further than the old ones reached.
 */
function letStray<Row>(view: View<Row>): View<Row> {
  const { height, position } = view;
  const isNearEnd = offsetOf(view) < height || position + 2 * height > trackHeight(totalHeight(view.layout));
  const settled = moveTo(view, offsetOf(view));
  return isNearEnd && settled.position < position ? settled : view;
}

/** The first and the last row to draw. */
export function drawnRows(view: View<unknown>) {
  const { layout, height, rush } = view;
  const margin = view.isNew ? 0 : MARGIN;
  const offset = between(0, offsetOf(view), totalHeight(layout) - height);
  const above = margin + (rush < 0 ? LEAD : 0);
  const below = margin + (rush > 0 ? LEAD : 0);
  return { first: rowAt(layout, offset - above), last: rowAt(layout, offset + height + below) };
}

interface Found {
  readonly item: string;
  /** Its place among the items that were looked for. */
  readonly place: number;
  /** The number of its row. */
  readonly after: number;
}

/** Those of some items that the rows hold, from top to bottom. */
function find<Row>(items: readonly string[], rows: readonly Row[], itemsOf: (row: Row) => readonly string[]) {
  const places = new Map(items.map((item, place) => [item, place]));
  const found: Found[] = [];
  for (let after = 0; after < rows.length && found.length < items.length; after++) {
    for (const item of itemsOf(rows[after] as Row)) {
      const place = places.get(item);
      if (place !== undefined) found.push({ item, place, after });
    }
  }
  return found;
}

/** Those that still stand together: each below the one before it, as it was, and less than a screen away. */
function inGroups(found: readonly Found[], rowsOnScreen: number) {
  const groups: Found[][] = [];
  for (const each of found) {
    const group = groups.at(-1) ?? [];
    const above = group.at(-1);
    if (above && each.place > above.place && each.after - above.after <= rowsOnScreen) group.push(each);
    else groups.push([each]);
  }
  return groups;
}

/**
 * Whoever looks at an item keeps it in view, or the next that is left: its row in both layouts. A few that have parted from
 * the others on screen, as by being renamed, take nobody along, and in an order turned round none does.
 */
function findAnchor<Row>(
  { layout, height, followed }: View<Row>,
  offset: number,
  next: Layout<Row>,
  itemsOf: (row: Row) => readonly string[],
) {
  // A scroller stops on whole pixels, and so may show a sliver of the row above.
  const top = rowAt(layout, offset + 1);
  const end = rowAt(layout, offset + height) + 1;
  const inTopRow = layout.rows.slice(top, top + 1).flatMap(itemsOf);
  const looked = inTopRow.find((item) => item === followed) ?? inTopRow[0];
  if (looked === undefined) return undefined;
  const sameRow = next.rows.slice(top, top + 1);
  if (sameRow.flatMap(itemsOf).includes(looked)) return { item: looked, before: top, after: top };

  const onScreen = layout.rows.slice(top, end);
  const left = find(onScreen.flatMap(itemsOf).slice(inTopRow.indexOf(looked)), next.rows, itemsOf);
  if (left.length === 0) {
    const below = find(layout.rows.slice(end).flatMap(itemsOf), next.rows, itemsOf);
    const [nearest] = below.sort((a, b) => a.place - b.place);
    return nearest && { ...nearest, before: top };
  }
  const [largest = []] = inGroups(left, onScreen.length).sort((a, b) => b.length - a.length);
  const anchor = largest.length > 1 || left.length === 1 ? largest[0] : undefined;
  return anchor && { ...anchor, before: top + onScreen.findIndex((row) => itemsOf(row).includes(anchor.item)) };
}

/** The view of other rows, or of the same at other heights, with what is on screen still in place. */
export function relay<Row>(
  view: View<Row>,
  layout: Layout<Row>,
  keyOf: (row: Row) => string,
  { itemsOf = (row) => [keyOf(row)], staysAtTop }: Anchoring<Row> = {},
): View<Row> {
  const offset = offsetOf(view);
  const anchor = offset < 0 || (staysAtTop && offset < 1) ? undefined : findAnchor(view, offset, layout, itemsOf);
  let kept = offset;
  if (anchor) {
    const inside = (offset - topOf(view.layout, anchor.before)) / (heightOf(view.layout, anchor.before) || 1);
    kept = topOf(layout, anchor.after) + inside * heightOf(layout, anchor.after);
  }
  const next = { ...view, layout, isFresh: true, followed: anchor?.item };
  // The foot of a list that has just opened may not be measured yet: what of it is on screen counts all the same.
  const goal = Math.min(kept, endOf(next) + Math.max(0, offset - endOf(view)));
  const shift = Math.round(goal - view.position);
  return letStray({ ...next, shift, position: goal - shift });
}
