// Copies that the app keeps only until they are uploaded: photos just taken, and files that other apps have shared.
// They lie among the documents, because the phone empties the cache whenever it likes.

import { EXTERNAL_CAMERA_DIRECTORY_PATH, EXTERNAL_UPLOADS_DIRECTORY_PATH as FOLDER } from '@/config/constants';
import { files } from '../files';
import { photoLibrary } from '../photo-library';
import { randomBytes } from '../random';
import { everybodysJobs } from './jobs';

const CAMERA = EXTERNAL_CAMERA_DIRECTORY_PATH.slice(1);
const STAGED = new RegExp(`^/.*${FOLDER}/((?:${CAMERA}/)?[0-9a-f]{16}±([^/]+))$`);
/** In bytes: an emoji has four. With the prefix that is less than any phone allows. */
const LONGEST_NAME = 100;

const pathOf = (entry: string) => `${files.directories().documents}${FOLDER}/${entry}`;

/**
 * What a file is to be called on a box, whatever another app calls it. An iPhone tells "ü" as "u" and its dots, and Korean
 * syllables by their letters, which nobody who types the name would find. Half an emoji can be part of no address.
 */
export const cleanedName = (given: string) =>
  given
    .normalize()
    .replace(/[\p{Cc}\p{Cs}/\\]/gu, '_')
    .replace(/^[\s.]+/, '') || 'file';

function shortened(name: string) {
  const extension = /\.[^.]{1,10}$/.exec(name)?.[0] ?? '';
  let stem = '';
  for (const letter of name.slice(0, name.length - extension.length)) {
    if (new TextEncoder().encode(stem + letter + extension).length > LONGEST_NAME) break;
    stem += letter;
  }
  return stem + extension;
}

function newEntry(name: string) {
  const prefix = Array.from(randomBytes(8), (byte) => byte.toString(16).padStart(2, '0')).join('');
  return `${prefix}±${shortened(cleanedName(name))}`;
}

/** A free path for a copy. Its name is the file's own, as far as the phone has room for that. */
export const newStagedPath = (name: string) => pathOf(newEntry(name));

/** Photos just taken lie by themselves, because they exist nowhere else. */
export const newPhotoPath = (name: string) => pathOf(`${CAMERA}/${newEntry(name)}`);

export const stagedPhotos = () => files.list(pathOf(CAMERA));

/** Nothing for any other file. The path is made anew, because iOS moves the app's folders with each update. */
export function stagedCopy(uri: string) {
  const [, entry, name] = STAGED.exec(uri) ?? [];
  return entry && name ? { path: pathOf(entry), name } : undefined;
}

/** The copies that an upload still needs, whoever has begun it. */
export async function neededCopies() {
  const open = (await everybodysJobs()).filter(({ state }) => state === 'open');
  return open.map(({ file }) => stagedCopy(file.fileUri)?.path);
}

/** Leaves every file alone that is no staged copy. One that is to be saved stays until the photo library has it. */
export async function discardStaged(uri: string, { isToBeSaved = false } = {}) {
  const copy = stagedCopy(uri);
  if (!copy || !(await files.exists(copy.path))) return;
  if (isToBeSaved) await photoLibrary.saveToCameraRoll(copy.path, copy.name);
  await files.remove(copy.path);
}
