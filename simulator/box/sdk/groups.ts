/*
 * Handles posts and albums, both of which are groups of files, and the loves and comments given to
 * a group or to a file in it. The path or the query tells which group, file or comment is meant,
 * and the handler then answers with records or changes the library. Loves and comments are altered
 * in place in the group's own collections, so changeGroup has to be called afterwards for the
 * group they belong to. A new post, a new comment and a new love are also announced through the
 * push functions.
 */
import { tellOfPost, tellOfTalk } from '../../cloud/pushes';
import { json } from '../../http/reply';
import type { Comment, Group, Item, Talk } from '../../library/items';
import { userEntity } from '../../library/rights';
import { sorted, sortKeys } from '../../library/tree';
import {
  type Ask,
  created,
  done,
  found,
  given,
  groupOf,
  isDescending,
  itemOf,
  pageOf,
  readChoice,
  readInnerLimit,
  readLimit,
  required,
  sentText,
} from './ask';
import { fieldsOf, groupFileRecord, groupRecord, pick, timeText } from './records';

/**
 * All of these sort upwards; a descending order comes from reversing the sorted list.
 */
const comparisons = {
  cTime: (a, b) => a.cTime - b.cTime,
  mTime: (a, b) => a.mTime - b.mTime,
  name: (a, b) => a.name.localeCompare(b.name),
} satisfies Record<string, (a: Group, b: Group) => number>;

/** The family's posts or the caller's own albums, newest first unless another order is asked for. */
export function listGroups(ask: Ask, fits: (group: Group) => boolean = () => true) {
  const wantsPosts = ask.query.get('post') === 'true';
  // Posts are listed whoever owns them, but albums only for their owner. The sort and the reversal
  // work on a new array, so the library's own order stays as it is.
  const all = [...ask.library.groups.values()]
    .filter((group) => group.isPost === wantsPosts && (wantsPosts || group.ownerId === ask.caller.id) && fits(group))
    .sort(comparisons[readChoice(ask, 'orderBy', ['cTime', 'mTime', 'name'], 'cTime')]);
  const { page, pageToken } = pageOf(ask, isDescending(ask, 'desc') ? all.reverse() : all);
  return json({ fileGroups: page.map((group) => groupRecord(ask, group, readInnerLimit(ask))), pageToken });
}

/** For a single group a single limit counts its files. */
export const readGroup = (ask: Ask) => json(groupRecord(ask, groupOf(ask), readInnerLimit(ask, readLimit(ask, 20))));

export function listGroupFiles(ask: Ask) {
  const group = groupOf(ask, ask.query.get('id'));
  const orderBy = readChoice(ask, 'orderBy', ['addedTime', 'cTime', ...sortKeys], 'addedTime');
  // A Map gives its keys in the order they were inserted, which serves as addedTime, so that order
  // needs no sorting.
  let files = [...group.files.keys()];
  // Here cTime goes by the time a file was taken. The other keys are sorted upwards on purpose,
  // because the direction is applied once below; passing it to sorted as well would turn the list
  // twice.
  if (orderBy === 'cTime') files.sort((a, b) => a.takenAt - b.takenAt);
  else if (orderBy !== 'addedTime') files = sorted(files, { orderBy, isDescending: false });
  const { page, pageToken } = pageOf(ask, isDescending(ask) ? files.reverse() : files);
  return json({ files: page.map((file) => groupFileRecord(ask, group, file)), ...pick({ pageToken }, fieldsOf(ask)) });
}

/**
 * Shared by creating and patching, so nothing is required here; createGroup itself insists on a
 * name.
 */
const sentGroup = (ask: Ask) =>
  given({
    name: sentText(ask, 'name'),
    description: sentText(ask, 'description'),
    coverId: sentText(ask, 'previewFileID'),
  });

export function createGroup(ask: Ask) {
  const { name, ...rest } = sentGroup(ask);
  // Only the boolean true makes a post. The text 'true' makes an album, which is not announced.
  const isPost = ask.sent.post === true;
  const { id } = ask.library.createGroup({ ...rest, name: required(name, 'name'), isPost, ownerId: ask.caller.id });
  if (isPost) tellOfPost(ask.world, ask.box, ask.person);
  return created(`/sdk/v1/fileGroups/${id}`);
}

export function patchGroup(ask: Ask) {
  ask.library.changeGroup(groupOf(ask), sentGroup(ask));
  return done;
}

