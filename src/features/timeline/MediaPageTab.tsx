import { useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ListState } from '@/components/list/ListState';
import { Rows, useRowsWidth } from '@/components/rows/Rows';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { SCROLL_DOWN } from '@/config/constants';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { EolCard } from '@/features/remoteConfig/endOfLife/views';
import { RemoteMessageCard } from '@/features/remoteConfig/message/views';
import { t } from '@/i18n/t';
import { media } from '@/store/actions/content/timeline';
import { getMediaErrored, getMediaFiles, getMediaRefreshing } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { FilesRow } from './FilesRow';
import { MonthTitle } from './MonthTitle';
import { keepRows, type TimelineRow, timelineRows } from './timelineRows';

const GAP = 2;
const MONTH_HEIGHT = 56;
const THUMBNAIL = 130;
const FEWEST_COLUMNS = 3;

const keyOf = ({ key }: TimelineRow) => key;

/** The photos and videos of the box, newest first, by month. */
export function MediaPageTab() {
  const { onRefreshMedia, onScrollThresholdReachedMedia } = useActions(media);
  const theme = useTheme();
  const width = useRowsWidth();
  const files = useSelector(getMediaFiles);
  const isErrored = useSelector(getMediaErrored);
  const isRefreshing = useSelector(getMediaRefreshing);

  const columns = Math.max(FEWEST_COLUMNS, Math.round(width / THUMBNAIL));
  const size = (width - GAP * (columns - 1)) / columns;
  const rows = useTimelineRows(files, columns);
  const heightOf = useCallback((row: TimelineRow) => (row.kind === 'month' ? MONTH_HEIGHT : size + GAP), [size]);
  const renderRow = useCallback(
    (row: TimelineRow) =>
      row.kind === 'month' ? <MonthTitle month={row.month} /> : <FilesRow files={row.files} size={size} gap={GAP} />,
    [size],
  );
  const refresh = useCallback(() => onRefreshMedia({ isManualRefresh: true }), [onRefreshMedia]);
  const pullOlder = useCallback(() => onScrollThresholdReachedMedia(SCROLL_DOWN), [onScrollThresholdReachedMedia]);

  if (!files?.length) {
    if (isErrored)
      return (
        <ListState
          errored
          onRefresh={refresh}
          headerText={t('box-unreachable', { deviceName: DEFAULT_DEVICE_NAME })}
          bodyText={t('box-unreachable-text')}
        />
      );
    return files ? (
      <ListState
        defaultImage
        refreshing={isRefreshing}
        onRefresh={refresh}
        headerText={t('no-photos')}
        bodyText={t('no-photos-text', { deviceName: DEFAULT_DEVICE_NAME })}
      />
    ) : (
      <ListState loading />
    );
  }
  return (
    <View style={[styles.page, theme.bgClr.primary]}>
      {isErrored && (
        <View accessibilityRole="alert" style={[styles.notice, theme.bgClr.toast]}>
          <Label
            text={t('box-unreachable-notice', { deviceName: DEFAULT_DEVICE_NAME })}
            style={[theme.textClr.primary]}
          />
        </View>
      )}
      <EolCard />
      <RemoteMessageCard />
      <Rows
        testID="timeline"
        rows={rows}
        keyOf={keyOf}
        heightOf={heightOf}
        renderRow={renderRow}
        onNearEnd={pullOlder}
        refreshing={isRefreshing}
        onRefresh={refresh}
      />
    </View>
  );
}

function useTimelineRows(files: readonly FileRecord[] | undefined, columns: number) {
  const last = useRef<readonly TimelineRow[]>([]);
  return useMemo(() => {
    last.current = keepRows(timelineRows(files ?? [], columns), last.current);
    return last.current;
  }, [files, columns]);
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  notice: { paddingVertical: 10, paddingHorizontal: 16, alignItems: 'center' },
});
