import { path } from '../path';

export const getTagGroups = path('search', 'groups', 'tagGroups');
export const getTagGroupsPageToken = path('search', 'groups', 'tagGroupsPageToken');
export const getTagGroupsRequestErrored = path('search', 'groups', 'tagGroupsRequestErrored');
export const getLocationGroups = path('search', 'groups', 'locationGroups');
export const getLocationGroupsPageToken = path('search', 'groups', 'locationGroupsPageToken');
export const getLocationGroupsRequestErrored = path('search', 'groups', 'locationGroupsRequestErrored');
export const getAlbumsByGroup = path('search', 'albumsByGroup', 'albums');
export const getAlbumsByGroupPageToken = path('search', 'albumsByGroup', 'pageToken');
export const getAlbumsByGroupRequestData = path('search', 'albumsByGroup', 'requestData');
export const getAlbumsByGroupRequestErrored = path('search', 'albumsByGroup', 'errored');
export const getFilesByGroup = path('search', 'filesByGroup', 'files');
export const getFilesByGroupPageToken = path('search', 'filesByGroup', 'pageToken');
export const getFilesByGroupRequestData = path('search', 'filesByGroup', 'requestData');
export const getFilesByGroupRequestErrored = path('search', 'filesByGroup', 'errored');
export const getAutoSearchShow = path('search', 'autoSearch', 'show');
export const getAutoSearchGroups = path('search', 'autoSearch', 'groups');
export const getAutoSearchRequestOngoing = path('search', 'autoSearch', 'requestOngoing');
