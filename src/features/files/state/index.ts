import { fileExplorer, rename } from './explorer';
import { fileInfo } from './fileInfo';
import { fileSystems } from './fileSystems';
import { files } from './files';
import { folders } from './folders';
import { folderListings } from './listings';
import { multiSort } from './multiSort';
import { history, moveFiles } from './paths';

export const filesSlices = {
  fileExplorer,
  fileInfo,
  files,
  fileSystems,
  folderListings,
  folders,
  history,
  moveFiles,
  multiSort,
  rename,
};
