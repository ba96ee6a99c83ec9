// How much one answer holds: "50,1" is 50 groups with one item each.
export const GET_FILE_SEARCH = 10;
export const SEARCH_PULL_GROUPS_LIMIT = '50,1';
export const SEARCH_PULL_MEDIA_BY_GROUP = '1000,1';
export const SEARCH_PULL_GROUPS_ALBUMS_LIMIT = '1000,1';
export const SEARCH_PULL_FILES_FROM_GROUP = '100';

/** The first firmware, read as a decimal number, that takes a limit on the time for ranking what it found. */
export const RANK_TIMEOUT_FIRMWARE_VERSION_LIMIT = 4.5;
export const TIMEOUT_SEARCH_RANK = 1000;
