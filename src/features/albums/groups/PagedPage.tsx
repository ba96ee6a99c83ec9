/*
 * Draws a page whose items are fetched page by page: a navigation bar, and below it the caller's
 * `trouble`, an empty state or rows of tiles. It loads nothing itself; the caller passes what has
 * come and gets `onRefresh` and `onMore` called. The number of rows decides between empty state
 * and list, so a further page that fails leaves the tiles on show and reports in the footer.
 */
import { type ReactNode, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { ListEnd } from '@/components/list/ListState';
import { usePull } from '@/components/list/usePull';
import { useUsedUp } from '@/components/list/useUsedUp';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { LateSpinner } from '@/components/page/Spinner';
import { Rows } from '@/components/rows/Rows';
import { Scroller } from '@/components/rows/Scroller';
import type { Bookmark } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { close, getCurrentScene } from '@/navigation/nav';
import { inRows } from '../selectors';

interface EmptyStateProps {
  readonly isGroupsErrored?: boolean;
  readonly isGroupsAreLoading?: boolean;
  readonly isRefreshing?: boolean;
  readonly onRefresh: () => void;
}

/** What a list of groups, or of their albums, shows while it has nothing. */
export function GroupsEmptyState({ isGroupsErrored, isGroupsAreLoading, isRefreshing, onRefresh }: EmptyStateProps) {
  const { textClr, tintClr } = useTheme();
  // Failure is asked about before loading. After a first load that failed, `items` can still be
  // null, which `PagedPage` passes on as loading, and the spinner would hide the button that tries
  // again.
  if (isGroupsErrored) {
    return (
      <View style={styles.centre}>
        <IconButton name="refresh" size={45} accessibilityLabel={t('zeph.retry')} onPress={() => onRefresh()} />
      </View>
    );
  }
  if (isGroupsAreLoading) return <LateSpinner color={tintClr.primary.tintColor} style={styles.centre} />;
  return (
    <Scroller refreshing={isRefreshing} onRefresh={onRefresh} contentContainerStyle={styles.centre}>
      <Label text={t('locations-empty')} style={[styles.empty, textClr.primary]} />
    </Scroller>
  );
}

interface Row<Item> {
  readonly key: string;
  readonly items: readonly Item[];
}

interface PagedPageProps<Item> {
  readonly scene: SceneKey;
  readonly title: string;
  readonly testID: string;
  /** Null until the first page has come. */
  readonly items: readonly Item[] | null;
  readonly errored: boolean;
  readonly isLoading: boolean;
  readonly perRow: number;
  readonly rowHeight: number;
  readonly renderItems: (items: readonly Item[]) => ReactNode;
  readonly onRefresh: () => void;
  /** Given while there is a further page. */
  readonly onMore?: () => void;
  /** How many windows before the end the next page is asked for. */
  readonly nearEnd: number;
  /** Stands in place of the list. */
  readonly trouble?: ReactNode;
}

const keyOf = ({ key }: Row<unknown>) => key;

/** A page of tiles that come from the box page by page. */
export function PagedPage<Item>(props: PagedPageProps<Item>) {
  const { scene, items, errored, isLoading, perRow, rowHeight, renderItems, onRefresh, onMore } = props;
  // A row's key is its position, so row 0 keeps its key when a refresh changes the items in it.
  const rows = useMemo(
    () => inRows(items ?? [], perRow).map((each, index) => ({ key: String(index), items: each })),
    [items, perRow],
  );
  const heightOf = useCallback(() => rowHeight, [rowHeight]);
  const renderRow = useCallback((row: Row<Item>) => renderItems(row.items), [renderItems]);
  // State without a setter: one object that stays the same for as long as the page is mounted.
  const [bookmark] = useState<Bookmark>({});
  const { isPulled, pull } = usePull(isLoading, onRefresh);
  // A page can come empty while the box still names a further one. Without rows there is no end to
  // scroll near, so `onMore` is handed over here as well. The condition leaves out a failed page,
  // which waits for the person to try again, and a load that is still running.
  useUsedUp(!!items && rows.length === 0 && !!onMore && !errored && !isLoading, () => onMore?.());

  // Without rows, a further page to come counts as loading, so the text for an empty list shows
  // only once the last page is in. With rows, the footer spins for loads other than a pull, which
  // has its own sign at the top.
  const list =
    rows.length === 0 ? (
      <GroupsEmptyState
        isGroupsErrored={errored}
        isGroupsAreLoading={!items || !!onMore}
        isRefreshing={isLoading}
        onRefresh={onRefresh}
      />
    ) : (
      <Rows
        footer={
          <View style={styles.bottom}>
            <ListEnd isLoading={isLoading && !isPulled} hasFailed={errored} onRetry={onMore ?? onRefresh} />
          </View>
        }
        refreshing={isPulled}
        onRefresh={pull}
        nearEnd={props.nearEnd}
        onNearEnd={() => getCurrentScene(true) === scene && onMore?.()}
        {...{ rows, keyOf, heightOf, renderRow, bookmark }}
      />
    );
  return (
    <Page>
      <NavigationBar
        noBorder
        defaultLeft
        title={props.title}
        testID={props.testID}
        backTestID="close-groups-page"
        leftOnPress={() => close(scene)}
      />
      {props.trouble ?? list}
    </Page>
  );
}

const styles = StyleSheet.create({
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  empty: { paddingHorizontal: space[4], fontSize: 16, textAlign: 'center' },
  bottom: { minHeight: space[4] },
});
