// Copies of what the phone's library holds, which an iPhone needs to send it. None outlives its send.
import { files } from '../files';
import { photoLibrary } from '../photo-library';

const folder = () => `${files.directories().documents}/Sending`;
let count = 0;

export const newCopyPath = (extension = '') => `${folder()}/${Date.now()}-${count++}${extension}`;

/** For the start: what lies there then was left by an app that was ended in the middle of a send. */
export async function removeOldCopies() {
  for (const { path } of await files.list(folder())) await files.remove(path);
}

/** The copies of items whose own file the library does not name, by the items' addresses. */
const standIns = new Map<string, string>();

export const hasStandIn = (uri: string) => standIns.has(uri);

/** Where an item of the library can be read until `removeStandIn` is called. */
export async function addressOfItem(uri: string) {
  const known = standIns.get(uri);
  if (known) return files.uri(known);
  let path: string | undefined;
  const placeFor = (extension: string) => {
    path = newCopyPath(extension);
    return path;
  };
  try {
    const address = await photoLibrary.fileOf(uri, placeFor);
    if (path) standIns.set(uri, path);
    return address;
  } catch (failure) {
    if (path) await files.remove(path);
    throw failure;
  }
}

export async function removeStandIn(uri: string) {
  const path = standIns.get(uri);
  standIns.delete(uri);
  if (path) await files.remove(path);
}
