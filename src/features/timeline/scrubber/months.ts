import { TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import { getDateFormatted } from '@/i18n/dates';
import type { MediaTimeGroupRecord } from '@/store/state/content/timeline';

export interface MonthEntry {
  readonly text: string;
  readonly year: string;
  /** The time at which the timeline begins after a jump to this month. The newest month leads back to the top. */
  readonly topMonth: string;
}

/**
 * Month and year are both read as the box wrote them. In the phone's zone a January could fall into the year before. The
 * app itself lists the month of a new photo, and may write its beginning otherwise than the box.
 */
export function monthEntries(groups: readonly MediaTimeGroupRecord[]): MonthEntry[] {
  const entries = new Map<string, MonthEntry>();
  for (const { minTime, maxTime } of groups) {
    const month = minTime.slice(0, 7);
    if (!month || entries.has(month)) continue;
    const text = getDateFormatted(minTime.slice(0, 10), 'TIME_LINE');
    const topMonth = entries.size === 0 ? TOP_DATE_OF_NEXT_MONTH : maxTime;
    entries.set(month, { text, year: minTime.slice(0, 4), topMonth });
  }
  return [...entries.values()];
}

export const yearsOf = (entries: readonly MonthEntry[]) => [...new Set(entries.map(({ year }) => year))];
