import { createHash } from 'node:crypto';
import { readdir, readFile, stat } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import sharp from 'sharp';
import { owner } from '../family';
import { writeWhole } from '../files';
import { readExifDate } from './exif';
import type { Folder, Photo, Picture } from './items';
import { Library } from './library';

const types: Readonly<Record<string, string>> = {
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  // Only a few builds of the picture library read these.
  ...(sharp.format.heif.input.fileSuffix?.includes('.heic') && { '.heic': 'image/heic' }),
};

/** What has to be read from inside a picture file. */
interface Facts {
  readonly width: number;
  readonly height: number;
  readonly orientation: number;
  readonly takenAt?: number;
}

/** Facts by file version; null for files that hold no picture. Kept between starts, because reading them takes long. */
type Index = Record<string, Facts | null>;

const AT_ONCE = 32;

const idOf = (path: string) => createHash('sha256').update(path).digest('hex').slice(0, 20);

async function readFacts(file: string): Promise<Facts | null> {
  try {
    const { width, height, orientation = 1, exif } = await sharp(file).metadata();
    return { width, height, orientation, takenAt: exif && readExifDate(exif) };
  } catch {
    return null;
  }
}

/** The clock on the wall here, as cameras write it, at a moment. */
const wallClock = (moment: Date) => {
  const time = moment.getTime() - moment.getTimezoneOffset() * 60_000;
  return Math.floor(time / 1000) * 1000;
};

async function readIndex(file: string): Promise<Index> {
  try {
    return JSON.parse(await readFile(file, 'utf8'));
  } catch {
    return {};
  }
}

/** Every folder below one, the outer ones first, and every picture file. Links are not followed and hidden names left out. */
async function walk(path: string, parent: Folder, folders: Folder[], files: { path: string; parentID: string }[]) {
  const entries = await readdir(path, { withFileTypes: true }).catch(() => []);
  for (const entry of entries) {
    const inner = join(path, entry.name);
    if (entry.name.startsWith('.')) continue;
    if (entry.isFile() && extname(inner).toLowerCase() in types) files.push({ path: inner, parentID: parent.id });
    if (!entry.isDirectory()) continue;
    const folder = { id: idOf(inner), name: entry.name, parentID: parent.id, changedAt: (await stat(inner)).mtimeMs };
    folders.push(folder);
    await walk(inner, folder, folders, files);
  }
}

/** The pictures of a folder on this computer. They are only ever read. */
export async function ownLibrary(path: string, indexFolder: string): Promise<Library> {
  const root: Folder = { id: idOf(path), name: basename(path), changedAt: (await stat(path)).mtimeMs };
  const folders: [Folder, ...Folder[]] = [root];
  const files: { path: string; parentID: string }[] = [];
  await walk(path, root, folders, files);

  const indexFile = join(indexFolder, `${root.id}.json`);
  const known = await readIndex(indexFile);
  const index: Index = {};
  const photos: Photo[] = [];

  const add = async ({ path: file, parentID }: { path: string; parentID: string }) => {
    const { size, mtime } = await stat(file);
    const id = idOf(file);
    const key = `${id}-${mtime.getTime().toString(36)}-${size.toString(36)}`;
    const facts = key in known ? known[key] : await readFacts(file);
    index[key] = facts ?? null;
    if (!facts) return;
    const extension = extname(file);
    const picture: Picture = {
      ...facts,
      key,
      mimeType: types[extension.toLowerCase()] as string,
      extension,
      size,
      source: async () => file,
      original: async () => file,
    };
    const takenAt = facts.takenAt ?? wallClock(mtime);
    photos.push({ id, name: basename(file), parentID, takenAt, addedBy: owner.id, picture });
  };

  const queue = files.values();
  const worker = async () => {
    // A file that vanishes while it is read is left out.
    for (const file of queue) await add(file).catch(() => undefined);
  };
  await Promise.all(Array.from({ length: AT_ONCE }, worker));
  await writeWhole(indexFile, Buffer.from(JSON.stringify(index)));
  return new Library(folders, photos);
}
