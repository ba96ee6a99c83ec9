/**
 * Calls return nothing, so a caller cannot learn whether the screen turned.
 */
export interface Orientation {
  lockToPortrait(): void;
  lockToLandscape(): void;
  unlockAllOrientations(): void;
}
