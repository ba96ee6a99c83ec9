import { Random } from '../drawing/random';
import type { Item } from '../items';
import type { Library } from '../library';
import { occasionOf } from './calendar';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** How many photos the calendar brings in a year as it stands. */
const A_YEAR = 225;
const LONGEST_YEARS = 12;
/** How many of the newest photos are all the first person's: a small library needs no thought about who took what. */
const OWNERS_ALONE = 100;
/** One photo in this many has a description. */
const DESCRIBED_EVERY = 23;
/** One in so many is a video, but none of the very newest. */
const VIDEO_EVERY = 14;
/** One in so many was taken without a position. */
const PLACELESS_EVERY = 17;
/** In seconds. Few and short, as each is encoded when it is first played. */
const VIDEO_LENGTHS = [8, 12, 20];

export interface SampleSize {
  /** How many photos and videos there are. */
  readonly photos: number;
  /** How many of them were taken last month. */
  readonly lastMonth?: number;
  /** Over how many years a large library is spread, if not a dozen. */
  readonly years?: number;
}

const twoDigits = (number: number) => String(Math.floor(number)).padStart(2, '0');

/** "182205". Asking a `Date` would take most of the time that a large library needs to start. */
const clockText = (time: number) =>
  twoDigits((time % DAY) / HOUR) + twoDigits((time % HOUR) / 60_000) + twoDigits((time % 60_000) / 1000);

/** When the photos of a day were taken, latest first: in bursts, from the evening back to the morning. */
function momentsOf(day: number, count: number, random: Random): number[] {
  const pause = Math.max(2, (17 * 3600) / (count + 1));
  let time = Math.floor((day + random.between(18, 21.5) * HOUR) / 1000);
  return Array.from({ length: count }, () => {
    const seconds = random.between(1, random.chance(0.5) ? Math.min(12, pause) : pause);
    time -= Math.floor(seconds);
    return time * 1000;
  });
}

/** A day's part of the photos of last month; nothing for any other day. */
function crowdOf(date: Date, now: Date, count: number | undefined) {
  const last = new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth(), 0));
  if (count === undefined || date.toISOString().slice(0, 7) !== last.toISOString().slice(0, 7)) return undefined;
  const until = (day: number) => Math.floor((count * day) / last.getUTCDate());
  return until(date.getUTCDate()) - until(date.getUTCDate() - 1);
}

/**
 * The newest photos of a family that has always taken some, up to yesterday, in folders by year and occasion within
 * the folder of whoever took them. Every day has its own, so tomorrow's library is today's with a day more. More
 * photos reach further back, and beyond a dozen years there are more a day.
 */
export function sampleItems(size: SampleSize, [first, second = first]: readonly [Item, Item?], library: Library) {
  const { drawn, recordings } = library;
  const now = new Date();
  const density = Math.max(1, (size.photos - (size.lastMonth ?? 0)) / (A_YEAR * (size.years ?? LONGEST_YEARS)));
  const folders = new Map<string, Item>();
  const media: Item[] = [];
  const within = (parent: Item, name: string, takenAt: number): Item => {
    const id = `${parent.id}-${name.replace(/\W/g, '')}`;
    if (!folders.has(id)) folders.set(id, { id, name, parentID: parent.id, ownerId: parent.ownerId, takenAt });
    return folders.get(id) as Item;
  };

  for (let day = Math.floor(now.getTime() / DAY) * DAY - DAY; media.length < size.photos; day -= DAY) {
    const [number, date] = [day / DAY, new Date(day)];
    const random = new Random(number);
    const { name, photosADay, scenes, place } = occasionOf(date);
    const usual = Math.floor(photosADay * density * random.between(0.5, 1.5) + random.next());
    const moments = momentsOf(day, crowdOf(date, now, size.lastMonth) ?? usual, random);
    const [newest] = moments;
    if (newest === undefined) continue;

    const home = media.length >= OWNERS_ALONE && number % 5 === 0 ? second : first;
    const { id: parentID, ownerId } = within(within(home, String(date.getUTCFullYear()), newest), name, newest);
    const dayText = date.toISOString().slice(0, 10).replaceAll('-', '');
    for (const [index, takenAt] of moments.slice(0, size.photos - media.length).entries()) {
      const photo = drawn(random.pick(scenes), number * 7 + index);
      const isVideo = media.length % VIDEO_EVERY === VIDEO_EVERY - 1;
      media.push({
        id: library.idPrefix + (takenAt / 1000).toString(36),
        name: isVideo ? `VID_${dayText}_${clockText(takenAt)}.mp4` : `IMG_${dayText}_${clockText(takenAt)}.jpg`,
        description:
          media.length % DESCRIBED_EVERY === DESCRIBED_EVERY - 1 ? `${name}, as we will remember it` : undefined,
        parentID,
        ownerId,
        takenAt,
        body: isVideo ? recordings.video(photo, VIDEO_LENGTHS[(takenAt / 1000) % 3] as number) : photo,
        place: media.length % PLACELESS_EVERY === PLACELESS_EVERY - 1 ? undefined : place,
      });
    }
  }
  return [...folders.values(), ...media];
}
