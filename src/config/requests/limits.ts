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

// In a search, "50,1" is 50 groups with one item each.
export const GET_FILE_SEARCH = 10;
export const SEARCH_PULL_GROUPS_LIMIT = '50,1';
export const SEARCH_PULL_MEDIA_BY_GROUP = '1000,1';
export const SEARCH_PULL_GROUPS_ALBUMS_LIMIT = '1000,1';
export const SEARCH_PULL_FILES_FROM_GROUP = '100';

/** The first firmware, read as a decimal number, that takes a limit on the time for ranking what it found. */
export const RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT = 4.5;
export const TIMEOUT_SEARCH_RANK = 1000;
