// How far folders have been listed. The results of a search, and what the person shares, keep that in slices of their own.
import { SBM_ROOT, SEARCH_FOLDER_ID } from '@/config/constants';
import type { Item, Listed, PageToken } from '../../../lists/rules';
import type { RootState } from '../../../state';
import { getFolderListings, getFolders, getSearchPageToken } from '../files';
import { getSBMPageTokens, getSBMRequestErrored } from '../shareTab';

export function getFolderPageToken(state: RootState, folderId: string): PageToken {
  if (folderId === SEARCH_FOLDER_ID) return getSearchPageToken(state);
  if (folderId === SBM_ROOT) return getSBMPageTokens(state)[SBM_ROOT];
  return getFolderListings(state).get(folderId)?.pageToken;
}

/** The last page of the folder that was asked for did not come. */
export const getHasListingFailed = (state: RootState, folderId: string): boolean =>
  folderId === SBM_ROOT ? getSBMRequestErrored(state) : !!getFolderListings(state).get(folderId)?.hasFailed;

/** The folder as the rules for long lists take it. */
export function getFolderListing(state: RootState, folderId: string): Listed<Item> | undefined {
  const ids = getFolders(state).get(folderId);
  return ids
    ? { items: ids.toArray().map((id) => ({ id })), pageToken: getFolderPageToken(state, folderId) }
    : undefined;
}
