import { sceneKeys } from '../sceneKeys';

/** The kinds of reaction. The value ends the path of the request. */
export const REACTIONS = { LOVE: 'love' } as const;

/** The scene that shows each kind of group. A reaction carries it, so that only that scene's store takes the answer. */
export const PATH = {
  familyPosts: sceneKeys.activity,
  albums: sceneKeys.albumPage,
  sharedAlbums: sceneKeys.sharedAlbumPage,
} as const;

/** Shown in place of a count of 100 or more. */
export const MAX_COUNTER = '99+';

export const INTERACTIONS_INPUT_MAX_LENGTH = 2000;
export const COMMENTS_INPUT_MAX_LENGTH = 200;

// How often they are read again while the app is in front, in milliseconds.
export const COMMENTS_FETCH_TIMEOUT = 15_000;
export const NOTIFICATION_DETAILS_FETCH_TIMEOUT = 10_000;
