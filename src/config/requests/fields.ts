// The box answers with the fields that a request names, and with no others.

export const FILES_FIELDS_BATCH = [
  'cTime',
  'eTag',
  'extension',
  'id',
  'image',
  'mimeType',
  'mTime',
  'name',
  'parentID',
  'publiclyShared',
  'size',
  'video',
] as const;
export const FILE_FIELDS = ['audio', ...FILES_FIELDS_BATCH] as const;
export const FILES_FIELDS = ['pageToken', ...FILE_FIELDS] as const;

export const MEDIA_FIELDS = [
  'id',
  'cTime',
  'mTime',
  'mimeType',
  'name',
  'parentID',
  'eTag',
  'extension',
  'size',
  'publiclyShared',
  'video',
  'image',
  'pageToken',
] as const;
export const MEDIA_TIME_GROUPS_FIELDS = ['count', 'minTime', 'maxTime'] as const;
export const MEDIA_ALBUM_FIELDS = [
  'id',
  'name',
  'previewFile',
  'minTime',
  'maxTime',
  'count',
  'cTime',
  'pageToken',
] as const;

export const FILE_SYSTEMS_FIELDS = ['cTime', 'id', 'name', 'path', 'rootID', 'stats', 'volID'] as const;
export const USB_FIELDS = ['id', 'name', 'files.storageType'] as const;
export const USERS_STORAGE_CAPACITY_FIELDS = ['extID', 'type', 'storage.used'] as const;

// Added where the box serves the feature.
export const TAG_FIELDS_FW_5_1 = ['autoTags', 'tags'] as const;
export const PRIVATE_SHARE_FIELDS_FW_5_1 = ['privatelyShared', 'sharedWithMe', 'trashed'] as const;
export const SHA256_FIELDS = ['custom', 'mimeTypes'] as const;
export const DESCRIPTION_FIELD = ['description'] as const;
export const REACTIONS_FIELDS = ['myReactions', 'reactions'] as const;
export const COMMENTS_FIELDS = ['commentsCount'] as const;
export const TAG_FIELDS_FW_5_2 = [...REACTIONS_FIELDS, ...DESCRIPTION_FIELD, ...COMMENTS_FIELDS] as const;
export const STORAGE_TYPE_FIELDS = ['storageType', 'storageID'] as const;
export const SCI_FIELDS = ['cloudProvider', 'cloudFilesystemID'] as const;
export const FILE_DOCUMENT_FIELD = ['document'] as const;
export const PREV_TOKEN_FIELD = ['prevToken'] as const;

/** Of a list in which only the ids count. Unless it is asked for, the token of the next page does not come either. */
export const ID_FIELDS = ['id', 'pageToken'] as const;

/** Names the description twice, as this request always has. */
export const NOTIFICATIONS_CENTER_FIELDS = [
  ...FILES_FIELDS_BATCH,
  ...PRIVATE_SHARE_FIELDS_FW_5_1,
  ...TAG_FIELDS_FW_5_1,
  ...TAG_FIELDS_FW_5_2,
  ...DESCRIPTION_FIELD,
] as const;

// What the field `mimeType` says of things that are no files.
export const FOLDER_MIME_TYPE = 'application/x.hv.dir';
export const FOLDER_MIME_TYPE_1 = 'application/x.hv.devicedir';
export const ALBUM_MIME_TYPE = 'application/x.hv.filegroup';
export const ALBUM_MIME_TYPE_1 = 'application/x.hv.devicefilegroup';

/** Between the parts of a batch request. */
export const MULTIPART_BOUNDARY = '4b658d68a57b4dae5bbfedd0862644618f6f3d7b';
