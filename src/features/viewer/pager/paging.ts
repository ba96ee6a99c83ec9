// Where a drag leaves the pager. Positions count in pages: 2.5 is halfway from the third to the fourth.

/** A finger that is faster, in points a millisecond, turns the page however short its way. */
const FLICK = 0.3;
/** How much of a drag past the first or the last page shows. */
const GIVE = 0.25;

export const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

/** Only the neighbours are drawn, so a drag reaches no further than they do. */
const reachOf = (page: number, count: number) => [Math.max(page - 1, 0), Math.min(page + 1, count - 1)] as const;

/** The position to draw for a finger that has pulled the pages to `wanted`. */
export function draggedTo(wanted: number, page: number, count: number) {
  const reached = clamp(wanted, ...reachOf(page, count));
  return reached + (wanted - reached) * GIVE;
}

/** The page to rest on when the finger lifts. A finger that moves to the left has a negative speed. */
export function restingPage(position: number, speed: number, page: number, count: number) {
  const round = Math.abs(speed) < FLICK ? Math.round : speed < 0 ? Math.ceil : Math.floor;
  return clamp(round(position), ...reachOf(page, count));
}
