// How many items one answer holds.

/** A page of the timeline holds twice as many. */
export const GET_MEDIA_LIMIT = 51;
export const GET_MEDIA_SCROLL_TO_TOP_LIMIT = 306;
export const GET_MEDIA_TIME_GROUPS_LIMIT = 100;

export const GET_ALBUMS_LIMIT = 50;
export const GET_ALBUMS_ENTITIES_LIMIT = 20;
export const GET_ALBUMS_FILES_LIMIT = 1000;
export const GET_ALBUMS_SHARE_IDS_LIMIT = 100;

export const PRIVATE_SHARE_LIMIT = 50;
export const PRIVATE_SHARE_PERMISSIONS_LIMIT = 1000;

export const POSTS_LIMIT = 20;
export const POST_FILE_LIMIT = 50;
export const COMMENTS_FETCH_LIMIT = 1000;
export const REACTIONS_FETCH_LIMIT = 1000;
