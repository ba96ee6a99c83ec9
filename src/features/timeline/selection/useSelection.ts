import { useEffectEvent, useLayoutEffect, useMemo, useState } from 'react';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import type { FileRecord } from '@/store/state/content/records';
import type { GridSelection } from '../grid/types';
import { cutAt, followList, isMonthSelected, monthsOf, NO_SELECTION, toggleItem, toggleMonth } from './selection';

interface List {
  readonly data: readonly FileRecord[] | undefined;
  readonly removedItems?: readonly string[];
  /** When it ends, the selection is emptied. */
  readonly isSelectMode: boolean;
  /** Each asks for the page beyond that end of the list, and is given while the box may have one. */
  readonly onOlder?: () => void;
  readonly onNewer?: () => void;
  /** A page did not come, and none is on its way. */
  readonly hasFailed: boolean;
}

/** Keeps the selection of one grid: `selection` is for the grid, and `selected` for whatever acts on it. */
export function useSelection({ data, removedItems, isSelectMode, onOlder, onNewer, hasFailed }: List) {
  const list = useMemo(() => {
    if (!isSelectMode) return undefined;
    const removed = new Set(removedItems);
    return { removed, months: monthsOf(data ?? [], removed) };
  }, [data, removedItems, isSelectMode]);

  const [current, setCurrent] = useState(NO_SELECTION);
  const [followed, setFollowed] = useState(list);
  if (followed !== list) {
    setFollowed(list);
    setCurrent(list ? followList(current, list.months, list.removed) : NO_SELECTION);
  }

  // A whole month is read to its end first, or only what is loaded of it would be shared or deleted.
  const cut = list && cutAt(current, list.months);
  const onMore = (cut?.older && onOlder) || (cut?.newer && onNewer) || undefined;
  const isCut = !!onMore;
  const readOn = useEffectEvent(() => onMore?.());
  // Before the list is drawn, or the footer would show for a moment after each page.
  useLayoutEffect(() => {
    if (isCut) readOn();
  }, [data, isCut]);
  const isReading = isCut && !hasFailed;

  const selected = useMemo(() => [...current.files.values()], [current]);
  const selection = useMemo<GridSelection | undefined>(
    () =>
      list && {
        isSelected: (id) => current.files.has(id),
        ofMonth: (month) => ({
          selected: isMonthSelected(current, list.months, month),
          isAllFilesRemoved: !list.months.get(month)?.length,
        }),
        onSelectItem: (file) => setCurrent((before) => toggleItem(before, list.months, file)),
        onSelectMonth(month) {
          localyticsSingleEventTag(EVENT.select_all);
          setCurrent((before) => toggleMonth(before, list.months, month));
        },
      },
    [list, current],
  );
  return { selection, selected, isReading };
}
