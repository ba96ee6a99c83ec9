// One person's camera backup: what they have chosen, when a run begins or is stopped, and what its end means.
import { isIOS } from '@/config/checks';
import { IS_PVO } from '@/config/flags';
import { onAppStateChange } from '../../app-state';
import { wait } from '../../clock';
import { inOrderOfCalls } from '../../inOrderOfCalls';
import { getConnectionInfo, onConnectionChange } from '../../network-info';
import { photoLibrary } from '../../photo-library';
import type { PickerAsset } from '../../photo-library/types';
import { power } from '../../power';
import { type Content, type Job, jobsOf } from '../jobs';
import { removeUnfinishedItem } from '../livePhotos';
import { hasArrived, type Place, rest } from '../steps';
import { system } from '../system';
import { type BackupProgress, type Box, Refusal, type UploadFile } from '../types';
import { claim, hasMadeIn } from './folder';
import { findInOwnFolder } from './held';
import { isCovered } from './library';
import { createProgress } from './progress';
import { type Ending, isRefused, type Run, runBackup } from './run';
import { type Choices, type Destination, NO_CHOICES, storedBackupOf } from './stored';

/** Nothing tells when a box is back or has room again. The pause before the next look doubles, up to a longest one. */
const LOOK_AGAIN: { readonly [Why in Ending]?: readonly [first: number, longest: number] } = {
  offline: [5000, 30_000],
  unscanned: [5000, 300_000],
  full: [30_000, 1_800_000],
};
/** Within the time that an iPhone grants in the background. */
const BEFORE_SECOND_LOOK = 5000;
/** To ask a full box for its free space is far less work than another run. */
const BETWEEN_LOOKS_FOR_ROOM = 60_000;
/** A change of folders starts no run before the person has finished choosing. */
const AFTER_FOLDER_CHANGE = 10_000;

export type BackupNotice = 'running' | 'over' | 'denied' | 'rootless';

interface Surroundings extends Pick<Run, 'reach' | 'isUploading'> {
  report(progress: BackupProgress): void;
  onStored(deviceId: string): void;
  notify(notice: BackupNotice): void;
  onNewFailure(): Promise<void>;
  onBoxAway(deviceId: string): void;
}

/** No item is left that another look could send. */
const isThrough = (ending: Ending) => ending === 'done' || isRefused(ending);

const nothing = () => {};
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

export type Backup = ReturnType<typeof openBackup>;

