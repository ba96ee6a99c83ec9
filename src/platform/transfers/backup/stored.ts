// What the backup keeps of one person: their choices, the items that have failed, and a ledger for each destination.

import type { PickerAsset } from '../../photo-library/types';
import { type Content, storePrefixOf } from '../jobs';
import { kept } from '../kept';
import { covers, type Entry, SHEETS, type Sheet, sheetOf } from './sheets';

export interface Destination {
  readonly deviceId: string;
  readonly rootId: string;
}

export interface Choices {
  readonly isOn: boolean;
  readonly destination?: Destination;
  /** The folders of an Android phone that are backed up besides those of the camera. */
  readonly folders: readonly string[];
  readonly usesCellular: boolean;
}

export const NO_CHOICES: Choices = { isOn: false, folders: [], usesCellular: false };

/** How many photos and videos a backup is to send in all. */
export interface Totals {
  readonly images: number;
  readonly videos: number;
}

/** How far the ledger has been looked through since the box has said that a folder has gone. */
interface Loss {
  readonly goneSince?: number;
  readonly nextSheet?: number;
}

export type Ledger = ReturnType<typeof ledgerAt>;

function ledgerAt(prefix: string) {
  const read = async (sheet: number) => (await kept.get<Sheet>(prefix + sheet)) ?? {};
  const readSheets = () => Promise.all(Array.from({ length: SHEETS }, (_, sheet) => read(sheet)));
  const totalsKey = `${prefix}totals`;
  const throughKey = `${prefix}through`;
  const triedKey = `${prefix}tried`;
  const foldersKey = `${prefix}folders`;
  const folders = async () => (await kept.get<Readonly<Record<string, Loss>>>(foldersKey)) ?? {};
  const triedFilms = async () => (await kept.get<Readonly<Record<string, number>>>(triedKey)) ?? {};
  return {
    /** Of a backup that has not come to its end yet, which may take weeks, and many starts of the app. */
    totals: () => kept.get<Totals>(totalsKey),
    keepTotals: (totals: Totals) => kept.set(totalsKey, totals),
    forgetTotals: () => kept.remove(totalsKey),
    /** When the last run began that has sent all that it could. Before the first of them, no photo is newer. */
    lastThrough: async () => (await kept.get<number>(throughKey)) ?? Number.POSITIVE_INFINITY,
    noteThrough: (begunAt: number) => kept.set(throughKey, begunAt),
    /** When the turn of each film was, by its id. The phone may fetch one from its cloud for longer than the app runs. */
    triedFilms,
    noteTried: async (id: string) => kept.set(triedKey, { ...(await triedFilms()), [id]: Date.now() }),
    forgetTried: () => kept.remove(triedKey),
    /** By id, those on the box in which the items lie, or have lain. */
    folders,
    async noteFolder(id: string, loss?: Loss) {
      const known = await folders();
      if (loss || !known[id]) await kept.set(foldersKey, { ...known, [id]: loss ?? {} });
    },
    forgetFolder: async (id: string) => kept.set(foldersKey, { ...(await folders()), [id]: undefined }),
    /** Of one sheet, in which new entries may come meanwhile. */
    async forget(sheet: number, findLost: (entries: Sheet) => Promise<readonly string[]>) {
      const lost = await findLost(await read(sheet));
      const rest = Object.entries(await read(sheet)).filter(([id]) => !lost.includes(id));
      if (lost.length > 0) await kept.set(prefix + sheet, Object.fromEntries(rest));
    },
    /** Yields a test for the items that are backed up as they are now. */
    async readAll() {
      const sheets = await readSheets();
      return (item: PickerAsset) => covers(sheets[sheetOf(item.id)]?.[item.id], item);
    },
    /** Of all that the box was seen to hold, also of what the phone has deleted since. */
    async hashes() {
      return new Set((await readSheets()).flatMap((sheet) => Object.values(sheet).map(([, , hash]) => hash)));
    },
    /** Read anew, because another tab of the browser may have sent the item meanwhile. */
    async lookUp(item: PickerAsset) {
      const entry = (await read(sheetOf(item.id)))[item.id];
      const size = entry?.[0] === item.modified ? entry[1] : 0;
      return { isBackedUp: covers(entry, item), earlierHash: entry?.[2], size, remoteId: entry?.[3] };
    },
    /** Where the box was seen to hold an item that has these bytes. */
    async remoteIdOf(id: string, hash: string) {
      const entry = (await read(sheetOf(id)))[id];
      return entry?.[2] === hash ? entry[3] : undefined;
    },
    async enter({ id, modified, size }: PickerAsset, content: Pick<Content, 'size' | 'hash'>, remoteId?: string) {
      const sheet = sheetOf(id);
      const entry: Entry = [modified, size ?? content.size, content.hash, remoteId];
      await kept.set(prefix + sheet, { ...(await read(sheet)), [id]: entry });
    },
  };
}

export type StoredBackup = ReturnType<typeof storedBackupOf>;

export function storedBackupOf(userId: string) {
  const prefix = `${storePrefixOf(userId)}backup:`;
  const ledgersOf = (deviceId: string) => `${prefix}ledger:${encodeURIComponent(deviceId)}:`;
  return {
    choices: async () => ({ ...NO_CHOICES, ...(await kept.get<Partial<Choices>>(`${prefix}choices`)) }),
    keepChoices: (choices: Choices) => kept.set(`${prefix}choices`, choices),
    failures: async () => (await kept.get<string[]>(`${prefix}failures`)) ?? [],
    keepFailures: (keys: readonly string[]) => kept.set(`${prefix}failures`, keys),
    /** The root must be named by its real id: a box that was erased has another, but still calls it "root". */
    ledger: ({ deviceId, rootId }: Destination) => ledgerAt(`${ledgersOf(deviceId)}${encodeURIComponent(rootId)}:`),
    async forgetLedgers(deviceId: string) {
      await Promise.all((await kept.keysBelow(ledgersOf(deviceId))).map(kept.remove));
    },
  };
}
