// What a run learns of the room on the box, which may be full for a film and still take a photo.
import { isRecent } from '../../clock';
import type { Jobs } from '../jobs';
import type { Box } from '../types';
import { NoRoom } from './folder';
import type { MissingItem } from './library';

/** How long what the box tells of its free space is believed, once a refusal has proved it true. */
const PROOF = 12 * 3_600_000;
/** To compare a film, the phone reads it through. The person does not wait longer to hear that the box is full. */
const LONGEST_COMPARING = 60_000;

interface Refused {
  readonly item: MissingItem;
  /** Of the item's job. */
  readonly fileId: string;
  readonly failure: unknown;
}

export type Room = ReturnType<typeof createRoom>;

export function createRoom(jobs: Jobs) {
  /** What the box tells of its free space has proved true. */
  let isTold = false;
  /** Since when the box has had no room for any item. */
  let tightSince: number | undefined;
  /** The films whose size is known. */
  const measured = new Set<MissingItem>();

  async function prove(fileId: string, box: Box) {
    const room = await box.room().catch(() => undefined);
    await jobs.change(fileId, (job) => {
      isTold = room !== undefined && !!job?.content && room < job.content.size;
      return job && isTold ? { ...job, refusedAt: Date.now() } : job;
    });
    return isTold;
  }

  return {
    isTold: () => isTold,
    /** An earlier run may have the proof. */
    async recall() {
      isTold = (await jobs.all()).some(({ refusedAt = 0 }) => isRecent(refusedAt, PROOF));
    },
    noteSizeOf: (film: MissingItem) => void measured.add(film),
    noteTaken() {
      tightSince = undefined;
    },
    /**
     * Whether the box is full, now that it has refused an item. A photo may fit where a film does not, so it takes two
     * refusals in a row. Where the box tells its room, the other films are only compared with that, each once: of those
     * whose size was known the shortest comes first. One that should have fitted, and was refused all the same, counts like
     * a photo.
     */
    async isFullAfter({ item, fileId, failure }: Refused, box: Box) {
      const isAsTold = failure instanceof NoRoom || (!isTold && (await prove(fileId, box)));
      const isTight = tightSince !== undefined;
      tightSince ??= performance.now();
      const isCompared = measured.has(item) || performance.now() - tightSince > LONGEST_COMPARING;
      measured.add(item);
      return isAsTold && item.isVideo ? isCompared : isTight;
    },
  };
}
