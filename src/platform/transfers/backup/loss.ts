// Somebody may delete a folder on the box, with all that this phone has backed up.
import { IS_PVO } from '@/config/flags';
import { isRecent } from '../../clock';
import type { Attempt } from '../steps';
import { openHeld } from './held';
import { SHEETS, type Sheet } from './sheets';
import type { Ledger } from './stored';

/** A box that is just starting may not have found its disk yet. */
const BEFORE_SECOND_LOOK = 300_000;

/**
 * Once the box has said twice that a folder with photos has gone, takes out of the ledger those that it no longer has
 * anywhere, and yields true. Fails as long as that is not certain. `goOn` fails once the run is over or held up.
 */
export async function forgetLost(attempt: Attempt, rootId: string, ledger: Ledger, goOn: () => Promise<void>) {
  // What somebody moves within a network share from a computer may get other ids, and would seem gone.
  if (IS_PVO) return false;
  const { box } = attempt;

  async function lookThrough(goneId: string, goneSince: number, firstSheet: number) {
    const held = await openHeld(attempt, rootId, true);
    async function findLost(entries: Sheet) {
      const otherIds = new Set<string>();
      const unseen: (readonly [id: string, remoteId?: string])[] = [];
      for (const [id, [, size, hash, remoteId]] of Object.entries(entries)) {
        // A clean-up of duplicate folders may have put it into another one.
        const twin = await held.findBytes({ size, hash });
        if (twin) otherIds.add(twin.folderId);
        else if (hash) unseen.push([id, remoteId]);
      }
      for (const id of otherIds) await ledger.noteFolder(id);
      const remoteIds = unseen.flatMap(([, remoteId]) => remoteId ?? []);
      const gone = await box.findGone(remoteIds, goneId);
      return unseen.filter(([, remoteId]) => !remoteId || gone.has(remoteId)).map(([id]) => id);
    }
    for (let sheet = firstSheet; sheet < SHEETS; sheet++) {
      await goOn();
      await ledger.forget(sheet, findLost);
      await ledger.noteFolder(goneId, { goneSince, nextSheet: sheet + 1 });
    }
    await goOn();
    // It may only have been out of sight.
    if (await box.read(goneId)) await ledger.noteFolder(goneId, {});
    else await ledger.forgetFolder(goneId);
  }

  for (const [id, { goneSince }] of Object.entries(await ledger.folders())) {
    // An unclear answer must not keep an ordinary run from its end.
    const isThere = !!(await box.read(id).catch(() => true));
    if (isThere === !!goneSince) await ledger.noteFolder(id, isThere ? {} : { goneSince: Date.now() });
  }
  for (const [id, { goneSince, nextSheet = 0 }] of Object.entries(await ledger.folders())) {
    if (!goneSince) continue;
    if (isRecent(goneSince, BEFORE_SECOND_LOOK)) throw new Error('A folder of the backup may have gone');
    await lookThrough(id, goneSince, nextSheet);
    return true;
  }
  return false;
}
