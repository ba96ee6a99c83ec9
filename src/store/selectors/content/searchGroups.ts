import type { RootState } from '../../state';
import { SEARCH } from '../../types/files';
import { getIsOffline } from '../app/connection';
import { getThemeColor } from '../app/preferences';
import { getOnGoingRequests } from '../app/requests';
import {
  getDeviceCloudConnectedStatus,
  getIsDbRecovering,
  getIsDeviceMigrating,
  getIsDeviceRebootingSelector,
  getIsDeviceShuttingDown,
} from '../box/deviceStatus';
import { structured } from '../structured';
import { getSearchString } from './files';
import {
  getAutoSearchGroups,
  getLocationGroups,
  getLocationGroupsPageToken,
  getLocationGroupsRequestErrored,
  getTagGroups,
  getTagGroupsPageToken,
  getTagGroupsRequestErrored,
} from './search';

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
