import { path } from '../path';

export const getMultiSortOrderOnFileExplorer = path('multiSort', 'fileExplorer', 'order');
export const getMultiSortOrderByOnFileExplorer = path('multiSort', 'fileExplorer', 'orderBy');
export const getOrderOnAlbumsTab = path('multiSort', 'albumsTab', 'order');
export const getOrderByOnAlbumsTab = path('multiSort', 'albumsTab', 'orderBy');
export const getOrderOnAlbumsPage = path('multiSort', 'albumsPage', 'order');
export const getOrderByOnAlbumsPage = path('multiSort', 'albumsPage', 'orderBy');
export const getIsMultiSortAvailable = path('multiSort', 'isMultiSortAvailable');
export const getIsFileGroupsSortAvailable = path('multiSort', 'isFileGroupsSortAvailable');
export const getIsMediaGridMosaicView = path('multiSort', 'mediaGridView', 'mosaicGridView');
