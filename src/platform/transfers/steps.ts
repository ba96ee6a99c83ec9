// The way of one file to a box. The job is stored before each step, and every attempt begins by looking at what the
// box has, so the app may be killed anywhere in between.
import { isRecent } from '../clock';
import { unlessAborted } from '../unlessAborted';
import type { Content, Job, Jobs } from './jobs';
import { openSource } from './sources';
import { stagedCopy } from './staging';
import {
  type Box,
  type ContentRequest,
  CutOff,
  type NewFile,
  OnlyInCloud,
  Refusal,
  type RemoteFile,
  SlowCloud,
  type Source,
} from './types';

export const LARGEST_FILE = 5 * 1024 ** 3;
/**
 * A send may take any time, as long as it moves. Android gives up a silent line after a minute, and then takes another. If the
 * app were the first to stop, all further sends would go over the same line.
 */
const LONGEST_STANDSTILL = 70_000;
/** A timer that is later than this, in ms, has slept with the app. If it has not, a silent send gets another minute. */
const LATE = 1000;
/** In bytes per ms: how fast a slow box checks what has come, and moves it to its place. */
const SLOW_BOX = 10_000;
/** Between two looks whether it has done so. */
const BETWEEN_LOOKS = 3000;
/** How long all others wait for a photo that the phone fetches from its cloud, which may never come. A film may take hours. */
const LONGEST_FETCH = 120_000;
/** How long photos wait for such a film, and all others for a photo that has kept them waiting before. */
const SHORT_FETCH = 10_000;

const CLEAR_REFUSALS = [403, 404, 507];
/** So a relay answers for a box that may still be busy. */
const NO_ANSWERS = [502, 503, 504];

/** Another app may say of a photo only that it is a file. Its extension then says more. */
const VAGUE = /^$|\*|octet-stream/;

export class TooLarge extends Error {
  constructor(readonly size: number) {
    super();
  }
}
export class Unreadable extends Error {}

interface Kind {
  readonly isVideo?: boolean;
  readonly arePhotosDue?: () => boolean;
}

/** Where the backup puts a photo, and its file if it has done so, or one that it has yet to fill. */
export interface Place {
  /** Unknown of a file that may have been moved. */
  readonly folderId?: string;
  readonly fileId?: string;
  readonly emptyId?: string;
}

export interface Attempt {
  readonly box: Box;
  readonly jobs: Jobs;
  readonly signal: AbortSignal;
  readonly avoidsCellular?: boolean;
  /** An earlier run of the app has left the job. A phone that was set up from a copy has those of the other. */
  readonly isLeftOver?: boolean;
  /** Whether photos could go in the meantime. */
  readonly arePhotosDue?: () => boolean;
  /** For a photo that needs no place of its own on the box. */
  readonly placeInBackup?: (name: string, content: Content) => Promise<Place | undefined>;
}

/** What a file of the phone fails with that cannot be read. */
export const unreadable = (failure: unknown) => {
  throw failure instanceof OnlyInCloud ? failure : new Unreadable();
};

export const wholeSeconds = (time: number) => Math.floor(time / 1000) * 1000;

export const rest = (ms: number, signal: AbortSignal) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(wake, signal.aborted ? 0 : ms);
    function wake() {
      clearTimeout(timer);
      signal.removeEventListener('abort', wake);
      resolve();
    }
    signal.addEventListener('abort', wake);
  });

/** The phone goes on fetching what has to let others go first. While the app sleeps, nobody waits. */
export async function fetched<Result>(
  work: Promise<Result>,
  longest = LONGEST_FETCH,
  arePhotosDue = () => false,
): Promise<Result> {
  let waited = 0;
  let timer: ReturnType<typeof setInterval> | undefined;
  const yielding = new Promise<never>((_, reject) => {
    timer = setInterval(() => {
      waited += SHORT_FETCH;
      if (arePhotosDue()) reject(new CutOff());
      if (waited >= longest) reject(new SlowCloud());
    }, SHORT_FETCH);
  });
  try {
    return await Promise.race([work.catch(unreadable), yielding]);
  } finally {
    clearInterval(timer);
  }
}

