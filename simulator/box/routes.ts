/*
 * Pairs each route of the box's table with a guard, which decides on rights, and an answer from
 * the `sdk` modules. `guarded` joins the two: it reads the body, builds the `Ask` that both share,
 * lets due jobs catch up, and calls the answer only after the guard has agreed. The wrapped routes
 * are used twice, for single calls and, through a router, for the parts of a batch. The batch
 * route itself has no guard, because `answerPart` finds the sender of each part and then sends it
 * through the same wrapped routes.
 */
import type { Call } from '../http/call';
import { json, type Reply } from '../http/reply';
import { type Answer, router } from '../http/routes';
import { bearer } from '../identity/tokens';
import type { Group, Item } from '../library/items';
import type { Need } from '../library/rights';
import type { BoxCall, BoxRoutes } from './gate';
import { type Ask, forbidden, groupOf, itemOf, refusal } from './sdk/ask';
import { answerBatch } from './sdk/batch';
import { readContent, readMotion } from './sdk/bytes/content';
import { writeContent } from './sdk/bytes/upload';
import { readVideo } from './sdk/bytes/video';
import { readChanges } from './sdk/changes';
import * as copies from './sdk/copies';
import * as files from './sdk/files';
import * as groups from './sdk/groups';
import * as merges from './sdk/merges';
import * as permissions from './sdk/permissions';
import * as search from './sdk/search';
import * as storage from './sdk/storage';
import { readMediaPage, readTimeGroups } from './sdk/timeline';

/** Whether the caller may have an answer. */
type Guard = (ask: Ask) => boolean;
/**
 * The guard has to return a plain boolean, since `guarded` tests the result without awaiting it.
 * It may also throw: `itemOf` and `groupOf` refuse an unknown id with 404 before the question of
 * rights comes up.
 */
type Route = readonly [guard: Guard, answer: (ask: Ask) => Answer | Promise<Answer>];

const may = (ask: Ask, need: Need, target: Item | Group) => ask.library.rights.may(ask.caller, need, target);

/** For what lists only things that the caller may see. */
const member: Guard = ({ caller }) => caller.isMember;

/** The file or the group is the one in the path, or else the one that a parameter of the query names. */
const file =
  (need: Need, parameter?: string): Guard =>
  (ask) =>
    may(ask, need, itemOf(ask, parameter && (ask.query.get(parameter) ?? 'root')));
/**
 * Without a parameter the second argument is undefined, so `groupOf` falls back to `:group` in the
 * path. A named parameter that is absent from the query gives null, which does not set off that
 * fallback. Unlike `file`, there is no `root` to turn to.
 */
const group =
  (need: Need, parameter?: string): Guard =>
  (ask) =>
    may(ask, need, groupOf(ask, parameter && ask.query.get(parameter)));

/**
 * A body without `parentID` means the caller's own folder, the same default that `file` uses for
 * the query. For a guest `itemOf` may refuse that folder by throwing.
 */
const intoFolder: Guard = (ask) => may(ask, 'add', itemOf(ask, ask.sent.parentID ?? 'root'));
/** Whoever may add to a folder may fill what they have added. */
const filling: Guard = (ask) => {
  // These belong to the file in the path, not to the body that was sent.
  const { ownerId, parentID } = itemOf(ask);
  // Without `write` on the file, the caller must own it and have `add` on its folder. The test of
  // `parentID` has to come before the lookup: an undefined id would make `itemOf` fall back to the
  // path and check `add` on the file itself.
  return file('write')(ask) || (ownerId === ask.caller.id && !!parentID && may(ask, 'add', itemOf(ask, parentID)));
};
/**
 * Sending `parentID` is a move, which needs `write` on the file and `add` on the new folder. The
 * test for undefined keeps a mere change of other members from being judged against the caller's
 * own folder, the default of `intoFolder`.
 */
const patching: Guard = (ask) => file('write')(ask) && (ask.sent.parentID === undefined || intoFolder(ask));
/**
 * One folder without `write` refuses the whole merge, before any of it has started.
 */
