// The backup's folder on the box, for the time of one run: what it holds already, and the way of an item into it.
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { getBackupFolderName } from '@/config/phone';
import type { PickerAsset } from '../../photo-library/types';
import type { Job } from '../jobs';
import { type Attempt, deliver, readContent, wholeSeconds } from '../steps';
import type { Box, ListedFile } from '../types';
import type { Destination, Ledger } from './stored';

/** An item that is edited gets another key, so that its new bytes never go into the file of its old ones. */
export const keyOf = ({ deviceId, rootId }: Destination, { id, modified, size }: PickerAsset) =>
  [deviceId, rootId, id, modified, size].join('|');

/** What stands in for the hash on a box that tells none. A name alone proves nothing. */
const looksOf = ({ name, size, cTime }: Omit<ListedFile, 'id'>) => [size, cTime, name].join('|');

async function open(box: Box, rootId: string) {
  const name = getBackupFolderName();
  const found = await box.findByName(rootId, name);
  const id = found ?? (await box.create({ folderId: rootId, name, mimeType: FOLDER_MIME_TYPE, cTime: Date.now() }));
  const held = new Map<string, string>();
  if (found) await box.list(id, (file) => held.set(file.hash ?? looksOf(file), file.id));
  return { id, held };
}

export function folderIn(destination: Destination, ledger: Ledger) {
  let folder: Awaited<ReturnType<typeof open>> | undefined;

  async function send(item: PickerAsset, content: Job['content'], folderId: string, attempt: Attempt) {
    const { uri: fileUri, fileName: name, timeStamp } = item;
    const file = { fileId: keyOf(destination, item), fileUri, name, timeStamp, folderId };
    const known = await attempt.jobs.get(file.fileId);
    // An empty file whose making was never answered cannot be looked for in a folder that has vanished.
    const resumed = known?.remoteId || known?.file.folderId === folderId ? known : undefined;
    const job: Job = { ...resumed, file, content, deviceId: destination.deviceId, state: 'open', order: [0, 0] };
    await attempt.jobs.change(file.fileId, () => job);
    return deliver(job, attempt);
  }

  return {
    /** It is looked up anew for the next item. */
    forget() {
      folder = undefined;
    },
    /** Ends once the item is in the ledger, and yields its id on the box where that is known. */
    async store(item: PickerAsset, attempt: Attempt) {
      const { isBackedUp, earlierHash } = await ledger.lookUp(item);
      if (isBackedUp) return undefined;
      const { source, content } = await readContent(item.uri, attempt.signal);
      // A phone also counts it as a change when a photo is only marked as a favourite.
      if (content.hash === earlierHash) return void (await ledger.enter(item, content));

      folder ??= await open(attempt.box, destination.rootId);
      const { id, held } = folder;
      const looks = looksOf({
        name: item.fileName || source.name,
        size: content.size,
        cTime: wholeSeconds(item.timeStamp),
      });
      // An edited photo may look just like the one that was stored before.
      const twin = held.get(content.hash) ?? (earlierHash ? undefined : held.get(looks));
      if (twin) {
        await ledger.enter(item, content);
        return twin;
      }

      const { file, remoteId = '', content: sent = content } = await send(item, content, id, attempt);
      held.set(sent.hash, remoteId);
      await ledger.enter(item, sent);
      await attempt.jobs.forget(file.fileId);
      return remoteId;
    },
  };
}
