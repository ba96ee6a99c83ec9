import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Preview } from '@/components/pictures/MediaFileThumbnails';
import { columnsIn, gridWidth } from '@/components/rows/gridSize';
import { Rows, useRowsWidth } from '@/components/rows/Rows';
import type { Bookmark, Place } from '@/components/rows/types';
import { isTablet } from '@/config/phone';
import type { FileRecord } from '@/store/state/content/records';
import { useLivePhoto } from './livePhotos';
import { MediaListItem } from './MediaListItem';
import { AHEAD, useNewerPages } from './paging';
import { type Arrangement, type Build, buildRows, type FilesRow, firstRowOf, type TimelineRow } from './rows';
import { gridFrame, mosaicFrame, rowHeight, sideOf, thumbnailSize, titleHeight } from './shapes';
import { shapesAcross, stripCell } from './strips';
import { MediaListStickyHeader, MediaListTitle } from './titles';
import type { CellHandlers, GridSelection, Lead } from './types';

export interface MonthGridProps extends Arrangement, CellHandlers {
  /** Newest first. Without any, only the header is drawn, and leaves the room below it to the host. */
  readonly data: readonly FileRecord[] | undefined;
  /** Names what the list shows. Under another name it starts afresh, in place of keeping its place. */
  readonly listKey?: string;
  /** The month at which it starts, as "2026-12". */
  readonly startMonth?: string;
  readonly removedItems?: readonly string[];
  /** Turns select mode on. */
  readonly selection?: GridSelection;
  readonly lead?: Lead;
  /** The first month then has a title in the list like all others. */
  readonly noStickyHeader?: boolean;
  readonly tabBar?: ReactNode;
  readonly right?: ReactNode;
  /** Each is given while there is such a page. */
  readonly onNewer?: () => void;
  readonly onOlder?: () => void;
  /** How many windows before the end `onOlder` is called, for a list that is scrolled less fast than the timeline. */
  readonly olderAhead?: number;
  /** What stands at the ends of the list, such as `ListEnd`. */
  readonly newerEnd?: ReactNode;
  readonly olderEnd?: ReactNode;
  /** Room after the last row for what floats over the list. */
  readonly bottomSpace?: number;
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
  readonly onScroll?: (place: Place) => void;
  readonly bookmark?: Bookmark;
  readonly testID?: string;
}

/** Photos and videos by month, as a mosaic or a grid, under a header that names the month on show. */
export function MonthGrid(props: MonthGridProps) {
  const { data, listKey, selection, tabBar, right } = props;
  const [month, setMonth] = useState<string>();
  const hasFiles = !!data?.length;
  return (
    <View style={hasFiles && styles.filled}>
      {!props.noStickyHeader && (
        <MediaListStickyHeader
          month={hasFiles ? month : undefined}
          selection={selection}
          tabBar={tabBar}
          right={right}
        />
      )}
      {hasFiles && <MonthRows key={listKey} {...props} data={data} onMonth={setMonth} />}
    </View>
  );
}

interface MonthRowsProps extends MonthGridProps {
  readonly data: readonly FileRecord[];
  readonly onMonth: (month: string | undefined) => void;
}

const LEAD = 'lead';

const keyOf = ({ key }: TimelineRow) => key;
/** A month's title is the same above whichever photo it begins with. */
const itemsOf = ({ key, month, files }: TimelineRow) => files?.map(({ id }) => id) ?? [key === LEAD ? key : month];

function MonthRows(props: MonthRowsProps) {
  const { data, lead, startMonth, bottomSpace = 0, onMonth, onScroll, onNewer, onOlder } = props;
  const width = gridWidth(useRowsWidth());
  const density = columnsIn(width, props.density);
  const across = props.isMosaicGrid ? shapesAcross(width) : 1;
  const { rows, isNewerPage, onScreen } = useRows({ ...props, density, across });
  const [startRow] = useState(() => (startMonth ? firstRowOf(rows, startMonth) : 0));
  const followTop = useNewerPages(data, onNewer);
  const heightOf = useCallback(
    (row: TimelineRow) => {
      if (row.files) return rowHeight(row.type, sideOf(width, across), density);
      return lead && row.key === LEAD ? lead.height : titleHeight;
    },
    [width, density, across, lead],
  );
  const { movingId, followLivePhotos } = useLivePhoto(rows, heightOf);
  const renderRow = useRenderRow({ ...props, density, across }, width, movingId);

  const follow = (place: Place) => {
    const shown = rows.slice(place.firstRow, place.lastRow + 1);
    onScreen.current = shown;
    // The header takes a title over once that has gone under it.
    onMonth((shown[0]?.files ? shown[0] : rows[Math.max(0, place.firstRow - 1)])?.month);
    followTop(place);
    followLivePhotos(place);
    onScroll?.(place);
  };

  return (
    <Rows
      testID={props.testID}
      rows={rows}
      startRow={startRow}
      opensSparsely
      bookmark={props.bookmark}
      keyOf={keyOf}
      itemsOf={itemsOf}
      staysAtTop={!isNewerPage}
      heightOf={heightOf}
      renderRow={renderRow}
      onScroll={follow}
      nearEnd={props.olderAhead ?? (onNewer ? AHEAD.olderAfterJump : AHEAD.older)}
      onNearEnd={onOlder}
      header={props.newerEnd}
      footer={<View style={{ paddingBottom: bottomSpace }}>{props.olderEnd}</View>}
      refreshing={props.refreshing}
      onRefresh={props.onRefresh}
    />
  );
}

