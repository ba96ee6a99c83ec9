// The way of an item into the backup's folder on the box.
import { isIOS } from '@/config/checks';
import { photoLibrary } from '../../photo-library';
import type { PickerAsset } from '../../photo-library/types';
import { whileSent } from '../copies';
import type { Job } from '../jobs';
import { deliverItem } from '../livePhotos';
import { type Attempt, hasArrived, readContent, wholeSeconds } from '../steps';
import { CutOff, Refusal } from '../types';
import { type Held, openHeld } from './held';
import type { Destination, Ledger } from './stored';

/** What was taken within this time, no earlier phone has sent, and this one only under its own name. */
const JUST_TAKEN = 3_600_000;
/**
 * So an iPhone names its file of what the cloud has brought. The device that took it may have sent it minutes ago. What
 * this app saves from a box to an Android phone begins with five random characters, and may be dated by the save.
 */
const NAME_OF_COPY = /^([\dA-F]{8}(-[\dA-F]{4}){3}-[\dA-F]{12}\.|[\dA-Za-z]{5}-)/;

/** An item that is edited gets another key, so that its new bytes never go into the file of its old ones. */
export const keyOf = ({ deviceId, rootId }: Destination, { id, modified, size }: PickerAsset) =>
  [deviceId, rootId, id, modified, size].join('|');

/** By what the box tells of its free space, it would refuse the item at its end. */
export class NoRoom extends Refusal {}

/** `lastThrough` is when the last run began that has sent all that it could. */
export function folderIn(destination: Destination, ledger: Ledger, areMany: boolean, lastThrough: number) {
  const { deviceId, rootId } = destination;
  let held: Held | undefined;
  /** Files that another device was just sending when it was their turn. */
  const left = new Set<string>();

  /** So that the others go first. After them it is sent from here, because that device may have been put away. */
  function leaveToOther(fileId: string) {
    if (left.has(fileId)) return;
    left.add(fileId);
    throw new CutOff();
  }

  /** Of an item whose bytes the box holds already, as `remoteId`, only what else belongs to it is sent. */
  async function send(
    file: Job['file'],
    facts: Required<Pick<Job, 'content'>> & Pick<Job, 'remoteId'>,
    folder: Held,
    attempt: Attempt,
    isRoomTold: boolean,
  ) {
    const known = await attempt.jobs.get(file.fileId);
    // An empty file whose making was never answered cannot be looked for in a folder that has vanished.
    const resumed = known?.remoteId || known?.file.folderId === file.folderId ? known : undefined;
    const job: Job = { ...facts, ...resumed, content: facts.content, file, deviceId, state: 'open', order: [0, 0] };
    await attempt.jobs.change(file.fileId, () => job);
    // A full box may take hours of sending before it refuses a film. The job lets others go first, which may fit.
    if (isRoomTold && !(await hasArrived(job, attempt.box))) {
      const room = await attempt.box.room().catch(() => undefined);
      if (room !== undefined && room < facts.content.size) throw new NoRoom(507);
    }
    const cTime = wholeSeconds(file.timeStamp ?? 0);
    return deliverItem(job, attempt, async (content, name) => {
      const isOwn = file.folderId === folder.id;
      const isThere = () => !!folder.find(content, { name, cTime }, file.folderId);
      if (isThere()) return true;
      const namesake = await folder.readOne(name, file.folderId);
      // Beside a film of that name, the half of a picture that was there already has got another.
      if (facts.remoteId && namesake && !isThere())
        await (isOwn ? folder.readOwnFolder() : folder.readOtherFolders(true));
      // An empty one is just being sent by the person's other device.
      if (namesake?.size === 0 && !isThere() && !isOwn) leaveToOther(file.fileId);
      return isThere();
    });
  }

  async function store(item: PickerAsset, attempt: Attempt, isRoomTold: boolean) {
    const { isBackedUp, earlierHash } = await ledger.lookUp(item);
    if (isBackedUp) return undefined;
    const fileId = keyOf(destination, item);
    const known = await attempt.jobs.get(fileId);
    const { source, content } = await readContent(item.uri, attempt.signal, known?.content);
    // A phone also counts it as a change when a photo is only marked as a favourite.
    if (content.hash === earlierHash) return void (await ledger.enter(item, content));

    const { uri: fileUri, timeStamp } = item;
    const { name } = source;
    held ??= await openHeld(attempt.box, rootId);
    const folder = held;
    // An edited photo may look just like the one that was stored before.
    const looks = earlierHash ? undefined : { name, cTime: wholeSeconds(timeStamp) };
    // Earlier versions have sent it under the name by which the phone keeps it.
    const formerName = item.fileName.replace(/\.[^.]*$/, '') + name.slice(name.lastIndexOf('.'));
    const findTwin = () => folder.find(content, looks) ?? folder.find(content, looks && { ...looks, name: formerName });
    const isNamedHere = !NAME_OF_COPY.test(item.fileName);
    const isNew = !!looks && isNamedHere && Math.abs(Date.now() - timeStamp) < JUST_TAKEN;
    await (areMany && !isNew ? folder.readOwnFolder() : folder.readOne(name));
    // Of many, most may have come with a move from an earlier phone, and be dated by that move.
    if (areMany && !findTwin()) await folder.readOtherFolders(false);
    // An iPhone and an iPad with one cloud may both be at work on the same photos.
    const namesakes = findTwin() || ((areMany || isNew) && !isIOS) ? [] : await folder.readNamesakes(name);
    if (namesakes.some(({ size, cTime }) => size === 0 && cTime === wholeSeconds(timeStamp))) leaveToOther(fileId);
    // What was taken since the last run, or edited, the person's other devices have sent under that name, if at all.
    const isKnown = looks ? isNamedHere && timeStamp > lastThrough : namesakes.length === 0;
    const isUnsent = isNew || (!areMany && isKnown);
    if (!(looks && isUnsent) && !findTwin()) await folder.readOwnFolder();
    if ((areMany || !isUnsent) && !findTwin()) await folder.readOtherFolders(namesakes.length > 0);
    const twin = findTwin();
    if (twin && (twin.isLivePhoto || !(await photoLibrary.livePhotos?.has(fileUri)))) {
      await ledger.enter(item, content);
      return twin.id;
    }

    // The moving half of a picture that is there already is called as that.
    const file = { fileId, fileUri, name: twin?.name ?? name, timeStamp };
    const sendInto = (folderId: string) =>
      send({ ...file, folderId }, { content, remoteId: twin?.id }, folder, attempt, isRoomTold);
    const job = await sendInto(twin?.folderId ?? folder.id).catch((failure) => {
      // The folder of the picture is somebody else's, who lets this person only look.
      if (!twin || twin.folderId === folder.id || !(failure instanceof Refusal && failure.status === 403))
        throw failure;
      return sendInto(folder.id);
    });
    const { remoteId = '', content: sent = content, movingHalf } = job;
    const { folderId } = job.file;
    folder.add(sent, remoteId, folderId);
    if (movingHalf?.content) folder.add(movingHalf.content, movingHalf.remoteId ?? '', folderId);
    await ledger.enter(item, sent);
    await attempt.jobs.forget(file.fileId);
    return remoteId;
  }

  return {
    /** It is looked up anew for the next item. */
    forget() {
      held = undefined;
    },
    /**
     * Ends once the item is in the ledger, and yields its id on the box where that is known. What the box tells of its free
     * space counts only where it has proved true.
     */
    store: (item: PickerAsset, attempt: Attempt, isRoomTold: boolean) =>
      whileSent(item.uri, () => store(item, attempt, isRoomTold)),
  };
}
