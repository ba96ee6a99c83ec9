import { names } from '../names';

/** What the photos tab shows. */
export const MEDIA_TYPES = names('PHOTOS', 'VIDEOS', 'ALL', 'ALBUMS', 'NONE');
export const MEDIA_CREATED_BY = { ALL: 'all', ME: 'me' } as const;
export const MEDIA_TIME_GROUPS = names('MONTH', 'DAY');

/** The direction of a page. It is part of the type of the request's actions. */
export const SCROLL_UP = 'SCROLL_UP';
export const SCROLL_DOWN = 'SCROLL_DOWN';

/** The last moment of the month after this one, without its time zone. */
export function topDateOfNextMonth(now: Date): string {
  const lastDay = new Date(now.getFullYear(), now.getMonth() + 2, 0);
  const month = `${lastDay.getMonth() + 1}`.padStart(2, '0');
  return `${lastDay.getFullYear()}-${month}-${lastDay.getDate()}T23:59:59.999`;
}

/** Stands for the top of the timeline among the ends of months. No box is asked for it: photos may be dated later. */
export const TOP_DATE_OF_NEXT_MONTH = topDateOfNextMonth(new Date());
