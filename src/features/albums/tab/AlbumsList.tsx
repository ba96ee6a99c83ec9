import { useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { createSelector } from 'reselect';
import { useRoomForActionButton } from '@/components/button/ActionButton';
import { Icon } from '@/components/icons/Icon';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { ListEnd, ListState } from '@/components/list/ListState';
import { useUsedUp } from '@/components/list/useUsedUp';
import { useCallToTop, useIsCalled } from '@/components/rows/callToTop';
import { Rows } from '@/components/rows/Rows';
import type { Bookmark, Place, RowsHandle } from '@/components/rows/types';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { PULL_TO_REFRESH_TOAST_MEDIA } from '@/config/constants';
import { SortButton } from '@/features/files/list/MultiSort';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { shownOf } from '@/store/lists/rules';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
import { inRows } from '../selectors';
import { AlbumTile, Tile, TileRow, useAlbumRowSizes } from '../tiles';
import { canListAlbums } from '../workflows/loading';
import { chooseNewAlbum, onPressAlbum } from './choice';
import { NoAlbums } from './listStates';

const { albums, media, ui } = actions;

const NEW_ALBUM = 'new-album';

type Entry = FileGroupRecord | typeof NEW_ALBUM;
type Row = readonly Entry[];

const holdsAnything = ({ count, previewFile, files }: FileGroupRecord) => !!(count || previewFile?.id || files?.length);

/**
 * Nothing can be added to an imported album, so a choice leaves those out. An album that waits for the phone's pictures is
 * shown: the first may be a film that takes an hour.
 */
function massageAlbumsData(
  all: readonly FileGroupRecord[] | null,
  isChoosing: boolean,
  awaited: string,
): readonly Entry[] | undefined {
  const shown = all?.filter(
    (album) => (holdsAnything(album) || awaited.includes(album.id)) && !(isChoosing && album.cloudProvider),
  );
  return shown && (isChoosing ? [NEW_ALBUM, ...shown] : shown);
}

/** As one text, so that the progress of an upload draws no list anew. */
const getAwaitedAlbums = createSelector([select.getUploads], (uploads) =>
  [...new Set(uploads.valueSeq().map(({ fileGroupId }) => fileGroupId))].join(' '),
);

const getIsChoosing = (state: RootState) => !!select.getSelectAlbumMode(state);

const getList = structured({
  entries: createSelector([select.getAllAlbums, getIsChoosing, getAwaitedAlbums], massageAlbumsData),
  hasFailed: select.getAlbumsRequestErrored,
  isLoading: (state) => !!select.getOnGoingRequests(state).mediaAlbums,
  canList: (state) => !!select.getAppLaunched(state) && canListAlbums(state),
  pageToken: select.getMediaAlbumsPageToken,
  refreshing: (state) => !!select.getOnGoingRequests(state)['mediaAlbums.refresh'],
  canSort: select.getIsFileGroupsSortAvailable,
});

function refresh() {
  if (select.getPullToRefreshToastVisibilityMedia(store.getState()))
    store.dispatch(ui.onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_MEDIA));
  store.dispatch(media.onMediaRefreshAlbums('clearState', true));
}

const onRefresh = () => !getIsChoosing(store.getState()) && refresh();

const loadMore = () => store.dispatch(albums.onMediaAlbumsLoadMore());

const idOf = (entry: Entry) => (typeof entry === 'object' ? entry.id : entry);
const keyOf = ([first = NEW_ALBUM]: Row) => idOf(first);
const itemsOf = (row: Row) => row.map(idOf);

interface Props {
  readonly onScroll: (place: Place) => void;
  readonly bookmark: Bookmark;
}

