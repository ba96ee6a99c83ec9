const lastUpdates = new Map<string, Promise<unknown>>();

/** Runs a step once the earlier ones of its key are over, so that it reads what they wrote. One that fails stops no other. */
export function inTurn<Result>(key: string, step: () => Promise<Result>): Promise<Result> {
  const turn = (lastUpdates.get(key) ?? Promise.resolve()).then(step);
  lastUpdates.set(
    key,
    turn.catch(() => {}),
  );
  return turn;
}
