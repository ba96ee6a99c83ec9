// The calls for copies from and to a drive. Assumed: without a destination files go to the caller's root, an id that is
// named twice is copied once, and a start is refused with 409 while a job runs. The list holds the caller's own job
// until its end has been read, and counts everybody's.
import { pushTo } from '../../cloud/pushes';
import { json } from '../../http/reply';
import { Copy, type CopyEnd } from '../../library/copying';
import type { Library } from '../../library/library';
import type { World } from '../../world/world';
import type { Box } from '../box';
import { type Ask, badParameter, created, done, found, itemOf, refusal } from './ask';

/** Sends one of the USB events to some people's phones. */
export function tellOfDrive(world: World, box: Box, eventType: string, userIds: readonly string[]) {
  const additionalData = { eventType, deviceId: box.id, deviceName: box.name };
  for (const person of world.people.all)
    if (userIds.includes(person.id)) pushTo(world, person, 'USB drive', additionalData);
}

const EVENTS: Record<CopyEnd, readonly [fromDrive: string, toDrive: string] | undefined> = {
  done: ['USB_COPY_FINISHED', 'USB_EXPORT_FINISHED'],
  error: ['USB_COPY_ERROR', 'USB_EXPORT_ERROR'],
  insufficientStorage: ['USB_NOT_ENOUGH_STORAGE', 'USB_NOT_ENOUGH_STORAGE'],
  aborted: undefined,
};

/** A person's new job takes the place of their last. */
export function addCopy(library: Library, order: Omit<Copy['order'], 'id'>): Copy {
  const copy = new Copy(library, { ...order, id: library.newId('copy') });
  library.copies = [copy, ...library.copies.filter((other) => other.order.ownerId !== order.ownerId)];
  return copy;
}

export function copyOrder(ask: Ask) {
  const further = ask.sent.additionalSourceIDs ?? [];
  if (!Array.isArray(further)) throw badParameter('additionalSourceIDs');
  const sources = [...new Set([ask.params.id, ...further].map((id) => itemOf(ask, id)))];
  return { sources, destination: itemOf(ask, ask.sent.destinationParentID ?? 'root') };
}

export function startCopy(ask: Ask) {
  const { world, library, caller } = ask;
  const { sources, destination } = copyOrder(ask);
  const isWithinSource = library.tree.lineOf(destination).some((folder) => sources.includes(folder));
  if (destination.body || isWithinSource) throw badParameter('destinationParentID');
  if (library.copies.some(({ isRunning }) => isRunning)) throw refusal(409, 'conflict', 'Another copy is running');

  const isToDrive = library.tree.top(destination) === library.drive;
  const onEnd = (end: CopyEnd) => {
    const eventType = EVENTS[end]?.[isToDrive ? 1 : 0];
    if (eventType) tellOfDrive(world, ask.box, eventType, [caller.id]);
  };
  const copy = addCopy(library, { ownerId: caller.id, sources, destination, storageType: 'usb', onEnd });
  return created(`/sdk/v1/fileCopies/${copy.order.id}`);
}

const ownCopies = ({ library, caller }: Ask) => library.copies.filter(({ order }) => order.ownerId === caller.id);
const copyOf = (ask: Ask) =>
  found(
    ownCopies(ask).find(({ order }) => order.id === ask.params.copy),
    'copy',
  );

export function listCopies(ask: Ask) {
  const { library } = ask;
  const own = ownCopies(ask);
  if (!library.areCopiesKept) library.copies = library.copies.filter((copy) => copy.isRunning || !own.includes(copy));
  const runningCount = library.copies.filter(({ isRunning }) => isRunning).length;
  return json({ fileCopies: own.map(({ record }) => record), runningCount });
}

export const readCopy = (ask: Ask) => json(copyOf(ask).record);

export function cancelCopy(ask: Ask) {
  copyOf(ask).cancel();
  return done;
}
