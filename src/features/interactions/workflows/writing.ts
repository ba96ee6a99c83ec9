// Sends comments, reactions and descriptions. The reducers have shown each by then, and take it back on a refusal.
import { select } from 'typed-redux-saga';
import { sceneKeys } from '@/config/sceneKeys';
import * as calls from '@/net/endpoints/content/interactions';
import type { ActionOf } from '@/store/actions';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as store from '@/store/selectors';
import type { ItemRecord } from '@/store/state/content/records';
import { REQUEST } from '@/store/types/app/requests';
import { INTERACTIONS } from '@/store/types/content/interactions';
import * as tell from './analytics';
import { byItem, getActiveItem, getItemBox, metaOf } from './item';

const isAccepted = ({ __request__ }: { readonly __request__: string }) => __request__ === 'SUCCEEDED';

const postComment = byItem<{ newComment: string }, [msgid: string], unknown, unknown>(
  calls.postCommentsForFileGroupCall,
  calls.postCommentsForFileInFileGroupCall,
);

export function* setComment({ payload }: ActionOf<typeof INTERACTIONS.CREATE_COMMENT>) {
  const { newComment, fileID } = payload;
  const box = yield* select(getItemBox);
  if (!newComment || !box) return;
  const base = INTERACTIONS.CREATE_COMMENT;
  const meta = { ...metaOf(base, payload, box), newComment, userID: yield* select(store.getUserId) };
  if (!isAccepted(yield* request(base, [() => postComment(box, payload, { newComment }, base)], meta))) return;

  const [own, shared] = fileID
    ? [tell.sendFileSetCommentLocalitycs, tell.sendSharedFileSetCommentLocalitycs]
    : [tell.sendCommentAddedLocalitycs, tell.sendSharedCommentAddedLocalitycs];
  yield* (box.isRelay ? shared : own)({ payload });
}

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
  const msgid = INTERACTIONS.CHANGE_COMMENT;
  const meta = { ...metaOf(msgid, yield* select(getActiveItem), box), commentID, newText };
  const ask = () => calls.patchCommentCall(box.base, box.token, { commentID, newText, msgid });
  const send = editSender(source, box.isRelay);
  if (isAccepted(yield* request(msgid, [ask], meta)) && send) yield* send({ payload });
}

export function* deleteComment({ payload }: ActionOf<typeof INTERACTIONS.DELETE_COMMENT>) {
  const { commentID } = payload;
  const box = yield* select(getItemBox);
  if (!box) return;
  const msgid = INTERACTIONS.DELETE_COMMENT;
  const meta = { ...metaOf(msgid, yield* select(getActiveItem), box), commentID };
  const ask = () => calls.deleteCommentCall(box.base, box.token, commentID, msgid);
  if (isAccepted(yield* request(msgid, [ask], meta))) yield* tell.sendDeleteCommentLocalitycs({ payload });
}

interface Reaction extends tell.Told {
  readonly fileGroupId: string;
  readonly fileId?: string;
  readonly reactionName: string;
  readonly currentUserId?: string;
  readonly fileGroupURL?: string;
}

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
    const meta = {
      ...{ activity, path, fileGroupId, reactionName, currentUserId },
      ...(fileId && { fileId }),
      ...(box.isRelay && { fileGroupURL: box.base }),
      ...(box.sharedAlbumData && { proxyURL: box.base }),
    };
    const outcome = yield* request(activity, [() => call(box.base, box.token, payload, activity)], meta);
    if (isAccepted(outcome) && send) yield* send({ payload });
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
export const deleteFileReaction = reacting(
  INTERACTIONS.DELETE_SHARED_FILE_REACTION,
  toFile(calls.deleteReactionForFileInFileGroupCall),
);

interface Description extends tell.Told {
  readonly fileID?: string;
  readonly fileGroupID?: string;
  readonly description: string;
}

type Describing = { readonly type: string; readonly payload: Description };

const DESCRIPTION_CALLS = {
  fileID: calls.setFileDescriptionPatchCall,
  fileGroupID: calls.setFileGroupDescriptionPatchCall,
};

const describing = (idField: keyof typeof DESCRIPTION_CALLS, send: tell.Sender) =>
  function* ({ type: activity, payload }: Describing) {
    const { [idField]: id, description } = payload;
    const box = yield* select(getItemBox, { shared: null });
    if (!box || !id) return;
    const ask = () => DESCRIPTION_CALLS[idField](box.base, box.token, id, description, activity);
    const meta = { activity, path: activity, [idField]: id, description };
    if (isAccepted(yield* request(activity, [ask], meta))) yield* send({ payload });
  };

const describingShared = (idField: keyof typeof DESCRIPTION_CALLS, send: tell.Sender) =>
  function* ({ type: activity, payload }: Describing) {
    const { [idField]: id, description, source } = payload;
    const item: Partial<ItemRecord> | undefined = payload.file ?? payload.fileGroup;
    const proxyURL = (yield* select(store.getActiveSharedAlbumData))?.network.proxyURL || item?.network?.proxyURL;
    const token = (yield* select(store.getToken)) ?? '';
    if (!proxyURL || !id) return;
    const ask = () => DESCRIPTION_CALLS[idField](proxyURL, token, id, description, activity);
    const place = idField === 'fileID' ? { targetScene: source ?? '' } : { proxyURL };
    const outcome = yield* requestSequence([ask], { activity, path: activity, [idField]: id, description, ...place });
    if (outcome.type === REQUEST.SUCCEEDED) yield* send({ payload });
  };

export const setFileDescription = describing('fileID', tell.sendFileDescriptionLocalitycs);
export const setFileGroupDescription = describing('fileGroupID', tell.sendFileGroupDescriptionLocalitycs);
export const setSharedFileDescription = describingShared('fileID', tell.sendSharedFileDescriptionLocalitycs);
export const setSharedFileGroupDescription = describingShared(
  'fileGroupID',
  tell.sendSharedFileGroupDescriptionLocalitycs,
);
