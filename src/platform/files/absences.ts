import { getAppState, onAppStateChange } from '../app-state';
import { untilInFront } from '../untilInFront';

/** Who comes back later has given the file up, and may be on mobile data by then. */
const LONGEST_ABSENCE = 600_000;

/**
 * A phone puts an app to sleep soon after the person has left it, for a message, say, which breaks off its downloads. They
 * begin anew on the return. A failure that has met the person in the app stands.
 */
export async function pastAbsences<Result>(receive: () => Promise<Result>, signal?: AbortSignal): Promise<Result> {
  while (true) {
    // Whoever leaves right after the press may be away before the first byte is asked for.
    let leftAt = getAppState() === 'background' ? Date.now() : Number.NEGATIVE_INFINITY;
    const stop = onAppStateChange((state) => {
      if (state === 'background') leftAt = Date.now();
    });
    try {
      return await receive();
    } catch (failure) {
      if (leftAt > 0) await untilInFront();
      if (signal?.aborted || Date.now() - leftAt > LONGEST_ABSENCE) throw failure;
    } finally {
      stop();
    }
  }
}
