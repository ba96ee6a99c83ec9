// On iOS a live photo in a big cell of the mosaic moves once when it has come into view.
import { useEffect, useRef, useState } from 'react';
import { rowsInView } from '@/components/rows/geometry/layOut';
import type { Place } from '@/components/rows/types';
import { isIOS } from '@/config/checks';
import type { TimelineRow } from './rows';
import type { RowType } from './shapes';

/** A row is in view once so much of it has been on screen for so long. */
const SHARE_IN_VIEW = 0.9;
const REST = 150;

const BIG_CELL: Partial<Record<RowType, number>> = { 1: 0, 2: 0, 3: 0, 5: 0, 6: 1 };

function livePhotoOf(row: TimelineRow | undefined) {
  const file = row?.files && row.type ? row.files[BIG_CELL[row.type] ?? -1] : undefined;
  return (file?.mimeTypes?.length ?? 0) > 1 ? file : undefined;
}

type HeightOf = (row: TimelineRow) => number;

/** The id of the photo that may move, and the function that follows the list for it. */
export function useLivePhoto(rows: readonly TimelineRow[], heightOf: HeightOf) {
  const [movingId, setMovingId] = useState<string>();
  /** The rows that were in view, and the last one whose photo has moved. */
  const before = useRef({ inView: [] as readonly number[], moved: Number.NEGATIVE_INFINITY });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function choose(place: Place) {
    const { inView: formerly, moved } = before.current;
    const inView = rowsInView(rows, heightOf, place, SHARE_IN_VIEW);
    const index = inView.find((each) => !formerly.includes(each) && livePhotoOf(rows[each]));
    before.current.inView = inView;
    if (index === undefined) {
      if (!inView.includes(moved)) setMovingId(undefined);
      return;
    }
    const row = rows[index];
    // Neighbours that moved one after the other would make the list restless.
    const mayMove = index >= moved + 2 || row?.type === 1;
    if (mayMove) before.current.moved = index;
    setMovingId(mayMove ? livePhotoOf(row)?.id : undefined);
  }

  function followLivePhotos(place: Place) {
    clearTimeout(timer.current);
    if (isIOS) timer.current = setTimeout(() => choose(place), REST);
  }
  return { movingId, followLivePhotos };
}
