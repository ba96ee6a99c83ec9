import { firstPlace, type Item } from './items';

/** Which photos and videos somebody wants and may see. */
export type Filter = (item: Item) => boolean;

/** A page lies on one side of a photo, which is described and not counted: what comes or goes meanwhile shifts no page. */
export interface Cursor extends Pick<Item, 'takenAt' | 'id'> {
  readonly towards: 'older' | 'newer';
}

export interface PageRequest {
  readonly fits: Filter;
  readonly startTime: number;
  readonly endTime: number;
  readonly limit: number;
  readonly cursor?: Cursor;
}

export interface Page {
  readonly photos: readonly Item[];
  /** Absent when nothing older is left in the time asked for. */
  readonly older?: Cursor;
  /** Absent when nothing newer exists, whatever time was asked for. */
  readonly newer?: Cursor;
}

export interface Month {
  count: number;
  readonly minTime: number;
  readonly maxTime: number;
}

type Moment = Pick<Item, 'takenAt' | 'id'>;

/** The order of a timeline: newest first, and by id where two photos share a moment. */
export const byTime = (a: Moment, b: Moment): number =>
  b.takenAt - a.takenAt || (a.id < b.id ? -1 : Number(a.id > b.id));

/** One page of a timeline; its cost does not grow with the depth. */
export function readPage(timeline: readonly Item[], request: PageRequest): Page {
  const { startTime, endTime, limit, cursor, fits } = request;
  const top = firstPlace(timeline, ({ takenAt }) => takenAt <= endTime);
  const bottom = firstPlace(timeline, ({ takenAt }) => takenAt < startTime);

  const older = (from: number, count: number) => {
    const places: number[] = [];
    for (let place = from; place < bottom && places.length < count; place++)
      if (fits(timeline[place] as Item)) places.push(place);
    return places;
  };
  const newer = (from: number, to: number, count: number) => {
    const places: number[] = [];
    for (let place = from; place >= to && places.length < count; place--)
      if (fits(timeline[place] as Item)) places.unshift(place);
    return places;
  };

  const places =
    cursor?.towards === 'newer'
      ? newer(firstPlace(timeline, (photo) => byTime(photo, cursor) >= 0) - 1, top, limit)
      : older(
          cursor
            ? Math.max(
                top,
                firstPlace(timeline, (photo) => byTime(photo, cursor) > 0),
              )
            : top,
          limit,
        );

  const photos = places.map((place) => timeline[place] as Item);
  const [first, last] = [photos[0], photos.at(-1)];
  const isMoreBelow = older((places.at(-1) ?? bottom) + 1, 1).length > 0;
  const isMoreAbove = newer((places[0] ?? 0) - 1, 0, 1).length > 0;
  return {
    photos,
    older: last && isMoreBelow ? { towards: 'older', takenAt: last.takenAt, id: last.id } : undefined,
    newer: first && isMoreAbove ? { towards: 'newer', takenAt: first.takenAt, id: first.id } : undefined,
  };
}

const startOfMonth = (time: number, later = 0) => {
  const date = new Date(time);
  return Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + later);
};

/** The months that hold photos, newest first, of those that begin before a time. */
export function readMonths(timeline: readonly Item[], fits: Filter, endTime: number, limit: number): Month[] {
  const months: Month[] = [];
  for (const photo of timeline) {
    if (!fits(photo)) continue;
    const month = months.at(-1);
    if (month && photo.takenAt >= month.minTime) month.count++;
    else {
      const [minTime, maxTime] = [startOfMonth(photo.takenAt), startOfMonth(photo.takenAt, 1) - 1000];
      months.push({ count: 1, minTime, maxTime });
    }
  }
  return months.filter(({ minTime }) => minTime < endTime).slice(0, limit);
}
