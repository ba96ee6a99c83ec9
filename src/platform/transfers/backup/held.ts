// Whether the box holds a photo already: in the phone's own folder, or in that of another device beside it.
import { isIOS } from '@/config/checks';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getBackupFolderName, isBackupFolder } from '@/config/phone';
import { inOrderOfCalls } from '../../inOrderOfCalls';
import type { Content, Job } from '../jobs';
import { type Attempt, type Place, rest } from '../steps';
import { type Box, CutOff, type ListedFile, Refusal } from '../types';

/** How long what the box has told is taken for known: which other folders there are, their lists, and each file in them. */
const GOOD_FOR = { names: 60_000, lists: 300_000, files: 3_600_000 };
/** What was taken within this time, another device may just be sending. */
const DAY = 86_400_000;
/** How long that device may take from one step to the next. */
const PATIENCE = 5000;
/**
 * In a share of pvo the other folders may be those of other people, who may clear them away at any time. An iPhone looks
 * there all the same, because it may have had another name itself.
 */
const HAS_OTHERS = !IS_PVO || isIOS;

/** A photo, or the moving half of one, as this phone would send it. */
export interface Photo {
  readonly content: Pick<Content, 'size' | 'hash'>;
  readonly name: string;
  readonly cTime: number;
  /** Earlier versions have sent it under this. */
  readonly formerName?: string;
  /** Taken since the last run, so that only another device of the person may have it there, by its name. */
  readonly isNew: boolean;
  /** It may look just like the one that was stored before, and whoever has sent it has done so under its name. */
  readonly isEdited: boolean;
}

/** Another device, or an upload of the person, is just sending it. */
export class SentElsewhere extends CutOff {}

type Twin = ListedFile & { readonly folderId: string };

interface Folder {
  readonly id: string;
  /** By hash or looks, as far as they are known. */
  files: Map<string, ListedFile>;
  /** When its list was read, if it was. */
  listedAt?: number;
  /** Another device has sent something since. */
  hasGrown?: boolean;
  /** When its latest files were read. */
  latestReadAt?: number;
  /** It holds a file of the name of this photo, which was looked for last. */
  namesakeOf?: Photo;
}

const looksOf = ({ name, size, cTime }: Omit<ListedFile, 'id'>) => [size, cTime, name].join('|');
/** What was emptied or written over on the box may still tell its old hash. */
const bytesOf = ({ hash, size }: Pick<ListedFile, 'hash' | 'size'>) => [hash, size].join('|');

function keyOf(file: ListedFile) {
  if (!file.hash) return looksOf(file);
  // Of a live photo in one file, a box may tell the size of both halves.
  return file.isLivePhoto && file.size > 0 ? file.hash : bytesOf(file);
}

/** On a box that tells no hashes it is known by its name, size and time together. */
function keysOf({ content, name, formerName = name, cTime, isEdited }: Photo) {
  const { size, hash } = content;
  const looks = [name, formerName].map((known) => looksOf({ name: known, size, cTime }));
  return [bytesOf(content), hash, ...(isEdited ? [] : looks)];
}

const fileIn = ({ files }: Folder, photo: Photo) =>
  keysOf(photo)
    .map((key) => files.get(key))
    .find((file) => !!file);

const folderOf = (id: string, listedAt?: number): Folder => ({ id, files: new Map(), listedAt });
const isOlder = (time: number, than: number) => performance.now() - time > than;

export const isDenied = (failure: unknown) => failure instanceof Refusal && failure.status === 403;

/** A box takes no name with a slash, and that of a phone may hold several, or lie in a model such as "One/Two". */
const allowedName = () => getBackupFolderName().replaceAll('/', '_');

async function findOwnFolder(box: Box, rootId: string) {
  for (const name of new Set([getBackupFolderName(), allowedName()])) {
    const id = await box.findByName(rootId, name);
    if (id) return id;
  }
  return undefined;
}

