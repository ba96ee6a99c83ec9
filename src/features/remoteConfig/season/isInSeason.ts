import type { Season } from '@/net/remoteConfig/shapes';

/** Whether a day lies in a season, going by its first and its last month only: those between them do not count. */
export function isInSeason({ start, end }: Season, day = new Date()): boolean {
  if (!start || !end) return false;
  const [month, date] = [day.getMonth(), day.getDate()];
  const hasBegun = month === start.month && date >= start.date;
  const isNotOver = month === end.month && date <= end.date;
  return start.month === end.month ? hasBegun && isNotOver : hasBegun || isNotOver;
}
