// The albums that are being made at this moment. Until one is filled, it looks like an empty one that was left behind.
import { memory } from '@/store/memory';
import type { FileGroupRecord } from '@/store/state/content/records';

interface Making {
  readonly name: string;
  /** Once the box has told it. */
  id?: string;
}

const makings = memory(() => ({ running: new Set<Making>(), lastByName: new Map<string, Making>() }));

export function beginMaking(name: string) {
  const { running, lastByName } = makings.current;
  const making: Making = { name };
  running.add(making);
  lastByName.set(name, making);
  return {
    making,
    /** The person has made the album again meanwhile. */
    isRepeated: () => lastByName.get(name) !== making,
    end: () => void running.delete(making),
  };
}

export const isBeingMade = (album: Pick<FileGroupRecord, 'id'> & { readonly name?: string }) =>
  [...makings.current.running].some(({ id, name }) => (id ? id === album.id : name === album.name));
