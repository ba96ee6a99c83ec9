// The order in which a run sends its films, each of which may take hours.
import { isRecent } from '../../clock';
import type { Jobs } from '../jobs';
import { hasArrived } from '../steps';
import type { Box } from '../types';
import { keyOf } from './folder';
import type { MissingItem } from './library';
import type { Room } from './room';
import type { Destination } from './stored';

/** How many films the box is asked about at a time. */
const LOOKS_AT_ONCE = 10;
/** The films of a journey. */
const MONTH = 30 * 86_400_000;

interface Circumstances {
  readonly box: Box;
  readonly destination: Destination;
  readonly jobs: Jobs;
  readonly room: Room;
  /** When the turn of each film was, by its id. */
  readonly triedFilms: Readonly<Record<string, number>>;
  /** Fails once the run is over. */
  goOn(): void;
}

/**
 * First the films that have arrived after the app was ended, which are only looked at, then those that were never tried. Of
 * the last month's the shortest leads: on a journey with Wi-Fi for minutes each evening, each new long one would keep all
 * others from the box. Last come those that were begun and did not get through, the shortest first, and those that the
 * phone has not fetched yet. These two kinds take turns at the lead, or one film that never gets through would keep the
 * others waiting for ever.
 */
export async function filmsInOrder(films: readonly MissingItem[], circumstances: Circumstances) {
  const { box, destination, jobs, room, triedFilms, goOn } = circumstances;
  const begun = new Map((await jobs.all()).map((job) => [job.file.fileId, job]));
  const jobOf = (film: MissingItem) => begun.get(keyOf(destination, film));
  const triedAt = ({ id }: MissingItem) => triedFilms[id] ?? 0;
  const [last] = [...films].sort((one, other) => triedAt(other) - triedAt(one));
  // Whether a full box has room again shows without a fetch.
  const isTurnOfUnfetched = !room.isTold() && !!last && !!jobOf(last)?.content;
  const order = ['arrived', 'new', 'untried', ...(isTurnOfUnfetched ? ['unfetched', 'begun'] : ['begun', 'unfetched'])];

  async function place(film: MissingItem) {
    const job = jobOf(film);
    if (job?.content) room.noteSizeOf(film);
    if (job && (await hasArrived(job, box).catch(() => false))) return { film, kind: 'arrived', within: 0 };
    if (job?.content) return { film, kind: 'begun', within: job.content.size };
    if (triedAt(film)) return { film, kind: 'unfetched', within: triedAt(film) };
    return isRecent(film.timeStamp, MONTH)
      ? { film, kind: 'new', within: film.duration ?? 0 }
      : { film, kind: 'untried', within: 0 };
  }
  const placed: Awaited<ReturnType<typeof place>>[] = [];
  for (let at = 0; at < films.length; at += LOOKS_AT_ONCE) {
    placed.push(...(await Promise.all(films.slice(at, at + LOOKS_AT_ONCE).map(place))));
    goOn();
  }
  placed.sort((one, other) => order.indexOf(one.kind) - order.indexOf(other.kind) || one.within - other.within);
  return placed.map(({ film }) => film);
}
