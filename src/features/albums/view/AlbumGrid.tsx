import { memo, type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders, ThumbnailFile } from '@/components/pictures/thumbnailSource';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { columnsIn } from '@/components/rows/gridSize';
import { Rows } from '@/components/rows/Rows';
import type { Bookmark } from '@/components/rows/types';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { SelectionMark } from '@/components/toolbar/SelectionMark';
import { SIZE_200_C, SIZE_480_H } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { getPersonName } from '@/i18n/currentLanguage';
import type { UserRecord } from '@/store/state/app/users';
import { inRows } from '../selectors';

/** A file of a box, or an item of the phone that is to become one. */
export type AlbumItem = ThumbnailFile & { readonly id: string };

const COLUMNS = isTablet ? 4 : 3;
const GAP = 2;
const NEAR_END = 0.5;

interface Row {
  readonly key: string;
  readonly files: readonly AlbumItem[];
}

const keyOf = ({ key }: Row) => key;
const itemsOf = ({ files }: Row) => files.map(({ id }) => id);

const splitAlbumFiles = (files: readonly AlbumItem[], columns: number): Row[] =>
  inRows(files, columns).map((row, index) => ({ key: String(index), files: row }));

interface Props {
  readonly files: readonly AlbumItem[];
  readonly width: number;
  readonly thumbnails?: AddressBuilders;
  /** With it, every cell shows a mark, and those with these ids a checked one. */
  readonly marked?: ReadonlySet<string>;
  /** By user id, the people whose pictures show on the files that they have added. */
  readonly creators?: ReadonlyMap<string, UserRecord>;
  readonly header: ReactNode;
  readonly footer: ReactNode;
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
  readonly onNearEnd?: () => void;
  readonly onScroll: (offset: number) => void;
  readonly bookmark?: Bookmark;
  readonly onPress: (id: string) => void;
  readonly onLongPress?: (id: string) => void;
}

/** The files of an album in square cells, under a header that scrolls with them. */
export function AlbumGrid(props: Props) {
  const { files, width, thumbnails, marked, creators } = props;
  const columns = columnsIn(width, COLUMNS);
  const rows = useMemo(() => splitAlbumFiles(files, columns), [files, columns]);
  const pitch = width / columns;
  const heightOf = useCallback(() => pitch, [pitch]);
  const [namedId, setNamedId] = useState<string>();
  const lastOffset = useRef(0);

  // The cells keep one set of handlers, so that a tap draws only the cell that it changes.
  const host = useRef(props);
  useLayoutEffect(() => {
    host.current = props;
  });
  const hasLongPress = !!props.onLongPress;
  const handlers = useMemo(
    () => ({
      onPress(id: string) {
        setNamedId(undefined);
        host.current.onPress(id);
      },
      onLongPress: hasLongPress ? (id: string) => host.current.onLongPress?.(id) : undefined,
      onCreatorPress: (id: string) => setNamedId((shown) => (shown === id ? undefined : id)),
    }),
    [hasLongPress],
  );

  const renderRow = useCallback(
    (row: Row) => {
      const creatorOf = (file?: AlbumItem) => creators?.get(file?.creatorEntity?.id ?? '');
      const column = row.files.findIndex(({ id }) => id === namedId);
      const named = creatorOf(row.files[column]);
      return (
        <View style={[styles.row, { width }]}>
          {row.files.map((file) => (
            <Cell
              key={file.id}
              file={file}
              side={pitch - GAP}
              thumbnails={thumbnails}
              isMarked={marked?.has(file.id)}
              creator={creatorOf(file)}
              {...handlers}
            />
          ))}
          {named && <Tooltip text={nameOf(named)} {...{ column, columns, width }} />}
        </View>
      );
    },
    [width, columns, pitch, thumbnails, marked, creators, namedId, handlers],
  );

  function follow({ offset }: { readonly offset: number }) {
    if (offset !== lastOffset.current) setNamedId(undefined);
    lastOffset.current = offset;
    props.onScroll(offset);
  }

  return (
    <Rows
      testID="album-grid"
      rows={rows}
      keyOf={keyOf}
      itemsOf={itemsOf}
      heightOf={heightOf}
      renderRow={renderRow}
      header={props.header}
      footer={props.footer}
      nearEnd={NEAR_END}
      onNearEnd={props.onNearEnd}
      onScroll={follow}
      bookmark={props.bookmark}
      refreshing={props.refreshing}
      onRefresh={props.onRefresh}
    />
  );
}

const nameOf = (user: UserRecord) => getPersonName(user) || (user.email ?? '');

interface CellProps extends Pick<Props, 'thumbnails' | 'onPress' | 'onLongPress'> {
  readonly file: AlbumItem;
  readonly side: number;
  readonly isMarked?: boolean;
  readonly creator?: UserRecord;
  readonly onCreatorPress: (id: string) => void;
}

const Cell = memo(function Cell(props: CellProps) {
  const { file, side, isMarked, creator, onLongPress } = props;
  return (
    <View>
      <MediaFileThumbnails
        {...props.thumbnails}
        file={file}
        width={side}
        height={side}
        expectedImageSize={isTablet ? SIZE_480_H : SIZE_200_C}
        checked={isMarked}
        onItemSelected={() => props.onPress(file.id)}
        onItemLongPressed={onLongPress && (() => onLongPress(file.id))}
      >
        {isMarked !== undefined && (
          <View style={[StyleSheet.absoluteFill, isMarked && styles.veil]}>
            <SelectionMark selected={isMarked} style={styles.mark} />
          </View>
        )}
      </MediaFileThumbnails>
      {creator && (
        <Touchable
          accessibilityLabel={nameOf(creator)}
          onPress={() => props.onCreatorPress(file.id)}
          style={styles.creator}
        >
          <UserAvatar source={{ uri: creator.user_metadata?.profile_picture_data || creator.picture }} />
        </Touchable>
      )}
    </View>
  );
});

const TOOLTIP = { minWidth: 120, edge: 24, cells: 7 / 3 };

interface TooltipProps {
  readonly text: string;
  readonly column: number;
  readonly columns: number;
  readonly width: number;
}

/** Stands above a cell, and keeps clear of the screen's edges. */
function Tooltip({ text, column, columns, width }: TooltipProps) {
  const { minWidth, edge, cells } = TOOLTIP;
  const pitch = width / columns;
  const place = column < columns - 1 ? { left: Math.max(edge, column * pitch) } : { right: edge };
  const maxWidth = Math.min(cells * pitch, width - edge - (place.left ?? edge));
  return (
    <View role="tooltip" style={[styles.tooltip, place, { bottom: pitch + GAP, minWidth, maxWidth }]}>
      <BaseText text={text} linesNumber={2} style={styles.tooltipText} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignSelf: 'center', gap: GAP, padding: GAP / 2 },
  veil: { backgroundColor: colors.opGray },
  mark: { position: 'absolute', top: 5, right: 5 },
  creator: { position: 'absolute', top: 5, left: 5, borderRadius: 20 },
  tooltip: {
    position: 'absolute',
    padding: 8,
    borderRadius: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
    pointerEvents: 'none',
  },
  tooltipText: { color: colors.white, fontSize: 15, fontWeight: '600', textAlign: 'center' },
});
