/*
 * Connects two paged screens to the store: the albums of one group, and the list of all groups of
 * a kind. Selectors supply items, progress and failure, and the bound search actions go to
 * `PagedPage` as its ways to refresh and to load more. In both, a page token in the store decides
 * whether `onMore` is given, which is how `PagedPage` learns that there is a further page.
 */
import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { useRowsWidth } from '@/components/rows/Rows';
import { GROUPS_THUMBNAILS_DENSITY } from '@/config/constants';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screens';
import { search } from '@/store/actions/content/search';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { useDeviceStateBody } from '../deviceState';
import { useAlbumRowSizes } from '../tiles';
import { PagedPage } from './PagedPage';
import { AlbumsByGroupRow, type Group, getGroupRowHeight, TagLocationGroupsRow, titleOfGroup } from './rows';

/** The albums that hold pictures of one tag or place. Whoever opens the page has asked for them. */
export function AlbumsByGroupListView() {
  const { onRefreshAlbumsFromGroup, onThresholdReachedAlbumsFromGroups } = useActions(search);
  const { columns, albumSize, rowHeight } = useAlbumRowSizes();
  const isLoading = !!useSelector(select.getAlbumsByGroupInProgress);
  const hasMore = !!useSelector(select.getAlbumsByGroupPageToken);
  // `PagedPage` builds its row renderer from this function, so it is kept until the tile size
  // changes. A new one on every render would make that renderer new each time too.
  const renderItems = useCallback(
    (albums: readonly FileGroupRecord[]) => <AlbumsByGroupRow albums={albums} albumSize={albumSize} />,
    [albumSize],
  );
  return (
    <PagedPage
      scene="albumsByGroupListView"
      title={`${titleOfGroup(useSelector(select.getAlbumsByGroupRequestData))} ${t('albums')}`}
      testID="group-albums-page"
      items={useSelector(select.getAlbumsByGroup)}
      errored={useSelector(select.getAlbumsByGroupRequestErrored)}
      perRow={columns}
      onRefresh={onRefreshAlbumsFromGroup}
      onMore={hasMore ? onThresholdReachedAlbumsFromGroups : undefined}
      nearEnd={10}
      {...{ isLoading, rowHeight, renderItems }}
    />
  );
}

/**
 * Both kinds have the same entries, so `GroupsPage` chooses once and reads the rest from here.
 * `refresh` and `more` are names, not functions, because the actions are bound by `useActions`
 * inside the component; `as const` keeps the names literal, so that they can index the bound
 * actions.
 */
export const KINDS = {
  locations: {
    getGroups: select.getLocationGroups,
    getToken: select.getLocationGroupsPageToken,
    getErrored: select.getLocationGroupsRequestErrored,
    getIsLoading: select.getIsLocationGroupsRequestOnGoing,
    refresh: 'onRefreshLocationGroups',
    more: 'onThresholdReachedLocationGroups',
  },
  tags: {
    getGroups: select.getTagGroups,
    getToken: select.getTagGroupsPageToken,
    getErrored: select.getTagGroupsRequestErrored,
    getIsLoading: select.getIsTagGroupsRequestOnGoing,
    refresh: 'onRefreshTagGroups',
    more: 'onThresholdReachedTagGroups',
  },
} as const;

/** All places of the box, or all its tags. */
export function GroupsPage({ params }: ScreenProps) {
  const isLocationGroups = !!params.isLocationGroups;
  const name = isLocationGroups ? 'locations' : 'tags';
  // The kind changes which selectors are passed, not how many hooks run or in which order, so
  // `params` may change between renders.
  const kind = KINDS[name];
  const actions = useActions(search);
  const width = useRowsWidth();
  const renderItems = useCallback(
    (groups: readonly Group[]) => <TagLocationGroupsRow {...{ groups, width, isLocationGroups }} />,
    [width, isLocationGroups],
  );
  return (
    <PagedPage
      scene="groupsPage"
      title={t(name)}
      testID="groups-page"
      items={useSelector<RootState, readonly Group[] | null>(kind.getGroups)}
      errored={!!useSelector(kind.getErrored)}
      isLoading={!!useSelector(kind.getIsLoading)}
      perRow={GROUPS_THUMBNAILS_DENSITY}
      rowHeight={getGroupRowHeight(width, isLocationGroups)}
      renderItems={renderItems}
      onRefresh={actions[kind.refresh]}
      onMore={useSelector(kind.getToken) ? actions[kind.more] : undefined}
      nearEnd={8}
      trouble={useDeviceStateBody(false)}
    />
  );
}
