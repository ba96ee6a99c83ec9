// Which job of a queue is next.
import type { Job } from './jobs';

/** A job that is to be worked on in this run of the app. */
export interface Turn {
  readonly fileId: string;
  readonly deviceId: string;
  readonly isVideo?: boolean;
  /**
   * A film that lets all others go first, as it may take an hour. For an album or a post it does so only once any was cut
   * off, because there the order counts in which they were picked.
   */
  isSlow?: boolean;
  failures: number;
  /** On the clock of `performance`, which nobody sets back. */
  dueAt: number;
  /** It has been put off for want of a network or an address, or because it was cut, and not for a failure. */
  isWaiting?: boolean;
}

export function createSchedule() {
  /** By file, in the order of their hand-over. One that has failed goes behind the others. */
  const turns = new Map<string, Turn>();

  /** A hand-over or a cancel that came meanwhile has given the job a new turn, which must stay. */
  const end = (turn: Turn) => turns.get(turn.fileId) === turn && turns.delete(turn.fileId);

  return {
    has: (fileId: string) => turns.has(fileId),
    hasAnyFor: (deviceId: string) => [...turns.values()].some((turn) => turn.deviceId === deviceId),
    arePhotosDue: (deviceId: string) =>
      [...turns.values()].some(
        (turn) => turn.deviceId === deviceId && !turn.isVideo && turn.dueAt <= performance.now(),
      ),

    /** Without a box, that of any. Where none is due, the time until one is. */
    next(deviceId?: string) {
      const now = performance.now();
      let first = Number.POSITIVE_INFINITY;
      let slow: Turn | undefined;
      for (const turn of turns.values()) {
        if (deviceId !== undefined && turn.deviceId !== deviceId) continue;
        if (turn.dueAt > now) first = Math.min(first, turn.dueAt);
        else if (turn.isSlow) slow ??= turn;
        else return { turn };
      }
      return slow ? { turn: slow } : { wait: first - now };
    },

    add({ file: { fileId, isVideo, fileGroupId }, deviceId }: Job) {
      const isSlow = isVideo && !fileGroupId;
      turns.set(fileId, { fileId, deviceId, isVideo, isSlow, failures: 0, dueAt: performance.now() });
    },
    remove: (fileId: string) => turns.delete(fileId),
    end,
    putOff: (turn: Turn, ms: number, isWaiting = false) =>
      void Object.assign(turn, { dueAt: performance.now() + ms, isWaiting }),
    /** The others may all be due again at the same moment. */
    putLast(turn: Turn) {
      if (end(turn)) turns.set(turn.fileId, turn);
    },
    putFilmsLast() {
      for (const turn of turns.values()) turn.isSlow = turn.isVideo;
    },
    endWaiting() {
      for (const turn of turns.values()) if (turn.isWaiting) turn.dueAt = performance.now();
    },
  };
}
