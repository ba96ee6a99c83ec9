// Every seek in a transcoded stream makes the box start its encoder anew, so seeks that come too fast are dropped.

const RELEASE_PAUSE = 300;
const SEEK_PAUSE = 800;
/** Seconds. A seek that lands this far from the last one is no slip of the finger. */
const FAR = 1000;

export function createSeekFilter() {
  let releasedAt = Number.NEGATIVE_INFINITY;
  let last = { position: 0, at: Number.NEGATIVE_INFINITY };
  return {
    /** A release at either end of the bar starts no stream, and is dropped only when the finger has bounced. */
    accepts(position: number, isAtEnd = false) {
      const now = performance.now();
      const hasBounced = now - releasedAt < RELEASE_PAUSE;
      releasedAt = now;
      const isRepeated = now - last.at < SEEK_PAUSE && Math.abs(position - last.position) < FAR;
      if (hasBounced || (isRepeated && !isAtEnd)) return false;
      last = { position, at: now };
      return true;
    },
  };
}
