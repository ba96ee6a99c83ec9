/*
 * Ties the actions of the search to the workflows that answer them. The tag groups, the location
 * groups and the files and albums of an open group each have a workflow object of their own, whose
 * refresh and pullNext are bound here to separate actions. Files and albums also have a begin and
 * a clear, as they belong to a group that is opened and closed.
 */
import { textSearchWatchers } from '@/features/files/workflows/textSearch';
import { FILES } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { every, latest } from '@/store/workflows/watch';
import {
  albumsFromGroup,
  filesFromGroup,
  locationGroups,
  onSearchShowed,
  refreshGroupsOnDeleteFiles,
  refreshSearchSuggestions,
  searchGroups,
  tagGroups,
} from './groups';

/**
 * pullNext is bound with every, so it has to cope itself with an end that is reached again while a
 * page is under way.
 */
export const searchWatchers = [
  ...textSearchWatchers,
  every(FILES.SEARCH_SHOWED, onSearchShowed),
  latest([SEARCH.AUTO_SEARCH_STRING_CHANGED, FILES.SEARCH_STRING_CHANGED], searchGroups),
  latest(FILES.DELETE_SUCCEEDED, refreshGroupsOnDeleteFiles),

  latest(SEARCH.REFRESH_SUGGESTIONS, refreshSearchSuggestions),
  latest(SEARCH.REFRESH_TAG_GROUPS, tagGroups.refresh),
  latest(SEARCH.REFRESH_LOCATION_GROUPS, locationGroups.refresh),
  every(SEARCH.THRESHOLD_REACHED_TAG_GROUPS, tagGroups.pullNext),
  every(SEARCH.THRESHOLD_REACHED_LOCATION_GROUPS, locationGroups.pullNext),

  every(SEARCH.GET_FILES_FROM_GROUP, filesFromGroup.begin),
  every(SEARCH.GET_ALBUMS_FROM_GROUP, albumsFromGroup.begin),
  every(SEARCH.REFRESH_FILES_FROM_GROUP, filesFromGroup.refresh),
  every(SEARCH.REFRESH_ALBUMS_FROM_GROUP, albumsFromGroup.refresh),
  every(SEARCH.THRESHOLD_REACHED_FILES_FROM_GROUPS, filesFromGroup.pullNext),
  every(SEARCH.THRESHOLD_REACHED_ALBUMS_FROM_GROUPS, albumsFromGroup.pullNext),
  every(SEARCH.CLEAR_FILES_FROM_GROUP, filesFromGroup.clear),
  every(SEARCH.CLEAR_ALBUMS_FROM_GROUP, albumsFromGroup.clear),
];
