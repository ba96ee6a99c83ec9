import type { Anchoring } from '../types';
import { heightOf, type Layout, rowAt, topOf, totalHeight } from './layOut';
import { isTrue, SAFE_HEIGHT, toOffset, toPosition, trackHeight } from './track';

/** What the window shows of the rows. */
export interface View<Row> {
  readonly layout: Layout<Row>;
  /** The window's height. */
  readonly height: number;
  /** Where the scroller stands on its track, counted from the first row. */
  readonly position: number;
  /** From the position to the offset among the rows: whole pixels, or the rows would land between them. */
  readonly shift: number;
  /** Which way it runs in a fast scroll: -1 up, 1 down, 0 in any other. */
  readonly rush: number;
  /** It has just opened, and what lies around the window is not drawn yet. */
  readonly isNew: boolean;
  /** The item that kept its place when the rows last changed. The list goes by it for as long as the top row holds it. */
  readonly followed?: string;
}

/** A longer way than this many windows in one step comes from dragging the scrollbar, never from a wheel or a finger. */
const LEAP = 3;
/** How far the scroller may stray from its place on the track: at rest, about a pixel of the scrollbar. */
const SLACK = { resting: 5_000, moving: 500_000 };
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

/** The view after the scroller went to `position`: pixel by pixel, or along the track when the scrollbar was dragged. */
export function follow<Row>(view: View<Row>, position: number): View<Row> {
  const way = position - view.position;
  // A phone puts a list that opens further down on a whole pixel, and tells of that as of a scroll.
  const moved = { ...view, isNew: view.isNew && Math.abs(way) < 1, position };
  const total = totalHeight(view.layout);
  if (Math.abs(way) <= LEAP * view.height) {
    return letStray({ ...moved, rush: Math.abs(way) > RUSH ? Math.sign(way) : view.rush }, view.height);
  }
  if (total <= SAFE_HEIGHT) return letStray(moved, view.height);
  return { ...moved, shift: Math.round(toOffset(position, total) - position) };
}

/** The view at rest. */
export function rest<Row>(view: View<Row>): View<Row> {
  const slack = isTrue(offsetOf(view), view.height, totalHeight(view.layout)) ? 0 : SLACK.resting;
  return { ...settle(view, slack), rush: 0, isNew: false };
}

/** Brings a scroller that strayed back to its place on the track; the rows on screen stay where they are. */
function settle<Row>(view: View<Row>, slack: number): View<Row> {
  const settled = moveTo(view, offsetOf(view));
  return Math.abs(settled.shift - view.shift) > slack ? settled : view;
}

/**
 * Leaves the scroller where it stands until the list rests, as a phone ends the run of one that it has to move. Where the
 * track or the rows end within the window or the `margin` around it, it goes to its place at once. So much `below` the rows may
 * be on screen, unless they fit the window.
 */
function letStray<Row>(view: View<Row>, margin: number, below = 0): View<Row> {
  const total = totalHeight(view.layout);
  const holds = (place: number, end: number) =>
    place >= margin && end > view.height && place + view.height + margin <= end + below;
  const canStay = holds(view.position, trackHeight(total)) && holds(offsetOf(view), total);
  return settle(view, canStay ? SLACK.moving : 0);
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
  if (!anchor) return letStray({ ...view, layout }, 0);
  const inside = (offset - topOf(view.layout, anchor.before)) / (heightOf(view.layout, anchor.before) || 1);
  const kept = topOf(layout, anchor.after) + inside * heightOf(layout, anchor.after);
  const shift = Math.round(kept - view.position);
  // At the very end of a list, what stands below the rows is on screen too, give or take a pixel.
  const below = Math.max(0, offset + view.height - totalHeight(view.layout)) + 1;
  return letStray({ ...view, layout, shift, position: kept - shift, followed: anchor.item }, 0, below);
}