const merging: Guard = (ask) => merges.foldersOf(ask).every((folder) => may(ask, 'write', folder));
/**
 * The path names two things, and each needs its own right. The `read` half stops callers from
 * putting a file into an album by its id when they may not see that file.
 */
const intoGroup: Guard = (ask) => group('add')(ask) && file('read')(ask);
/**
 * With `write` on the group the file is not even looked up here. With `add` alone the caller can
 * take out only files that they may write.
 */
const outOfGroup: Guard = (ask) => group('write')(ask) || (group('add')(ask) && file('write')(ask));
/** The owner of the box may also remove the posts of others. */
const removing: Guard = (ask) => group('share')(ask) || (groupOf(ask).isPost && !!ask.caller.isOwner);
/**
 * Neither rights to the group nor owning the box helps here: only the writer's id counts.
 */
const author: Guard = (ask) => groups.commentOf(ask).comment.ownerId === ask.caller.id;
/**
 * For routes whose path names no target: `namedTarget` finds it from the request. Searching
 * permissions needs `read` on it, granting one needs `share`.
 */
const named =
  (need: Need): Guard =>
  (ask) =>
    may(ask, need, permissions.namedTarget(ask));
/**
 * The right is judged on the target of the permission. Changing a permission needs this guard,
 * while deleting one takes the wider `sharerOrHolder`.
 */
const sharer: Guard = (ask) => may(ask, 'share', permissions.permissionOf(ask).target);
/** Anyone may give up a permission of their own. */
const sharerOrHolder: Guard = (ask) =>
  sharer(ask) || permissions.permissionOf(ask).permission.entity.id === ask.caller.id;

const copying: Guard = (ask) => {
  const { sources, destination } = copies.copyOrder(ask);
  // A single source that the caller may not read refuses the whole order, so a copy never starts
  // with only some of its sources.
  return may(ask, 'add', destination) && sources.every((source) => may(ask, 'read', source));
};

/**
 * A key is the method, a space and the path. The names after the colons matter: `itemOf` reads
 * `params.id` and `groupOf` reads `params.group`, so renaming one here breaks the guards. Where
 * PATCH has a POST twin ending in `/patch`, both need the same guard. Reading a file, its comments
 * or its reactions within a group asks for `read` on the group alone.
 */
