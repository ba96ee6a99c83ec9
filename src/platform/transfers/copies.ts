// Copies of what the phone's library holds, each for the time of one send.
import { files } from '../files';

const folder = () => `${files.directories().documents}/Sending`;
let count = 0;

export const newCopyPath = (extension: string) => `${folder()}/${Date.now()}-${count++}${extension}`;

/** For the start: what lies there then was left by an app that was ended in the middle of a send. */
export async function removeOldCopies() {
  for (const { path } of await files.list(folder())) await files.remove(path);
}
