/*
 * Handles the calls that list, look up, create, change and delete files and folders. Ids are first
 * resolved to items, and what was sent is checked before the library is touched, so a refused call
 * leaves nothing half changed. Reads answer with records, creation with the address of the new
 * item, and the other changes with a plain confirmation.
 */
import { json } from '../../http/reply';
import { bodyOf, FOLDER_TYPE, type Item } from '../../library/items';
import type { Entry } from '../../library/tree';
import {
  type Ask,
  badParameter,
  created,
  done,
  found,
  given,
  itemOf,
  readLimit,
  readOrder,
  readToken,
  refusal,
  required,
  sentText,
  writeToken,
} from './ask';
import { filesPage, itemRecord } from './records';

/**
 * An item without a body is a folder. The id of a file is refused as if no such folder existed.
 */
function folderOf(ask: Ask, id: unknown): Item {
  const item = itemOf(ask, id);
  return found(item.body ? undefined : item, 'folder');
}

function sentName(ask: Ask) {
  const name = sentText(ask, 'name');
  // Refuses an empty name, '.', '..' and anything with a slash, while '...' and '.a' pass.
  if (name !== undefined && /^\.{0,2}$|\//.test(name)) throw badParameter('name');
  return name;
}

/**
 * A time that was not sent stays undefined, so it can be told apart from one that cannot be
 * parsed, which is refused.
 */
function sentTime(ask: Ask, name: string) {
  const text = sentText(ask, name);
  if (text !== undefined && Number.isNaN(Date.parse(text))) throw badParameter(name);
  return text === undefined ? undefined : Date.parse(text);
}

const nameTaken = () => refusal(409, 'conflict', 'The folder holds something of this name');

/** Without a folder, the volumes: the caller's root and a drive that is plugged in. */
export function readFolder(ask: Ask) {
  const { library, query } = ask;
  if (!query.has('ids'))
    return json(filesPage(ask, [itemOf(ask, 'root'), ...(library.drive ? [library.drive] : [])], { pageToken: '' }));
  const folder = folderOf(ask, query.get('ids'));
  const { items, next } = library.tree.list(folder, readOrder(ask), readLimit(ask, 100), readToken<Entry>(ask));
  return json(filesPage(ask, items, { pageToken: writeToken(next) }));
}

export const readFile = (ask: Ask) => json(itemRecord(ask, itemOf(ask)));

export function readByName(ask: Ask) {
  const folder = folderOf(ask, ask.query.get('parentID'));
  return json(itemRecord(ask, found(ask.library.tree.named(folder, ask.query.get('name') ?? ''), 'file')));
}

/** The folders above an item that the caller may see, the nearest first. */
export function readAncestors(ask: Ask) {
  const { tree, rights } = ask.library;
  // The line begins with the item itself, so the first entry is dropped.
  const above = tree.lineOf(itemOf(ask)).slice(1);
  const seen = above.filter((folder) => rights.may(ask.caller, 'read', folder));
  return json(filesPage(ask, seen, {}));
}

/** Makes a folder or an empty file. */
export function createFile(ask: Ask) {
  const { library, caller, query } = ask;
  const folder = folderOf(ask, ask.sent.parentID ?? 'root');
  const name = required(sentName(ask), 'name');
  // With resolveNameConflict=true a name that is taken goes on to library.create as it was sent.
  if (library.tree.named(folder, name) && query.get('resolveNameConflict') !== 'true') throw nameTaken();
  const mimeType = sentText(ask, 'mimeType') ?? 'application/octet-stream';
  // Having no body is what makes the new item a folder; any other type starts with zero bytes.
  const body = mimeType === FOLDER_TYPE ? undefined : bodyOf(mimeType, Buffer.alloc(0));
  const item = library.create({ name, body, parentID: folder.id, ownerId: caller.id, cTime: sentTime(ask, 'cTime') });
  return created(`/sdk/v2/files/${item.id}`);
}

/**
 * Only a top folder has no parent. Patching and deleting both pass through here, so it can be
 * neither moved, renamed nor removed.
 */
function belowTop(item: Item): Item {
  if (!item.parentID) throw refusal(403, 'forbidden', 'A root folder stays as it is');
  return item;
}

/** Renames, moves, dates or describes. */
export function patchFile(ask: Ask) {
  const { library } = ask;
  const item = belowTop(itemOf(ask));
  // What was not sent falls back to the present value, so the checks below judge the final place
  // and name, even for a mere rename.
  const folder = folderOf(ask, ask.sent.parentID ?? item.parentID);
  const name = sentName(ask) ?? item.name;
  // Moving A into its own subfolder B is refused, because the line of B is B, A and so on up,
  // which includes A.
  if (library.tree.lineOf(folder).includes(item)) throw refusal(400, 'badRequest', 'A folder cannot hold itself');
  // The item itself may already hold the name, so a patch that keeps both name and folder is no
  // conflict.
  if ((library.tree.named(folder, name) ?? item) !== item) throw nameTaken();
  const [cTime, mTime] = [sentTime(ask, 'cTime'), sentTime(ask, 'mTime')];
  library.change(item, given({ name, parentID: folder.id, cTime, mTime, description: sentText(ask, 'description') }));
  return done;
}

export function deleteFile(ask: Ask) {
  ask.library.remove(belowTop(itemOf(ask)));
  return done;
}