const table: Readonly<Record<string, Route>> = {
  'GET /sdk/v2/filesSearch/parents': [file('read', 'ids'), files.readFolder],
  'GET /sdk/v2/filesSearch/parentAndName': [file('read', 'parentID'), files.readByName],
  'POST /sdk/v2/files': [intoFolder, files.createFile],
  'GET /sdk/v2/files/:id': [file('read'), files.readFile],
  'PATCH /sdk/v2/files/:id': [patching, files.patchFile],
  'POST /sdk/v2/files/:id/patch': [patching, files.patchFile],
  'DELETE /sdk/v2/files/:id': [file('write'), files.deleteFile],
  'GET /sdk/v2/files/:id/ancestors': [file('read'), files.readAncestors],
  'GET /sdk/v2/files/:id/content': [file('read'), readContent],
  'PUT /sdk/v2/files/:id/content': [filling, writeContent],
  'GET /sdk/v3/files/:id/content': [file('read'), readContent],
  'GET /sdk/v2/files/:id/content/1': [file('read'), readMotion],
  'GET /sdk/v2/files/:id/video': [file('read'), readVideo],
  'GET /sdk/v1/changes': [member, readChanges],
  'GET /sdk/v1/mediaTimeGroups': [member, readTimeGroups],
  'GET /sdk/v2/filesSearch/mediaTime': [member, readMediaPage],

  'GET /sdk/v1/fileGroups': [member, (ask) => groups.listGroups(ask)],
  'POST /sdk/v1/fileGroups': [member, groups.createGroup],
  'GET /sdk/v1/fileGroups/:group': [group('read'), groups.readGroup],
  'PATCH /sdk/v1/fileGroups/:group': [group('write'), groups.patchGroup],
  'POST /sdk/v1/fileGroups/:group/patch': [group('write'), groups.patchGroup],
  'DELETE /sdk/v1/fileGroups/:group': [removing, groups.deleteGroup],
  'GET /sdk/v1/filesSearch/fileGroup': [group('read', 'id'), groups.listGroupFiles],
  'GET /sdk/v1/fileGroups/:group/files/:id': [group('read'), groups.readGroupFile],
  'PUT /sdk/v1/fileGroups/:group/files/:id': [intoGroup, groups.addGroupFile],
  'DELETE /sdk/v1/fileGroups/:group/files/:id': [outOfGroup, groups.removeGroupFile],
  'GET /sdk/v1/fileGroups/:group/comments': [group('read'), groups.listComments],
  'POST /sdk/v1/fileGroups/:group/comments': [group('read'), groups.createComment],
  'PUT /sdk/v1/fileGroups/:group/reactions/love': [group('read'), groups.setLove],
  'DELETE /sdk/v1/fileGroups/:group/reactions/love': [group('read'), groups.setLove],
  'GET /sdk/v1/fileGroups/:group/files/:id/comments': [group('read'), groups.listComments],
  'POST /sdk/v1/fileGroups/:group/files/:id/comments': [group('read'), groups.createComment],
  'PUT /sdk/v1/fileGroups/:group/files/:id/reactions/love': [group('read'), groups.setLove],
  'DELETE /sdk/v1/fileGroups/:group/files/:id/reactions/love': [group('read'), groups.setLove],
  'PATCH /sdk/v1/comments/:comment': [author, groups.patchComment],
  'DELETE /sdk/v1/comments/:comment': [author, groups.deleteComment],

  'GET /sdk/v1/filePermsSearch/granting': [named('read'), permissions.searchPermissions],
  'POST /sdk/v1/filePerms': [named('share'), permissions.createPermission],
  'POST /sdk/v1/filePerms/:permission/patch': [sharer, permissions.patchPermission],
  'DELETE /sdk/v1/filePerms/:permission': [sharerOrHolder, permissions.deletePermission],
  'GET /sdk/v1/fileGroupPermsSearch': [named('read'), permissions.searchPermissions],
  'POST /sdk/v1/fileGroupPerms': [named('share'), permissions.createPermission],
  'DELETE /sdk/v1/fileGroupPerms/:permission': [sharerOrHolder, permissions.deletePermission],
  'GET /sdk/v1/filesSearch/grantingEntity': [member, permissions.listSharedByCaller],

  'GET /sdk/v2/filesSearch/text': [member, search.searchText],
  'GET /sdk/v2/filesSearch/textWithFilter': [member, search.searchWithFilter],
  'GET /sdk/v1/tagGroups': [member, search.listSearchGroups(search.byTag)],
  'GET /sdk/v1/tagGroupsSearch/text': [member, search.listSearchGroups(search.byTag)],
  'GET /sdk/v1/filesSearch/tagGroup': [member, search.listFilesOf(search.byTag)],
  'GET /sdk/v1/fileGroupsSearch/tagGroup': [member, search.listAlbumsOf(search.byTag)],
  'GET /sdk/v1/locationGroups/cities': [member, search.listSearchGroups(search.byCity)],
  'GET /sdk/v1/locationGroupsSearch/cities/text': [member, search.listSearchGroups(search.byCity)],
  'GET /sdk/v1/filesSearch/locationGroup': [member, search.listFilesOf(search.byCity)],
  'GET /sdk/v1/fileGroupsSearch/locationGroup': [member, search.listAlbumsOf(search.byCity)],

  'GET /sdk/v1/filesystems': [member, storage.listFileSystems],
  'GET /sdk/v1/volumes': [member, storage.listVolumes],
  'POST /sdk/v2/files/:id/copy': [copying, copies.startCopy],
  'GET /sdk/v1/fileCopies': [member, copies.listCopies],
  'GET /sdk/v1/fileCopies/:copy': [member, copies.readCopy],
  'DELETE /sdk/v1/fileCopies/:copy': [member, copies.cancelCopy],

  'POST /sdk/v1/parentsMerges': [merging, merges.startMerge],
  'GET /sdk/v1/parentsMerges': [member, merges.listMerges],
  'GET /sdk/v1/parentsMerges/:merge': [member, merges.readMerge],
  'DELETE /sdk/v1/parentsMerges/:merge': [member, merges.cancelMerge],
};

