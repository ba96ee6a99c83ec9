// What the wizard asks of the box. A read that fails after its screen has gone says nothing of what is on show now.
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { getBackupFolderName } from '@/config/phone';
import {
  getDeleteParentsMergesByID,
  getGetFileByParentAndName,
  getGetFileByTextWithFilter,
  getGetParentsMergesAll,
  getGetParentsMergesByID,
  getPostParentsMerges,
} from '@/net/bound';
import { isMerging, locationOfMerge, locationOfStarted, type ParentsMergeJob } from '@/net/endpoints/content/merges';
import { writeOrLook } from '@/net/http';
import { isRefusal, statusOf } from '@/net/http/errors';
import { store } from '@/store/access';
import { dd } from '@/store/actions/content/uploads';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { getCurrentDeviceID, getDeviceType, getIsPipEnabled } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DuplicateFolders } from '@/store/state/content/uploads';
import { FILES } from '@/store/types/content/files';
import { DD } from '@/store/types/content/uploads';
import { duplicatesOf, getBackupParentId } from './folders';
import type { Choice, Job, WizardEvent } from './wizard';

export type Tell = (event: WizardEvent) => void;

const POLL = 5000;
/** The box works on, whatever becomes of an answer. */
const MISSES_ALLOWED = 2;
const FAILED = { type: 'failed' } as const;

const now = <Value>(selector: (state: RootState) => Value) => selector(store.getState());

function tag(event: string, { location }: Job, attributes: Record<string, string>) {
  if (!now(getIsPipEnabled)) return;
  const correlationId = location.slice(location.lastIndexOf('/') + 1);
  localyticsEventTagWithPayload(event, { deviceType: now(getDeviceType), correlationId, ...attributes });
}

function tagFinished(job: Job, { totalFiles = 0, deletedFiles = 0, movedFiles = 0 }: ParentsMergeJob) {
  // The reports expect the seconds as a clock shows them, without the minutes.
  const seconds = job.started === undefined ? 0 : Math.floor((Date.now() - job.started) / 1000) % 60;
  tag(EVENT.deduplication_finished, job, {
    totalFiles: `${totalFiles}`,
    deletedFiles: `${deletedFiles}`,
    movedFiles: `${movedFiles}`,
    durationInSeconds: `${seconds}`,
  });
}

const readNewest = async () => (await now(getGetParentsMergesAll)(DD.GET_ALL_JOBS)).parentsMerges.at(-1);

async function getDDProgress(): Promise<WizardEvent> {
  const newest = await readNewest();
  if (!newest?.id || !isMerging(newest)) return { type: 'noJob' };
  return { type: 'jobFound', job: { location: locationOfMerge(newest.id) } };
}

/** Finds the job again that was left running, even if the person has gone on in the meantime. */
export function useJobSearch(isDue: boolean, tell: Tell) {
  useEffect(() => {
    if (!isDue) return undefined;
    let isShown = true;
    getDDProgress().then(tell, () => isShown && tell(FAILED));
    return () => {
      isShown = false;
    };
  }, [isDue, tell]);
}

function unlessGone(failure: unknown): undefined {
  if (statusOf(failure) !== 404) throw failure;
}

/** Nothing if there is nothing to clean up. */
async function fetchABFolders() {
  const [parentId, name] = [now(getBackupParentId), getBackupFolderName()];
  const lookUp = now(getGetFileByParentAndName);
  const own = await lookUp(FILES.GET_FILE_BY_NAME_AND_PARENT, parentId, name).catch(unlessGone);
  const { matches } = await now(getGetFileByTextWithFilter)(FILES.GET_FILES_BY_TEXT_WITH_FILTER);
  return own && duplicatesOf(own, matches);
}

/** The chosen folders are emptied and deleted, so one that was renamed since it was on show is no longer meant. */
async function orderOf({ folders, chosenIds, isMoveEnabled }: Choice) {
  const [deviceId, current] = [now(getCurrentDeviceID), await fetchABFolders()];
  const shown = folders?.otherABFolders.filter(({ id }) => chosenIds.includes(id));
  const ids = current?.otherABFolders
    .filter(({ id, name }) => shown?.some((folder) => folder.id === id && folder.name === name))
    .map(({ id }) => id);
  if (!current || !ids?.length || now(getCurrentDeviceID) !== deviceId) return undefined;
  return { destParentID: current.originalABFolder.id, sourceParentIDs: ids, dedupeOnly: !isMoveEnabled };
}

