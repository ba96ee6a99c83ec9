// Jobs in which the box rids backup folders of duplicates. The app only starts, watches and stops them.

import { ask, askRaw, headerOf, type RawResponse, url } from '../../http';
import { having } from '../../readers';
import { getFileGroupIdFromLocation, pageOf } from './records';

export interface ParentsMergeJob {
  readonly id: string;
  readonly status: 'scanning' | 'in progress' | 'completed' | 'failed' | 'cancelled';
  readonly totalFiles?: number;
  readonly deletedFiles?: number;
  readonly movedFiles?: number;
}

/** Of many photos the scan alone takes a box long, and no other job can begin meanwhile. */
export const isMerging = (job?: ParentsMergeJob) => job?.status === 'scanning' || job?.status === 'in progress';

interface ParentsMergeRequest {
  readonly destParentID: string;
  readonly sourceParentIDs: readonly string[];
}

const MERGES = '/sdk/v1/parentsMerges';

const aJob = having<ParentsMergeJob>('status');
const jobs = pageOf('parentsMerges', aJob);

/** Where a job from the list can be followed. */
export const locationOfMerge = (id: string) => url`${MERGES}/${id}`;

/** The last job is the newest. */
export const getParentsMergesAll = (base: string, token: string, msgid: string) =>
  ask('getParentsMergesAll', base + MERGES, { token, msgid, shape: jobs });

export const getParentsMergesByID = (base: string, token: string, msgid: string, location: string) =>
  ask('getParentsMergesByID', base + location, { token, msgid, shape: aJob });

/** Yields the reply whatever its status, for `locationOfStarted` to judge. */
export function postParentsMerges(
  base: string,
  token: string,
  msgid: string,
  destParentID: string,
  sourceParentIDs: readonly string[],
  /** Files that are not duplicates stay where they are. */
  dedupeOnly: boolean,
) {
  const request: ParentsMergeRequest = { destParentID, sourceParentIDs };
  const address = `${base}${MERGES}?exclusive=true&dedupeOnly=${dedupeOnly}`;
  return askRaw('postParentsMerges', address, { token, msgid, method: 'POST', body: JSON.stringify(request) });
}

/**
 * A job has started if the reply has a `Location`, of which a relay may tell the whole address, and its body is no error.
 * Else this is empty.
 */
export function locationOfStarted(reply: RawResponse): string {
  const { key, message } = (reply.body ?? {}) as { key?: unknown; message?: unknown };
  const id = getFileGroupIdFromLocation(headerOf(reply, 'Location'));
  return id && (key === undefined || message === undefined) ? locationOfMerge(id) : '';
}

export const deleteParentsMergesByID = (base: string, token: string, msgid: string, location: string) =>
  ask('deleteParentsMergesByID', base + location, { token, msgid, method: 'DELETE' });
