interface Claim {
  readonly signal: AbortSignal;
  readonly isUrgent: () => boolean;
}

interface Waiting extends Claim {
  readonly begin: () => void;
}

/** A job given up within so many milliseconds was asked for in passing. When that goes on, none begins for a pause. */
const PASSING = 250;
const PAUSE = 100;

/**
 * Lets few jobs run at a time: urgent ones first, then those asked for last. Those asked for together keep their order. In
 * the haste of a fast scroll none begins, for it would be given up again before it is done.
 */
export function createTurns(limit: number) {
  let waiting: Waiting[] = [];
  let together: Waiting[] = [];
  let running = 0;
  let calmAt = 0;
  let passedAt = Number.NEGATIVE_INFINITY;
  let calming: ReturnType<typeof setTimeout> | undefined;

  const beginNext = () => {
    while (running < limit && performance.now() >= calmAt) {
      const next = waiting.shift();
      if (!next) return;
      running++;
      next.begin();
    }
  };

  const arrange = () => {
    const all = [...together, ...waiting];
    // Asking makes a browser lay out the page, which a fast scroll has no time for.
    const urgent = new Set(performance.now() < calmAt ? [] : all.filter(({ isUrgent }) => isUrgent()));
    waiting = [...urgent, ...all.filter((one) => !urgent.has(one))];
    together = [];
    beginNext();
  };

  const waitForCalm = () => {
    calmAt = performance.now() + PAUSE;
    clearTimeout(calming);
    calming = setTimeout(() => {
      calmAt = 0; // a timer may come a fraction early by this clock, and then nothing would ever begin
      arrange();
    }, PAUSE);
  };

  /** Once is no fast scroll: a list that has just opened gives up a few jobs when it learns its height. */
  const notePassing = () => {
    const now = performance.now();
    if (now - passedAt < PASSING) waitForCalm();
    // Jobs that are given up together count as one.
    queueMicrotask(() => {
      passedAt = now;
    });
  };

  const turn = (claim: Claim) =>
    new Promise<void>((resolve, reject) => {
      const asked = performance.now();
      const one = { ...claim, begin: resolve };
      if (!together.length) queueMicrotask(arrange);
      together.push(one);
      claim.signal.addEventListener('abort', () => {
        if (performance.now() - asked < PASSING) notePassing();
        waiting = waiting.filter((other) => other !== one);
        together = together.filter((other) => other !== one);
        reject(claim.signal.reason);
      });
    });

  return async <T>(claim: Claim, job: () => Promise<T>) => {
    await turn(claim);
    try {
      return await job();
    } finally {
      running--;
      beginNext();
    }
  };
}
