import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import { SEARCH } from '../../types/content/search';
import { getIsOffline } from '../app/connection';
import { getOnGoingRequests } from '../app/requests';
import { getThemeColor } from '../app/settings';
import {
  getDeviceCloudConnectedStatus,
  getIsDbRecovering,
  getIsDeviceMigrating,
  getIsDeviceRebootingSelector,
  getIsDeviceShuttingDown,
} from '../box/deviceStatus';
import { path } from '../path';
import { structured } from '../structured';
import { getSearchString } from './files';

export const getTagGroups = path('search', 'groups', 'tagGroups');
export const getTagGroupsPageToken = path('search', 'groups', 'tagGroupsPageToken');
export const getTagGroupsRequestErrored = path('search', 'groups', 'tagGroupsRequestErrored');
export const getLocationGroups = path('search', 'groups', 'locationGroups');
export const getLocationGroupsPageToken = path('search', 'groups', 'locationGroupsPageToken');
export const getLocationGroupsRequestErrored = path('search', 'groups', 'locationGroupsRequestErrored');
/** Without those that are being deleted, or that the change feed has told to be gone. */
export const getAlbumsByGroup = createSelector(
  [path('search', 'albumsByGroup', 'albums'), path('albums', 'deletedAlbums')],
  (albums, deleted) => (deleted?.length && albums?.filter(({ id }) => !deleted.includes(id))) || albums,
);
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

const isAnyOnGoing =
  (...activities: unknown[]) =>
  (state: RootState) =>
    Object.values(getOnGoingRequests(state)).some((activity) => activities.includes(activity));

// The first page of the groups loads. Those of further pages have activities of their own.
export const getIsTagGroupsRequestOnGoing = isAnyOnGoing(SEARCH.GET_TAG_GROUPS, SEARCH.REFRESH_TAG_GROUPS);
export const getIsLocationGroupsRequestOnGoing = isAnyOnGoing(
  SEARCH.GET_LOCATION_GROUPS,
  SEARCH.REFRESH_LOCATION_GROUPS,
);

export const getGroupsPageProps = structured({
  autoSearchGroups: getAutoSearchGroups,
  isDbRecovering: getIsDbRecovering,
  isDeviceCloudConnected: getDeviceCloudConnectedStatus,
  isDeviceMigrating: getIsDeviceMigrating,
  isDeviceRebooting: getIsDeviceRebootingSelector,
  isDeviceShuttingDown: getIsDeviceShuttingDown,
  isLocationGroupsError: getLocationGroupsRequestErrored,
  isLocationGroupsRequestOnGoing: getIsLocationGroupsRequestOnGoing,
  isOffline: getIsOffline,
  isTagGroupsError: getTagGroupsRequestErrored,
  isTagGroupsRequestOnGoing: getIsTagGroupsRequestOnGoing,
  locationGroups: getLocationGroups,
  locationGroupsPageToken: getLocationGroupsPageToken,
  searchQuery: getSearchString,
  tagGroups: getTagGroups,
  tagGroupsPageToken: getTagGroupsPageToken,
  themeColor: getThemeColor,
});
