// One person's uploads: how often each is tried, and what becomes of it.
import { UPLOAD_EVENT_TYPES as EVENT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { inOrderOfCalls } from '../inOrderOfCalls';
import { getConnectionInfo, onConnectionChange } from '../network-info';
import { photoLibrary } from '../photo-library';
import type { Backup } from './backup/backup';
import { type Job, jobsOf, storePrefixOf } from './jobs';
import { kept } from './kept';
import { deliverItem, removeUnfinishedItem } from './livePhotos';
import { createSchedule, type Turn } from './schedule';
import { openSource } from './sources';
import { discardStaged } from './staging';
import { type Attempt, TooLarge, Unreadable } from './steps';
import { system } from './system';
import {
  type Arrival,
  type Box,
  CutOff,
  OnlyInCloud,
  type PendingUpload,
  Refusal,
  SlowCloud,
  type UploadFile,
  type UploadProgress,
} from './types';

/** The pauses between the attempts of one job. */
const PAUSES = [2000, 5000, 15_000];
/** Without a network or a way to the box, the queue looks again this often. */
const WAITING = 5000;
/** A film that only waits asks more often than this whether photos are due. */
const IDLE = 15_000;
/** A job is remembered this long: a finished one may be handed over again, and a dropped one may still be cleared away. */
const REMEMBERED = 7 * 24 * 3_600_000;

type Outcome = Pick<UploadProgress, 'type' | 'remoteFileId' | 'messageCode'>;

/** The outcomes after which another attempt would not help. */
const isFinal = ({ type, messageCode }: Outcome) =>
  type === EVENT.ERROR_403 || type === EVENT.ERROR_404 || messageCode === 'ErrorFileLimit';

/** How a failure ends its job. Undefined for one that may pass by itself. */
function outcomeOf(failure: unknown): Outcome | undefined {
  if (failure instanceof TooLarge) return { type: EVENT.ERROR, messageCode: 'ErrorFileLimit' };
  if (failure instanceof Unreadable) return { type: EVENT.ERROR };
  if (failure instanceof OnlyInCloud) return { type: EVENT.ERROR_ICLOUD };
  const status = failure instanceof Refusal && failure.status;
  if (status === 403 || status === 404 || status === 507) return { type: `ERROR_${status}`, messageCode: status };
}

const isOutdated = ({ order: [time] }: Job) => Date.now() - time > REMEMBERED;

const isOffline = async () => (await getConnectionInfo()).type === 'none';

function pendingOf({ file, deviceId, ...job }: Job): PendingUpload {
  const { fileId, fileUri, folderId, fileGroupId, isCamera, isCirrovaExtension, isPost, sharedDeviceId } = file;
  const flags = { isCamera, isCirrovaExtension, isPost };
  const parts = [job, job.movingHalf].flatMap((part) => [part?.remoteId, part?.vanishedId]);
  const remoteIds = parts.filter((id) => id !== undefined);
  const known = { fileId, fileUploadId: fileId, uri: fileUri, folderId, fileGroupId, sharedDeviceId, ...flags };
  return { ...known, deviceId, remoteIds };
}

const arrivalOf = ({ file: { fileId, fileGroupId, isPost }, remoteId }: Job): Arrival => ({
  id: remoteId,
  fileId,
  fileGroupId,
  isPost,
});

/** What was picked at once. It stands in one piece until each of its files has a job. */
interface Chosen {
  readonly files: readonly UploadFile[];
  readonly ownDeviceId?: string;
}

interface Surroundings {
  reach(deviceId: string): Promise<Box | undefined>;
  report(progress: UploadProgress): void;
  placeInBackup: Backup['placeOf'];
}

export type Queue = ReturnType<typeof openQueue>;

/** Jobs of an earlier run rest until they are handed over again, or until the system grants time in the background. */
export function openQueue(userId: string, { reach, report, placeInBackup }: Surroundings) {
  const jobs = jobsOf(userId);
  const chosenKeys = `${storePrefixOf(userId)}chosen:`;
  const openedAt = Date.now();
  const schedule = createSchedule();
  /** By file, a way to stop its send. */
  const running = new Map<string, AbortController>();
  /** By box: one that has gone silent holds up no file for another. */
  const working = new Map<string, Promise<void>>();
  const sleepers = new Set<() => void>();
  /** By file, until when a film may be waiting, for the phone's cloud or for a busy box. It may go on after a cancel. */
  const idleUntil = new Map<string, number>();
  /** Open jobs rest, and only what was dropped is still cleared away. */
  let isClosed = false;

  // Calls take effect in their order, so that a cancel also meets the jobs that were still being stored.
  const inOrder = inOrderOfCalls();

  const isIdle = (fileId: string) => performance.now() < (idleUntil.get(fileId) ?? 0);

  const openJobs = async () => (await jobs.all()).filter(({ state }) => state === 'open');

  const rest = (ms: number) =>
    new Promise<void>((resolve) => {
      const end = () => {
        clearTimeout(timer);
        sleepers.delete(end);
        resolve();
      };
      const timer = setTimeout(end, ms);
      sleepers.add(end);
    });

  function wake() {
    for (const end of [...sleepers]) end();
  }

  /** Together, or a film would begin before the photos that were picked with it have a turn. */
  function takeUp(taken: readonly Job[]) {
    for (const job of taken) schedule.add(job);
    wake();
    for (const { deviceId } of taken) if (!working.has(deviceId)) working.set(deviceId, work(deviceId));
  }

  /** What an earlier run had begun comes last, or a long film would be cut off again before any other has its turn. */
  async function takeUpAll(fileIds: readonly string[]) {
    const wanted = new Set(fileIds);
    const known = (await jobs.all()).filter(({ file }) => wanted.has(file.fileId));
    /** 0 for what is still to begin. Of a film the time of its last try is known, of a photo only that there was one. */
    const begunAt = ({ state, content, triedAt }: Job) => {
      if (state !== 'open') return 0;
      return triedAt ?? (content ? 1 : 0);
    };
    takeUp(known.sort((one, other) => begunAt(one) - begunAt(other)));
  }

  const tell = ({ file: { fileId, folderId, fileGroupId } }: Job, outcome: Outcome) =>
    report({ fileId, folderId, fileGroupId, ...outcome });

  // One after the other, or a photo that is dropped twice would be saved twice.
  const discardCopy = inOrderOfCalls()(({ file, state }: Job) =>
    discardStaged(file.fileUri, { isToBeSaved: file.isCamera && state === 'dropped' }),
  );

  async function drop(fileId: string) {
    const job = await jobs.change(fileId, (now) => (now?.state === 'open' ? { ...now, state: 'dropped' } : now));
    if (job?.state !== 'dropped') return;
    running.get(fileId)?.abort();
    // The job's turn may be long in coming.
    discardCopy(job).catch(() => {});
    takeUp([job]);
  }

  async function fail(job: Job, outcome: Outcome) {
    if (isFinal(outcome)) await drop(job.file.fileId);
    tell(job, outcome);
  }

  /** The box is to have each film at some time, though the phone may fetch it from its cloud for longer than the app runs. */
  async function deliver(job: Job, way: Attempt) {
    const { file, deviceId } = job;
    if (!file.isVideo) return deliverItem(job, way);
    const tried = await jobs.change(file.fileId, (now) => now && { ...now, triedAt: Date.now() });
    function arePhotosDue() {
      idleUntil.set(file.fileId, performance.now() + IDLE);
      return schedule.arePhotosDue(deviceId);
    }
    return deliverItem(tried ?? job, { ...way, arePhotosDue });
  }

  /** Nothing without a network, or while the box is away. */
  async function wayOf({ deviceId, order, file }: Job, signal: AbortSignal): Promise<Attempt | undefined> {
    const box = (await isOffline()) ? undefined : await reach(deviceId);
    if (!box) return undefined;
    const way = { box, jobs, signal, isLeftOver: order[0] < openedAt };
    // Whoever has chosen a folder wants it there. On pvo they have done so for an album, too.
    if (!(file.fileGroupId || file.isAnywhere) || file.isShared || IS_PVO) return way;
    return { ...way, placeInBackup: (...photo) => placeInBackup(file, deviceId, box, ...photo) };
  }

  /** Yields whether the turn of a dropped job is over, which may have left an unfinished file on the box. */
  async function clearAway(job: Job, signal: AbortSignal) {
    let isForbidden = false;
    if ((job.asked && !job.isWhole) || job.movingHalf) {
      const way = await wayOf(job, signal);
      if (!way) return false;
      // What has arrived otherwise than it was read, such as a rotated photo, may by now count as backed up.
      await removeUnfinishedItem({ ...job, brokenHash: undefined }, way).catch((failure) => {
        const outcome = outcomeOf(failure);
        if (!outcome) throw failure;
        isForbidden = outcome.type === EVENT.ERROR_403;
      });
    }
    // Last, because the phone may first ask the person whether the app may write into the photo library.
    await discardCopy(job);
    // Whoever may only look at the place for now may be let in again, and the next starts try once more.
    if (!isForbidden || isOutdated(job)) await jobs.forget(job.file.fileId);
    return true;
  }

  async function finish(job: Job) {
    await discardCopy(job);
    tell(job, { type: EVENT.COMPLETE, remoteFileId: job.remoteId });
    return true;
  }

  /** Yields whether the job's turn is over. */
  async function attempt(job: Job, signal: AbortSignal) {
    if (job.state === 'dropped') return clearAway(job, signal);
    if (job.state === 'done') return finish(job);
    const way = await wayOf(job, signal);
    // No earlier: a phone that is held awake for a moment, again and again while a job waits, never falls asleep.
    return !!way && finish(await system.whileAwake(() => deliver(job, way)));
  }

  /** Puts the job off, or yields its outcome if it is not to be tried again. */
  async function putOffAfter(failure: unknown, turn: Turn): Promise<Outcome | undefined> {
    schedule.putLast(turn);
    const outcome = outcomeOf(failure);
    if (outcome) return outcome;
    if (failure instanceof CutOff || (await isOffline())) {
      if (turn.isVideo) schedule.putFilmsLast();
      return schedule.putOff(turn, WAITING, true);
    }
    const pause = PAUSES[turn.failures++];
    if (pause) return schedule.putOff(turn, pause);
    if (failure instanceof SlowCloud) return { type: EVENT.ERROR_ICLOUD };
    return { type: EVENT.ERROR, messageCode: failure instanceof Refusal ? failure.status : undefined };
  }

  async function takeTurn(turn: Turn) {
    const { fileId } = turn;
    const stop = new AbortController();
    let job: Job | undefined;
    running.set(fileId, stop);
    try {
      job = await jobs.get(fileId);
      if (!job || (isClosed && job.state === 'open') || (await attempt(job, stop.signal))) schedule.end(turn);
      else schedule.putOff(turn, WAITING, true);
    } catch (failure) {
      if (stop.signal.aborted) return;
      const outcome = await putOffAfter(failure, turn);
      // What cannot be cleared away now is tried again at the next start.
      if (outcome && schedule.end(turn) && job?.state === 'open') await fail(job, outcome);
    } finally {
      running.delete(fileId);
    }
  }

  /** One file at a time to each box. */
  async function work(deviceId: string) {
    while (schedule.hasAnyFor(deviceId)) {
      const { turn, wait } = schedule.next(deviceId);
      if (turn) await system.alone(() => takeTurn(turn)).catch(() => schedule.putOff(turn, WAITING));
      else if (isClosed) break;
      else await rest(wait);
    }
    working.delete(deviceId);
  }

  const stopListening = onConnectionChange(() => {
    schedule.endWaiting();
    wake();
  });

  /** Finishes what an earlier run was clearing away when it ended. */
  const tidy = inOrder(async () => {
    for (const key of await kept.keysBelow(chosenKeys)) await keepChosen(key);
    for (const job of await jobs.all()) {
      if (job.state === 'dropped') await drop(job.file.fileId);
      if (job.state !== 'done') continue;
      await discardCopy(job);
      if (isOutdated(job)) await jobs.forget(job.file.fileId);
    }
  });
  tidy()
    .then(jobs.tidySent)
    .catch(() => {});

  async function keep(files: readonly UploadFile[], ownDeviceId: string | undefined) {
    // Already now: the app may be left before the hand-over, and Android runs no timer then.
    system.wantBackgroundTime(true).catch(() => {});
    const time = Date.now();
    for (const [place, file] of files.entries()) {
      const deviceId = file.sharedDeviceId || ownDeviceId;
      await jobs.change(file.fileId, (known) => {
        if (known) return known.state === 'dropped' ? { ...known, state: 'open' } : known;
        if (!deviceId) throw new Error('No box is chosen for uploads');
        return { file, deviceId, state: 'open', order: [time, place] };
      });
    }
  }

  /** Hundreds of jobs take a phone seconds to store, and the app may be ended before the last. */
  async function keepChosen(key: string) {
    const chosen = await kept.get<Chosen>(key);
    try {
      if (chosen) await keep(chosen.files, chosen.ownDeviceId);
    } finally {
      await kept.remove(key);
    }
  }

  return {
    announce: inOrder(async (files: readonly UploadFile[], ownDeviceId: string | undefined) => {
      const key = chosenKeys + Date.now();
      await kept.set(key, { files, ownDeviceId });
      await keepChosen(key);
    }),
    add: inOrder(async (files: readonly UploadFile[], ownDeviceId: string | undefined) => {
      await keep(files, ownDeviceId);
      await takeUpAll(files.map(({ fileId }) => fileId));
    }),
    pending: inOrder(async () =>
      Object.fromEntries((await openJobs()).map((job) => [job.file.fileId, pendingOf(job)])),
    ),
    arrivals: inOrder(async (deviceId: string) =>
      (await jobs.all()).filter((job) => job.state === 'done' && job.deviceId === deviceId).map(arrivalOf),
    ),
    /** Without ids, all of them. */
    cancel: inOrder(async (fileIds?: readonly string[]) => {
      const ids = fileIds ?? (await openJobs()).map(({ file }) => file.fileId);
      // None of them may begin while the others are being dropped.
      for (const id of ids) schedule.remove(id);
      for (const id of ids) running.get(id)?.abort();
      for (const id of ids) await drop(id);
    }),
    /** A job that waits for its box, or a film for the phone's cloud, holds nothing else up. */
    isAtWork: () => (running.size > 0 ? ![...running.keys()].every(isIdle) : !!schedule.next().turn),
    /** Works on every open job, and yields when that is over whether any is left. */
    async workOff() {
      await inOrder(async () => {
        await takeUpAll((await openJobs()).map(({ file }) => file.fileId).filter((id) => !schedule.has(id)));
      })();
      await Promise.all(working.values());
      return (await openJobs()).length > 0;
    },
    async findByHash(hash: string) {
      const sent = await jobs.findSent(hash.toLowerCase());
      // A player has it from the box sooner than from the phone's cloud.
      const isAway = sent && (await photoLibrary.isOnlyInCloud?.(sent.uri));
      // Not by the item itself, for which an iPhone may make a copy that nobody would remove.
      const source = sent && !isAway && (await openSource(await photoLibrary.fileOf(sent.uri)));
      if (!source || source.size !== sent.size || source.modified !== sent.modified)
        throw new Error('The phone has no such file');
      return source.address;
    },
    /** Resolves once no box that can be reached holds an unfinished file of a job that was dropped before. */
    close: inOrder(async () => {
      isClosed = true;
      for (const stop of running.values()) stop.abort();
      stopListening();
      wake();
      await Promise.all(working.values());
    }),
  };
}
