import { writePhone } from '../simulatedPhone';
import type { Orientation } from './types';

/** A page cannot turn its window, so it only tells the simulator what a phone would do. */
export const { lockToPortrait, lockToLandscape, unlockAllOrientations }: Orientation = {
  lockToPortrait: () => writePhone('isHeldUpright', true),
  lockToLandscape: () => writePhone('isHeldUpright', false),
  unlockAllOrientations: () => writePhone('isHeldUpright', false),
};
