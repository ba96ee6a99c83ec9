// The way of an item into the backup's folder on the box.
import { isRecent } from '../../clock';
import { photoLibrary } from '../../photo-library';
import type { PickerAsset } from '../../photo-library/types';
import { whileSent } from '../copies';
import type { Content, Job, Jobs } from '../jobs';
import { deliverItem } from '../livePhotos';
import { type Attempt, hasArrived, LARGEST_FILE, readContent, TooLarge, wholeSeconds } from '../steps';
import { Refusal } from '../types';
import { type Held, isDenied, openHeld, type Photo } from './held';
import type { Destination, Ledger } from './stored';

/** What was taken within this time, no earlier phone has sent, and this one only under its own name. */
const JUST_TAKEN = 3_600_000;
/** What this app saves from a box to an Android phone begins with five random characters, and may be dated by the save. */
const NAME_OF_COPY = /^[\dA-Za-z]{5}-/;
/** Many cameras, screenshots and chats name the day, as in "IMG-20240501-WA0003.jpg". */
const DAY_IN_NAME = /(?:^|\D)(20\d\d)([-_.]?)(\d\d)\2(\d\d)(?!\d)/;
/** The clock in a name may be that of another zone. */
const ZONES = 2 * 86_400_000;

/** The move from an earlier phone may date today what was received or drawn there long ago. */
function isOlderByName({ fileName, timeStamp }: PickerAsset) {
  const [, year, , month, day] = DAY_IN_NAME.exec(fileName) ?? [];
  return Date.parse(`${year}-${month}-${day}`) < timeStamp - ZONES;
}

/** An item that is edited gets another key, so that its new bytes never go into the file of its old ones. */
export const keyOf = ({ deviceId, rootId }: Destination, { id, modified, size }: PickerAsset) =>
  [deviceId, rootId, id, modified, size].join('|');

/** By what the box tells of its free space, it would refuse the item at its end. */
export class NoRoom extends Refusal {}

/** A full box may take hours of sending before it refuses a film. The job lets others go first, which may fit. */
async function expectRoom(job: Job, size: number, { box }: Attempt) {
  if (await hasArrived(job, box)) return;
  const room = await box.room().catch(() => undefined);
  if (room !== undefined && room < size) throw new NoRoom(507);
}

/**
 * A photo that is rotated while it is sent counts as broken on the box, until one that looks so is found there. The job of
 * its earlier form must then not clear it away.
 */
export async function claim(remoteId: string, jobs: Jobs) {
  for (const job of await jobs.all()) {
    if (job.remoteId === remoteId) await jobs.change(job.file.fileId, (now) => now && { ...now, isWhole: true });
  }
}

/** Whether a job has made its file in this folder, and may fill it only later. */
export const hasMadeIn =
  (folderId: string | undefined) =>
  ({ asked, file, remoteId }: Job) =>
    !!remoteId && (asked ?? file).folderId === folderId;

