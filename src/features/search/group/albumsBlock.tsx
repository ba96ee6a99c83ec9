/*
 * Builds the block of albums that stands above the months of a group, along with the exact height
 * it takes. Albums in the store come first; without them a spinner or a retry button takes their
 * place, and with neither there is no block. The content and its height are made together in one
 * memo, so the grid gets a new block only when something in it has changed.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { LateSpinner } from '@/components/page/Spinner';
import { AlbumsByGroupRow } from '@/features/albums/groups/rows';
import { inRows } from '@/features/albums/selectors';
import { useAlbumRowSizes } from '@/features/albums/tiles';
import type { Lead } from '@/features/timeline/grid/types';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { search } from '@/store/actions/content/search';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { SectionHeading } from '../SectionHeading';

/**
 * The height goes both to the heading and into the sums below, so the two can't drift apart.
 */
const HEADING = { height: 48, fontSize: 16 };
const ROWS_SHOWN = 2;
/** With more albums than these, a link leads to all of them. */
const FEW = 4;

/** What stands in for albums that have not come. */
function getStandIn(state: RootState) {
  // Progress matters only while no albums are held: a refresh leaves the old ones standing instead
  // of putting a spinner in their place.
  if (select.getAlbumsByGroupInProgress(state) && !select.getAlbumsByGroup(state)) return 'loading';
  return select.getAlbumsByGroupRequestErrored(state) ? 'errored' : undefined;
}

/** The albums that hold photos of the group, to stand above its months. They make way in select mode. */
export function useAlbumsBlock(isSelectMode: boolean): Lead | undefined {
  const { onRefreshAlbumsFromGroup } = useActions(search);
  const albums = useSelector(select.getAlbumsByGroup);
  const standIn = useSelector(getStandIn);
  const { columns, albumSize, rowHeight } = useAlbumRowSizes();

  // Whatever the block is built from must be in the dependency list, sizes included, or a turned
  // phone would keep the old heights.
  return useMemo(() => {
    if (isSelectMode) return undefined;
    if (albums?.length) {
      const title = `${t('media-tabs.albums')} (${albums.length})`;
      // With 2 columns, 7 albums fill 4 rows, of which the first 2 are shown. The title still
      // counts all 7, and as 7 is more than FEW the link appears.
      const rows = inRows(albums, columns).slice(0, ROWS_SHOWN);
      const showAll = () => navToScene('albumsByGroupListView', { title });
      const content = (
        <>
          <SectionHeading {...HEADING} text={title} onShowMore={albums.length > FEW ? showAll : undefined} />
          {rows.map((row) => (
            <View key={row[0]?.id} style={{ height: rowHeight }}>
              <AlbumsByGroupRow albums={row} albumSize={albumSize} />
            </View>
          ))}
        </>
      );
      // The height must match what is drawn. With 2 rows of 150 it is 48 + 2 * 150 = 348.
      return { content, height: HEADING.height + rows.length * rowHeight };
    }
    if (!standIn) return undefined;
    // The wrapper keeps the press event from being passed to the action as an argument.
    const retry = () => onRefreshAlbumsFromGroup();
    const content = (
      <>
        <SectionHeading {...HEADING} text={t('media-tabs.albums')} />
        <View style={styles.standIn}>
          {standIn === 'loading' ? (
            <LateSpinner />
          ) : (
            <IconButton name="refresh" size={45} accessibilityLabel={t('zeph.retry')} onPress={retry} />
          )}
        </View>
      </>
    );
    return { content, height: HEADING.height + rowHeight };
  }, [isSelectMode, albums, standIn, columns, albumSize, rowHeight, onRefreshAlbumsFromGroup]);
}

const styles = StyleSheet.create({ standIn: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
