import { json } from '../../http/reply';
import type { Item } from '../../library/items';
import type { Copy } from '../../library/library';
import { type Ask, badParameter, created, done, found, itemOf } from './ask';
import { fieldsOf, pick, timeText } from './records';

export function listFileSystems(ask: Ask) {
  const { fileSystems, rights } = ask.library;
  const seen = fileSystems.filter(({ root }) => rights.may(ask.caller, 'read', root));
  const records = seen.map(({ name, root, volID, isScanning }) => ({
    id: root.name,
    name,
    path: `/shares/${name}`,
    rootID: root.id,
    volID,
    cTime: timeText(root.takenAt),
    stats: { firstScanStatus: isScanning ? 'in progress' : 'complete' },
  }));
  // A box without shares sends no list at all.
  return json(records.length ? { filesystems: records.map((record) => pick(record, fieldsOf(ask))) } : {});
}

export function listVolumes({ library }: Ask) {
  const ids = new Set(['volume-1', ...library.fileSystems.map(({ volID }) => volID)]);
  return json({ volumes: [...ids].map((volID) => ({ volID, connected: true })) });
}

/** What is to be copied, and where to: without a destination, into the caller's root. */
export function copyOrder(ask: Ask) {
  const further = ask.sent.additionalSourceIDs ?? [];
  if (!Array.isArray(further)) throw badParameter('additionalSourceIDs');
  const sources = [...new Set([ask.params.id, ...further].map((id) => itemOf(ask, id)))];
  return { sources, destination: itemOf(ask, ask.sent.destinationParentID ?? 'root') };
}

/** A copy takes no time: it is done when its start is answered. */
export function startCopy(ask: Ask) {
  const { library, caller } = ask;
  const { sources, destination } = copyOrder(ask);
  const isWithinSource = library.tree.lineOf(destination).some((folder) => sources.includes(folder));
  if (destination.body || isWithinSource) throw badParameter('destinationParentID');
  const files = sources.flatMap((source) => library.copy(source, destination, caller.id)).filter(({ body }) => body);
  const id = library.newId('copy');
  library.copies.unshift({ id, ownerId: caller.id, destination, files });
  return created(`/sdk/v1/fileCopies/${id}`);
}

const bytesOf = (files: readonly Item[]) => files.reduce((sum, { body }) => sum + (body?.size ?? 0), 0);

const copyRecord = ({ id, destination, files }: Copy) => ({
  id,
  status: 'done',
  copiedCount: files.length,
  totalBytes: bytesOf(files),
  storageType: 'usb',
  destid: destination.id,
});

const ownCopies = ({ library, caller }: Ask) => library.copies.filter(({ ownerId }) => ownerId === caller.id);
const copyOf = (ask: Ask) =>
  found(
    ownCopies(ask).find(({ id }) => id === ask.params.copy),
    'copy',
  );

export const listCopies = (ask: Ask) => json({ fileCopies: ownCopies(ask).map(copyRecord), runningCount: 0 });
export const readCopy = (ask: Ask) => json(copyRecord(copyOf(ask)));

export function cancelCopy(ask: Ask) {
  ask.library.copies.splice(ask.library.copies.indexOf(copyOf(ask)), 1);
  return done;
}
