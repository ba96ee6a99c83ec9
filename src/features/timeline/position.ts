// The timeline is either at the top, where it begins with the newest photo, or at a month that was jumped to.
import { TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import type { MediaState, MediaTimeGroupRecord } from '@/store/state/content/timeline';

/** A time after every photo. */
export const topMarker = (timeZoneGMT: string) => `${TOP_DATE_OF_NEXT_MONTH}${timeZoneGMT}`;

export const isAtTop = ({ mediaTopPaginationMonth, timeZoneGMT }: MediaState) =>
  mediaTopPaginationMonth === topMarker(timeZoneGMT);

/** The newest month ends at the top marker, so that a jump to it leads back to the top. */
export const reachingTop = (months: readonly MediaTimeGroupRecord[], timeZoneGMT: string) =>
  months.map((month, index) => (index === 0 ? { ...month, maxTime: topMarker(timeZoneGMT) } : month));

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** How far a zone such as "Asia/Kolkata" is ahead of UTC now: "+05:30". Nothing for a zone that the phone does not know. */
export function offsetOfZone(timeZone: string): string | undefined {
  const now = new Date();
  const clock = { weekday: 'short', hour: 'numeric', minute: 'numeric', hourCycle: 'h23' } as const;
  const read = (zone: string) => {
    const parts = new Intl.DateTimeFormat('en-US', { ...clock, timeZone: zone }).formatToParts(now);
    const part = (name: string) => parts.find(({ type }) => type === name)?.value;
    return { day: part('weekday'), minutes: 60 * Number(part('hour')) + Number(part('minute')) };
  };
  try {
    const [there, utc] = [read(timeZone), read('UTC')];
    const apart = there.minutes - utc.minutes;
    const ahead = there.day === utc.day ? apart : apart - Math.sign(apart) * 24 * 60;
    const minutes = Math.abs(ahead);
    return `${ahead < 0 ? '-' : '+'}${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
  } catch {
    return undefined;
  }
}
