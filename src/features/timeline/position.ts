// The timeline is either at the top, where it begins with the newest photo, or at a month that was jumped to.
import { TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import { dayjs } from '@/i18n/dates';
import type { MediaState, MediaTimeGroupRecord } from '@/store/state/content/timeline';

/** A time after every photo. */
export const topMarker = (timeZoneGMT: string) => `${TOP_DATE_OF_NEXT_MONTH}${timeZoneGMT}`;

export const isAtTop = ({ mediaTopPaginationMonth, timeZoneGMT }: MediaState) =>
  mediaTopPaginationMonth === topMarker(timeZoneGMT);

/** The newest month ends at the top marker, so that a jump to it leads back to the top. */
export const reachingTop = (months: readonly MediaTimeGroupRecord[], timeZoneGMT: string) =>
  months.map((month, index) => (index === 0 ? { ...month, maxTime: topMarker(timeZoneGMT) } : month));

/** How far a zone such as "Asia/Kolkata" is ahead of UTC today: "+05:30". Nothing for a zone that the phone does not know. */
export function offsetOfZone(zone: string): string | undefined {
  try {
    return dayjs.tz(dayjs.utc().format('YYYY-MM-DD HH:mm'), zone).format('Z');
  } catch {
    return undefined;
  }
}
