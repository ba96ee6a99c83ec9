/*
 * Builds the store actions for searching by groups: loading, refreshing, paging and clearing the
 * tag and location groups, and the albums and files found in a group. A load names its group
 * through a `GroupKey`, whereas refresh, next page and clear carry none and so rely on the handler
 * knowing which group is open.
 */
import type { GroupKey, SuggestedGroup } from '../../state/content/search';
import { SEARCH } from '../../types/content/search';
import { action } from '../action';

export const search = {
  onRefreshSuggestions: () => action(SEARCH.REFRESH_SUGGESTIONS),
  // The flag is fixed here, so callers cannot ask for anything but a refresh through this creator.
  onRefreshTagGroups: () => action(SEARCH.REFRESH_TAG_GROUPS, { isRefresh: true }),
  onRefreshLocationGroups: () => action(SEARCH.REFRESH_LOCATION_GROUPS, { isRefresh: true }),
  onThresholdReachedTagGroups: () => action(SEARCH.THRESHOLD_REACHED_TAG_GROUPS),
  onThresholdReachedLocationGroups: () => action(SEARCH.THRESHOLD_REACHED_LOCATION_GROUPS),
  onThresholdReachedAlbumsFromGroups: () => action(SEARCH.THRESHOLD_REACHED_ALBUMS_FROM_GROUPS),
  onThresholdReachedFilesFromGroups: () => action(SEARCH.THRESHOLD_REACHED_FILES_FROM_GROUPS),
  // The group is nested under `requestData`. Without the second argument the payload is `{
  // requestData, isRefresh: undefined }`, which reads as a first load and not as a refresh.
  onGetAlbumsFromGroup: (requestData: GroupKey, isRefresh?: boolean) =>
    action(SEARCH.GET_ALBUMS_FROM_GROUP, { requestData, isRefresh }),
  onGetFilesFromGroup: (requestData: GroupKey, isRefresh?: boolean) =>
    action(SEARCH.GET_FILES_FROM_GROUP, { requestData, isRefresh }),
  onRefreshAlbumsFromGroup: () => action(SEARCH.REFRESH_ALBUMS_FROM_GROUP, { isRefresh: true }),
  onRefreshFilesFromGroup: () => action(SEARCH.REFRESH_FILES_FROM_GROUP, { isRefresh: true }),
  onClearAlbumsFromGroup: () => action(SEARCH.CLEAR_ALBUMS_FROM_GROUP),
  onClearFilesFromGroup: () => action(SEARCH.CLEAR_FILES_FROM_GROUP),
  /** Null when there is no text to search for. */
  onGetGroupsByQuerySearch: (groups: readonly SuggestedGroup[] | null) =>
    action(SEARCH.GET_GROUPS_BY_QUERY, { groups }),
  // The text is the payload itself, an empty one included, whereas the results of a search are
  // wrapped in `{ groups }`.
  onAutoSearchStringChanged: (text: string) => action(SEARCH.AUTO_SEARCH_STRING_CHANGED, text),
  onDeleteFileGroup: (requestData: GroupKey) => action(SEARCH.DELETE_FILE_GROUP, { requestData }),
};
