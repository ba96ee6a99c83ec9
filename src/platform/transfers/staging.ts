// Copies that the app keeps only until they are uploaded: photos just taken, and files that other apps have shared.
// They lie among the documents, because the phone empties the cache whenever it likes.

import { EXTERNAL_UPLOADS_DIRECTORY_PATH as FOLDER } from '@/config/constants';
import { files } from '../files';
import { photoLibrary } from '../photo-library';
import { randomBytes } from '../random';

const STAGED = new RegExp(`^/.*${FOLDER}/([0-9a-f]{16}±([^/]+))$`);
/** Leaves room for the prefix within the 255 bytes of a name, also in a script with three bytes to a letter. */
const LONGEST_NAME = 76;

const pathOf = (entry: string) => `${files.directories().documents}${FOLDER}/${entry}`;

function cleaned(given: string) {
  const name = given.replace(/[\p{Cc}/\\]/gu, '_').replace(/^[\s.]+/, '') || 'file';
  const extension = /\.[^.]{1,10}$/.exec(name)?.[0] ?? '';
  const stem = [...name.slice(0, name.length - extension.length)];
  return stem.slice(0, LONGEST_NAME - extension.length).join('') + extension;
}

/** A free path for a copy, which will arrive on the box under this name. */
export function newStagedPath(name: string) {
  const prefix = Array.from(randomBytes(8), (byte) => byte.toString(16).padStart(2, '0')).join('');
  return pathOf(`${prefix}±${cleaned(name)}`);
}

/** Nothing for any other file. The path is made anew, because iOS moves the app's folders with each update. */
export function stagedCopy(uri: string) {
  const [, entry, name] = STAGED.exec(uri) ?? [];
  return entry && name ? { path: pathOf(entry), name } : undefined;
}

/** Leaves every file alone that is no staged copy. One that is to be saved stays until the photo library has it. */
export async function discardStaged(uri: string, { isToBeSaved = false } = {}) {
  const copy = stagedCopy(uri);
  if (!copy || !(await files.exists(copy.path))) return;
  if (isToBeSaved) await photoLibrary.saveToCameraRoll(copy.path, copy.name);
  await files.remove(copy.path);
}