export function AlbumsList({ onScroll, bookmark }: Props) {
  const { entries, hasFailed, isLoading, canList, pageToken, refreshing, canSort } = useSelector(getList);
  const { columns, albumSize, rowHeight } = useAlbumRowSizes();
  const rows = useMemo(() => entries && inRows(entries, columns), [entries, columns]);
  const heightOf = useCallback(() => rowHeight, [rowHeight]);
  const renderRow = useCallback((row: Row) => <AlbumsRow row={row} size={albumSize} />, [albumSize]);
  const paddingBottom = useRoomForActionButton();
  const list = useRef<RowsHandle<Row>>(null);
  useCallToTop('albums', list, useIsFocused(useIsCalled('albums')));

  // All may be loaded in an order that the person has changed since, and the new one has failed to come.
  const isAtRest = pageToken === '' && !hasFailed;
  // An album that was opened or made before the list has come would pass for all of them.
  const isAwaited = pageToken === undefined && !hasFailed;
  const shown = isAwaited && isLoading ? 'loading' : shownOf({ items: entries, pageToken }, hasFailed);
  // A list without rows has no end to come near to. Nobody may have asked for it, as while the box was away.
  useUsedUp((isAwaited || shown === 'loading') && !isLoading && canList, loadMore);

  if (shown === 'loading') return <ListState loading />;
  if (!rows?.[0]) return <NoAlbums errored={hasFailed} refreshing={refreshing} onRetry={refresh} onPull={onRefresh} />;
  return (
    <Rows
      ref={list}
      testID="albums-list"
      header={canSort && rows[0].length > 1 ? <SortOption /> : undefined}
      footer={
        <View style={{ paddingBottom }}>
          {pageToken !== '' && <ListEnd isLoading={isLoading} hasFailed={hasFailed} onRetry={loadMore} />}
        </View>
      }
      onNearEnd={canList && !isAtRest ? loadMore : undefined}
      nearEnd={0.3}
      staysAtTop
      {...{ rows, keyOf, itemsOf, heightOf, renderRow, refreshing, onRefresh, onScroll, bookmark }}
    />
  );
}

const AlbumsRow = ({ row, size }: { readonly row: Row; readonly size: number }) => (
  <TileRow>
    {row.map((entry) =>
      entry === NEW_ALBUM ? (
        <Tile
          key={entry}
          name={t(entry)}
          size={size}
          picture={<Icon name="add" size={48} />}
          onPress={chooseNewAlbum}
        />
      ) : (
        <BadgedTile key={entry.id} album={entry} size={size} />
      ),
    )}
  </TileRow>
);

function BadgedTile({ album, size }: { readonly album: FileGroupRecord; readonly size: number }) {
  const hasRequest = useSelector((state: RootState) => select.getFileGroupBreadcrumbs(state)[album.id]);
  const isImported = album.cloudProvider === 'googlePhotos';
  const badges = useMemo(
    () => (
      <>
        {isImported && (
          <View testID="album-provider" style={styles.provider}>
            <Icon name="imported" size={20} color={colors.lightBlackFont} />
          </View>
        )}
        {hasRequest && <Breadcrumb position={styles.request} />}
      </>
    ),
    [isImported, hasRequest],
  );
  return <AlbumTile {...{ album, size, badges }} onPress={onPressAlbum} spokenNote={noteOfNews(hasRequest)} />;
}

function SortOption() {
  const [order, orderBy] = [useSelector(select.getOrderOnAlbumsTab), useSelector(select.getOrderByOnAlbumsTab)];
  const text = t(orderBy === 'mTime' ? 'albums-sorting.date-modified' : 'albums-sorting.date-created');
  return (
    <View style={[styles.sort, { width: useAlbumRowSizes().width }]}>
      <SortButton sheet="sortAlbumsTab" text={text} order={order} />
    </View>
  );
}

const styles = StyleSheet.create({
  sort: { flexDirection: 'row', alignSelf: 'center', justifyContent: 'flex-end' },
  provider: {
    position: 'absolute',
    top: space[1],
    right: space[1],
    width: 35,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colors.white,
  },
  request: { top: -space[1], right: -space[1] },
});
