import { lockAsync, OrientationLock } from 'expo-screen-orientation';
import type { Orientation } from './types';

/** A phone may refuse, as an iPad does that shares its screen with another app. The app works either way round. */
const lock = (to: OrientationLock) => void lockAsync(to).catch(() => {});

export const { lockToPortrait, lockToLandscape, unlockAllOrientations }: Orientation = {
  lockToPortrait: () => lock(OrientationLock.PORTRAIT_UP),
  lockToLandscape: () => lock(OrientationLock.LANDSCAPE),
  unlockAllOrientations: () => lock(OrientationLock.DEFAULT),
};
