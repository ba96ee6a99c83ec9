const DEFAULT_INTERVAL = 300;

/** For controls that hold back one another, and no others. */
export function createLeading() {
  // A clock that cannot be set back, or every button would stay dead until the old time had come round again.
  let lastPress = Number.NEGATIVE_INFINITY;

  return <Args extends unknown[], Result>(handler: (...args: Args) => Result, ms = DEFAULT_INTERVAL) =>
    (...args: Args): Result | undefined => {
      const now = performance.now();
      if (now - lastPress <= ms) return undefined;
      lastPress = now;
      return handler(...args);
    };
}

/**
 * Drops a press that follows too soon on another, on the same control or on any other one, so that a double tap acts once:
 * `onPress={leading(openAlbum)}`.
 */
export const leading = createLeading();
