/**
 * Lets few jobs run at a time. Those asked for last come first, because they are what is on screen now; those asked for
 * together keep their order.
 */
export function createTurns(limit: number) {
  const waiting: (() => void)[] = [];
  let running = 0;
  let together = 0;

  const start = () => {
    together = 0;
    while (running < limit) {
      const begin = waiting.shift();
      if (!begin) return;
      running++;
      begin();
    }
  };

  const turn = (signal: AbortSignal) =>
    new Promise<void>((resolve, reject) => {
      waiting.splice(together++, 0, resolve);
      signal.addEventListener('abort', () => {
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
