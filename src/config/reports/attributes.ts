// What the attributes of the analytics events are called, one record for each family of events.

export const APP_LAUNCH = {
  source: 'Source',
  device: 'Device',
  networkType: 'Network Type',
  connectionType: 'Connection Type',
  autoBackup: 'Auto-Backup',
  locationServices: 'Location Services',
  cellDataForBackup: 'Cellular Data for AutoBackup',
  numberOfDevices: 'Number of Devices',
  iCloud: 'iCloud',
  userType: 'User Type',
} as const;

export const DEVICE_OFFLINE_TAG_FIELDS = {
  cloudConnected: 'Cloud Connected',
  device: 'Device',
  duration: 'Duration',
  connectionType: 'Connection Type',
  firmware: 'Firmware',
  networkType: 'Network Type',
  signalLevel: 'Signal Level',
  frequency: 'Frequency',
  rssi: 'RSSI',
} as const;

export const LOCAL_PING_TAG_FIELDS = {
  success: 'Success',
} as const;

export const DEVICE_OFFLINE = {
  source: 'Source',
} as const;

export const PVO_FILE_SYSTEMS = {
  folderPath: 'Folder path',
  folderTab: 'Folder tab',
  LAN: 'LAN',
  numberOfFileSystems: 'Number of network share folders',
  readOnly: 'Read-only',
  shareFilter: 'Shared filter',
  shareTab: 'Shared tab',
  swmSbm: 'SWM/SBM',
} as const;

export const ALBUM_FIELDS = {
  countExistingAlbums: 'Number of existing albums',
  coverPhoto: 'Cover photo',
  editedCoverPhoto: 'Edit cover photo',
  editedName: 'Rename album',
  fileGroupCreateTime: 'FileGroupID Created time',
  isFirstAlbum: 'First Album',
  isPhotos: 'Photos',
  isPhotosAndVideos: 'Photos & Videos',
  isShared: 'Shared',
  isVideos: 'Videos',
  newestFile: 'Newest file',
  numberOfFiles: 'Total number of files',
  oldestFile: 'Oldest file',
  source: 'Source',
} as const;

export const ALBUM_SHARING = {
  existingUsersCount: 'Number of existing users',
  isPubliclyShared: 'Public Link',
  numberOfEmails: 'Number of email addresses',
  totalFilesCount: 'Total number of files',
} as const;

export const SHARING = {
  numberOfEmails: 'Number of email addresses',
  numberOfFiles: 'Number of files',
  numberOfFolders: 'Number of folders',
  photos: 'Photos',
  videos: 'Videos',
  isPhotosAndVideos: 'Photos & Videos',
  document: 'Document',
  music: 'Music',
  other: 'Other',
} as const;

export const BROWSED_FILE = {
  photoFormat: 'Photo Format',
  videoContainer: 'Video Container',
  videoCodec: 'Video Codec',
  audioCodec: 'Audio Codec',
  docType: 'Document type',
  timeSpent: 'Time spent [seconds]',
  source: 'Source',
} as const;

export const IMAGE_PICKER_PREVIEW = {
  count: 'Count',
  errorLoading: 'Error loading',
  successLoaded: 'Success loaded',
  upload: 'Upload',
} as const;

export const SAVE_TO_DEVICE = {
  event: 'Event type',
  failure: 'Failure',
  platform: 'Platform',
  successful: 'Successful',
} as const;

export const APP_THEME = {
  type: 'Type',
  album: 'Album',
  count: 'Count',
  photos: 'Photos',
  videos: 'Videos',
} as const;

export const EOL_ATTRIBUTES = {
  learn_more_clicked: 'Learn more clicked',
  number_of_views: 'Number of views',
} as const;

/** The phases of looking at one item in the viewer: the time spent on it is measured between them. */
export const BROWSING = {
  SLIDER_MOUNTED: 'SLIDER_MOUNTED',
  ON_NEXT_ITEM: 'ON_NEXT_ITEM',
  ON_ITEM_END: 'End localytics for selected item',
} as const;

/** Where a post to the family feed was started. */
export const FAMILY_SHARE_SOURCE = {
  FAB: 'FAB',
  FILES: 'File explorer',
  PHOTOS: 'Photos tab',
  SIV: 'SIV',
} as const;

/** Where a comment, a like or a description was made. */
export const INTERACTIONS_SOURCE = {
  ALBUMS: 'Albums',
  FAB: 'Kinfold',
  FILES: 'Files & Folders',
  PHOTOS: 'Photos',
  SHARED: 'Shared',
} as const;

export const SHARE_TYPE = {
  private_share: 'private share',
  public_share: 'public share',
} as const;
