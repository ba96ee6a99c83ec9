export interface Orientation {
  lockToPortrait(): void;
  unlockAllOrientations(): void;
}