/** `lastThrough` is when the last run began that has sent all that it could. */
export function folderIn(destination: Destination, ledger: Ledger, areMany: boolean, lastThrough: number) {
  const { deviceId, rootId } = destination;
  let opened: Held | undefined;
  let hashes: ReadonlySet<string> | undefined;

  /** What was deleted here, and saved back from the box, is dated by the save where it holds no date of its own. */
  async function hasBeenHere({ hash }: Content) {
    hashes ??= await ledger.hashes();
    return hashes.has(hash);
  }

  /** What an upload of the person has made of it in the phone's own folder, under whatever name, and may fill only later. */
  async function findUploaded(item: PickerAsset, photo: Photo, jobs: Jobs, held: Held) {
    const others = await jobs.ofItem(item.id, photo.content);
    const made = others.find(hasMadeIn(held.ownFolderId));
    // The phone's cloud has given the photo to both at once, and the upload is about to make a file.
    const isAboutTo = ({ file, state, remoteId }: Job) =>
      state === 'open' && !remoteId && file.fileId !== keyOf(destination, item);
    if (!made && others.some(isAboutTo)) await held.putOff(photo);
    return made?.remoteId;
  }

  async function photoOf(item: PickerAsset, name: string, content: Content, isEdited: boolean): Promise<Photo> {
    const { fileName, timeStamp } = item;
    const wasJustTaken = timeStamp > lastThrough || isRecent(timeStamp, JUST_TAKEN);
    const looksNew = wasJustTaken && !isEdited && !NAME_OF_COPY.test(fileName) && !isOlderByName(item);
    return {
      content,
      name,
      cTime: wholeSeconds(timeStamp),
      // Earlier versions have sent it under the name by which the phone keeps it.
      formerName: fileName.replace(/\.[^.]*$/, '') + name.slice(name.lastIndexOf('.')),
      isNew: looksNew && !(await hasBeenHere(content)),
      isEdited,
    };
  }

  async function store(item: PickerAsset, attempt: Attempt, isRoomTold: boolean) {
    const { jobs, signal } = attempt;
    const { isBackedUp, earlierHash, size, remoteId: earlierId } = await ledger.lookUp(item);
    if (isBackedUp) return undefined;
    if (size > LARGEST_FILE) throw new TooLarge(size);
    const fileId = keyOf(destination, item);
    const begun = await jobs.get(fileId);
    const { source, content } = await readContent(item.uri, signal, begun?.content, item).catch(async (failure) => {
      // An iPhone may have to fetch a film of hours from its cloud before it can tell its size.
      if (failure instanceof TooLarge) await ledger.enter(item, { size: failure.size, hash: '' });
      throw failure;
    });
    // A phone also counts it as a change when a photo is only marked as a favourite.
    if (content.hash === earlierHash) return void (await ledger.enter(item, content, earlierId));

    opened ??= await openHeld(attempt, rootId, areMany);
    const held = opened;
    const photo = await photoOf(item, source.name, content, !!earlierHash);
    const twin = await held.find(photo);
    await ledger.noteFolder(twin?.folderId ?? held.ownFolderId);
    // What an earlier attempt has sent is still its job's, which would clear it away as unfinished.
    if (twin && twin.id !== begun?.remoteId) {
      await claim(twin.id, jobs);
      const lacksMovingHalf = !twin.isLivePhoto && (await photoLibrary.livePhotos?.has(item.uri));
      if (!lacksMovingHalf) {
        await ledger.enter(item, content, twin.id);
        return twin.id;
      }
    }

    const remoteId = twin?.id ?? (await findUploaded(item, photo, jobs, held));

    /** Of a live photo whose picture is there already only the moving half, which is called as that. */
    async function sendInto(folderId: string) {
      const known = await jobs.get(fileId);
      // An empty file whose making was never answered cannot be looked for in a folder that has vanished.
      const resumed = known?.remoteId || known?.file.folderId === folderId ? known : undefined;
      const { uri: fileUri, timeStamp, isVideo } = item;
      const file = { fileId, fileUri, name: twin?.name ?? photo.name, timeStamp, isVideo, folderId };
      const job: Job = { remoteId, ...resumed, content, file, deviceId, state: 'open', order: [0, 0] };
      await jobs.change(fileId, () => job);
      if (isRoomTold) await expectRoom(job, content.size, attempt);
      return deliverItem(job, attempt, (half, name, pictureId) => {
        // Beside a film of that name, the half of a picture that was there already has got another.
        const facts = { content: half, name, cTime: photo.cTime, isNew: !twin, isEdited: false };
        return held.hasMovingHalf(facts, folderId, pictureId, twin);
      });
    }
    const job = await sendInto(twin?.folderId ?? held.ownFolderId).catch((failure) => {
      // The folder of the picture is somebody else's, who lets this person only look.
      if (isDenied(failure) && twin && twin.folderId !== held.ownFolderId) return sendInto(held.ownFolderId);
      throw failure;
    });
    held.add(job);
    await ledger.enter(item, job.content ?? content, job.remoteId);
    await jobs.forget(fileId);
    return job.remoteId;
  }

  return {
    /** It is looked up anew for the next item. */
    forget() {
      opened = undefined;
    },
    /**
     * Ends once the item is in the ledger, and yields its id on the box where that is known. What the box tells of its free
     * space counts only where it has proved true.
     */
    store: (item: PickerAsset, attempt: Attempt, isRoomTold: boolean) =>
      whileSent(item.uri, () => store(item, attempt, isRoomTold)),
  };
}
