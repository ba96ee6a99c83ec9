// Sends comments, reactions and descriptions. The reducers have shown each by then, and take it back on a refusal.
// What changes the same thing goes in turn, or a slow first change would win over the second.
import { put, select } from 'typed-redux-saga';
import { COMMENTS_FETCH_LIMIT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import * as calls from '@/net/endpoints/content/interactions';
import { isGone as isGoneOnBox, writeOrLook } from '@/net/http';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import { drafts } from '@/store/actions/content/drafts';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { CommentWriting } from '@/store/state/content/interactions';
import type { ItemRecord } from '@/store/state/content/records';
import { INTERACTIONS } from '@/store/types/content/interactions';
import type { CommentsPage } from '../state';
import { isGiving } from '../talk';
import * as tell from './analytics';
import { byItem, getActiveItem, getItemBox, type Item, type ItemBox, keyOf, listComments, metaOf } from './item';
import { isGone, type PageMeta } from './loading';
import { sendLike, sendText, writings } from './own';

/**
 * One change to a comment, as `sendComment` takes it. `told` ends up in the meta of the request,
 * and which of its fields are set also steers the sending: a `commentID` makes it wait its turn,
 * and a text is what can go back into the field.
 */
interface Writing {
  readonly activity: string;
  readonly item: Item;
  readonly box: ItemBox;
  readonly told: CommentWriting & { readonly newComment?: string; readonly newText?: string };
  readonly write: () => Promise<unknown>;
  /** Whether the comments of the item show that it has happened. */
  readonly isDone: (page: CommentsPage) => boolean;
}

/** Tells whether the box has taken it. A text that it has not taken goes back into the field. */
function* sendComment({ activity, item, box, told, write, isDone }: Writing) {
  // Gives true or undefined, never false, so a look that does not find the change has no result
  // instead of a negative one. It sees one page of at most COMMENTS_FETCH_LIMIT comments, which
  // `isDone` has to reckon with.
  const look = async () =>
    isDone(await listComments(box, item, { limit: COMMENTS_FETCH_LIMIT }, activity)) || undefined;
  // The end is told on success and on failure alike. `readWithOwn` reads through the same
  // `writings`, so a path that skipped this would leave a writing open there.
  const send = () => writeOrLook(write, look).finally(writings.end);
  // Changes of one comment share a key. If comment 7 is edited to "a", then to "b", and then
  // deleted, all three wait under `comment 7` and go in that order. A new comment has no id yet,
  // so it goes at once.
  const ask = () => (told.commentID ? inTurn(`comment ${told.commentID}`, send) : send());
  // `told` is spread last, so its fields win over those of the same name from `metaOf`.
  const outcome = yield* request(activity, [ask], { ...metaOf(activity, item, box), ...told });
  const text = told.newComment ?? told.newText;
  // A deletion has neither text, so its refusal puts nothing into the field.
  if (text && hasErrored(outcome)) {
    // A comment that is gone can only be written anew.
    const commentID = isGone(outcome.meta as PageMeta) ? undefined : told.commentID;
    // This key names the item whose field gets the text back, unlike the key of the queue above,
    // which names the comment.
    yield* put(drafts.onRefuseComment(`comment ${keyOf(item) ?? ''}`, { text, commentID, twins: told.twins }));
  }
  return hasSucceeded(outcome);
}

/**
 * Lets `setComment` make one call for files and groups alike, with the item itself as an argument.
 */
const postComment = byItem<{ newComment: string }, [msgid: string], unknown, unknown>(
  calls.postCommentsForFileGroupCall,
  calls.postCommentsForFileInFileGroupCall,
);

/**
 * Ends without a request if the text is empty or no box is found. The analytics hear only of a
 * comment that was taken.
 */
export function* setComment({ payload }: ActionOf<typeof INTERACTIONS.CREATE_COMMENT>) {
  const { newComment, fileID } = payload;
  const box = yield* select(getItemBox);
  if (!newComment || !box) return;
  const activity = INTERACTIONS.CREATE_COMMENT;
  const userID = yield* select(selectors.getUserId);
  const known = (yield* select(selectors.getKnownComments, keyOf(payload) ?? '')) ?? [];
  // The person's own earlier comments with the very same text. If "Nice" is known as 1 from this
  // person and as 2 from somebody else, the twins are [1]. Text and author alone could not tell a
  // second "Nice" from the first, so these ids go along into the meta, into the look and, on a
  // refusal, into the draft.
  const twins = known.filter(({ text, creatorEntity }) => text === newComment && creatorEntity?.id === userID);
  const told = { newComment, userID, twins: twins.map(({ id }) => id) };
  const isTaken = yield* sendComment({
    activity,
    item: payload,
    box,
    told,
    write: () => postComment(box, payload, { newComment }, activity),
    isDone: ({ comments = [] }) => selectors.notIn(comments, [{ ...told, text: newComment }]).length === 0,
  });
  if (!isTaken) return;

  // The file or its group picks the pair, and the relay then picks from it: a comment on a file
  // that goes through a relay is told with `sendSharedFileSetCommentLocalitycs`.
  const [own, shared] = fileID
    ? [tell.sendFileSetCommentLocalitycs, tell.sendSharedFileSetCommentLocalitycs]
    : [tell.sendCommentAddedLocalitycs, tell.sendSharedCommentAddedLocalitycs];
  yield* (box.isRelay ? shared : own)({ payload });
}

/**
 * The scene decides first, the relay second. The slider has an event for either case, the activity
 * and album pages have one whatever the box is, and the shared album page has one only with a
 * relay. Anything else gives undefined, and `changeComment` then tells nothing.
 */
function editSender(source: string, isRelay: boolean) {
  if (source === sceneKeys.fileSlider)
    return isRelay ? tell.sendEditSharedFileCommentLocalitycs : tell.sendEditFileCommentLocalitycs;
  if (source === sceneKeys.activity || source === sceneKeys.albumPage) return tell.sendEditFileGroupCommentLocalitycs;
  return isRelay && source === sceneKeys.sharedAlbumPage ? tell.sendEditSharedAlbumCommentLocalitycs : undefined;
}

export function* changeComment({ payload }: ActionOf<typeof INTERACTIONS.CHANGE_COMMENT>) {
  const { commentID, newText, source } = payload;
  const box = yield* select(getItemBox);
  if (!box) return;
  const activity = INTERACTIONS.CHANGE_COMMENT;
  // The active item is read from the state before the sending starts, so moving to another item
  // meanwhile does not change where a refused text goes back to.
  const isTaken = yield* sendComment({
    activity,
    item: yield* select(getActiveItem),
    box,
    told: { commentID, newText },
    write: () => calls.patchCommentCall(box.base, box.token, { commentID, newText, msgid: activity }),
    // Both must match: the id alone would also be found while the comment still has its old text.
    isDone: ({ comments = [] }) => comments.some(({ id, text }) => id === commentID && text === newText),
  });
  const send = editSender(source, box.isRelay);
  if (isTaken && send) yield* send({ payload });
}

export function* deleteComment({ payload }: ActionOf<typeof INTERACTIONS.DELETE_COMMENT>) {
  const { commentID } = payload;
  const box = yield* select(getItemBox);
  if (!box) return;
  const activity = INTERACTIONS.DELETE_COMMENT;
  const isTaken = yield* sendComment({
    activity,
    item: yield* select(getActiveItem),
    box,
    told: { commentID },
    // The person may have deleted it on another phone.
    write: () => calls.deleteCommentCall(box.base, box.token, commentID, activity).catch(isGoneOnBox),
    // Absence proves something only on a complete list. With a `pageToken` there are further pages
    // that may still hold the comment, so that does not count as done. An empty list without a
    // token does.
    isDone: ({ comments = [], pageToken }) => !pageToken && comments.every(({ id }) => id !== commentID),
  });
  if (isTaken) yield* tell.sendDeleteCommentLocalitycs({ payload });
}

interface Reaction extends tell.Told {
  readonly fileGroupId: string;
  readonly fileId?: string;
  readonly reactionName: string;
  readonly currentUserId?: string;
  readonly fileGroupURL?: string;
}

/**
 * The shape that `reacting` calls. `toGroup` and `toFile` each pick from the reaction the ids that
 * their endpoint takes, so that one saga serves both.
 */
type ReactionCall = (base: string, token: string, reaction: Reaction, msgid: string) => Promise<unknown>;

const toGroup =
  (call: typeof calls.createReactionForFileGroupCall): ReactionCall =>
  (base, token, { fileGroupId, reactionName }, msgid) =>
    call(base, token, fileGroupId, reactionName, msgid);

const toFile =
  (call: typeof calls.createReactionForFileInFileGroupCall): ReactionCall =>
  (base, token, { fileGroupId, fileId = '', reactionName }, msgid) =>
    call(base, token, fileGroupId, fileId, reactionName, msgid);

/** The request has the name of its action, or `sharedActivity` when it goes to another box. */
const reacting = (sharedActivity: string, call: ReactionCall, send?: tell.Sender) =>
  function* ({ type, payload }: { readonly type: string; readonly payload: Reaction }) {
    const { fileGroupId, fileId, reactionName, currentUserId, path, fileGroupURL } = payload;
    const box = yield* select(getItemBox, { fileGroupURL });
    if (!box) return;
    const activity = box.isRelay ? sharedActivity : type;
    // Fields that do not apply are left out rather than set to undefined: a reaction to a whole
    // group has no `fileId` key at all.
    const meta = {
      activity,
      path,
      fileGroupId,
      reactionName,
      currentUserId,
      ...(fileId && { fileId }),
      ...(box.isRelay && { fileGroupURL: box.base }),
      ...(box.sharedAlbumData && { proxyURL: box.base }),
    };
    // The box may be told twice, so when an answer is lost it is.
    const react = () => call(box.base, box.token, payload, activity).then(() => true);
    // Read from the type of the action, not from `activity`, which may be the shared name.
    const like = { reactionName, currentUserId, isGiven: isGiving(type) };
    // Giving and taking back use the same key, so they go in turn and the later one replaces the
    // earlier note. Say a like is taken and the press that takes it back is refused: the box still
    // holds true where false was wished for, so `sendLike` throws and the request fails. For a
    // file the key must match the one `withOwnInFiles` builds, or the like would not be found
    // there.
    const ask = () =>
      sendLike(selectors.getObjectKey(fileGroupId, fileId) ?? '', like, () => writeOrLook(react, react));
    const outcome = yield* request(activity, [ask], meta);
    if (hasSucceeded(outcome) && send) yield* send({ payload });
  };

export const createFileGroupReaction = reacting(
  INTERACTIONS.CREATE_SHARED_FILE_GROUP_REACTION,
  toGroup(calls.createReactionForFileGroupCall),
  tell.sendCreateFileGroupReactionLocalitycs,
);
export const deleteFileGroupReaction = reacting(
  INTERACTIONS.DELETE_SHARED_FILE_GROUP_REACTION,
  toGroup(calls.deleteReactionForFileGroupCall),
  tell.sendDeleteFileGroupReactionLocalitycs,
);
export const createFileReaction = reacting(
  INTERACTIONS.CREATE_SHARED_FILE_REACTION,
  toFile(calls.createReactionForFileInFileGroupCall),
  tell.sendCreateFileReactionLocalitycs,
);
/**
 * Has no sender, so the analytics are not told of it.
 */
export const deleteFileReaction = reacting(
  INTERACTIONS.DELETE_SHARED_FILE_REACTION,
  toFile(calls.deleteReactionForFileInFileGroupCall),
);

/**
 * Each saga reads just the id field it was made for, and ends without a request if that is
 * missing.
 */
interface Description extends tell.Told {
  readonly fileID?: string;
  readonly fileGroupID?: string;
  readonly description: string;
}

type Describing = { readonly type: string; readonly payload: Description };

type DescriptionCall = typeof calls.setFileDescriptionPatchCall;

/**
 * Keyed by the field of the payload that holds the id, so one `idField` picks the id, the call and
 * the field in the meta together.
 */
const DESCRIPTION_CALLS = {
  fileID: calls.setFileDescriptionPatchCall,
  fileGroupID: calls.setFileGroupDescriptionPatchCall,
};

/** The box may be told twice, so when an answer is lost it is. */
function sendDescription(idField: keyof typeof DESCRIPTION_CALLS, ...call: Parameters<DescriptionCall>) {
  // The whole tuple goes to the endpoint; only the id and the text are taken out here, for the
  // queue and for the note that `withOwn` lays over later answers.
  const [, , id, description] = call;
  const describe = () => DESCRIPTION_CALLS[idField](...call).then(() => true);
  return sendText('description', id, description, () => writeOrLook(describe, describe));
}

/** The end of a request for a new description, of which its draft learns. */
function* isTaken(id: string, description: string, outcome: Parameters<typeof hasSucceeded>[0]) {
  const isDone = hasSucceeded(outcome);
  // A cancelled request has brought no answer, so the draft is not told. A refusal does reach it,
  // with `isDone` false.
  if (!wasCancelled(outcome)) yield* put(drafts.onAnswer(`description ${id}`, description, isDone));
  return isDone;
}

const describing = (idField: keyof typeof DESCRIPTION_CALLS, send: tell.Sender) =>
  function* ({ type: activity, payload }: Describing) {
    const { [idField]: id, description } = payload;
    const box = yield* select(getItemBox, { shared: null });
    if (!box || !id) return;
    const ask = () => sendDescription(idField, box.base, box.token, id, description, activity);
    const meta = { activity, path: activity, [idField]: id, description };
    // The inner request runs to its end first, then the draft learns of it, and only a taken
    // description is told to the analytics.
    if (yield* isTaken(id, description, yield* request(activity, [ask], meta))) yield* send({ payload });
  };

const describingShared = (idField: keyof typeof DESCRIPTION_CALLS, send: tell.Sender) =>
  function* ({ type: activity, payload }: Describing) {
    const { [idField]: id, description, source } = payload;
    const item: Partial<ItemRecord> | undefined = payload.file ?? payload.fileGroup;
    // The shared album that is open comes first, then the file or group in the payload. An empty
    // address counts as none.
    const proxyURL = (yield* select(selectors.getActiveSharedAlbumData))?.network.proxyURL || item?.network?.proxyURL;
    const token = (yield* select(selectors.getToken)) ?? '';
    if (!proxyURL || !id) return;
    const ask = () => sendDescription(idField, proxyURL, token, id, description, activity);
    // The request for a file carries the scene it came from, that for a group the address of the
    // proxy.
    const place = idField === 'fileID' ? { targetScene: source ?? '' } : { proxyURL };
    const outcome = yield* requestSequence([ask], { activity, path: activity, [idField]: id, description, ...place });
    if (yield* isTaken(id, description, outcome)) yield* send({ payload });
  };

export const setFileDescription = describing('fileID', tell.sendFileDescriptionLocalitycs);
export const setFileGroupDescription = describing('fileGroupID', tell.sendFileGroupDescriptionLocalitycs);
export const setSharedFileDescription = describingShared('fileID', tell.sendSharedFileDescriptionLocalitycs);
export const setSharedFileGroupDescription = describingShared(
  'fileGroupID',
  tell.sendSharedFileGroupDescriptionLocalitycs,
);