export function deleteGroup(ask: Ask) {
  ask.library.remove(groupOf(ask));
  return done;
}

/**
 * The file must be in this group, not merely on the box; otherwise the answer is that it was not
 * found.
 */
const fileIn = (ask: Ask): Item => found(groupOf(ask).files.has(itemOf(ask)) ? itemOf(ask) : undefined, 'file');

export const readGroupFile = (ask: Ask) => json(groupFileRecord(ask, groupOf(ask), fileIn(ask)));

export function addGroupFile(ask: Ask) {
  // A folder has no body, so this keeps folders out of groups.
  found(itemOf(ask).body, 'file');
  ask.library.putIn(groupOf(ask), itemOf(ask));
  return done;
}

export function removeGroupFile(ask: Ask) {
  ask.library.takeOut(groupOf(ask), fileIn(ask));
  return done;
}

/** What is said of a group or, where the path names one, of a file in it. */
const talkOf = (ask: Ask): Talk => (ask.params.id ? (groupOf(ask).files.get(fileIn(ask)) as Talk) : groupOf(ask));

/**
 * Without a file id in the path the news is about the group itself, and without a text it is about
 * a love.
 */
function tell(ask: Ask, text?: string) {
  const file = ask.params.id ? fileIn(ask) : undefined;
  tellOfTalk(ask.world, { box: ask.box, group: groupOf(ask), file, author: ask.person, text });
}

export function setLove(ask: Ask) {
  // Must run before the love is added below, or it would look as if it had been there already. A
  // repeated PUT is therefore not announced again.
  if (ask.method === 'PUT' && !talkOf(ask).loves.has(ask.caller.id)) tell(ask);
  // Any method other than PUT takes the love back. Repeating either call leaves the set as it is.
  talkOf(ask).loves[ask.method === 'PUT' ? 'add' : 'delete'](ask.caller.id);
  ask.library.changeGroup(groupOf(ask));
  return done;
}

const commentRecord = ({ id, text, cTime, mTime, ownerId }: Comment) => ({
  id,
  text,
  cTime: timeText(cTime),
  mTime: timeText(mTime),
  creatorEntity: userEntity(ownerId),
});

export function listComments(ask: Ask) {
  // Mapping makes a new array, so reversing it does not turn the stored comments around.
  const all = talkOf(ask).comments.map(commentRecord);
  const { page, pageToken } = pageOf(ask, isDescending(ask) ? all.reverse() : all);
  return json({ comments: page, pageToken });
}

const sentComment = (ask: Ask) => required(sentText(ask, 'text'), 'text');

export function createComment(ask: Ask) {
  const [id, now] = [ask.library.newId('comment'), Date.now()];
  // The text is checked while the new comment is being built, so a missing one throws before
  // anything is stored or announced.
  talkOf(ask).comments.push({ id, ownerId: ask.caller.id, cTime: now, mTime: now, text: sentComment(ask) });
  ask.library.changeGroup(groupOf(ask));
  tell(ask, sentComment(ask));
  return created(`/sdk/v1/comments/${id}`);
}

/**
 * The path names a comment by its id alone, so the groups and their files are all searched. The
 * group and the array that hold it are returned too, because changing or deleting it needs them.
 */
export function commentOf({ library, params }: Ask) {
  const all = [...library.groups.values()].flatMap((group) =>
    [group, ...group.files.values()].flatMap(({ comments }) =>
      comments.map((comment) => ({ group, comments, comment })),
    ),
  );
  return found(
    all.find(({ comment }) => comment.id === params.comment),
    'comment',
  );
}

export function patchComment(ask: Ask) {
  // An edit counts as at least a second after creation: a comment made at 5200 ms and edited at
  // 5700 gets 6200.
  const { group, comment } = commentOf(ask);
  // Times travel in whole seconds, and only a later one shows that a comment was edited.
  Object.assign(comment, { text: sentComment(ask), mTime: Math.max(Date.now(), comment.cTime + 1000) });
  ask.library.changeGroup(group);
  return done;
}

export function deleteComment(ask: Ask) {
  const { group, comments, comment } = commentOf(ask);
  // The array is the stored one, so splice removes the comment for good. It was found in this very
  // array, so indexOf cannot give -1, which would remove the last comment instead.
  comments.splice(comments.indexOf(comment), 1);
  ask.library.changeGroup(group);
  return done;
}