/** Gives where the job can be followed. After a lost answer it is the one that the box has not had before. */
const postJob = (
  { destParentID, sourceParentIDs, dedupeOnly }: NonNullable<Awaited<ReturnType<typeof orderOf>>>,
  earlierId?: string,
) =>
  writeOrLook(
    async () =>
      locationOfStarted(await now(getPostParentsMerges)(DD.POST_JOB, destParentID, sourceParentIDs, dedupeOnly)),
    async () => {
      const newest = await readNewest();
      return newest && newest.id !== earlierId ? locationOfMerge(newest.id) : undefined;
    },
  );

async function onStartDD(choice: Choice, tell: Tell, isWanted: () => boolean) {
  tell({ type: 'starting' });
  const [order, earlier] = await Promise.all([orderOf(choice), readNewest()]).catch(() => []);
  if (!isWanted()) return tell({ type: 'withdrawn' });
  const location = order && (await postJob(order, earlier?.id).catch(() => undefined));
  if (!location) return tell({ type: 'startFailed' });

  const job = { location, started: Date.now() };
  tell({ type: 'jobStarted', job });
  store.dispatch(dd.onDDBrdcrmbHide());
  tag(EVENT.deduplication_started, job, { dedupeOnly: `${!choice.isMoveEnabled}` });
}

/** Starts the job, unless the person leaves the screen before the box has been asked for it. */
export function useStart(choice: Choice, tell: Tell) {
  const isShown = useRef(true);
  useEffect(
    () => () => {
      isShown.current = false;
    },
    [],
  );
  return () => onStartDD(choice, tell, () => isShown.current);
}

/** Reads the folders anew whenever their screen is shown. Without a duplicate there is nothing to choose: a failure. */
export function useFolderRead(tell: Tell) {
  useEffect(() => {
    let isShown = true;
    function onRead(folders?: DuplicateFolders) {
      if (!isShown) return;
      tell(folders ? { type: 'foldersRead', folders } : FAILED);
      // Somebody has tidied up since the side menu began to offer it. The next check offers what there is by then.
      if (!folders) store.dispatch(dd.onHideDrawerDDCard());
    }
    fetchABFolders().then(onRead, () => isShown && tell(FAILED));
    return () => {
      isShown = false;
    };
  }, [tell]);
}

/**
 * The job as it was last read. It is read until it ends, and at once when the box's address or the token changes, unless a
 * read has just failed.
 */
export function useJobProgress(job: Job, tell: Tell) {
  const readJob = useSelector(getGetParentsMergesByID);
  const [record, setRecord] = useState<ParentsMergeJob>();
  const hasEnded = useRef(false);
  const misses = useRef(0);

  useEffect(() => {
    if (hasEnded.current) return undefined;
    let isCurrent = true;
    let timer: ReturnType<typeof setTimeout>;

    const read = () =>
      readJob(DD.GET_JOB_BY_ID, job.location).then(
        (found) => isCurrent && onFound(found),
        (failure) => isCurrent && onMissed(failure),
      );
    const readLater = () => {
      timer = setTimeout(read, POLL);
    };
    function onFound(found: ParentsMergeJob) {
      if (found.status === 'failed') return tell(FAILED);
      misses.current = 0;
      setRecord(found);
      if (isMerging(found)) return readLater();
      hasEnded.current = true;
      if (found.status === 'completed') tagFinished(job, found);
    }
    function onMissed(failure: unknown) {
      misses.current++;
      if (isRefusal(failure) || misses.current > MISSES_ALLOWED) return tell(FAILED);
      readLater();
    }

    // A miss may itself change the address, and the next read would follow without a pause.
    if (misses.current) readLater();
    else read();
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [job, readJob, tell]);

  return record;
}

/** Cancels the job, and then reads how far it had come. One that has ended in another way is a failure. */
export function useCancellation({ location }: Job, tell: Tell) {
  const [outcome, setOutcome] = useState<{ readonly record?: ParentsMergeJob }>();

  useEffect(() => {
    async function readCancelled() {
      const record = await now(getGetParentsMergesByID)(DD.GET_JOB_BY_ID, location);
      return record.status === 'cancelled' ? record : undefined;
    }
    async function cancel() {
      const send = () => now(getDeleteParentsMergesByID)(DD.DELETE_JOB, location).then(() => true);
      // The request may never have arrived, and the job would go on removing files.
      await writeOrLook<unknown>(send, async () => (await readCancelled()) ?? send());
      setOutcome({});
      const record = await writeOrLook(readCancelled, readCancelled);
      if (record) setOutcome({ record });
      else tell(FAILED);
    }
    cancel().catch(() => tell(FAILED));
  }, [location, tell]);

  return outcome;
}
