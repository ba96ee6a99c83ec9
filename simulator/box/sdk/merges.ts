// The calls for jobs that merge folders. Assumed: a start answers 201, and an exclusive one 409 while another job runs.
import { json } from '../../http/reply';
import type { Item } from '../../library/items';
import { Merge } from '../../library/merging';
import { type Ask, badParameter, created, done, found, itemOf, refusal, required, sentText } from './ask';

/** The destination first, then the sources. */
export function foldersOf(ask: Ask): [Item, ...Item[]] {
  const { sourceParentIDs } = ask.sent;
  if (!Array.isArray(sourceParentIDs) || !sourceParentIDs.length) throw badParameter('sourceParentIDs');
  const destination = itemOf(ask, required(sentText(ask, 'destParentID'), 'destParentID'));
  return [destination, ...new Set(sourceParentIDs.map((id) => itemOf(ask, id)))];
}

/** Oldest first. */
const ownMerges = ({ library, caller }: Ask) => library.merges.filter(({ order }) => order.ownerId === caller.id);

const mergeOf = (ask: Ask) =>
  found(
    ownMerges(ask).find(({ order }) => order.id === ask.params.merge),
    'job',
  );

export function startMerge(ask: Ask) {
  const { library, caller, query } = ask;
  const [destination, ...sources] = foldersOf(ask);
  if (destination.body) throw badParameter('destParentID');
  if (sources.some((source) => source.body || source === destination)) throw badParameter('sourceParentIDs');
  if (query.get('exclusive') === 'true' && ownMerges(ask).some(({ isRunning }) => isRunning))
    throw refusal(409, 'conflict', 'Another job is running');

  const id = library.newId('merge');
  const dedupeOnly = query.get('dedupeOnly') === 'true';
  library.merges.push(new Merge(library, { id, ownerId: caller.id, destination, sources, dedupeOnly }));
  return created(`/sdk/v1/parentsMerges/${id}`);
}

export const listMerges = (ask: Ask) => json({ parentsMerges: ownMerges(ask).map(({ record }) => record) });
export const readMerge = (ask: Ask) => json(mergeOf(ask).record);

export function cancelMerge(ask: Ask) {
  mergeOf(ask).stop('cancelled');
  return done;
}