export function openBackup(userId: string, surroundings: Surroundings) {
  const { reach, isUploading, report, onStored, notify, onNewFailure, onBoxAway } = surroundings;
  const stored = storedBackupOf(userId);
  const jobs = jobsOf(userId, 'backup-job');
  const progress = createProgress(report);
  const inOrder = inOrderOfCalls();

  let choices = NO_CHOICES;
  let connection: string | undefined;
  let stopListening: (() => void)[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let setbacks = 0;
  let isClosed = false;

  /** Stops the latest run. */
  let running: AbortController | undefined;
  /** Until no run is due any more. */
  let working: Promise<void> | undefined;
  /** The run has come to its films, each of which may take hours. */
  let isAtFilms = false;
  /** A second run beside that one, which sends only the photos that have come meanwhile. */
  let overtaking: Promise<void> | undefined;

  /** Something has changed that the latest run may not have seen, so another follows it. */
  let isDue = false;
  /** Something has changed since a run has last looked for photos, so a second one may overtake the films. */
  let isNews = false;
  /** How many changes there have been, by which a run that takes weeks knows when to look again. */
  let changes = 0;

  /** One run at a time: a wish that comes during one is met after it. New photos alone overtake the films. */
  function want(after = 0) {
    if (isClosed) return;
    isDue = isNews = true;
    changes++;
    clearTimeout(timer);
    progress.set({ isCompleted: false });
    if (after) timer = setTimeout(() => want(), after);
    else if (working) overtakeFilms();
    else working = work();
  }

  function startAnew() {
    running?.abort();
    want();
  }

  function listen() {
    stopListening = [
      photoLibrary.onChange(() => want()),
      onAppStateChange((state) => state === 'active' && want()),
      power.onChange(startAnew),
      onConnectionChange(({ type }) => {
        if (connection && type !== connection) startAnew();
        connection = type;
      }),
    ];
  }

  function stop() {
    running?.abort();
    clearTimeout(timer);
    for (const end of stopListening.splice(0)) end();
  }

  function adopt(next: Choices) {
    const before = choices;
    choices = next;
    if (isClosed) return;
    const isNew = (choice: keyof Choices) => !isSame(next[choice], before[choice]);

    if (isNew('isOn') || isNew('destination')) {
      stop();
      progress.reset({ isDeviceSelected: !!next.destination, isPaused: next.isOn && progress.read().isPaused });
      if (next.isOn) {
        listen();
        system.wantBackgroundTime(true).catch(nothing);
      }
      want();
      return;
    }
    if (!next.isOn) return;
    // A file that is on its way keeps the leave with which it has begun.
    if (isNew('usesCellular') && (isIOS || connection === 'cellular')) startAnew();
    else if (isNew('folders')) want(AFTER_FOLDER_CHANGE);
  }

  /** Also what another tab of the browser has chosen holds here. */
  const readChoices = inOrder(async () => adopt(await stored.choices()));

  const choose = inOrder(async (chosen: Partial<Choices>) => {
    const next = { ...(await stored.choices()), ...chosen };
    adopt(next);
    await stored.keepChoices(next);
  });

  /** Asked before every file, since an app in the background does not hear of every change. */
  async function isHeld() {
    const [{ type }, isSaving] = await Promise.all([getConnectionInfo(), power.isLowPowerMode(), readChoices()]);
    connection = type;
    const { isScanning, isPaused } = progress.read();
    // Before the scan is over, and after one that finds nothing to send, no photo waits for power.
    progress.set({ isLowPowerMode: isSaving && !isScanning });
    return isSaving || isPaused || (type === 'cellular' && !choices.usesCellular);
  }

  /** The app is told first. Should it be ended in between, it is told once more, which does no harm. */
  async function noteFailures(left: readonly string[], ending: Ending) {
    const known = new Set(await stored.failures());
    const isAnyNew = left.some((key) => !known.has(key));
    if (isAnyNew) await onNewFailure();
    if (isAnyNew && isRefused(ending)) notify(ending);
    if (isAnyNew || known.size !== left.length) await stored.keepFailures(left);
  }

  const drop = (fileId: string) => jobs.change(fileId, (now) => now && { ...now, state: 'dropped' });

  async function removeFileOf({ file: { fileId }, deviceId }: Job, signal: AbortSignal) {
    const box = await reach(deviceId);
    if (!box) return;
    await system.alone(async () => {
      const dropped = await drop(fileId);
      if (!dropped) return;
      await removeUnfinishedItem(dropped, { box, jobs, signal }).catch((failure) => {
        if (!(failure instanceof Refusal && [403, 404].includes(failure.status))) throw failure;
      });
      await jobs.forget(fileId);
    });
  }

  /** Removes the unfinished files of items that are no longer wanted. What fails is tried after the next run. */
  async function clearAway(wanted: readonly string[], signal: AbortSignal) {
    for (const job of await jobs.all()) {
      // One box that is away keeps no file on another.
      if (!isDue && !wanted.includes(job.file.fileId)) await removeFileOf(job, signal).catch(nothing);
    }
  }

  function lookAgain(ending: Ending) {
    const [first, longest] = LOOK_AGAIN[ending] ?? [];
    setbacks = first ? setbacks + 1 : 0;
    if (first && longest && !isDue) timer = setTimeout(() => want(), Math.min(first * 2 ** (setbacks - 1), longest));
  }

  function run(destination: Destination, signal: AbortSignal, overtakesFilms = false) {
    function onSending({ isVideo }: PickerAsset) {
      notify('running');
      if (overtakesFilms) return;
      isAtFilms = isVideo;
      overtakeFilms();
    }
    const avoidsCellular = () => !choices.usesCellular;
    const parts = { signal, stored, jobs, progress, reach, isHeld, avoidsCellular, isUploading, onSending, onStored };
    return runBackup({ destination, folders: choices.folders, overtakesFilms, changes: () => changes, ...parts });
  }

  function overtakeFilms() {
    if (!isNews || !isAtFilms || overtaking || !running || !choices.destination) return;
    isNews = false;
    overtaking = run(choices.destination, running.signal, true).then(() => {
      overtaking = undefined;
      overtakeFilms();
    });
  }

  /** Resolves until the next run once the box has room for one of the items that it has refused. */
  async function awaitRoom(deviceId: string, signal: AbortSignal) {
    const sizes = (await jobs.all()).map(({ content }) => content?.size ?? Number.POSITIVE_INFINITY);
    const room = async () => (await reach(deviceId))?.room();
    const hasRoom = async () => ((await room().catch(nothing)) ?? 0) >= Math.min(...sizes);
    const isOver = () => signal.aborted || signal !== running?.signal;
    // What it tells is of no help if it has refused all the same.
    if (await hasRoom()) return;
    do await rest(BETWEEN_LOOKS_FOR_ROOM, signal);
    while (!isOver() && !(await hasRoom()));
    if (!isOver()) want();
  }

  /** For a backup that is off. A box that is away still holds an empty photo, and is looked for again. */
  async function clearAwayAll(signal: AbortSignal) {
    await clearAway([], signal).catch(nothing);
    if (!signal.aborted && (await jobs.all()).length > 0) lookAgain('unscanned');
  }

  function showEnding(ending: Ending) {
    progress.set({
      isScanning: false,
      // Only on pvo does the card tell of a refusal. Elsewhere it must show that items are left.
      isCompleted: isThrough(ending) && !isDue && !(isRefused(ending) && IS_PVO),
      isDeviceOffline: ending === 'offline',
      isDeviceFull: ending === 'full',
      ...(isThrough(ending) && { isAccessDenied: ending === 'denied', isRootNotFound: ending === 'rootless' }),
    });
  }

  async function runOnce(signal: AbortSignal) {
    const { isOn, destination } = choices;
    if (!isOn || !destination) return clearAwayAll(signal);
    progress.set({ isScanning: true, isDeviceFull: false });
    await isHeld();
    const { ending, left } = await run(destination, signal);
    isAtFilms = false;
    await overtaking;
    // The next run may get through with some of them, or find that they have been deleted.
    if (isThrough(ending) && !isDue && !signal.aborted) await noteFailures(left, ending);
    if (signal.aborted) return;

    if (ending === 'offline') onBoxAway(destination.deviceId);
    showEnding(ending);
    lookAgain(ending);
    if (ending === 'lost') want();
    if (ending === 'full') awaitRoom(destination.deviceId, signal).catch(nothing);
    if (ending === 'done') await clearAway(left, signal).catch(nothing);
  }

  async function work() {
    do {
      isDue = isNews = false;
      running = new AbortController();
      await runOnce(running.signal).catch(() => lookAgain('unscanned'));
    } while (isDue && !isClosed);
    working = undefined;
    notify('over');
  }

  readChoices().catch(nothing);

  return {
    choose,
    read: inOrder(async () => progress.read()),
    restart: inOrder(async () => (choices.isOn ? startAnew() : undefined)),
    /** A look that is under way may have been refused before there was room, so another follows it. */
    lookForRoom: inOrder(async () => (setbacks > 0 ? want() : undefined)),
    /** A look that is under way may still be asking at an address that is dead. */
    lookForBox: inOrder(async () => (progress.read().isDeviceOffline ? startAnew() : undefined)),
    pause: inOrder(async (isPaused: boolean) => {
      if (!choices.isOn || isPaused === progress.read().isPaused) return;
      progress.set({ isPaused });
      startAnew();
    }),
    /** The place on the box of an item that is uploaded, if it was sent before, or the backup sends it there, too. */
    async placeOf(
      { fileId, fileUri, folderId: usualFolderId }: UploadFile,
      deviceId: string,
      box: Box,
      name: string,
      content: Content,
    ): Promise<Place | undefined> {
      // Another photo with the same bytes gets a file of its own.
      const sent = await jobs.findSent(content.hash);
      const sentId = sent?.uri === fileUri ? sent.remoteIds?.[deviceId] : undefined;
      if (await hasArrived({ remoteId: sentId, content }, box)) return { fileId: sentId };
      const [itemId = ''] = fileId.split('±');
      /** What another upload, or the backup, has made there, and may fill only later. */
      async function findBegun(folderId?: string): Promise<Place | undefined> {
        const remoteId = (await jobs.ofItem(itemId, content)).find(hasMadeIn(folderId))?.remoteId;
        // The moving half of a live photo may still be on its way.
        if (await hasArrived({ remoteId, content }, box)) return { fileId: remoteId };
        const isEmpty = remoteId && (await box.read(remoteId))?.size === 0;
        return isEmpty ? { folderId, emptyId: remoteId } : undefined;
      }
      const { isOn, destination, folders } = await stored.choices();
      if (destination?.deviceId !== deviceId) return findBegun(usualFolderId);
      const rootId = await box.realId(destination.rootId);
      // It may have been renamed or moved on the box since.
      const remoteId = await stored.ledger({ deviceId, rootId }).remoteIdOf(itemId, content.hash);
      if (await hasArrived({ remoteId, content }, box)) return { fileId: remoteId };
      if (!isOn || !(await isCovered(fileUri, folders))) return findBegun(usualFolderId);
      const place = await findInOwnFolder(box, rootId, name, content);
      if (!place.fileId) return (await findBegun(place.folderId)) ?? place;
      await claim(place.fileId, jobs);
      return place;
    },
    /** The box has been erased or has left the account, so nothing counts as stored on it any more. */
    async forget(deviceId: string) {
      await readChoices();
      if (choices.destination?.deviceId === deviceId) {
        await choose({ destination: undefined });
        await stored.keepFailures([]);
      }
      await stored.forgetLedgers(deviceId);
      for (const { file, deviceId: boxId } of await jobs.all()) {
        if (boxId === deviceId && (await drop(file.fileId))) await jobs.forget(file.fileId);
      }
    },
    /**
     * Makes a run, and yields when that is over whether the backup is on. An iPhone may grant no other time that night, so
     * there a box that was not found is looked for once more: what was being asked when the phone fell asleep has failed, or
     * the app is only about to learn that it is in another network.
     */
    async workOff() {
      await readChoices();
      if (choices.isOn && !working) want();
      await working;
      if (isIOS && progress.read().isDeviceOffline) {
        await wait(BEFORE_SECOND_LOOK);
        if (!working) want();
        await working;
      }
      return choices.isOn;
    },
    /** At once, but choices that are on their way to the store get there, and unfinished files leave the box. */
    async close() {
      isClosed = true;
      stop();
      progress.hush();
      await working;
      isDue = false;
      await clearAway([], new AbortController().signal).catch(nothing);
    },
  };
}
