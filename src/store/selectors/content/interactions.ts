import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import type { CommentWriting, ShownComment } from '../../state/content/interactions';
import type { CommentRecord } from '../../state/content/records';
import { path } from '../path';

/** Where comments and reactions are open, by scene. */
export const getInteractionsViewVisibility = path('interactions', 'interactionsViewVisible');
export const getInteractionsViewVisibilityFamilyTab = path('interactions', 'interactionsViewVisible', 'activity');
export const getInteractionsViewVisibilityAlbumPage = path('interactions', 'interactionsViewVisible', 'albumPage');
export const getInteractionsViewVisibilityFileSlider = path('interactions', 'interactionsViewVisible', 'fileSlider');
export const getInteractionsViewVisibilitySharedAlbumPage = path(
  'interactions',
  'interactionsViewVisible',
  'sharedAlbumPage',
);
export const getActiveFileGroupID = path('interactions', 'activeItem', 'fileGroupID');
export const getActiveFileIDInFileGroup = path('interactions', 'activeItem', 'fileIDInFileGroup');
export const getActiveFileMediaType = path('interactions', 'activeItem', 'mediaType');
export const getActiveSharedAlbumData = path('interactions', 'activeItem', 'sharedAlbumData');
export const getIsInteractionsOpenedFromCommentBtn = path('interactions', 'activeItem', 'isFromCommentBtn');

export const getCommentsList = path('comments', 'commentsList');
export const getCommentsListCache = path('comments', 'commentsListCache');
export const getCommentsPageTokens = path('comments', 'pageTokens');
export const getCommentsPageFailures = path('comments', 'pageFailures');
export const getReactionsEntities = path('reactions', 'reactionsEntities');

/** The key of an album or post, or of one file in it, in the maps of comments and reactions. */
export const getObjectKey = (fileGroupID?: string | null, fileID?: string | null) =>
  fileGroupID && fileID ? `${fileGroupID} ${fileID}` : fileGroupID || undefined;

export const getActiveItemKey = (state: RootState) =>
  getObjectKey(getActiveFileGroupID(state), getActiveFileIDInFileGroup(state)) ?? '';

export const isCommentsBlockVisible = (state: RootState) => !!getActiveFileGroupID(state);
export const getIsInteractionsOpenedFromCommentButton = (state: RootState) =>
  !!getIsInteractionsOpenedFromCommentBtn(state);

/** The reactions to the item whose comments are open. */
export const getReactions = (state: RootState) => getReactionsEntities(state)[getActiveItemKey(state)];

/** What is known of an item's comments: nothing yet, null after a failure, or the list. */
export const getKnownComments = (state: RootState, key: string) =>
  getCommentsList(state)[key] ?? getCommentsListCache(state)[key];

/** The new comments that the list does not hold yet. Each comment of the list stands for one of them at most. */
export function notIn(list: readonly CommentRecord[], writings: readonly CommentWriting[]) {
  const found = new Set<string>();
  return writings.filter(({ commentID, text, userID, twins = [] }) => {
    if (commentID) return false;
    const comment = list.find(
      (each) =>
        each.text === text && each.creatorEntity?.id === userID && !twins.includes(each.id) && !found.has(each.id),
    );
    if (comment) found.add(comment.id);
    return !comment;
  });
}

function withWritings(list: readonly CommentRecord[], writings: readonly CommentWriting[]): readonly ShownComment[] {
  const fresh = notIn(list, writings).map(({ text = '', userID: id = '' }) => ({
    text,
    processing: true,
    creatorEntity: { type: 'user' as const, id },
  }));
  const known = list.map((comment) => {
    const writing = writings.filter(({ commentID }) => commentID === comment.id).at(-1);
    const changed = writing?.text && { text: writing.text, oldText: comment.text };
    return writing ? { ...comment, ...changed, processing: true } : comment;
  });
  return [...fresh.reverse(), ...known];
}

/** The comments of the open item, with what is on its way to the box. */
export const getShownComments = createSelector(
  [
    (state: RootState) => getKnownComments(state, getActiveItemKey(state)),
    (state: RootState) => state.commentWritings[getActiveItemKey(state)],
  ],
  (list, writings): readonly ShownComment[] | null | undefined =>
    list && writings?.length ? withWritings(list, writings) : list,
);
