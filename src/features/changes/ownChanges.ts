// What the person does to files while the box is asked for news. Its answer may be of before, and would undo it.
import { take } from 'typed-redux-saga';
import { DELETING } from '@/features/files/state/files';
import type { ActionRecord } from '@/store/actions/action';
import { started } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestTypes } from '@/store/requests/request';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { accepts } from '@/store/workflows/watch';

const changesByActivity = accepts(started({ activity: [DELETING, FILES.RENAME, FILES.MOVE_FILES] }));
const DESCRIBING = requestTypes(INTERACTIONS.SET_FILE_DESCRIPTION).started;

const changesFiles = (start: { readonly type: string }) => start.type === DESCRIBING || changesByActivity(start);

/** Adds the start of each change to `own` until it is cancelled, first of those that are under way already. */
export function* noteOwnChanges(own: ActionRecord[]) {
  own.push(...[...underWay].filter(changesFiles));
  while (true) own.push(yield* take<ActionRecord>(changesFiles));
}
