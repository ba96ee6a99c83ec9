// Copies of what the phone's library holds, which an iPhone needs to send it. None outlives its send.
import { isRecent } from '../clock';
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

/** How many sends of an item are under way. */
const sends = new Map<string, number>();

export const hasStandIn = (uri: string) => standIns.has(uri);

async function find(uri: string) {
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
    // Its send was stopped meanwhile.
    if (!sends.has(uri)) await removeStandIn(uri);
    return address;
  } catch (failure) {
    if (path) await files.remove(path);
    throw failure;
  }
}

/** The searches that are under way. A film that goes to several boxes at once has one copy for all. */
const searches = new Map<string, { readonly address: Promise<string>; readonly begunAt: number }>();
/** An iPhone's cloud may never answer. After this time it is asked anew. */
const LONGEST_SEARCH = 43_200_000;

/** Where an item of the library can be read while `whileSent` lasts. */
export function addressOfItem(uri: string) {
  const known = searches.get(uri);
  if (known && isRecent(known.begunAt, LONGEST_SEARCH)) return known.address;
  const address = find(uri).finally(() => searches.delete(uri));
  searches.set(uri, { address, begunAt: Date.now() });
  return address;
}

async function removeStandIn(uri: string) {
  const path = standIns.get(uri);
  standIns.delete(uri);
  if (path) await files.remove(path);
}

/** The item's copy goes with the last of its sends. */
export async function whileSent<Result>(uri: string, send: () => Promise<Result>) {
  sends.set(uri, (sends.get(uri) ?? 0) + 1);
  try {
    return await send();
  } finally {
    const others = (sends.get(uri) ?? 1) - 1;
    if (others > 0) sends.set(uri, others);
    else {
      sends.delete(uri);
      await removeStandIn(uri);
    }
  }
}
