// How long ago the app was unlocked, and left. Within a quarter of an hour of either, no code is asked.
import { PASS_CODE_PUSH_THROTTLE } from '@/config/constants';

/** By the phone's clock, which anybody can set, and by a steady one, which on Android stands still while it sleeps. */
interface Moment {
  readonly time: number;
  readonly steady: number;
}

let unlocked: Moment | undefined;
let left: Moment | undefined;

const now = (): Moment => ({ time: Date.now(), steady: performance.now() });

/** Either clock ends the quarter of an hour, and so does one that was turned back. Neither can lengthen it. */
function isRecent(moment: Moment | undefined) {
  if (!moment) return false;
  const { time, steady } = now();
  const since = time - moment.time;
  return since >= 0 && Math.max(since, steady - moment.steady) <= PASS_CODE_PUSH_THROTTLE;
}

export function noteUnlock(): void {
  unlocked = now();
  left = undefined;
}

export function noteLeaving(): void {
  left = now();
}

/** The next occasion locks the app, however soon it comes. */
export function clearPassCodeVerifyPageThrottle(): void {
  unlocked = undefined;
}

export const wasLeftRecently = () => isRecent(left);

export const wasUnlockedRecently = () => isRecent(unlocked) && !(left && Date.now() < left.time);