/** Photos for which others have waited long enough. */
const slow = new Set<string>();

async function open(uri: string, { isVideo, arePhotosDue }: Kind) {
  const longest = slow.has(uri) ? SHORT_FETCH : LONGEST_FETCH;
  try {
    const source = await fetched(openSource(uri), isVideo ? Number.POSITIVE_INFINITY : longest, arePhotosDue);
    slow.delete(uri);
    return source;
  } catch (failure) {
    if (failure instanceof SlowCloud) slow.add(uri);
    throw failure;
  }
}

/** Opens a file of the phone. It is read through only if it differs from what was known of it. */
async function read(uri: string, signal: AbortSignal, known?: Job['content'], kind: Kind = {}) {
  const source = await open(uri, kind);
  const { size, modified } = source;
  if (size > LARGEST_FILE) throw new TooLarge(size);
  if (known?.size === size && known.modified === modified) return { source, content: known };
  return { source, content: { size, modified, hash: await source.hash(signal).catch(unreadable) } };
}

/** A phone may take an hour to fetch a film from its cloud. Whoever stops it does not wait for that. */
export function readContent(...how: Parameters<typeof read>) {
  const [, signal] = how;
  return unlessAborted(signal, read(...how), () => new Error('The upload was stopped'));
}

const isWhole = ({ size, hash }: RemoteFile, { content }: Pick<Job, 'content'>) =>
  !!content && size === content.size && (hash ?? content.hash) === content.hash;

/** As after a send that has outlived the app. */
export async function hasArrived(job: Pick<Job, 'remoteId' | 'content'>, box: Box) {
  const remote = job.remoteId && (await box.read(job.remoteId));
  return !!remote && isWhole(remote, job);
}

/**
 * Other bytes than the job's are somebody else's, who has filled or edited the file, and are neither written over nor
 * removed. The job's own are those that were seen to arrive broken.
 */
const isOwn = ({ size, hash }: RemoteFile, job: Job) =>
  !job.isWhole && (size === 0 || (!!hash && hash === job.brokenHash));

/** A photo that was picked twice has two files, one for each job. */
async function untaken(ids: readonly string[], { deviceId }: Job, { jobs }: Attempt) {
  if (ids.length === 0) return undefined;
  const taken = (await jobs.ofEveryKind())
    .filter((other) => other.deviceId === deviceId)
    .map(({ remoteId }) => remoteId);
  return ids.find((id) => !taken.includes(id));
}

/** The empty file whose making was never answered. */
const findLost = async (job: Job, attempt: Attempt) =>
  untaken(job.asked ? await attempt.box.findEmpty(job.asked) : [], job, attempt);

/**
 * The file as the other phone has sent it. Where the box tells no hash, only its time tells it from another photo of that
 * name and size. A box that fails to tell gets it once more.
 */
async function findSent(job: Job, { folderId, name, cTime }: NewFile, attempt: Attempt) {
  if (!attempt.isLeftOver) return undefined;
  const { box } = attempt;
  const id = await box.findByName(folderId, name).catch(() => undefined);
  const remote = id && (await box.read(id));
  return remote && remote.cTime === cTime && isWhole(remote, job) ? untaken([id], job, attempt) : undefined;
}

const hasNotAnswered = (failure: unknown) => !(failure instanceof Refusal) || NO_ANSWERS.includes(failure.status);

/** A box that refuses to tell gets the photo outside the backup, and perhaps once more. */
const placeInBackup = async ({ content }: Job, name: string, attempt: Attempt) =>
  content &&
  attempt.placeInBackup?.(name, content).catch((failure) => {
    if (hasNotAnswered(failure)) throw failure;
  });