/** The JSON of a body, which is the first part where the body has several. */
async function readSent(call: Call): Promise<Ask['sent']> {
  // A PUT may carry the bytes of a file, which are not to be parsed as JSON. Guards that look at
  // `sent` find no members for such methods.
  if (call.method !== 'POST' && call.method !== 'PATCH') return {};
  const text = (await call.text()).trim();
  const isInParts = call.headers['content-type']?.startsWith('multipart/related');
  try {
    // In a body of several parts, the JSON has to stand on one line that begins with a brace:
    // after part headers and an empty line, `{"name":"a.jpg"}` is picked out alone. An empty body
    // counts as `{}`. The spread turns a body of `null` into an empty object too, so reading a
    // member of `sent` cannot throw.
    return { ...JSON.parse((isInParts ? /^\{.*\}/m.exec(text)?.[0] : text) || '{}') };
  } catch {
    throw refusal(400, 'badRequest', 'The body is no JSON');
  }
}

/** The one check of rights: no route is answered, alone or in a batch, but through here. */
const guarded =
  ([guard, answer]: Route) =>
  async (call: BoxCall) => {
    // People of other boxes come over the relay only.
    if (!call.isMember && !call.isRelayed) throw forbidden();
    const caller = { id: call.caller.id, isMember: call.isMember, isOwner: call.caller.id === call.box.owner.id };
    // The body is read before the guard because guards such as `intoFolder` need it. The small
    // `caller` record replaces the account from the call, which stays available as `person`.
    // Nothing is awaited between here and the start of the answer, so no other call can change the
    // library between the guard and that start.
    const ask: Ask = { ...call, library: call.box.content, caller, person: call.caller, sent: await readSent(call) };
    // Jobs have no timer: they do what is due whenever somebody could notice.
    for (const job of [...ask.library.merges, ...ask.library.copies]) job.catchUp();
    // This comes after the jobs, so that rights are judged on the files as finished jobs have left
    // them.
    if (!guard(ask)) throw forbidden();
    return answer(ask);
  };

const singleRoutes = Object.fromEntries(Object.entries(table).map(([name, route]) => [name, guarded(route)]));
/**
 * The batch route is not among these, so a part cannot be a batch itself.
 */
const answerSingle = router({ '': singleRoutes });

/** Every part proves for itself who sends it. */
async function answerPart({ world, box, isNear, isRelayed }: BoxCall, part: Call): Promise<Reply> {
  // The token is taken from the part's own headers, so two parts may come from different people,
  // and membership is worked out anew for each. `isNear` and `isRelayed` are handed down from the
  // outer call, which brought all the parts the same way.
  const caller = world.callerOf(bearer(part));
  if (!caller) return json({ key: 'unauthorized', message: 'Sign in first' }, 401);
  // A failure set up for this part takes the place of its answer, and the route is then not run at
  // all.
  const failure = await world.faults.meetPart(part);
  return (
    failure ??
    (answerSingle({
      ...part,
      world,
      box,
      caller,
      isMember: box.admits(caller.id),
      isNear,
      isRelayed,
    }) as Promise<Reply>)
  );
}

/** What a box answers about the files on it. */
export const boxRoutes: BoxRoutes = {
  ...singleRoutes,
  'POST /sdk/v1/batch': (call) => answerBatch(call, (part) => answerPart(call, part)),
};
