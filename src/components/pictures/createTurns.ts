/** A job given up within so many milliseconds was asked for in passing; as long again, nothing new begins. */
const HASTE = 150;

/**
 * Lets few jobs run at a time. Those asked for last come first, because they are what is on screen now; those asked for
 * together keep their order.
 */
export function createTurns(limit: number) {
  const waiting: (() => void)[] = [];
  let running = 0;
  let together = 0;
  let calm = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const start = () => {
    together = 0;
    if (performance.now() < calm) return;
    while (running < limit) {
      const begin = waiting.shift();
      if (!begin) return;
      running++;
      begin();
    }
  };

  const wait = () => {
    calm = performance.now() + HASTE;
    clearTimeout(timer);
    timer = setTimeout(start, HASTE);
  };

  const turn = (signal: AbortSignal) =>
    new Promise<void>((resolve, reject) => {
      const asked = performance.now();
      waiting.splice(together++, 0, resolve);
      signal.addEventListener('abort', () => {
        if (performance.now() - asked < HASTE) wait();
        const place = waiting.indexOf(resolve);
        if (place < 0) return;
        waiting.splice(place, 1);
        if (place < together) together--;
        reject(signal.reason);
      });
      queueMicrotask(start);
    });

  return async <T>(signal: AbortSignal, job: () => Promise<T>) => {
    await turn(signal);
    try {
      return await job();
    } finally {
      running--;
      start();
    }
  };
}
