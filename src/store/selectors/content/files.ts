import { path } from '../path';

export const getFiles = path('files');
export const getFolders = path('folders');
export const getFolderListings = path('folderListings');
/** The way to the folder on show. */
export const getFilesHistory = path('history');
export const getFileRenameId = path('rename');

export const getSelectedFileIds = path('fileExplorer', 'selected');
export const getFileExplorerOverflowSelectedId = path('fileExplorer', 'overflowSelected');
export const getSelectedDetailsSingleMime = path('fileExplorer', 'selectedDetails', 'single', 'mimeType');
export const getSelectedDetailsSingleIsFolder = path('fileExplorer', 'selectedDetails', 'single', 'isFolder');
export const getSelectedDetailsMultiplyName = path('fileExplorer', 'selectedDetails', 'multiply', 'name');
export const getSelectedDetailsMultiplyCount = path('fileExplorer', 'selectedDetails', 'multiply', 'count');

export const getSearchActiveState = path('fileExplorer', 'search', 'show');
export const getSearchString = path('fileExplorer', 'search', 'searchString');
export const getSearchStringRequested = path('fileExplorer', 'search', 'searchStringRequested');
export const getSearchFromPage = path('fileExplorer', 'search', 'searchFromPage');
export const getSearchPending = path('fileExplorer', 'search', 'pending');
export const getSearchRefreshing = path('fileExplorer', 'search', 'refreshing');
export const getSearchPageToken = path('fileExplorer', 'search', 'pageToken');
/** Nothing keeps track of it. */
export const getSearchNoResults = () => undefined;

export const getMoveFilesArr = path('moveFiles', 'filesArr');
export const getMoveFilesHistory = path('moveFiles', 'history');

export const getShowFileInfo = path('fileInfo', 'showFileInfo');
export const getShowFileInfoId = path('fileInfo', 'fileId');
export const getFileInfoShowSpinner = path('fileInfo', 'showSpinner');
export const getFileAncestors = path('fileInfo', 'fileAncestors');
export const getFileAncestorsSpinner = path('fileInfo', 'fileAncestorsSpinner');
export const getFileAncestorsErrored = path('fileInfo', 'fileAncestorsErrored');
export const getGeoLocationInfo = path('fileInfo', 'geoLocationInfo');
export const getShowFileInfoPWA = path('fileInfo', 'peopleWithAccess');
export const getSWMFileInfo = path('fileInfo', 'swmFileInfo');

export const getFileSystems = path('fileSystems', 'fileSystemsList');
export const getSelectedFileSystem = path('fileSystems', 'selectedFileSystem');
export const getSelectedFileSystemId = path('fileSystems', 'selectedFileSystem', 'id');
export const getFileSystemsErrored = path('fileSystems', 'fileSystemsListErrored');

export const getMultiSortOrderOnFileExplorer = path('multiSort', 'fileExplorer', 'order');
export const getMultiSortOrderByOnFileExplorer = path('multiSort', 'fileExplorer', 'orderBy');
export const getOrderOnAlbumsTab = path('multiSort', 'albumsTab', 'order');
export const getOrderByOnAlbumsTab = path('multiSort', 'albumsTab', 'orderBy');
export const getOrderOnAlbumsPage = path('multiSort', 'albumsPage', 'order');
export const getOrderByOnAlbumsPage = path('multiSort', 'albumsPage', 'orderBy');
export const getIsMultiSortAvailable = path('multiSort', 'isMultiSortAvailable');
export const getIsFileGroupsSortAvailable = path('multiSort', 'isFileGroupsSortAvailable');
export const getIsMediaGridMosaicView = path('multiSort', 'mediaGridView', 'mosaicGridView');
