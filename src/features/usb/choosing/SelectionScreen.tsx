/*
 * Draws a list of files to tick for a copy from or to a USB drive, with a bar for the copy button
 * once something is selected. The parent owns items, selection and paging, and presses go back to
 * it through callbacks. The store tells only whether a request under the given path is running and
 * whether a drive is present. Items, page token and failure together decide between rows, an error
 * and an empty or loading state. If the drive goes while the screen is in focus, the selection is
 * dropped and the USB scene opens.
 */
import { memo, type ReactNode, useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { ListEnd, ListState } from '@/components/list/ListState';
import { useUsedUp } from '@/components/list/useUsedUp';
import { asBar, Page } from '@/components/page/Page';
import { Rows } from '@/components/rows/Rows';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { FilePicture } from '@/features/files/icons/FileIcon';
import { RowMark, useSelectedGround } from '@/features/files/list/FileExplorerRow';
import { dateOf, heightOfRow, ItemRow, keyOfRow, PICTURE_SIZE } from '@/features/files/list/ItemRow';
import { ListStateErrored } from '@/features/files/list/listStates';
import { PickerBar } from '@/features/files/move/picker';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { type PageToken, shownOf } from '@/store/lists/rules';
import { getOnGoingRequests, getUsbDevice } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';

/**
 * isSelected is what the row showed when it was pressed, not the state wanted: a press on an
 * unticked row passes false.
 */
type Toggle = (id: string, isSelected: boolean) => void;

interface Props {
  readonly scene: 'copyFromUSB' | 'copyToUSB';
  readonly title: string;
  readonly items: readonly FileRecord[];
  /** The items lie in the root, where the app's own folders have pictures of their own. */
  readonly isRoot: boolean;
  /** The path of the request for the first page. Those for later pages begin with it. */
  readonly path: string;
  readonly pageToken: PageToken;
  /** The last page that was asked for did not come. */
  readonly hasFailed?: boolean;
  /**
   * Pass a new object after each change. renderRow is remade only when the reference differs, so a
   * set changed in place would leave the old ticks.
   */
  readonly selected: { readonly size: number; has(id: string): boolean };
  /**
   * Ticks every row whatever `selected` holds, rows of later pages included. The button bar goes
   * by selected.size alone.
   */
  readonly isAllSelected?: boolean;
  /** Keep it the same function, or every row is drawn again. */
  readonly onToggle: Toggle;
  readonly onDeselectAll: () => void;
  /**
   * Handed to the list's end, to useUsedUp and, while there is a page token, to the footer's
   * retry. Without a token that retry calls onRefresh.
   */
  readonly onNearEnd: () => void;
  readonly onRefresh: () => void;
  readonly button: readonly [label: string, onPress: () => void];
  /** Lies over the screen. */
  readonly children?: ReactNode;
}

/** A list in which the files for a copy are ticked. Without a drive it gives way to the dialog, which says so. */
export function SelectionScreen(props: Props) {
  const { scene, items, isRoot, path, pageToken, hasFailed = false, selected, isAllSelected = false } = props;
  const { onToggle, onDeselectAll, onNearEnd, onRefresh, button } = props;
  const { bgClr, borderClr, textClr } = useTheme();
  // Matching by prefix catches the later pages too. As the result is a boolean, other requests
  // that come and go do not redraw the screen.
  const loading = useSelector((state: RootState) =>
    Object.keys(getOnGoingRequests(state)).some((each) => each.startsWith(path)),
  );
  const shown = shownOf({ items, pageToken }, hasFailed);
  // In the 'loading' state no Rows is mounted to report its end, so the next page has to be asked
  // for from here. The condition needs a token and no request still running.
  useUsedUp(shown === 'loading' && !loading && !!pageToken, onNearEnd);
  const isDriveGone = !useSelector(getUsbDevice);
  const isFocused = useIsFocused();

  // The selection lives outside this screen and would outlast it, so leaving also clears it. Keep
  // onDeselectAll the same function: a new one remakes cancel, and the effect below would run
  // again while the drive is gone.
  const cancel = useCallback(() => {
    close(scene);
    onDeselectAll();
  }, [scene, onDeselectAll]);
  // A screen that is not in front does nothing when the drive goes. Since isFocused is a
  // dependency, it catches up once it has the focus again.
  useEffect(() => {
    if (!isDriveGone || !isFocused) return;
    cancel();
    navToScene('USB');
  }, [isDriveGone, isFocused, cancel]);

  // Each tick remakes this function, but the memoised rows compare their own props: with 200 rows
  // and one ticked, only that row gets a different isSelected.
  const renderRow = useCallback(
    (item: FileRecord) => (
      <CopyFromUSBRow
        item={item}
        isRoot={isRoot}
        isSelected={isAllSelected || selected.has(item.id)}
        onToggle={onToggle}
      />
    ),
    [isRoot, isAllSelected, selected, onToggle],
  );

  // The bottom edge belongs to whichever Page is lowest: the list while nothing is selected,
  // otherwise the bar. Giving it to both would add the space twice.
  return (
    <View style={styles.fill}>
      <PickerBar title={props.title} onCancel={leading(cancel)} />
      <Page edges={selected.size > 0 ? ['left', 'right'] : ['left', 'right', 'bottom']}>
        <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
          {shown === 'items' ? (
            <Rows
              testID="usb-files-list"
              rows={items}
              heightOf={heightOfRow}
              keyOf={keyOfRow}
              renderRow={renderRow}
              nearEnd={4}
              onNearEnd={onNearEnd}
              footer={<ListEnd isLoading={loading} hasFailed={hasFailed} onRetry={pageToken ? onNearEnd : onRefresh} />}
            />
          ) : shown === 'failure' ? (
            <ListStateErrored onRefresh={onRefresh} />
          ) : (
            <ListState
              loading={loading || shown === 'loading'}
              fileExplorerEmpty
              headerText={t('file-explorer.empty-list-header')}
              onRefresh={onRefresh}
            />
          )}
        </View>
      </Page>
      {selected.size > 0 && (
        <Page edges={['left', 'right', 'bottom']} style={[asBar, styles.bar, bgClr.tertiary, borderClr.quaternary]}>
          <Touchable onPress={leading(button[1])} style={styles.button}>
            <Label text={button[0]} linesNumber={2} style={[styles.buttonText, textClr.theme]} />
          </Touchable>
        </Page>
      )}
      {props.children}
    </View>
  );
}

interface RowProps {
  readonly item: FileRecord;
  readonly isRoot: boolean;
  readonly isSelected: boolean;
  readonly onToggle: Toggle;
}

/**
 * Serves both scenes, whatever its name says. The onPress closure is made inside the row, so it
 * does not upset the comparison of props by memo.
 */
const CopyFromUSBRow = memo(function CopyFromUSBRow({ item, isRoot, isSelected, onToggle }: RowProps) {
  const ground = useSelectedGround();
  return (
    <ItemRow
      role="checkbox"
      aria-checked={isSelected}
      accessibilityLabel={item.name}
      picture={<FilePicture file={item} size={PICTURE_SIZE} isRoot={isRoot} />}
      name={item.name}
      note={dateOf(item)}
      mark={<RowMark isSelected={isSelected} />}
      onPress={() => onToggle(item.id, isSelected)}
      style={isSelected && ground}
    />
  );
});

/**
 * The button has a minimum height, not a fixed one, so that a label of two lines can make it grow.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { borderTopWidth: StyleSheet.hairlineWidth },
  button: {
    alignSelf: 'flex-end',
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: MIN_TOUCH_SIZE,
    margin: 6,
    paddingHorizontal: space[2],
    borderRadius: 22,
  },
  buttonText: { fontSize: 16, fontWeight: '600' },
});
