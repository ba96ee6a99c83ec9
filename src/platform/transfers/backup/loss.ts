// Somebody may delete a folder on the box, with all that this phone has backed up.
import { isRecent } from '../../clock';
import type { Attempt } from '../steps';
import { isDenied, openHeld } from './held';
import { type Entry, SHEETS } from './sheets';
import type { Ledger } from './stored';

/** A box that is just starting may not have found its disk yet. */
const BEFORE_SECOND_LOOK = 300_000;

/**
 * Once the box has said twice that a folder with photos has gone, takes out of the ledger those that it no longer has
 * anywhere, and yields true. Fails as long as that is not certain. `goOn` fails once the run is over or held up.
 */
export async function forgetLost(attempt: Attempt, rootId: string, ledger: Ledger, goOn: () => Promise<void>) {
  const read = (id: string) =>
    attempt.box.read(id).catch((failure) => {
      if (!isDenied(failure)) throw failure;
      // It is there, but closed to this person.
      return { folderId: undefined };
    });

  async function lookThrough(goneId: string, goneSince: number, firstSheet: number) {
    const held = await openHeld(attempt, rootId, true);
    async function isThere([, size, hash, remoteId]: Entry) {
      // A clean-up of duplicate folders may have put it into another one.
      const twin = await held.findBytes({ size, hash });
      if (twin) await ledger.noteFolder(twin.folderId);
      if (twin || !hash) return true;
      const file = remoteId && (await read(remoteId));
      // Of a folder in the trash, the files may still answer.
      return !!file && file.folderId !== goneId;
    }
    for (let sheet = firstSheet; sheet < SHEETS; sheet++) {
      await goOn();
      await ledger.keepOnly(sheet, isThere);
      await ledger.noteFolder(goneId, { goneSince, nextSheet: sheet + 1 });
    }
    await goOn();
    await ledger.forgetFolder(goneId);
  }

  for (const [id, { goneSince }] of Object.entries(await ledger.folders())) {
    // An unclear answer must not keep an ordinary run from its end.
    const isThere = !!(await read(id).catch(() => true));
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
