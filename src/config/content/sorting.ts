// What the box sorts by, and the lists that each keep an order of their own.

export const _MULTI_SORT = {
  ORDER_ASC: 'asc',
  ORDER_DESC: 'desc',
  ORDER_BY_NAME: 'name',
  ORDER_BY_TYPE: 'type',
  ORDER_BY_SIZE: 'size',
  ORDER_BY_DATE: 'mTime',
  FILE_EXPLORER: 'file-explorer',
} as const;

export const MULTI_SORT_FILE_GROUPS = {
  ALBUM_PAGE: 'ALBUM_PAGE',
  ALBUM_TAB: 'ALBUM_TAB',
  ORDER_BY_ADDED_DATE: 'addedTime',
  ORDER_BY_CREATION_DATE: 'cTime',
  ORDER_BY_MODIFICATION_DATE: 'mTime',
} as const;
