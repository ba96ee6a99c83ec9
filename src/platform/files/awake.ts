import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

let holds = 0;

/**
 * An iPhone that falls asleep breaks a download off, and of many uploads it finishes only the one to each box
 * that is under way. Both may take longer than that.
 */
export function whileAwake<Result>(work: () => Promise<Result>) {
  const hold = `transfer ${++holds}`;
  const isHeld = activateKeepAwakeAsync(hold).catch(() => {});
  return work().finally(() => void isHeld.then(() => deactivateKeepAwake(hold)).catch(() => {}));
}
