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
