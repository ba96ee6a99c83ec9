// One run of the backup: ask the box for its root, compare the library with the ledger, and store what is missing.
import { isRecent } from '../../clock';
import type { PickerAsset } from '../../photo-library/types';
import { unlessAborted } from '../../unlessAborted';
import type { Jobs } from '../jobs';
import { rest, TooLarge, Unreadable } from '../steps';
import { system } from '../system';
import { type Box, CutOff, OnlyInCloud, Refusal } from '../types';
import { filmsInOrder } from './films';
import { folderIn, keyOf } from './folder';
import { SentElsewhere } from './held';
import { findMissing, type MissingItem } from './library';
import { forgetLost } from './loss';
import type { Flags, Progress } from './progress';
import { createRoom } from './room';
import type { Destination, Ledger, StoredBackup } from './stored';

/** The pauses after the failures of one item. After the last it waits for the next run. */
const PAUSES = [2000, 5000];
/** To go through the whole library takes a phone some seconds. */
const BETWEEN_LOOKS = 300_000;
/** How many photos somebody may well have taken since the last run. More than that point to a new phone. */
const FEW = 20;
/** How many photos are left to another device that is at work on them, until as many behind them are through. */
const STRIDE = 20;
/** How often a run looks whether the person's own uploads are through. */
const GIVING_WAY = 500;

/** With "lost", some of what had counted as backed up has gone from the box. */
export type Ending = 'done' | 'held' | 'unscanned' | 'offline' | 'full' | 'denied' | 'rootless' | 'lost';

/** The box takes nothing there, however often it is asked. */
export const isRefused = (ending: Ending) => ending === 'denied' || ending === 'rootless';

/** Ends a run, wherever it is. */
class Stop extends Error {
  constructor(readonly ending: Ending) {
    super(ending);
  }
}

export interface Run {
  readonly destination: Destination;
  readonly folders: readonly string[];
  readonly stored: StoredBackup;
  readonly jobs: Jobs;
  readonly progress: Progress;
  readonly signal: AbortSignal;
  /** Another run is sending films, and this one only photos. */
  readonly overtakesFilms: boolean;
  reach(deviceId: string): Promise<Box | undefined>;
  /** Nothing may be sent now. */
  isHeld(): Promise<boolean>;
  /** Grows whenever there may be new photos. */
  changes(): number;
  avoidsCellular(): boolean;
  isUploading(): boolean;
  onSending(item: PickerAsset): void;
  onStored(deviceId: string): void;
}

type Folder = ReturnType<typeof folderIn>;

const statusOf = (failure: unknown) => (failure instanceof Refusal ? failure.status : undefined);
const isHopeless = (failure: unknown) => [TooLarge, Unreadable, OnlyInCloud].some((kind) => failure instanceof kind);

