import { openInWatchers } from './copies/openIn';
import { savingWatchers } from './copies/saving';
import * as browsing from './workflows/browsing';
import { watchCreateFolder } from './workflows/createFolder';
import { watchDeleteFiles, watchFileDetele, watchFileDetele404 } from './workflows/deletion';
import * as info from './workflows/fileInfo';
import { watchFileSystemsPermsChanged, watchGetFileSystems, watchRefreshFileSystems } from './workflows/fileSystems';
import { watchOnBackPressed, watchOnDeviceChosen, watchOnFileSystemOrFolderChosen } from './workflows/folderPicker';
import { watchMoveFiles, watchRenameFile } from './workflows/moveAndRename';
import { watchMultiSortOrderChanged } from './workflows/sorting';

export const filesWatchers = [
  browsing.watchFileExplorer,
  browsing.watchBackFolderSelected,
  browsing.watchFilesBackSelected,
  browsing.watchForSelectButton,
  browsing.watchForGoingToFolder,
  browsing.watchVisibleSearch,
  browsing.watchFileUploaded,
  browsing.watchFilesUpdated,
  browsing.watchUploadsRest,
  browsing.watchChangedFolderOpened,
  watchMultiSortOrderChanged,
  watchCreateFolder,
  watchDeleteFiles,
  watchFileDetele,
  watchFileDetele404,
  watchMoveFiles,
  watchRenameFile,
  info.watchFileInfoOpenScene,
  info.watchFileInfoOpened,
  info.watchFileInfoOpenedGetFileAncestors,
  info.watchForReverseGeoLookup,
  watchGetFileSystems,
  watchRefreshFileSystems,
  watchFileSystemsPermsChanged,
  ...savingWatchers,
  ...openInWatchers,
  watchOnDeviceChosen,
  watchOnFileSystemOrFolderChosen,
  watchOnBackPressed,
];
