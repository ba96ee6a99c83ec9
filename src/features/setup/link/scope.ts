export type Scope = ReturnType<typeof createScope>;

/** Timers and answers that belong together. After `clear` none of them is heard of again, and new ones may begin. */
export function createScope() {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let round = 0;

  /** Sets a timer. The returned function stops it. */
  function after(ms: number, run: () => void): () => void {
    const timer = setTimeout(run, ms);
    timers.add(timer);
    return () => clearTimeout(timer);
  }

  /** An answer that comes too late never settles, so the code that awaits it simply ends there. */
  function heed<Value>(answer: Promise<Value>): Promise<Value> {
    const asked = round;
    return new Promise((resolve, reject) => {
      answer.then(
        (value) => asked === round && resolve(value),
        (error) => asked === round && reject(error),
      );
    });
  }

  return {
    after,
    heed,
    wait: (ms: number) => new Promise<void>((resolve) => after(ms, resolve)),
    /** Heeds an answer, and calls `onLate` if it has not come in time. */
    within<Value>(ms: number, answer: Promise<Value>, onLate: () => void): Promise<Value> {
      const disarm = after(ms, onLate);
      return heed(answer.finally(disarm));
    },
    clear() {
      round++;
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    },
  };
}
