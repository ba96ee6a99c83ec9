import { createHash } from 'node:crypto';
import { readdir, readFile, stat } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import sharp from 'sharp';
import { writeWhole } from '../files';
import { readExifDate } from './exif';
import type { Item } from './items';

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
/** To be raised when the facts are read in another way. */
const INDEX_VERSION = 2;
const NAMES_TOLD = 3;

/** What a walk through a folder has met. */
interface Found {
  readonly folders: Omit<Item, 'ownerId'>[];
  readonly files: { readonly path: string; readonly parentID: string }[];
  /** The names of what is left out, by the reason. */
  readonly leftOut: Record<'cannot be read' | 'cannot be shown' | 'taken before 1970', string[]>;
}

const idOf = (path: string) => createHash('sha256').update(path).digest('hex').slice(0, 20);

export async function readFacts(file: string): Promise<Facts | null> {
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
async function walk(path: string, parentID: string, found: Found) {
  const [{ mtimeMs }, entries] = await Promise.all([stat(path), readdir(path, { withFileTypes: true })]);
  const id = idOf(path);
  found.folders.push({ id, name: basename(path), parentID, takenAt: mtimeMs });
  for (const entry of entries) {
    if (entry.name.startsWith('.')) continue;
    const inner = join(path, entry.name);
    // A folder may be locked, and one whose name is not UTF-8 is not found again under the name that we were given.
    if (entry.isDirectory()) await walk(inner, id, found).catch(() => found.leftOut['cannot be read'].push(entry.name));
    else if (entry.isFile() && extname(inner).toLowerCase() in types) found.files.push({ path: inner, parentID: id });
    else found.leftOut['cannot be shown'].push(entry.name);
  }
}

/** One line, however much is left out; empty when nothing is. */
function describe(leftOut: Found['leftOut']): string {
  const reasons = Object.entries(leftOut).flatMap(([reason, names]) => {
    const told = [...names]
      .sort()
      .slice(0, NAMES_TOLD)
      .map((name) => JSON.stringify(name));
    return names.length
      ? `${names.length} ${reason} (${told.join(', ')}${names.length > NAMES_TOLD ? ', …' : ''})`
      : [];
  });
  return reasons.length ? `Left out of the folder: ${reasons.join('; ')}.` : '';
}

/** A folder of this computer with its pictures, as items within a folder of the box. They are only ever read. */
export async function ownItems(
  path: string,
  { id: homeId, ownerId }: Item,
  indexFolder: string,
  tell: (line: string) => void,
): Promise<Item[]> {
  const leftOut: Found['leftOut'] = { 'cannot be read': [], 'cannot be shown': [], 'taken before 1970': [] };
  const found: Found = { folders: [], files: [], leftOut };
  await walk(path, homeId, found);

  const indexFile = join(indexFolder, `${idOf(path)}-${INDEX_VERSION}.json`);
  const known = await readIndex(indexFile);
  const index: Index = {};
  const photos: Item[] = [];

  const add = async ({ path: file, parentID }: Found['files'][number]) => {
    const { size, mtime } = await stat(file);
    const id = idOf(file);
    const key = `${id}-${mtime.getTime().toString(36)}-${size.toString(36)}`;
    const facts = key in known ? known[key] : await readFacts(file);
    index[key] = facts ?? null;
    if (!facts) return leftOut['cannot be shown'].push(basename(file));
    const takenAt = facts.takenAt ?? wallClock(mtime);
    // The app asks for nothing older.
    if (takenAt < 0) return leftOut['taken before 1970'].push(basename(file));
    const source = async () => file;
    const mimeType = types[extname(file).toLowerCase()] as string;
    const body = { key, mimeType, size, original: source, picture: { ...facts, key, source } };
    photos.push({ id, name: basename(file), parentID, takenAt, ownerId, body });
  };

  const queue = found.files.values();
  const worker = async () => {
    for (const file of queue) await add(file).catch(() => leftOut['cannot be read'].push(basename(file.path)));
  };
  await Promise.all(Array.from({ length: AT_ONCE }, worker));
  await writeWhole(indexFile, Buffer.from(JSON.stringify(index)));
  const line = describe(leftOut);
  if (line) tell(line);
  return [...found.folders.map((folder) => ({ ...folder, ownerId })), ...photos];
}
