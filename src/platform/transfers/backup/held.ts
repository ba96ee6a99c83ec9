// What the box holds of the phone's photos already.
import { isIOS } from '@/config/checks';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getBackupFolderName, isBackupFolder } from '@/config/phone';
import { type Content, inOrderOfCalls } from '../jobs';
import { type Box, type ListedFile, Refusal } from '../types';

/** What stands in for the hash on a box that tells none. A name alone proves nothing. */
const looksOf = ({ name, size, cTime }: Omit<ListedFile, 'id'>) => [size, cTime, name].join('|');

export type Held = Awaited<ReturnType<typeof openHeld>>;

/** One after the other, or two runs would each make a folder. */
const openOwnFolder = inOrderOfCalls()(async (box: Box, folderId: string) => {
  const name = getBackupFolderName();
  const found = await box.findByName(folderId, name);
  const id = found ?? (await box.create({ folderId, name, mimeType: FOLDER_MIME_TYPE, cTime: Date.now() }));
  return { id, isEmpty: !found };
});

/** Begins with the phone's own folder, which is made if the box says that there is none. */
export async function openHeld(box: Box, rootId: string) {
  const { id, isEmpty } = await openOwnFolder(box, rootId);

  /** By folder, the phone's own first. */
  const held = new Map<string, Map<string, ListedFile>>([[id, new Map()]]);
  async function read(folderId: string) {
    const files = new Map<string, ListedFile>();
    await box.list(folderId, (file) => files.set(file.hash ?? looksOf(file), file));
    held.set(folderId, files);
  }
  let isOwnRead = isEmpty;

  /**
   * In a share of pvo the other folders may be those of other people, who may clear them away at any time. An iPhone looks
   * there all the same, because it may have had another name itself.
   */
  let areOthersRead = IS_PVO && !isIOS;
  let others: readonly string[] | undefined;

  /** The phone before this one has left its photos beside this one's, and so has an iPhone that had another name. */
  async function inOthers(look: (folderId: string) => Promise<void>) {
    if (areOthersRead) return;
    const found: string[] = [];
    if (!others) await box.list(rootId, (file) => isBackupFolder(file.name) && file.id !== id && found.push(file.id));
    others ??= found;
    for (const folderId of others) {
      await look(folderId).catch((failure) => {
        // It is somebody else's.
        if (!(failure instanceof Refusal && failure.status === 403)) throw failure;
      });
    }
  }

  /** Of a folder of tens of thousands, which takes longer to read than a photo to send. Yields whether it is there. */
  async function readOne(name: string, folderId = id) {
    const isRead = folderId === id ? isOwnRead : areOthersRead;
    const fileId = isRead ? undefined : await box.findByName(folderId, name);
    const file = fileId && (await box.read(fileId));
    if (!file) return false;
    const files = held.get(folderId) ?? new Map<string, ListedFile>();
    held.set(folderId, files.set(file.hash ?? looksOf({ name, ...file }), { id: fileId, name, ...file }));
    return true;
  }

  return {
    id,
    async readOwnFolder() {
      if (!isOwnRead) await read(id);
      isOwnRead = true;
    },
    readOne,
    async readOneOfOthers(name: string) {
      let isThere = false;
      await inOthers(async (folderId) => {
        isThere = (await readOne(name, folderId)) || isThere;
      });
      return isThere;
    },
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
    /** Once, when a photo that they may hold is first missed. */
    async readOtherFolders() {
      await inOthers(read);
      areOthersRead = true;
    },
  };
}
