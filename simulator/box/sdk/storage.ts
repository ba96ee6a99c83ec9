import { json } from '../../http/reply';
import type { Ask } from './ask';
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
