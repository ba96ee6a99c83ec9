// What phone and browser have in common: the open share, and the copies of its files.
import { files } from '../files';
import { keyValue } from '../key-value';
import { cleanedName, discardStaged, neededCopies, newStagedPath, stagedCopy } from '../transfers/staging';
import { PHONE_FULL, type SharedItem, type ShareExtension } from './types';

export interface Offered {
  readonly name: string;
  readonly mimeType?: string;
  /** In bytes, where it is known. */
  readonly size?: number;
  /** Yields an address from which the copy can be drawn. */
  copyTo(path: string): Promise<string>;
}

/** The reason why a share cannot be taken. */
export const refusal = (code: string) => Object.assign(new Error('The shared content cannot be taken'), { code });

const discard = (paths: readonly string[]) => Promise.allSettled(paths.map((path) => discardStaged(path)));

/** The copies that wait for a folder are noted, because the phone may end the app before one is chosen. */
const WAITING = 'shared_copies';
const noteWaiting = (paths: readonly string[]) => keyValue.set(WAITING, JSON.stringify(paths)).catch(() => {});

/** A full phone may have kept the note although an upload has taken the copies over. */
async function discardLeftovers() {
  const noted: readonly string[] = JSON.parse((await keyValue.get(WAITING)) ?? '[]');
  if (noted.length === 0) return;
  const needed = await neededCopies();
  await discard(noted.filter((path) => !needed.includes(stagedCopy(path)?.path)));
}

/** Copies at once, because the other app lends its files only for a short while. It is all of them or none. */
export async function stage(offered: readonly Offered[]) {
  const items: SharedItem[] = [];
  const begun: string[] = [];
  try {
    for (const { name, mimeType, copyTo } of offered) {
      const uri = newStagedPath(name);
      begun.push(uri);
      await noteWaiting(begun);
      const id = uri.slice(uri.lastIndexOf('/') + 1);
      items.push({ id, uri, name: cleanedName(name), mimeType, path: await copyTo(uri) });
    }
    return items;
  } catch (error) {
    await discard(begun);
    const needed = offered.reduce((sum, { size = 0 }) => sum + size, 0);
    const free = await files.freeSpace().catch(() => needed);
    throw needed > free ? refusal(PHONE_FULL) : error;
  }
}

type Open = (items: Promise<readonly SharedItem[]>) => void;

/** `listen` is called once, when the app first watches. `leave` returns to the app that shared. */
export function createShareExtension(listen: (open: Open) => void, leave?: () => void): ShareExtension {
  const listeners = new Set<() => void>();
  let share: { readonly number: number; readonly items: Parameters<Open>[0]; isKept?: boolean } | undefined;
  let count = 0;
  let isListening = false;

  function replace(next: typeof share) {
    if (!share?.isKept) share?.items.then((items) => discard(items.map(({ uri }) => uri))).catch(() => {});
    share = next;
    for (const listener of [...listeners]) listener();
  }

  const open: Open = (items) => {
    items.catch(() => {}); // The page asks for the reason a moment later.
    replace({ number: ++count, items });
  };

  return {
    watch(listener) {
      listeners.add(listener);
      if (!isListening) {
        isListening = true;
        discardLeftovers().catch(() => {});
        listen(open);
      }
      return () => void listeners.delete(listener);
    },
    current: () => share?.number,
    data: async () => share?.items,
    keepCopies() {
      if (share) share.isKept = true;
      noteWaiting([]);
    },
    close(isStaying) {
      if (!share) return;
      replace(undefined);
      if (!isStaying) leave?.();
    },
  };
}
