import { capitalize, getDateFormatted } from '@/i18n/dates';
import type { MediaTimeGroupRecord } from '@/store/state/content/timeline';

export interface MonthEntry {
  readonly text: string;
  readonly year: string;
  /** The time at which the timeline begins after a jump to this month. */
  readonly topMonth: string;
}

/** Month and year are both read as the box wrote them. In the phone's zone a January could fall into the year before. */
export function monthEntries(groups: readonly MediaTimeGroupRecord[] = []): MonthEntry[] {
  const byTarget = new Map<string, MonthEntry>();
  for (const { minTime, maxTime: topMonth } of groups) {
    if (!minTime || byTarget.has(topMonth)) continue;
    const text = capitalize(getDateFormatted(minTime.slice(0, 10), 'TIME_LINE'));
    byTarget.set(topMonth, { text, year: minTime.slice(0, 4), topMonth });
  }
  return [...byTarget.values()];
}

export const yearsOf = (entries: readonly MonthEntry[]) => [...new Set(entries.map(({ year }) => year))];