/** Yields why it has ended, and the keys of the items that the box has not been seen to hold. */
export async function runBackup(run: Run): Promise<{ readonly ending: Ending; readonly left: readonly string[] }> {
  const { stored, jobs, progress, signal } = run;
  const begunAt = Date.now();
  let { destination } = run;
  let left = new Set<MissingItem>();
  /** What this run is still to send, in its order. Photos go before films, each of which may take hours. */
  let photos: MissingItem[] = [];
  let films: MissingItem[] = [];
  const countWaiting = () => photos.length + films.length;
  /** The ids of all that the phone's library has held. */
  const known = new Set<string>();
  /** When the library was last looked through, and how many changes there had been by then. */
  let lastLook = { at: begunAt, changes: run.changes() };
  const failures = new Map<MissingItem, number>();
  const room = createRoom(jobs);

  /** A run that was stopped says nothing more: the record belongs to the next. */
  function goOn() {
    if (signal.aborted) throw new Stop('held');
  }

  function show(flags: Partial<Flags>) {
    goOn();
    progress.set(flags);
  }

  async function reach() {
    const box = await run.reach(destination.deviceId).catch(() => undefined);
    show({ isDeviceConnected: !!box });
    if (!box) throw new Stop('offline');
    return box;
  }

  async function askForRoot() {
    const box = await reach();
    return box.realId(destination.rootId).catch((failure) => {
      const status = statusOf(failure);
      throw new Stop(status === 404 ? 'rootless' : status === 403 ? 'denied' : 'offline');
    });
  }

  /**
   * Also tells a box that is away from a file that does not get through. The run that follows a stop does not wait for the
   * answer of a silent one.
   */
  const findRoot = () => unlessAborted(signal, askForRoot(), () => new Stop('held'));

  async function scan(isBackedUp: Promise<(item: PickerAsset) => boolean>) {
    const see = (test: (item: PickerAsset) => boolean) => (item: PickerAsset) => {
      known.add(item.id);
      return test(item);
    };
    const missing = await isBackedUp.then((test) => findMissing(run.folders, see(test), signal)).catch(() => undefined);
    goOn();
    progress.count(missing ?? []);
    if (!missing) throw new Stop('unscanned');
    left = new Set(missing);
  }

  async function waitForTurn() {
    while (run.isUploading() && !signal.aborted) await rest(GIVING_WAY, signal);
    if (await run.isHeld()) throw new Stop('held');
    goOn();
  }

  /** Before the others of their kind. */
  function lineUp(items: readonly MissingItem[]) {
    const placed = items.filter(({ isUnplaced }) => !isUnplaced);
    photos = [...placed.filter(({ isVideo }) => !isVideo), ...photos];
    if (!run.overtakesFilms) films = [...placed.filter(({ isVideo }) => isVideo), ...films];
  }

  /** After the others of its kind. */
  function putBack(item: MissingItem) {
    (item.isVideo ? films : photos).push(item);
  }

  /** There may be room for one of the others. */
  async function putOffForRoom(item: MissingItem, box: Box, failure: unknown) {
    const isFull = await room.isFullAfter({ item, fileId: keyOf(destination, item), failure }, box);
    if (isFull || countWaiting() === 0) throw new Stop('full');
    putBack(item);
  }

  async function tryAgain(item: MissingItem, status: number | undefined) {
    const failed = failures.get(item) ?? 0;
    const pause = PAUSES[failed];
    if (!pause) return;
    failures.set(item, failed + 1);
    putBack(item);
    if (status !== 404) await rest(pause, signal);
  }

  async function afterFailure(item: MissingItem, folder: Folder, box: Box, failure: unknown) {
    // Side by side the two devices would now and then begin with the same photo.
    if (failure instanceof SentElsewhere) photos.splice(STRIDE, 0, ...photos.splice(0, STRIDE));
    if (failure instanceof CutOff) return putBack(item);
    const status = statusOf(failure);
    if (status === 507) return putOffForRoom(item, box, failure);
    if (status === 403) throw new Stop('denied');
    await findRoot();
    if (status === 404) folder.forget();
    await tryAgain(item, status);
  }

  async function store(item: MissingItem, folder: Folder) {
    const box = await reach();
    run.onSending(item);
    try {
      const remoteId = await system.alone(async () => {
        goOn();
        return folder.store(item, { box, jobs, signal, avoidsCellular: run.avoidsCellular() }, room.isTold());
      });
      show({ isAccessDenied: false });
      room.noteTaken();
      left.delete(item);
      progress.countStored(item, remoteId);
      run.onStored(destination.deviceId);
    } catch (failure) {
      goOn();
      if (!isHopeless(failure)) await afterFailure(item, folder, box, failure);
    }
  }

  const isLookDue = () => lastLook.changes !== run.changes() && !isRecent(lastLook.at, BETWEEN_LOOKS);

  /**
   * A first backup may take weeks, and what is taken meanwhile does not wait for its end. What has only changed or moved
   * does: its earlier form may be on its way.
   */
  async function takeInNew() {
    lastLook = { at: Date.now(), changes: run.changes() };
    const isOld = ({ id, timeStamp }: PickerAsset) => known.has(id) || timeStamp < begunAt;
    const found = await findMissing(run.folders, isOld, signal).catch(() => []);
    goOn();
    for (const item of found) {
      known.add(item.id);
      left.add(item);
    }
    progress.add(found);
    lineUp(found);
  }

  async function sendPhotos(folder: Folder) {
    for (let photo = photos.shift(); photo; photo = photos.shift()) {
      await waitForTurn();
      await store(photo, folder);
      // New photos overtake the films anyway.
      if (photos.length > 0 && isLookDue()) await takeInNew();
    }
  }

  /** No photo waits until the box has told of each film. */
  async function sendFilms(folder: Folder, ledger: Ledger) {
    if (films.length === 0) return;
    const [box, triedFilms] = [await reach(), await ledger.triedFilms()];
    films = await filmsInOrder(films, { box, destination, jobs, room, triedFilms, goOn });
    for (let film = films.shift(); film; film = films.shift()) {
      await waitForTurn();
      await ledger.noteTried(film.id);
      await store(film, folder);
    }
  }

  async function work() {
    const rootId = await findRoot().catch(async (failure) => {
      // In a root that is lost, no item can be called backed up.
      if (isRefused(failure.ending)) await scan(Promise.resolve(() => false));
      throw failure;
    });
    destination = { ...destination, rootId };
    show({ isDeviceOffline: false, isRootNotFound: false });

    const ledger = stored.ledger(destination);
    await scan(ledger.readAll());
    lineUp([...left]);
    await room.recall();
    const totals = await ledger.totals();
    goOn();
    progress.resume(totals);
    // With nothing to send, the scan ends together with the run.
    if (countWaiting() > 0) show({ isScanning: false });
    if (countWaiting() > 0 && !run.overtakesFilms) await ledger.keepTotals(progress.totals());
    const folder = folderIn(destination, ledger, countWaiting() > FEW, await ledger.lastThrough());

    await sendPhotos(folder);
    if (run.overtakesFilms) return;
    await sendFilms(folder, ledger);
    const isAnyLost = forgetLost({ box: await reach(), jobs, signal }, rootId, ledger, waitForTurn);
    if (await unlessAborted(signal, isAnyLost, () => new Stop('held'))) throw new Stop('lost');
    await ledger.forgetTotals();
    await ledger.forgetTried();
    await ledger.noteThrough(begunAt);
  }

  const ending = await work().then(
    (): Ending => 'done',
    (failure): Ending => (failure instanceof Stop ? failure.ending : 'unscanned'),
  );
  return { ending, left: Array.from(left, (item) => keyOf(destination, item)) };
}