/** Made if the box says that there is none. One after the other, or two runs would each make one. */
const openOwnFolder = inOrderOfCalls()(async (box: Box, rootId: string) => {
  const known = await findOwnFolder(box, rootId);
  if (known) return folderOf(known);
  const folder = { folderId: rootId, name: allowedName(), mimeType: FOLDER_MIME_TYPE, cTime: Date.now() };
  return folderOf(await box.create(folder), performance.now());
});

/** The phone's own folder, and its file of that name if the box says that it has these bytes. */
export async function findInOwnFolder(box: Box, rootId: string, name: string, { size, hash }: Content): Promise<Place> {
  const { id: folderId } = await openOwnFolder(box, rootId);
  const id = await box.findByName(folderId, name);
  const found = id && (await box.read(id));
  return { folderId, fileId: found && found.size === size && found.hash === hash ? id : undefined };
}

export type Held = Awaited<ReturnType<typeof openHeld>>;

/** For one run, in which `areMany` photos are looked for. */
export async function openHeld({ box, jobs, signal }: Attempt, rootId: string, areMany: boolean) {
  const openedAt = performance.now();
  const own = await openOwnFolder(box, rootId);
  let others: readonly Folder[] = [];
  let othersReadAt: number | undefined;
  /** The ids of files that another device may have sent only now. */
  const justSent = new Set<string>();
  /** Since when something has been put off. */
  const putOffAt = new Map<string, number>();

  /** The phone before this one has left its photos beside this one's, and so has an iPhone that had another name. */
  async function readOthers() {
    const found: Folder[] = [];
    await box.list(rootId, ({ id, name }) => {
      if (id !== own.id && isBackupFolder(name)) found.push(others.find((known) => known.id === id) ?? folderOf(id));
    });
    [others, othersReadAt] = [found, performance.now()];
  }

  async function list(folder: Folder) {
    const files: Folder['files'] = new Map();
    await box.list(folder.id, (file) => files.set(keyOf(file), file));
    Object.assign(folder, { files, listedAt: performance.now(), hasGrown: false });
  }

  /** Other photos go first. Where none is left it waits, but not for ever: the other device may have been put away. */
  async function putOff({ content: { hash } }: Photo) {
    const since = putOffAt.get(hash) ?? performance.now();
    const left = since + PATIENCE - performance.now();
    if (left <= 0) return;
    if (putOffAt.has(hash)) await rest(left, signal);
    putOffAt.set(hash, since);
    throw new SentElsewhere();
  }

  /** A run may take days, in which somebody may have deleted or emptied it. To look at one file is a small request. */
  async function findKnown(folder: Folder, photo: Photo) {
    const file = fileIn(folder, photo);
    const isOutdated = isOlder(folder.listedAt ?? openedAt, GOOD_FOR.files);
    if (!file || !isOutdated || (await box.read(file.id))?.size === file.size) return file;
    for (const key of keysOf(photo)) folder.files.delete(key);
    return undefined;
  }

  async function findInList(folder: Folder, photo: Photo) {
    const isOnlyByName = folder === own && photo.isNew;
    if (!folder.listedAt && !isOnlyByName) await list(folder);
    return findKnown(folder, photo);
  }

  async function readNamesake(folder: Folder, name: string) {
    const id = await box.findByName(folder.id, name);
    const facts = id && (await box.read(id));
    if (!facts) return undefined;
    const file = { id, name, ...facts };
    folder.hasGrown ||= !folder.files.has(keyOf(file));
    folder.files.set(keyOf(file), file);
    return file;
  }

  /** Takes far less time than to read tens of thousands, and finds what another device has sent since they were read. */
  async function findByName(folder: Folder, photo: Photo) {
    const known = await findKnown(folder, photo);
    if (known) return known;
    // Since the phone's own folder was listed, only an upload of the person may have brought it there.
    if (folder === own && own.listedAt && !(await jobs.findSent(photo.content.hash))) return undefined;
    const namesake = await readNamesake(folder, photo.name);
    if (!namesake) return undefined;
    if (folder !== own) {
      if (areMany || Date.now() - photo.cTime < DAY) justSent.add(namesake.id);
      if (namesake.size === 0 && namesake.cTime === photo.cTime) await putOff(photo);
    }
    folder.namesakeOf = photo;
    return fileIn(folder, photo);
  }

  /** Tens of thousands may lie there. A box that fails to tell, as an old one does, gets the photo all the same. */
  async function readLatest(folder: Folder) {
    if (folder.latestReadAt && !isOlder(folder.latestReadAt, GOOD_FOR.names)) return;
    await box.list(folder.id, (file) => folder.files.set(keyOf(file), file), true).catch(() => {});
    folder.latestReadAt = performance.now();
  }

  /** Beside another of that name it has got one of its own. Only a list tells, so all folders are asked by name before. */
  async function findRenamed(folder: Folder, photo: Photo) {
    // Cameras begin their numbers anew, and hardly anything new comes into the phone's own folder from elsewhere.
    if (folder.namesakeOf !== photo || (photo.isNew && folder === own)) return undefined;
    const isListDue = !folder.listedAt || (folder.hasGrown && isOlder(folder.listedAt, GOOD_FOR.lists));
    // An edited photo that the phone's own folder holds in this very form has mostly been sent a moment ago.
    const isLikelyLatest = folder === own ? photo.isEdited : photo.isNew;
    if (isLikelyLatest) await readLatest(folder);
    else if (isListDue) await list(folder);
    const file = fileIn(folder, photo);
    if (file && photo.isNew) justSent.add(file.id);
    return file;
  }

  async function allFolders(goodFor = Number.POSITIVE_INFINITY) {
    if (!othersReadAt || isOlder(othersReadAt, goodFor)) await readOthers();
    return [own, ...others];
  }

  async function search(folders: readonly Folder[], look: typeof findByName, photo: Photo): Promise<Twin | undefined> {
    for (const folder of folders) {
      const file = await look(folder, photo).catch((failure) => {
        if (folder === own || !isDenied(failure)) throw failure;
        // It is somebody else's.
        others = others.filter((other) => other !== folder);
      });
      if (file) return { ...file, folderId: folder.id };
    }
    return undefined;
  }

  const searchLists = async (photo: Photo) => search(HAS_OTHERS ? await allFolders() : [own], findInList, photo);

  /** Only an iPhone and an iPad with one cloud get the same new photos. */
  const foldersByName = async () => (isIOS ? allFolders(GOOD_FOR.names) : [own]);
  const searchNames = async (photo: Photo) =>
    (await search(await foldersByName(), findByName, photo)) ?? search(await foldersByName(), findRenamed, photo);

  const folderBy = (folderId: string) => [own, ...others].find(({ id }) => id === folderId);

  /** What was sent. */
  function add({ file, content, remoteId, movingHalf }: Job) {
    if (content && remoteId) folderBy(file.folderId)?.files.set(bytesOf(content), { id: remoteId, size: content.size });
    if (movingHalf) add(movingHalf);
  }

  return {
    ownFolderId: own.id,
    findBytes: (content: Photo['content']) =>
      searchLists({ content, name: '', cTime: 0, isNew: false, isEdited: true }),
    /** Of many, most may be there already, also new ones: a move from an earlier phone may have dated them. */
    async find(photo: Photo) {
      if (areMany) return (await searchLists(photo)) ?? searchNames(photo);
      const named = await searchNames(photo);
      return named || photo.isNew || photo.isEdited ? named : searchLists(photo);
    },
    /** Of a live photo whose picture lies in this folder as `pictureId`, and was there already as `twin`. */
    async hasMovingHalf(half: Photo, folderId: string, pictureId?: string, twin?: Twin) {
      const folder = folderBy(folderId);
      const file = folder && ((await findByName(folder, half)) ?? (await findRenamed(folder, half)));
      // Somebody has deleted the picture since the folder was read, and this perhaps with it.
      if (file && twin && twin.id !== pictureId) return !!(await box.read(file.id));
      // The device that has sent the picture is about to send this.
      if (!file && twin && justSent.has(twin.id)) await putOff(half);
      return !!file;
    },
    putOff,
    add,
  };
}
