// What the engine stores: one entry for each job, so that a step writes only its own, and where the sent files lie.
import { inOrderOfCalls } from '../inOrderOfCalls';
import { kept } from './kept';
import type { NewFile, UploadFile } from './types';

/** The bytes of a file of the phone. */
export interface Content {
  readonly size: number;
  readonly modified: number;
  readonly hash: string;
}

export interface Job {
  readonly file: UploadFile;
  readonly deviceId: string;
  /** A job is open until its file has arrived or nobody wants it any more; then it is only cleared away. */
  readonly state: 'open' | 'done' | 'dropped';
  /** When it was handed over, and its place among those that came with it. */
  readonly order: readonly [time: number, place: number];
  /** Of a film: when it was last tried. */
  readonly triedAt?: number;
  /** The bytes that are being sent. */
  readonly content?: Content;
  /** Of a long film: when its last byte went out. */
  readonly sentAt?: number;
  /** Stored before the box is asked to make it. Without `remoteId` the answer may have been lost. */
  readonly asked?: NewFile;
  readonly remoteId?: string;
  /** The file that has vanished from the box, and is made anew. */
  readonly vanishedId?: string;
  /** The box has been seen to hold the file whole. */
  readonly isWhole?: boolean;
  /** The file lies where the backup puts it, which also sees to the moving half. */
  readonly isBackedUp?: boolean;
  /** Of a live photo: see `livePhotos.ts`. */
  readonly movingHalf?: Job;
  /** When the box had no room for it, and said so of itself too. */
  readonly refusedAt?: number;
  /** What the box was seen to hold when it had just taken the file, and the bytes had changed on the way. */
  readonly brokenHash?: string;
}

/** Where the phone has a file that was sent. */
interface Sent {
  readonly uri: string;
  readonly size: number;
  readonly modified: number;
  /** By box, if an upload has put it where nobody has chosen a folder. */
  readonly remoteIds?: Readonly<Record<string, string>>;
}

const STORE = 'transfers:';

export const storePrefixOf = (userId: string) => `${STORE}${encodeURIComponent(userId)}:`;

/** The person's own uploads and those of the backup are kept apart, so that a cancel never meets the backup. */
const KINDS = ['job', 'backup-job'] as const;

async function read(keys: readonly string[]) {
  const jobs = await Promise.all(keys.map(kept.get<Job>));
  return jobs.filter((job) => job !== undefined);
}

/** Also of those who have signed out. */
export async function everybodysJobs() {
  const keys = await kept.keysBelow(STORE);
  return read(keys.filter((key) => KINDS.some((kind) => key.split(':')[2] === kind)));
}

const inTurnOfSent = inOrderOfCalls();

/**
 * Each look at the store brings all its keys, so what was sent lies on sheets, by the first letters of its hash. Earlier
 * versions made an entry of its own for each file.
 */
function sentFilesOf(userId: string) {
  const prefix = `${storePrefixOf(userId)}sent:`;
  const sheetOf = (entry: string) => entry.slice(0, prefix.length + 2);
  const read = async (sheet: string) => (await kept.get<Readonly<Record<string, Sent>>>(sheet)) ?? {};

  const takeOver = inTurnOfSent(async (sheet: string, entries: readonly string[]) => {
    const sent = await Promise.all(entries.map(async (entry) => [entry.slice(prefix.length), await kept.get(entry)]));
    await kept.set(sheet, { ...Object.fromEntries(sent), ...(await read(sheet)) });
    for (const entry of entries) await kept.remove(entry);
  });

  return {
    noteSent: inTurnOfSent(async (hash: string, sent: Sent) => {
      const sheet = sheetOf(prefix + hash);
      const entries = await read(sheet);
      const before = entries[hash];
      // It still lies on the other boxes.
      const remoteIds = before?.uri === sent.uri ? { ...before.remoteIds, ...sent.remoteIds } : sent.remoteIds;
      await kept.set(sheet, { ...entries, [hash]: { ...sent, remoteIds } });
    }),
    findSent: async (hash: string) =>
      (await read(sheetOf(prefix + hash)))[hash] ?? (await kept.get<Sent>(prefix + hash)),
    async tidySent() {
      const entries = (await kept.keysBelow(prefix)).filter((key) => key !== sheetOf(key));
      for (const sheet of new Set(entries.map(sheetOf))) {
        await takeOver(
          sheet,
          entries.filter((entry) => entry.startsWith(sheet)),
        );
      }
    },
  };
}

export type Jobs = ReturnType<typeof jobsOf>;

/** Nothing is remembered beside the store, because another tab of the browser may change it at any time. */
export function jobsOf(userId: string, kind: (typeof KINDS)[number] = 'job') {
  const prefixOf = (ofKind: string) => `${storePrefixOf(userId)}${ofKind}:`;
  const prefix = prefixOf(kind);
  const get = (fileId: string) => kept.get<Job>(prefix + fileId);
  // Changes read before they write, so they must not overlap.
  const inTurn = inOrderOfCalls();

  async function below(prefixes: readonly string[]) {
    const jobs = await read(await kept.keysBelow(...prefixes));
    return jobs.sort(({ order: a }, { order: b }) => a[0] - b[0] || a[1] - b[1]);
  }

  return {
    get: inTurn(get),
    /** The earliest first. */
    all: inTurn(() => below([prefix])),
    ofEveryKind: inTurn(async () =>
      (await below(KINDS.map(prefixOf))).flatMap((job) => (job.movingHalf ? [job, job.movingHalf] : job)),
    ),
    /** Of every kind, what sends an item in this form. Only by the keys, as to read thousands of jobs takes a phone long. */
    ofItem: inTurn(async (itemId: string, { hash }: Pick<Content, 'hash'>) => {
      const keys = await kept.keysBelow(...KINDS.map(prefixOf));
      const jobs = await read(keys.filter((key) => key.includes(itemId)));
      return jobs.filter(({ state, content }) => state !== 'dropped' && content?.hash === hash);
    }),
    /** Stores what `next` makes of the job as it stands, and yields how it stands then. */
    change: inTurn(async (fileId: string, next: (job?: Job) => Job | undefined) => {
      const before = await get(fileId);
      const after = next(before);
      if (after && after !== before) await kept.set(prefix + fileId, after);
      return after;
    }),
    forget: inTurn(async (fileId: string) => {
      if ((await get(fileId))?.state !== 'open') await kept.remove(prefix + fileId);
    }),
    ...sentFilesOf(userId),
  };
}
