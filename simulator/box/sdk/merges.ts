// Jobs that merge folders. Assumed: a job takes a fixed time, does all its work at its end, and looks only at the files
// that lie directly in its folders.
import { json } from '../../http/reply';
import type { Item } from '../../library/items';
import type { Library, Merge } from '../../library/library';
import { type Ask, badParameter, created, done, found, itemOf, refusal, required, sentText } from './ask';

const DURATION = 5_000;

/** The destination first, then the sources. */
export function foldersOf(ask: Ask): [Item, ...Item[]] {
  const { sourceParentIDs } = ask.sent;
  if (!Array.isArray(sourceParentIDs) || !sourceParentIDs.length) throw badParameter('sourceParentIDs');
  const destination = itemOf(ask, required(sentText(ask, 'destParentID'), 'destParentID'));
  return [destination, ...new Set(sourceParentIDs.map((id) => itemOf(ask, id)))];
}

function carryOut(library: Library, { destination, sources, dedupeOnly }: Merge): Merge['outcome'] {
  const filesOf = ({ id }: Item) => [...library.tree.all()].filter(({ parentID, body }) => parentID === id && body);
  const kept = filesOf(destination);
  const files = sources.flatMap(filesOf);
  const counts = { totalFiles: files.length, deletedFiles: 0, movedFiles: 0 };
  for (const file of files) {
    if (kept.some(({ body }) => body?.key === file.body?.key)) {
      library.remove(file);
      counts.deletedFiles += 1;
    } else if (!dedupeOnly && !kept.some(({ name }) => name === file.name)) {
      library.change(file, { parentID: destination.id });
      kept.push(file);
      counts.movedFiles += 1;
    }
  }
  return { status: 'completed', ...counts };
}

/** The caller's jobs, oldest first. Those whose time is up are finished now. */
function ownMerges({ library, caller }: Ask) {
  for (const merge of library.merges)
    if (Date.now() - merge.startedAt >= DURATION) merge.outcome ??= carryOut(library, merge);
  return library.merges.filter(({ ownerId }) => ownerId === caller.id);
}

const mergeOf = (ask: Ask) =>
  found(
    ownMerges(ask).find(({ id }) => id === ask.params.merge),
    'job',
  );

const recordOf = ({ id, outcome }: Merge) => ({ id, status: 'in progress', ...outcome });

export function startMerge(ask: Ask) {
  const { library, caller, query } = ask;
  const [destination, ...sources] = foldersOf(ask);
  if (destination.body) throw badParameter('destParentID');
  if (sources.some((source) => source.body || source === destination)) throw badParameter('sourceParentIDs');
  if (query.get('exclusive') === 'true' && ownMerges(ask).some(({ outcome }) => !outcome))
    throw refusal(409, 'conflict', 'Another job is running');

  const id = library.newId('merge');
  const dedupeOnly = query.get('dedupeOnly') === 'true';
  library.merges.push({ id, ownerId: caller.id, destination, sources, dedupeOnly, startedAt: Date.now() });
  return created(`/sdk/v1/parentsMerges/${id}`);
}

export const listMerges = (ask: Ask) => json({ parentsMerges: ownMerges(ask).map(recordOf) });
export const readMerge = (ask: Ask) => json(recordOf(mergeOf(ask)));

export function cancelMerge(ask: Ask) {
  mergeOf(ask).outcome ??= { status: 'cancelled' };
  return done;
}