async function transmit(source: Source, request: ContentRequest, signal: AbortSignal, onLongSent: () => void) {
  const line = new AbortController();
  const cut = () => line.abort();
  let timer: ReturnType<typeof setTimeout> | undefined;
  function expectProgress() {
    const since = Date.now();
    // A phone that has put the app to sleep has gone on sending, and will tell of it only now.
    const hasSlept = () => Date.now() - since > LONGEST_STANDSTILL + LATE;
    clearTimeout(timer);
    timer = setTimeout(() => (hasSlept() ? expectProgress() : cut()), LONGEST_STANDSTILL);
  }
  expectProgress();
  if (signal.aborted) cut();
  signal.addEventListener('abort', cut);
  try {
    return await source.send(request, line.signal, ({ bytesSent }) => {
      expectProgress();
      // With any other file the box is done before the phone gives it up.
      if (bytesSent === source.size && bytesSent / SLOW_BOX > LONGEST_STANDSTILL) onLongSent();
    });
  } finally {
    clearTimeout(timer);
    signal.removeEventListener('abort', cut);
  }
}

/**
 * One attempt. It yields the job once the box holds the file whole, in its album or post if there is one, and `complete`
 * has added what belongs to it.
 */
export async function deliver(
  stored: Job,
  attempt: Attempt,
  complete?: (delivered: Job) => Promise<void>,
): Promise<Job> {
  const { box, jobs, signal, avoidsCellular } = attempt;
  const { file } = stored;
  let job = stored;

  /** Also a job that was dropped meanwhile takes the changes, because its file is to be found and removed. */
  async function note(changes: Partial<Job>) {
    const noted = await jobs.change(file.fileId, (now) => now && { ...now, ...changes });
    if (!noted || noted.state === 'dropped' || signal.aborted) throw new Error('The upload was stopped');
    job = noted;
  }

  async function make(asked: NewFile) {
    try {
      return await box.create(asked);
    } catch (failure) {
      const status = failure instanceof Refusal && failure.status;
      // Nothing was made, so an empty file of that name would be somebody else's.
      if (status && CLEAR_REFUSALS.includes(status)) await note({ asked: undefined });
      // The next attempt has the backup make it anew.
      if (status === 404 && asked.folderId !== file.folderId) throw new Error('The folder of the backup has gone');
      throw failure;
    }
  }

  /** Finds the file on the box, or makes an empty one. */
  async function create(source: Source, name: string) {
    const cTime = wholeSeconds(file.timeStamp || source.takenAt || source.modified || Date.now());
    const mimeType =
      (VAGUE.test(file.mimeType ?? '') && source.mimeType) || file.mimeType || 'application/octet-stream';
    const place = await placeInBackup(job, name, attempt);
    const asked = job.asked ?? { folderId: place?.folderId ?? file.folderId, name, mimeType, cTime };
    const empty = (await findLost(job, attempt)) ?? place?.emptyId;
    const sent = empty ? undefined : (place?.fileId ?? (await findSent(job, asked, attempt)));
    await note({ asked, isWhole: !!sent, isBackedUp: !!place });
    const remoteId = empty ?? sent ?? (await make(asked));
    await note({ remoteId });
    return remoteId;
  }

  /** A full box is left without the empty file for which it had no room. */
  async function takeBack() {
    const isGone = await removeUnfinished(job, attempt).then(
      () => true,
      () => false,
    );
    if (isGone) await note({ asked: undefined, remoteId: undefined });
  }

  /** Yields whether the box has taken the bytes. If its file has gone, the next attempt finds out whether the folder has, too. */
  async function fill(id: string, source: Source) {
    const mimeType = job.asked?.mimeType ?? '';
    const noteSent = () => void note({ sentAt: Date.now() }).catch(() => {});
    try {
      await box.send(id, mimeType, (request) => transmit(source, { ...request, avoidsCellular }, signal, noteSent));
      return true;
    } catch (failure) {
      const status = failure instanceof Refusal && failure.status;
      if (!hasNotAnswered(failure)) await note({ sentAt: undefined });
      if (status === 507) await takeBack();
      if (status !== 404) throw failure;
      return false;
    }
  }

  async function send() {
    const staged = stagedCopy(file.fileUri);
    const path = staged?.path ?? file.fileUri;
    const kind = { isVideo: file.isVideo, arePhotosDue: attempt.arePhotosDue };
    const { source, content } = await readContent(path, signal, job.content, kind);
    if (content !== job.content) await note({ content });

    const id = job.remoteId ?? (await create(source, file.name || staged?.name || source.name));
    if (job.isWhole) return;
    const isTaken = await fill(id, source);
    const arrived = await box.read(id);
    if (arrived && isWhole(arrived, job)) return;
    if (isTaken && arrived) {
      // The file may have changed on the phone since it was read: it was rotated, or now shows the app where it was taken.
      const { content: now } = await readContent(path, signal);
      if (isWhole(arrived, { ...job, content: now })) return note({ content: now });
      // A body that was changed on the way has kept its length, and an edit made in this very moment has not.
      if (arrived.size === content.size) await note({ brokenHash: arrived.hash });
    }
    throw new Error('The box does not hold what was sent');
  }

  /**
   * Whoever removes an album or a post keeps its pictures, and so also those that are still to come. What was meant for
   * another person's would lie where nobody looks for it.
   */
  async function join(groupId: string, id: string) {
    await box.join(groupId, id).catch(async (failure) => {
      const isGone = failure instanceof Refusal && failure.status === 404;
      if (!isGone || file.isShared) throw failure;
      await note({ file: { ...file, fileGroupId: undefined } });
    });
  }

  /**
   * After the last byte of a long film a box may need minutes. Meanwhile it is not sent again, and photos go first. A box that
   * is so busy may also fail to tell.
   */
  async function look() {
    const find = async () => (job.remoteId ? box.read(job.remoteId) : undefined);
    const isSettled = (found?: RemoteFile) => !found || isWhole(found, job);
    while (isRecent(job.sentAt ?? 0, (job.content?.size ?? 0) / SLOW_BOX)) {
      if (await find().then(isSettled, () => false)) break;
      if (signal.aborted || attempt.arePhotosDue?.()) throw new CutOff();
      await rest(BETWEEN_LOOKS, signal);
    }
    return find();
  }

  const remote = await look();
  if (!remote || !isWhole(remote, job)) {
    // The one before has vanished, or holds somebody else's bytes by now.
    const needsNewFile = job.remoteId && !(remote && isOwn(remote, job));
    const vanishedId = remote ? undefined : job.remoteId;
    if (needsNewFile) await note({ asked: undefined, remoteId: undefined, vanishedId, isWhole: false });
    await send();
  }
  if (file.fileGroupId && job.remoteId) {
    await note({ isWhole: true });
    await join(file.fileGroupId, job.remoteId);
  }
  // Before it is noted as sent: what joins from there later gets no moving half of its own.
  await complete?.(job);
  if (job.content && !stagedCopy(file.fileUri)) {
    const { hash, ...facts } = job.content;
    // What lies in a folder that somebody has chosen, as on a drive, may go with that.
    const remoteIds = attempt.placeInBackup && job.remoteId ? { [job.deviceId]: job.remoteId } : undefined;
    await jobs.noteSent(hash, { uri: file.fileUri, ...facts, remoteIds });
  }
  await note({ state: 'done', isWhole: true });
  return job;
}

/** Removes what a dropped job has left on the box. A file that has arrived whole after all stays. */
export async function removeUnfinished(job: Job, attempt: Attempt) {
  const id = job.remoteId ?? (await findLost(job, attempt));
  // An upload and the backup may be at work on the same file.
  const isOthers = (await attempt.jobs.ofEveryKind()).filter(({ remoteId }) => remoteId && remoteId === id).length > 1;
  const remote = id && !isOthers && (await attempt.box.read(id));
  if (remote && !isWhole(remote, job) && isOwn(remote, job)) await attempt.box.remove(id);
}
