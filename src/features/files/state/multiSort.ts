// The orders that the box is asked to sort by, and whether it can. Choosing the key in use reverses the order.
import { _MULTI_SORT, MULTI_SORT_FILE_GROUPS } from '@/config/constants';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { requestTypes } from '@/store/requests/request';
import {
  type AlbumsSortKey,
  multiSort as initial,
  type MultiSortState,
  type SortOrder,
} from '@/store/state/content/files';
import { MULTI_SORT } from '@/store/types/content/files';

const reversed = (order?: SortOrder): SortOrder => (order === 'asc' ? 'desc' : 'asc');

const fileExplorer = reducer(
  initial.fileExplorer,
  on(
    when(MULTI_SORT.SET_ORDER, ({ meta }) => meta === _MULTI_SORT.FILE_EXPLORER),
    (sort) => ({ ...sort, order: reversed(sort.order) }),
  ),
  on(
    when(MULTI_SORT.SET_ORDER_BY, ({ payload, meta }) => !!payload && meta === _MULTI_SORT.FILE_EXPLORER),
    (sort, { payload: orderBy }) => {
      if (orderBy === sort.orderBy) return { orderBy, order: reversed(sort.order) };
      return { orderBy, order: orderBy === _MULTI_SORT.ORDER_BY_NAME ? 'asc' : 'desc' } as const;
    },
  ),
);

const albums = <Sort extends { readonly order?: SortOrder; readonly orderBy: AlbumsSortKey }>(
  first: Sort,
  list: string,
) =>
  reducer<Sort>(
    first,
    on(
      when(MULTI_SORT.FILE_GROUPS_SET_ORDER_BY, ({ payload, meta }) => !!payload && meta === list),
      (sort, { payload }) => ({
        ...sort,
        orderBy: payload,
        order: payload === sort.orderBy ? reversed(sort.order) : 'desc',
      }),
    ),
  );

const probed = (first: boolean | null, probe: string) =>
  reducer<boolean | null>(
    first,
    on(requestTypes(probe).succeeded, () => true),
    on(requestTypes(probe).errored, () => false),
  );

export const multiSort = record<MultiSortState>({
  fileExplorer,
  albumsTab: albums(initial.albumsTab, MULTI_SORT_FILE_GROUPS.ALBUM_TAB),
  albumsPage: albums(initial.albumsPage, MULTI_SORT_FILE_GROUPS.ALBUM_PAGE),
  isMultiSortAvailable: probed(initial.isMultiSortAvailable, MULTI_SORT.MULTI_SORT_CHECK_SDK),
  isFileGroupsSortAvailable: probed(initial.isFileGroupsSortAvailable, MULTI_SORT.FILE_GROUPS_SORT_CHECK_SDK),
  mediaGridView: reducer(
    initial.mediaGridView,
    on(MULTI_SORT.MEDIA_GRID_VIEW, ({ mosaicGridView }) => ({ mosaicGridView: !mosaicGridView })),
  ),
});
