import { randomUUID } from 'node:crypto';
import { access, mkdir, rename, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';

/** Writes a file so that nobody ever reads half of it, not even another simulator with the same folder. */
export async function writeWhole(file: string, content: Buffer): Promise<void> {
  const draft = `${file}.${randomUUID()}`;
  await mkdir(dirname(file), { recursive: true });
  await writeFile(draft, content);
  await rename(draft, file);
}

const exists = (file: string) =>
  access(file).then(
    () => true,
    () => false,
  );

/** Yields the path of a file, which is made first where it is missing. */
export type FileStore = (file: string, make: () => Promise<Buffer>) => Promise<string>;

/** Keeps files that are slow to make: each is made once, however many ask for it at the same time. */
export function createFileStore(): FileStore {
  const running = new Map<string, Promise<string>>();
  const ensure = async (file: string, make: () => Promise<Buffer>) => {
    if (!(await exists(file))) await writeWhole(file, await make());
    return file;
  };
  return (file, make) => {
    const started = running.get(file) ?? ensure(file, make).finally(() => running.delete(file));
    running.set(file, started);
    return started;
  };
}

/** Runs no more than so many tasks at a time, in the order they came: the first results are there early. */
export function createQueue(places: number) {
  const waiting: (() => void)[] = [];
  let free = places;
  return async <T>(task: () => Promise<T>): Promise<T> => {
    if (free > 0) free--;
    else await new Promise<void>((resolve) => waiting.push(resolve));
    try {
      return await task();
    } finally {
      const next = waiting.shift();
      if (next) next();
      else free++;
    }
  };
}
