// What the box holds of the phone's photos already.
import { isIOS } from '@/config/checks';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { getBackupFolderName, isBackupOfIPhone } from '@/config/phone';
import type { Content } from '../jobs';
import { type Box, type ListedFile, Refusal } from '../types';

/** What stands in for the hash on a box that tells none. A name alone proves nothing. */
const looksOf = ({ name, size, cTime }: Omit<ListedFile, 'id'>) => [size, cTime, name].join('|');

export type Held = Awaited<ReturnType<typeof openHeld>>;

/** Begins with the phone's own folder, which is made if the box says that there is none. */
export async function openHeld(box: Box, rootId: string) {
  const name = getBackupFolderName();
  const found = await box.findByName(rootId, name);
  const id = found ?? (await box.create({ folderId: rootId, name, mimeType: FOLDER_MIME_TYPE, cTime: Date.now() }));

  /** By folder, the phone's own first. */
  const held = new Map<string, Map<string, ListedFile>>([[id, new Map()]]);
  async function read(folderId: string) {
    const files = new Map<string, ListedFile>();
    await box.list(folderId, (file) => files.set(file.hash ?? looksOf(file), file));
    held.set(folderId, files);
  }
  if (found) await read(id);

  /** Android names the folder by the model, which stays. */
  let areOthersRead = !isIOS;
  return {
    id,
    add: ({ size, hash }: Content, remoteId: string, folderId: string) =>
      held.get(folderId)?.set(hash, { id: remoteId, size }),
    /** Without a folder, in any. */
    find({ size, hash }: Content, looks?: Pick<ListedFile, 'name' | 'cTime'>, wantedId?: string) {
      for (const [folderId, files] of held) {
        const file = files.get(hash) ?? (looks && files.get(looksOf({ size, ...looks })));
        if (file && (!wantedId || wantedId === folderId)) return { ...file, folderId };
      }
      return undefined;
    },
    /**
     * An iPhone that has had another name, or none of its own, has left its photos in another folder beside this one. They
     * are read once, when a photo is first missed.
     */
    async readOtherFolders() {
      if (areOthersRead) return;
      const others: string[] = [];
      await box.list(rootId, (file) => isBackupOfIPhone(file.name) && file.id !== id && others.push(file.id));
      for (const folderId of others) {
        await read(folderId).catch((failure) => {
          // It is somebody else's.
          if (!(failure instanceof Refusal && failure.status === 403)) throw failure;
        });
      }
      areOthersRead = true;
    },
  };
}
