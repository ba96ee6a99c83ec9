// Ids of folders that the box does not have under these names.
export const ROOT_FOLDER = 'root';
export const FS_ROOT = 'fileSystemsRoot';
/** Where the share extension begins: the list of boxes. */
export const DEVICES_SCREEN = 'devicesScreen';
export const SEARCH_FOLDER_ID = 'search';

/** The levels of the share extension's picker that lie above the folders. */
export const PICKER_LEVELS = { FILE_SYSTEMS: 'fileSystems', FOLDERS_ROOT: 'foldersRoot' } as const;

export const MEDIA_FILE_TYPE = { FILE: 'file', FOLDER: 'folder' } as const;

/** The extensions of folders that belong to a computer's system or to its synchronisation. */
export const syncExtensions = {
  stfolder: '.stfolder',
  hvsync: '.hvsync',
  trashes: '.Trashes',
  spotLightV100: '.Spotlight-V100',
  fseventsd: '.fseventsd',
} as const;

/** How the name of a folder begins that desktop computers synchronise into. */
export const SYNC_FOLDER = 'Sync from desktop';

/** Folders that apps make, by their names in lower case, and the kind that picks their icon. */
export const APP_FOLDERS = {
  dropbox: 'dropbox',
  'google drive': 'google-drive',
  plex: 'plex',
  facebook: 'facebook',
  instagram: 'instagram',
  onedrive: 'onedrive',
  box: 'box',
  'google photos': 'google-photos',
} as const;
