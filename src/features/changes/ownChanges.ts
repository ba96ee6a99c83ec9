// What the person does to files while the box is asked for news. Its answer may be of before, and would bring a deleted
// photo back. The next answer tells of these files anew.
import { take } from 'typed-redux-saga';
import { DELETING } from '@/features/files/state/files';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { started } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestTypes } from '@/store/requests/request';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { accepts } from '@/store/workflows/watch';

const changesByActivity = accepts(started({ activity: [DELETING, FILES.RENAME, FILES.MOVE_FILES] }));
const DESCRIBING = requestTypes(INTERACTIONS.SET_FILE_DESCRIPTION).started;

const changesFiles = (start: { readonly type: string }) => start.type === DESCRIBING || changesByActivity(start);

const idsOf = ({ ids, filesToMove, id, fileID }: RequestMeta) => [ids ?? filesToMove ?? id ?? fileID].flat();

/** Adds the files to `changed` until it is cancelled, first those that are being changed already. */
export function* noteOwnChanges(changed: Set<unknown>) {
  const note = ({ meta }: ActionRecord) => {
    for (const id of idsOf(meta as RequestMeta)) changed.add(id);
  };
  for (const start of underWay) if (changesFiles(start)) note(start);
  while (true) note(yield* take<ActionRecord>(changesFiles));
}
