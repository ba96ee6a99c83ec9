/*
 * Shows by what a list is sorted and opens the sheet that changes it. MultiSort reads the order
 * from the store, draws nothing while it is missing or is by type, and else hands it to
 * SortButton, which is exported for use with the other sheet. Presses end in openSheet, whose time
 * of last opening is shared by both sheets.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { _MULTI_SORT } from '@/config/constants';
import { t } from '@/i18n/t';
import { getMultiSortOrderByOnFileExplorer, getMultiSortOrderOnFileExplorer } from '@/store/selectors';

const BETWEEN_SHEETS = 1000;

/**
 * Minus infinity lets the first press through whatever the clock says; with 0, a press within a
 * second of the clock's start would be dropped.
 */
let openedAt = Number.NEGATIVE_INFINITY;

type Sheet = 'multiSort' | 'sortAlbumsTab';

function openSheet(sheet: Sheet) {
  // A press 400 ms after an opening is dropped without moving openedAt, so one at 1000 ms opens a
  // sheet again.
  if (performance.now() - openedAt < BETWEEN_SHEETS) return;
  openedAt = performance.now();
  showOverflowSheet(sheet);
}

/** Tells by what the box sorts all folders, and opens the menu that changes it. */
export function MultiSort() {
  const order = useSelector(getMultiSortOrderOnFileExplorer);
  const orderBy = useSelector(getMultiSortOrderByOnFileExplorer);
  if (!order || !orderBy || orderBy === _MULTI_SORT.ORDER_BY_TYPE) return null;
  return <SortButton sheet="multiSort" text={t(orderBy)} order={order} />;
}

interface SortButtonProps {
  readonly sheet: Sheet;
  readonly text: string;
  /**
   * Left out, it gives the descending arrow, as does anything but ORDER_ASC.
   */
  readonly order?: string;
}

export function SortButton({ sheet, text, order }: SortButtonProps) {
  const { textClr } = useTheme();
  return (
    <Touchable
      accessibilityLabel={`${t('sort-by')} ${text}`}
      testID={sheet === 'multiSort' ? 'multi-sort' : 'sort-albums'}
      onPress={() => openSheet(sheet)}
      style={styles.picker}
    >
      <Label text={text} truncate style={[styles.text, textClr.primary]} />
      <Icon name={order === _MULTI_SORT.ORDER_ASC ? 'ascending' : 'descending'} size={14} bold />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  picker: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    maxWidth: '100%',
    minHeight: MIN_TOUCH_SIZE,
    paddingHorizontal: space[2],
    borderRadius: 22,
  },
  text: { flexShrink: 1, fontWeight: '600' },
});
