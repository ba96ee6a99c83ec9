/*
 * Holds the screen on under a tag per call; a release waits until its activation has settled.
 */
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import type { StayAwake } from './types';

let holds = 0;

export const stayAwake: StayAwake = () => {
  const hold = `hold ${++holds}`;
  const isHeld = activateKeepAwakeAsync(hold).catch(() => {});
  return () => void isHeld.then(() => deactivateKeepAwake(hold)).catch(() => {});
};
