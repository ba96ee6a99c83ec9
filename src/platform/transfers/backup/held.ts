// What the box holds of the phone's photos already.
import { isIOS } from '@/config/checks';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getBackupFolderName, isBackupFolder } from '@/config/phone';
import { type Content, inOrderOfCalls } from '../jobs';
import { type Box, type ListedFile, Refusal, type RemoteFile } from '../types';

/** So long the other folders are taken for known. Another device may be at work in them. */
const GOOD_FOR = { names: 60_000, files: 300_000 };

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
  const hasOthers = !IS_PVO || isIOS;
  let others: readonly string[] = [];
  let foundAt = Number.NEGATIVE_INFINITY;
  let areOthersRead = false;
  let readAt = 0;
  /** Something was found in them that was not there when they were read. */
  let haveGrown = false;

  /** The phone before this one has left its photos beside this one's, and so has an iPhone that had another name. */
  async function inOthers(look: (folderId: string) => Promise<void>) {
    if (!hasOthers) return;
    if (performance.now() - foundAt > GOOD_FOR.names) {
      const found: string[] = [];
      await box.list(rootId, (file) => isBackupFolder(file.name) && file.id !== id && found.push(file.id));
      [others, foundAt] = [found, performance.now()];
    }
    for (const folderId of others) {
      await look(folderId).catch((failure) => {
        if (!(failure instanceof Refusal && failure.status === 403)) throw failure;
        // It is somebody else's.
        others = others.filter((other) => other !== folderId);
      });
    }
  }

  /** Of a folder of tens of thousands, which takes longer to read than a photo to send. */
  async function readOne(name: string, folderId = id) {
    const fileId = folderId === id && isOwnRead ? undefined : await box.findByName(folderId, name);
    const file = fileId && (await box.read(fileId));
    if (!file) return undefined;
    const files = held.get(folderId) ?? new Map<string, ListedFile>();
    const key = file.hash ?? looksOf({ name, ...file });
    haveGrown ||= folderId !== id && !files.has(key);
    held.set(folderId, files.set(key, { id: fileId, name, ...file }));
    return file;
  }

  return {
    id,
    async readOwnFolder() {
      if (!isOwnRead) await read(id);
      isOwnRead = true;
    },
    readOne,
    /** Yields the files of this name in the other folders, as they are now. */
    async readNamesakes(name: string) {
      const found: RemoteFile[] = [];
      await inOthers(async (folderId) => {
        const file = await readOne(name, folderId);
        if (file) found.push(file);
      });
      return found;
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
    /** When a photo that they may hold is first missed, and again for one that they know by its name, if they have grown. */
    async readOtherFolders(isNameKnown: boolean) {
      const isOutdated = isNameKnown && haveGrown && performance.now() - readAt > GOOD_FOR.files;
      if (areOthersRead && !isOutdated) return;
      await inOthers(read);
      [areOthersRead, readAt, haveGrown] = [true, performance.now(), false];
    },
  };
}
