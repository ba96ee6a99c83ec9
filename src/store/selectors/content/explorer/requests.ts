import { SEARCH_FOLDER_ID } from '@/config/constants';
import type { RootState } from '../../../state';
import {
  getAutoSearchInProgress,
  getBasicSearchInProgress,
  getErroredRequests,
  getOnGoingRequests,
  isAnyOf,
} from '../../app/requests';
import { getAppLaunched } from '../../app/settings';
import { getSearchPageToken } from '../files';
import { getAutoSearchRequestOngoing } from '../search';
import { getSelectedFolder } from './folder';
import { getHasListingFailed } from './listings';

const folderRequest = (state: RootState) => `fileExplorer.folders.${getSelectedFolder(state)}`;

export const getIsFolderLoading = (state: RootState) =>
  !getAppLaunched(state) ||
  isAnyOf(getOnGoingRequests(state), folderRequest(state), 'fileExplorer.folders.root', 'fileSystems');

export const getIsFolderRefreshing = (state: RootState) =>
  isAnyOf(getOnGoingRequests(state), `${folderRequest(state)}.refresh`, 'fileSystems.refresh');

/** Each further page of search results is a request of its own, named by its token. */
export function getIsNextPageLoading(state: RootState): boolean {
  const page = getSelectedFolder(state) === SEARCH_FOLDER_ID ? getSearchPageToken(state) : '.pagination';
  return isAnyOf(getOnGoingRequests(state), `${folderRequest(state)}${page}`);
}

export const getHasFolderErrored = (state: RootState) =>
  getHasListingFailed(state, getSelectedFolder(state)) || isAnyOf(getErroredRequests(state), 'fileSystems');

export const getIsAnySearchOnGoing = (state: RootState) =>
  !!(getAutoSearchInProgress(state) || getBasicSearchInProgress(state) || getAutoSearchRequestOngoing(state));
