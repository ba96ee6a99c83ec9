// What the person does to files, or says of them, while the box is asked for news. Its answer may be of before, and would
// undo it.
import { take } from 'typed-redux-saga';
import { DELETING } from '@/features/files/state/files';
import type { ActionRecord } from '@/store/actions/action';
import { started } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestTypes } from '@/store/requests/request';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { accepts } from '@/store/workflows/watch';

const isDeletion = accepts(started({ activity: DELETING }));
const changesByActivity = accepts(started({ activity: [DELETING, FILES.RENAME, FILES.MOVE_FILES] }));
const TALKING: readonly string[] = [
  INTERACTIONS.SET_FILE_DESCRIPTION,
  INTERACTIONS.CREATE_COMMENT,
  INTERACTIONS.DELETE_COMMENT,
].map((base) => requestTypes(base).started);

const changesFiles = (start: { readonly type: string }) => TALKING.includes(start.type) || changesByActivity(start);

/** Adds the start of each change to `own` until it is cancelled, first of those that are under way already. */
export function* noteOwnChanges(own: ActionRecord[]) {
  own.push(...[...underWay].filter(changesFiles));
  while (true) own.push(yield* take<ActionRecord>(changesFiles));
}

/**
 * Whether news of before could undo any of them. What is being deleted stays marked until the box has answered, which may take
 * minutes, so no news can bring it back.
 */
export const canUndoAny = (own: readonly ActionRecord[]) =>
  own.some((change) => !(isDeletion(change) && underWay.has(change)));
