import { json } from '../../http/reply';
import { isGroup } from '../../library/items';
import type { Change } from '../../library/library';
import { speaksFor } from '../../library/rights';
import { type Ask, badParameter, readInnerLimit, readLimit, readToken, writeToken } from './ask';
import { groupRecord, itemRecord, permissionRecord } from './records';

/** An id without its record says that the thing is gone, or no longer to be seen by the caller. */
function entryOf(ask: Ask, { target, permissionId }: Change) {
  const { library, caller } = ask;
  const isSeen = library.find(target.id) !== undefined && library.rights.may(caller, 'read', target);
  if (permissionId) {
    const permission = isSeen ? library.rights.on(target.id).find(({ id }) => id === permissionId) : undefined;
    const record = permission && permissionRecord(permission, target);
    if (isGroup(target)) return { fileGroupPermID: permissionId, fileGroupPerm: record };
    return { filePermID: permissionId, filePerm: record && { ...record, file: itemRecord(ask, target) } };
  }
  if (isGroup(target))
    return { fileGroupID: target.id, fileGroup: isSeen ? groupRecord(ask, target, readInnerLimit(ask)) : undefined };
  return { fileID: target.id, file: isSeen || target.isTrashed ? itemRecord(ask, target) : undefined };
}

/** Without a token the feed starts from now. What changed several times within a page is told once. */
export function readChanges(ask: Ask) {
  const { changes } = ask.library;
  const limit = readLimit(ask, 20);
  let place = readToken<number>(ask) ?? changes.length;
  if (!Number.isInteger(place) || place < 0 || place > changes.length) throw badParameter('pageToken');

  const page = new Map<string, Change>();
  for (; place < changes.length && page.size < limit; place++) {
    const change = changes[place] as Change;
    if (change.audience.some((id) => speaksFor(ask.caller, id)))
      page.set(change.permissionId ?? change.target.id, change);
  }
  return json({ changes: [...page.values()].map((change) => entryOf(ask, change)), pageToken: writeToken(place) });
}
