import { useCallback, useContext, useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { useRoomForActionButton } from '@/components/button/ActionButton';
import { Touchable } from '@/components/button/Touchable';
import { ListEnd } from '@/components/list/ListState';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { Rows } from '@/components/rows/Rows';
import type { Bookmark, Place, RowsHandle } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { getCreateFolderSelected, getFileSystems, getIsMultiSortAvailable, isReadOnlyFolder } from '@/store/selectors';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import { FileExplorerRow, FileSystemRow } from './FileExplorerRow';
import { createRowHandlers, type FolderListProps, tagEvent } from './host';
import { heightOfRow, keyOfRow } from './ItemRow';
import { MultiSort } from './MultiSort';

const NONE = [] as const;

interface Props extends FolderListProps {
  readonly bookmark?: Bookmark;
  readonly onPull: () => void;
  /** Asks again for the page that did not come. */
  readonly onRetry: () => void;
}

/** The items of one folder. Another folder is another list, so that no fling or position carries over. */
export function FileExplorerList(props: Props) {
  const { folderId, isRoot, selectModeVisible, selected, searched, isSharedByMe } = props;
  const items = props.filesAndFolders ?? NONE;
  const canSort = useSelector(getIsMultiSortAvailable) && searched === undefined && !isSharedByMe;
  const isCreatingFolder = useSelector(getCreateFolderSelected);
  const rows = useRef<RowsHandle<FileRecord>>(null);
  const place = useRef<Place>(undefined);

  const [followsAll, setFollowsAll] = useState(false);
  const latest = useRef(props);
  latest.current = {
    ...props,
    onRowSelected(id) {
      // From now on the ticks on show are the choice.
      setFollowsAll(false);
      props.onRowSelected(id);
    },
  };
  const [handlers] = useState(() => createRowHandlers(() => latest.current));
  const renderRow = useCallback(
    (item: FileRecord) => (
      <FileExplorerRow
        item={item}
        isRoot={isRoot}
        isSelectMode={selectModeVisible}
        isSelected={selectModeVisible && selected.has(item.id)}
        isMixed={searched !== undefined || !!isSharedByMe}
        highlight={searched ?? ''}
        handlers={handlers}
      />
    ),
    [isRoot, selectModeVisible, selected, searched, isSharedByMe, handlers],
  );

  useEffect(() => {
    if (isCreatingFolder && latest.current.isOnShow()) rows.current?.scrollTo({ offset: 0 });
  }, [isCreatingFolder]);

  const onScroll = (next: Place) => {
    if (place.current && place.current.offset !== next.offset && !isCreatingFolder) Keyboard.dismiss();
    place.current = next;
    props.onScroll?.(next);
  };

  return (
    <>
      {selectModeVisible ? (
        <SelectAll {...props} {...{ items, followsAll, setFollowsAll }} />
      ) : (
        canSort && items.length > 0 && <MultiSort />
      )}
      <Rows
        ref={rows}
        testID="file-explorer-list"
        rows={items}
        bookmark={props.bookmark}
        staysAtTop
        heightOf={heightOfRow}
        keyOf={keyOfRow}
        renderRow={renderRow}
        nearEnd={1}
        onNearEnd={() => props.onScrollThresholdReached(folderId)}
        onScroll={onScroll}
        refreshing={props.refreshing}
        onRefresh={props.onPull}
        footer={<FolderEnd {...props} />}
      />
    </>
  );
}

/** The network shares of a box, above all folders. */
export function FileSystemList(props: Props) {
  const { onSelectFileSystem } = props;
  const shares = props.shares ?? NONE;
  const renderRow = useCallback(
    (share: FileSystemRecord) => <FileSystemRow share={share} onPress={() => onSelectFileSystem?.(share)} />,
    [onSelectFileSystem],
  );

  // An animation must be asked for before the change is drawn.
  const count = useRef(shares.length);
  if (count.current !== shares.length) configureNextLayoutAnimation(300, 'opacity');
  count.current = shares.length;

  return (
    <Rows
      testID="file-systems-list"
      rows={shares}
      bookmark={props.bookmark}
      staysAtTop
      heightOf={heightOfRow}
      keyOf={keyOfRow}
      renderRow={renderRow}
      onScroll={props.onScroll}
      refreshing={props.refreshing}
      onRefresh={props.onPull}
      footer={<FolderEnd {...props} />}
    />
  );
}

type EndProps = Pick<Props, 'paginationInProcess' | 'hasFailed' | 'onRetry' | 'actionButtonVisible'>;

/** What a folder has to say below its rows, clear of the floating button and of the phone's own. */
export function FolderEnd({ paginationInProcess, hasFailed, onRetry, actionButtonVisible }: EndProps) {
  const roomForButton = useRoomForActionButton();
  const inset = useContext(SafeAreaInsetsContext)?.bottom;
  return (
    <View style={{ paddingBottom: actionButtonVisible ? roomForButton : inset }}>
      <ListEnd isLoading={paginationInProcess} {...{ hasFailed, onRetry }} />
    </View>
  );
}

type Folder = Omit<FolderListProps, 'filesAndFolders'>;

interface SelectAllProps extends Folder {
  readonly items: readonly FileRecord[];
  /** Items that arrive are selected too: after "Select all", until a row is pressed. */
  readonly followsAll: boolean;
  readonly setFollowsAll: (followsAll: boolean) => void;
}

function useArrivals(ids: readonly string[], followsAll: boolean, onFilesSelectAll: Props['onFilesSelectAll']) {
  const known = useRef(ids);
  useLayoutEffect(() => {
    const before = new Set(known.current);
    known.current = ids;
    if (followsAll && ids.some((id) => !before.has(id))) onFilesSelectAll(ids);
  }, [ids, followsAll, onFilesSelectAll]);
}

/** All of a folder is more than what is loaded of it, so it is read to its end. */
function useRestOfFolder(folder: Folder, ids: readonly string[], isAllSelected: boolean, followsAll: boolean) {
  const { folderId, pageToken, hasFailed, onReadingAll, onScrollThresholdReached } = folder;
  const isCut = followsAll && !!pageToken;
  // A host may ask for no page while it is out of sight.
  const isInFront = useIsFocused();
  const readOn = useEffectEvent(() => onScrollThresholdReached(folderId));
  useEffect(() => {
    if (isCut && isAllSelected && isInFront) readOn();
  }, [isCut, isAllSelected, ids, isInFront]);

  const isReading = isCut && !hasFailed;
  useLayoutEffect(() => {
    onReadingAll(isReading);
    return () => onReadingAll(false);
  }, [isReading, onReadingAll]);
}

function SelectAll({ items, followsAll, setFollowsAll, ...folder }: SelectAllProps) {
  const { selected, onFilesSelectAll } = folder;
  const { textClr } = useTheme();
  const fileSystems = useSelector(getFileSystems);
  const ids = useMemo(
    () => items.filter((item) => !item.trashed && !isReadOnlyFolder(item, fileSystems)).map(keyOfRow),
    [items, fileSystems],
  );
  const isAll = ids.length > 0 && selected.size >= ids.length && ids.every((id) => selected.has(id));
  useArrivals(ids, followsAll, onFilesSelectAll);
  useRestOfFolder(folder, ids, isAll, followsAll);
  useEffect(() => () => setFollowsAll(false), [setFollowsAll]);

  const press = () => {
    tagEvent(EVENT.select_all);
    setFollowsAll(!isAll);
    onFilesSelectAll(isAll ? [] : ids);
  };
  return (
    <Touchable testID="select-all" onPress={press} style={styles.selectAll}>
      <Label text={t(isAll ? 'deselect-all' : 'select-all')} style={[styles.selectAllText, textClr.theme]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  selectAll: {
    alignSelf: 'center',
    justifyContent: 'center',
    minHeight: MIN_TOUCH_SIZE,
    paddingHorizontal: space[2],
    borderRadius: 22,
  },
  selectAllText: { fontWeight: '600' },
});
