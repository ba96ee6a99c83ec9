// Remembers the copy that this phone has followed last, and its drive. The end may come days later, to another start of the
// app, when another drive is plugged in.
import { call, put, select } from 'typed-redux-saga';
import type { CopiesStatus } from '@/net/endpoints/content/usb';
import { oneRecord, userRecord } from '@/storage/perUser';
import { usb } from '@/store/actions/box/usb';
import { getUsbID, getUsbStatus, getUserId } from '@/store/selectors';
import { every } from '@/store/workflows/watch';
import { copyEnded, hasEnded } from '../state';

export interface Followed {
  readonly driveId: string;
  /** Until the box has told which job that is, it may be any. */
  readonly jobId?: string;
  /** Its end has been told. */
  readonly isOver?: boolean;
}

const followedCopy = userRecord('followedUsbCopy', oneRecord<Followed | undefined>());

export function* noteFollowed(job: CopiesStatus = {}) {
  const [userId, driveId] = [yield* select(getUserId), yield* select(getUsbID)];
  const followed = { jobId: job.id, isOver: hasEnded({ status: job.status ?? null }) };
  if (userId && driveId) followedCopy.set(userId, { driveId, ...followed }).catch(() => {});
}

function* noteEnd() {
  const userId = yield* select(getUserId);
  if (userId) followedCopy.change(userId, (copy) => copy && { ...copy, isOver: true }).catch(() => {});
}

export function* readFollowed() {
  const userId = yield* select(getUserId);
  return userId ? yield* call(() => followedCopy.get(userId).catch(() => undefined)) : undefined;
}

/**
 * A copy of this drive that the box no longer lists may have ended with the lost answer, and to offer it anew would say
 * that nothing has been copied.
 */
export function* mayHaveMissedEnd({ status, runningCount }: CopiesStatus, followed?: Followed) {
  if (status || runningCount || hasEnded(yield* select(getUsbStatus))) return false;
  return !!followed && !followed.isOver && followed.driveId === (yield* select(getUsbID));
}

/** Whoever took the end of another drive's copy for one of this drive would empty it. */
export function* withdrawEndOfOther({ driveId, jobId }: Followed, lastJobId?: string) {
  const pluggedIn = yield* select(getUsbID);
  if (!pluggedIn || pluggedIn === driveId || (jobId && jobId !== lastJobId)) return;
  if ((yield* select(getUsbStatus)).status === 'done') yield* put(usb.onClearCopyToUsbStatus());
}

export const watchFollowedEnd = every(copyEnded, noteEnd);