/** The rows, built on those last drawn. What is remembered changes only after drawing, so a render may be repeated. */
function useRows({ data, isMosaicGrid, density, across, lead, noStickyHeader, onNewer }: MonthRowsProps) {
  const last = useRef<{ readonly build: Build; readonly hasNewer: boolean }>(undefined);
  const onScreen = useRef<readonly TimelineRow[]>([]);
  const { build, isNewerPage } = useMemo(() => {
    const before = last.current;
    const isNewerPage = !!before?.hasNewer && before.build.data[0] !== data[0];
    // A month that is not on screen can be laid out from its true start without anybody seeing it move.
    // The mosaic has a shape for every short row, so it never has to reshuffle what the person is looking at.
    const mustStay = (month: string) =>
      (isNewerPage || isMosaicGrid) && onScreen.current.some((row) => row.month === month);
    return { build: buildRows(data, { isMosaicGrid, density, across }, before?.build, mustStay), isNewerPage };
  }, [data, isMosaicGrid, density, across]);
  useLayoutEffect(() => {
    last.current = { build, hasNewer: !!onNewer };
  });
  const hasLead = !!lead;
  const rows = useMemo((): readonly TimelineRow[] => {
    if (!hasLead && !noStickyHeader) return build.rows;
    const month = build.rows[0]?.month ?? '';
    return [...(hasLead ? [{ key: LEAD, month }] : []), { key: 'first title', month }, ...build.rows];
  }, [build, hasLead, noStickyHeader]);
  return { rows, isNewerPage, onScreen };
}

/** Where a cell lies in its row, and how large its picture has to be. */
function cellOf(
  row: FilesRow,
  index: number,
  width: number,
  { density, across = 1 }: Omit<Arrangement, 'isMosaicGrid'>,
) {
  if (!row.type) {
    const columns = row.isSeam ? row.files.length : density;
    return { ...gridFrame(index, width, density, columns), size: thumbnailSize(undefined, index, isTablet) };
  }
  if (across > 1) return stripCell(row, index, width);
  return { ...mosaicFrame(row.type, index, width), size: thumbnailSize(row.type, index, isTablet) };
}

function useRenderRow(props: MonthRowsProps, width: number, movingId: string | undefined) {
  const { density, across, lead, selection, removedItems, getThumbnailSource, getThumbnailOriginalSource } = props;
  const removed = useMemo(() => new Set(removedItems), [removedItems]);

  // The cells keep one set of handlers, so that a host with new ones has none of them drawn again.
  const host = useRef(props);
  useLayoutEffect(() => {
    host.current = props;
  });
  const hasPreview = !!props.onLongPress;
  const handlers = useMemo(
    () => ({
      onPress(file: FileRecord) {
        const { selection, onItemSelected } = host.current;
        if (selection) selection.onSelectItem(file);
        else onItemSelected?.(file.id);
      },
      onLongPress: hasPreview ? (preview: Preview) => host.current.onLongPress?.(preview) : undefined,
      onLongPressOut: () => host.current.onLongPressOut?.(),
      getThumbnailSource,
      getThumbnailOriginalSource,
    }),
    [hasPreview, getThumbnailSource, getThumbnailOriginalSource],
  );

  return useCallback(
    (row: TimelineRow) => (
      <View style={[styles.row, { width }]}>
        {!row.files && (row.key === LEAD ? lead?.content : <MediaListTitle month={row.month} selection={selection} />)}
        {row.files?.map((file, index) => (
          <MediaListItem
            key={file.id}
            file={file}
            {...cellOf(row, index, width, { density, across })}
            selected={selection?.isSelected(file.id)}
            isRemoved={removed.has(file.id)}
            isActive={!!row.type && file.id === movingId}
            {...handlers}
          />
        ))}
      </View>
    ),
    [width, density, across, lead, selection, removed, handlers, movingId],
  );
}

const styles = StyleSheet.create({
  filled: { flex: 1 },
  row: { flex: 1, alignSelf: 'center' },
});
