import { names } from '../names';

/** What the photos tab shows. */
export const MEDIA_TYPES = names('PHOTOS', 'VIDEOS', 'ALL', 'ALBUMS', 'NONE');
export const MEDIA_CREATED_BY = { ALL: 'all', ME: 'me' } as const;
export const MEDIA_TIME_GROUPS = names('MONTH', 'DAY');

/** The direction of a page. It is part of the type of the request's actions. */
export const SCROLL_UP = 'SCROLL_UP';
export const SCROLL_DOWN = 'SCROLL_DOWN';

/** Up to so many loaded items, a changed photo that is older than all of them still enters the timeline. */
export const FILE_UPDATE_LIMIT = 24;

/** The last moment of the month after this one, without its time zone. */
export function topDateOfNextMonth(now: Date): string {
  const lastDay = new Date(now.getFullYear(), now.getMonth() + 2, 0);
  const month = `${lastDay.getMonth() + 1}`.padStart(2, '0');
  return `${lastDay.getFullYear()}-${month}-${lastDay.getDate()}T23:59:59.999`;
}

/** Where the timeline begins. Fixed for the run: the timeline knows by this text that it is at its top. */
export const TOP_DATE_OF_NEXT_MONTH = topDateOfNextMonth(new Date());
