// A folder's list lies in more than one slice: its ids in `folders`, the token of its next page here or, for the results of
// a search and what the person shares, in slices of their own. All of them take a page in as `listedAfter` says.
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { goneWith, isNext, joinedAsTold, type Told } from '@/store/lists/rules';
import { on, reducer } from '@/store/reducer';
import { getFolderListing } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { type FolderListing, folderListings as initial } from '@/store/state/content/files';
import { FILES, MULTI_SORT } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { folderListed, type Listing, type ListingMeta, listing } from './requests';

const pageOf = ({ files = [], pageToken = '' }: Listing) => ({ items: files, pageToken });

const askOf = ({ isRefresh, pageToken, isAnew, reach }: ListingMeta): Told =>
  isRefresh ? { isRefresh, isAnew, reach } : { pageToken, isAnew, reach };

export const listedAfter = (before: RootState, page: Listing, meta: ListingMeta) =>
  joinedAsTold(getFolderListing(before, folderListed(page, meta)), pageOf(page), askOf(meta));

/** The ids that a refresh of a folder shows to be no longer in it. */
export function goneAfter(before: RootState, page: Listing, meta: ListingMeta) {
  const held = getFolderListing(before, folderListed(page, meta));
  return isNext(meta) ? [] : goneWith(held, pageOf(page), askOf(meta)).map(({ id }) => id);
}

const NOTHING: FolderListing = { hasFailed: false };

export const folderListings = reducer<typeof initial>(
  initial,
  on(listing(FILES.FETCH_FILES_STARTED), (state, { meta }) =>
    state.update(folderListed({}, meta), NOTHING, (held) => ({ ...held, hasFailed: false })),
  ),
  on(listing(FILES.FETCH_FILES_ERRORED), (state, { meta }) =>
    state.update(folderListed({}, meta), NOTHING, (held) => ({ ...held, hasFailed: true })),
  ),
  on(listing(FILES.FETCH_FILES_SUCCEEDED), (state, { payload, meta }, before) =>
    state.set(folderListed(payload, meta), {
      pageToken: listedAfter(before, payload, meta).pageToken ?? '',
      isSorted: meta.isSorted,
      hasFailed: false,
    }),
  ),
  on([FILES.SEARCH_STRING_CHANGED, SEARCH.AUTO_SEARCH_STRING_CHANGED], (state) => state.delete(SEARCH_FOLDER_ID)),
  on([MULTI_SORT.SET_ORDER, MULTI_SORT.SET_ORDER_BY], (state) => state.filter((_, id) => id === SEARCH_FOLDER_ID)),
);
