import type { StayAwake } from './types';

/** Only a page with a secure address may ask for it. */
export const stayAwake: StayAwake = () => {
  const lock = navigator.wakeLock?.request('screen').catch(() => undefined);
  return () => void lock?.then((held) => held?.release());
};
