import { createHash } from 'node:crypto';
import { owner, partner } from '../family';
import { occasionOf } from './calendar';
import { Random } from './drawing/random';
import type { DrawnPictures } from './drawn';
import type { Folder, Photo } from './items';
import { Library } from './library';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** How many photos the calendar brings in a year as it stands. */
const A_YEAR = 225;
const LONGEST_YEARS = 12;
/** So many of the newest photos are all the owner's: a small library needs no thought about who took what. */
const OWNERS_ALONE = 100;

const folderId = (path: string) => createHash('sha256').update(path).digest('hex').slice(0, 20);

const photoName = (takenAt: number) =>
  `IMG_${new Date(takenAt).toISOString().slice(0, 19).replace(/[-:]/g, '').replace('T', '_')}.jpg`;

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

/** Folders by year and occasion, made as photos need them. */
function createAlbums(changedAt: number) {
  const root: Folder = { id: folderId('/'), name: 'Photos', changedAt };
  const folders = new Map<string, Folder>();
  const within = (parent: Folder, name: string, newest: number): Folder => {
    const id = folderId(`${parent.id}/${name}`);
    const folder = folders.get(id) ?? { id, name, parentID: parent.id, changedAt: newest };
    folders.set(id, folder);
    return folder;
  };
  return {
    of: (occasion: string, newest: number) =>
      within(within(root, String(new Date(newest).getUTCFullYear()), newest), occasion, newest),
    all: (): [Folder, ...Folder[]] => [root, ...folders.values()],
  };
}

/**
 * The newest photos of a family that has always taken some, up to yesterday. Every day has its own, so tomorrow's
 * library is today's with a day more. More photos reach further back, and beyond a dozen years there are more a day.
 */
export function sampleLibrary(count: number, picture: DrawnPictures, now = Date.now()): Library {
  const density = Math.max(1, count / (A_YEAR * LONGEST_YEARS));
  const albums = createAlbums(now);
  const photos: Photo[] = [];

  for (let day = Math.floor(now / DAY) * DAY - DAY; photos.length < count; day -= DAY) {
    const number = day / DAY;
    const random = new Random(number);
    const { name, photosADay, scenes, place } = occasionOf(new Date(day));
    const today = Math.floor(photosADay * density * random.between(0.5, 1.5) + random.next());
    const moments = momentsOf(day, today, random).slice(0, count - photos.length);
    const [newest] = moments;
    if (newest === undefined) continue;

    const parentID = albums.of(name, newest).id;
    const addedBy = photos.length >= OWNERS_ALONE && number % 5 === 0 ? partner.id : owner.id;
    for (const [index, takenAt] of moments.entries())
      photos.push({
        id: takenAt.toString(36),
        name: photoName(takenAt),
        parentID,
        takenAt,
        addedBy,
        picture: picture(random.pick(scenes), number * 7 + index),
        place,
      });
  }
  return new Library(albums.all(), photos);
}
