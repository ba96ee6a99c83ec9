// What the engine stores: one entry for each job, so that a step writes only its own.
import { keyValue } from '../key-value';
import type { NewFile, UploadFile } from './types';

export interface Job {
  readonly file: UploadFile;
  readonly deviceId: string;
  /** A job is open until its file has arrived or nobody wants it any more; then it is only cleared away. */
  readonly state: 'open' | 'done' | 'dropped';
  /** When it was handed over, and its place among those that came with it. */
  readonly order: readonly [time: number, place: number];
  /** The bytes that are being sent. */
  readonly content?: { readonly size: number; readonly modified: number; readonly hash: string };
  /** Stored before the box is asked to make it. Without `remoteId` the answer may have been lost. */
  readonly asked?: NewFile;
  readonly remoteId?: string;
  /** The box has been seen to hold the file whole. */
  readonly isWhole?: boolean;
  /** Should it be dropped, its staged copy goes to the photo library. */
  readonly isToBeSaved?: boolean;
}

/** Where the phone has a file that was sent. */
interface Sent {
  readonly uri: string;
  readonly size: number;
  readonly modified: number;
}

async function read<Value>(key: string): Promise<Value | undefined> {
  const text = await keyValue.get(key);
  return text === null ? undefined : JSON.parse(text);
}

export type Jobs = ReturnType<typeof jobsOf>;

/** Nothing is remembered beside the store, because another tab of the browser may change it at any time. */
export function jobsOf(userId: string) {
  const prefix = `transfers:${encodeURIComponent(userId)}:job:`;
  const sentKey = (hash: string) => `transfers:${encodeURIComponent(userId)}:sent:${hash}`;
  const get = (fileId: string) => read<Job>(prefix + fileId);

  let last: Promise<unknown> = Promise.resolve();
  /** Changes read before they write, so they must not overlap. */
  function inTurn<Result>(step: () => Promise<Result>) {
    const turn = last.then(step);
    last = turn.catch(() => {});
    return turn;
  }

  return {
    get: (fileId: string) => inTurn(() => get(fileId)),
    /** The earliest first. */
    all: () =>
      inTurn(async () => {
        const keys = (await keyValue.keys()).filter((key) => key.startsWith(prefix));
        const jobs = (await Promise.all(keys.map(read<Job>))).filter((job) => job !== undefined);
        return jobs.sort(({ order: a }, { order: b }) => a[0] - b[0] || a[1] - b[1]);
      }),
    /** Stores what `next` makes of the job as it stands, and yields how it stands then. */
    change: (fileId: string, next: (job?: Job) => Job | undefined) =>
      inTurn(async () => {
        const before = await get(fileId);
        const after = next(before);
        if (after && after !== before) await keyValue.set(prefix + fileId, JSON.stringify(after));
        return after;
      }),
    forget: (fileId: string) =>
      inTurn(async () => {
        if ((await get(fileId))?.state !== 'open') await keyValue.remove(prefix + fileId);
      }),
    noteSent: (hash: string, sent: Sent) => keyValue.set(sentKey(hash), JSON.stringify(sent)),
    findSent: (hash: string) => read<Sent>(sentKey(hash)),
  };
}
