// Changes inside a folder of somebody else's box.
import { delay, fork, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { untilSaved } from '@/features/files/copies/saving';
import { AFTER_DIALOG, tellNameDraft } from '@/features/files/workflows/createFolder';
import { sendDeleteAnalytics } from '@/features/files/workflows/deletion';
import { getCurrentScene, prevScene } from '@/navigation/nav';
import { createFolder, getFile, removeFile, renameFile } from '@/net/endpoints/content/files';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import { drafts } from '@/store/actions/content/drafts';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { typeFromMimeTypeAnalytics } from '@/store/mediaKinds';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCreateSharedFolderSelected, getSWMDevicesContext, getSWMFilesInfo, getSWMFolders } from '@/store/selectors';
import { type RENAME_SHARED_ITEM, SWM } from '@/store/types/content/shareTab';
import { changes, getRelay } from './loading';
import { getCurrentSWMFolderId } from './selectors';

export function* deleteSharedItem({ type, payload: itemId }: ActionOf<typeof SWM.DELETE>) {
  const item = (yield* select(getSWMFilesInfo))[itemId];
  const box = yield* select(getRelay, item);
  if (!item || !box) return void (yield* put(sharedWithMe.onDeleteSharedItemErrored(itemId)));

  yield* fork(sendDeleteAnalytics, [itemId], [item.mimeType], getCurrentScene());
  // The folder is noted before the request, because the row is dropped from meta.folderId once the
  // box has answered, and the person may have opened another by then.
  const meta = { activity: `${type}_${itemId}`, path: type, itemId, folderId: yield* select(getCurrentSWMFolderId) };
  const folders = yield* select(getSWMFolders);
  const doomed = new Set([itemId]);
  // A Set hands out members added while it is walked, so this goes down through all levels that
  // are loaded. If a holds b and c, and b holds d, doomed ends as a, b, c, d. A folder that is not
  // listed adds nothing.
  for (const id of doomed) for (const child of folders[id]?.keys() ?? []) doomed.add(child);
  // The removal is sent only after untilSaved has resolved for the item and all found below it; if
  // that rejects, removeFile is not called.
  const remove = () => untilSaved([...doomed]).then(() => removeFile(box.relay, box.token, itemId, type));
  yield* request(type, [remove], meta);
  changes.end();
}

/**
 * When this runs the reducer has already put the new name on the row, while the details keep the
 * old one. The name read here is therefore the one to go back to.
 */
export function* renameSharedItem({ type, payload: { itemId, newName } }: ActionOf<typeof RENAME_SHARED_ITEM.RENAME>) {
  const item = (yield* select(getSWMFilesInfo))[itemId];
  const box = yield* select(getRelay, item);
  if (!item || !box) return;
  const { parentID, name, mimeType, cTime } = item;
  const folderId = yield* select(getCurrentSWMFolderId);

  const typeOfFile = typeFromMimeTypeAnalytics(mimeType) ?? 'others';
  yield* localyticsTagEvent(EVENT.notification_rename_files, { typeOfFile, source: prevScene() ?? '' });
  // Taken before the wait for its turn, so a rename that is held up still carries the earlier
  // time.
  const now = new Date().toISOString();
  // A slow first name must not win over the second.
  const rename = () =>
    inTurn(`name ${itemId}`, () => renameFile(box.relay, itemId, newName, box.token, type, now, cTime));
  // Should the box refuse, the reducer works from this meta: a row that still shows newName gets
  // the name in the details again, or name from here when there are none.
  const outcome = yield* requestSequence([rename], {
    activity: `${type}_${itemId}_${newName}`,
    path: type,
    itemId,
    parentID,
    mimeType,
    newName,
    name,
  });
  changes.end();
  // A cancelled rename is no answer, so the draft hears nothing of it.
  if (!wasCancelled(outcome)) yield* put(drafts.onAnswer(`name ${itemId}`, newName, hasSucceeded(outcome)));
  if (!hasSucceeded(outcome)) return;

  // The details still hold the old name here. The record that comes back is written to them and to
  // the row in folderId, which was noted before the rename.
  const activity = SWM.GET_FILE_METADATA;
  const meta = { activity, path: `${activity}_${itemId}`, itemId, folderId };
  yield* request(activity, [getFile, box.relay, box.token, itemId, activity], meta);
}

/** Makes the folder, adds it to its parent's list and opens it, unless the person has gone elsewhere meanwhile. */
export function* createSharedFolderAndRefresh({ type, payload }: ActionOf<typeof SWM.CREATE_FOLDER>) {
  const { parentID, name, mimeType } = payload;
  const deviceId = (yield* select(getSWMFilesInfo))[parentID]?.deviceId ?? '';
  const context = (yield* select(getSWMDevicesContext))[deviceId];
  const box = yield* select(getRelay, context);
  if (!box || context?.errored || context?.cloudConnected === 0) {
    yield* tellNameDraft(payload, false);
    return void (yield* put(sharedWithMe.onCreateSharedFolderFailed(undefined)));
  }

  const { relay, token } = box;
  const msgid = `CREATE_SHARED_FILE_${type}_${mimeType}`;
  const item = { parentID, mimeType, msgid, operation: 'createEmptyFileOnSharedTab' } as const;
  const meta = { activity: type, path: `${msgid}_${parentID}_${name}`, payload, proxyBaseUrl: relay, deviceId };
  // Noted before the request, so the new folder is not among the known ids even if a listing
  // brings it in while createFolder is still waiting.
  const known = yield* select(getSWMFilesInfo);
  const outcome = yield* requestSequence([createFolder, relay, token, name, item, (id) => id in known], meta);
  if (!wasCancelled(outcome)) yield* tellNameDraft(payload, hasSucceeded(outcome));
  if (!hasSucceeded(outcome) || !outcome.payload.id) return;

  const { id } = outcome.payload;
  yield* delay(AFTER_DIALOG);
  // The reducer lists the answer under folderId and finds the way to the box by deviceId, so the
  // folder joins its parent's rows even when it is not opened below.
  const fetched = yield* request(SWM.FETCH_FILE, [getFile, relay, token, id, 'SWM_TAB_SINGLE_FILE'], {
    folderId: parentID,
    path: `shareTab.folders.${parentID}`,
    deviceId,
  });
  // Without its record the folder would open nameless, and could not be listed.
  const showsParent = getCurrentScene() === 'shareTab' && (yield* select(getCurrentSWMFolderId)) === parentID;
  const namesNext = yield* select(getCreateSharedFolderSelected);
  if (fetched.payload && showsParent && !namesNext) yield* put(sharedWithMe.onOpenFolder(id));
}
