import { useMemo, useState } from 'react';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import type { FileRecord } from '@/store/state/content/records';
import type { GridSelection } from '../grid/types';
import { followList, isMonthSelected, monthsOf, NO_SELECTION, toggleItem, toggleMonth } from './selection';

interface List {
  readonly data: readonly FileRecord[] | undefined;
  readonly removedItems?: readonly string[];
  /** When it ends, the selection is emptied. */
  readonly isSelectMode: boolean;
}

/** Keeps the selection of one grid: `selection` is for the grid, and `selected` for whatever acts on it. */
export function useSelection({ data, removedItems, isSelectMode }: List) {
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
  return { selection, selected };
}
