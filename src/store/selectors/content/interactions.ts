import type { RootState } from '../../state';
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
export const getReactionsEntities = path('reactions', 'reactionsEntities');

/** The key of an album or post, or of one file in it, in the maps of comments and reactions. */
export const getObjectKey = (fileGroupID?: string | null, fileID?: string | null) =>
  fileGroupID && fileID ? `${fileGroupID} ${fileID}` : fileGroupID || undefined;

const getActiveKey = (state: RootState) =>
  getObjectKey(getActiveFileGroupID(state), getActiveFileIDInFileGroup(state)) ?? '';

export const isCommentsBlockVisible = (state: RootState) => !!getActiveFileGroupID(state);
export const getIsInteractionsOpenedFromCommentButton = (state: RootState) =>
  !!getIsInteractionsOpenedFromCommentBtn(state);

/** The reactions to the item whose comments are open. */
export const getReactions = (state: RootState) => getReactionsEntities(state)[getActiveKey(state)];
export const getRefusedComment = (state: RootState) => state.comments.refusedTexts?.[getActiveKey(state)];

/** Absent until something is known of them, and null after a failure. */
export const getShownComments = (state: RootState) =>
  getCommentsList(state)[getActiveKey(state)] ?? getCommentsListCache(state)[getActiveKey(state)];
