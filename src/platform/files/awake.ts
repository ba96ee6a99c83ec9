import { stayAwake } from '../awake';

/**
 * An iPhone that falls asleep breaks a download off, and of many uploads it finishes only the one to each box
 * that is under way. Both may take longer than that.
 */
export function whileAwake<Result>(work: () => Promise<Result>) {
  const end = stayAwake();
  return work().finally(end);
}
