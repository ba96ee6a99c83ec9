// The timeline begins at its top, with the newest photo, or at a month that was jumped to.
import { TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import { getValidDate } from '@/store/mediaDates';
import type { MediaState } from '@/store/state/content/timeline';

/** The end of the month at which it begins. The top is marked by its date alone, in whatever time zone. */
export const endOfMonth = ({ mediaTopPaginationMonth: month }: MediaState) =>
  month.startsWith(TOP_DATE_OF_NEXT_MONTH) ? undefined : month;

/** After a jump it is at the top again once nothing newer is left to load. */
export const isAtTop = (state: MediaState) => !endOfMonth(state) || state.prevToken === '';

/** After a jump the loaded photos wait under another name, so that the month shows once and in its place. */
export const heldIn = ({ bottomFiles }: MediaState) => (bottomFiles ? 'bottomFiles' : 'files');
export const heldFiles = (state: MediaState) => state[heldIn(state)];

const SECOND = 1000;

/**
 * The time with which the first page ends, so that a refresh begins where the list does. There is none at the top:
 * photos may be dated later than any clock says.
 */
export function endOfFirstPage(state: MediaState): string | undefined {
  if (isAtTop(state)) return undefined;
  const newest = heldFiles(state)?.[0];
  const date = newest && getValidDate(newest);
  // The box may know the moment more exactly than it tells.
  return date ? new Date(Date.parse(date) + SECOND).toISOString() : endOfMonth(state);
}
