/*
 * Drives `useLivePhoto` through six rows of height 100 in a window just as high, so that each
 * offset decides which row is in view, and reads after each stop which photo moves.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useLivePhoto } from './livePhotos';
import type { FilesRow } from './rows';
import type { RowType } from './shapes';

// Elsewhere than on iOS the hook sets no timer and nothing would ever move.
vi.mock('@/config/checks', async (original) => ({ ...(await original<object>()), isIOS: true }));

/** A row of three files, of which one is a live photo. */
function row(type: RowType, liveAt: number, index: number): FilesRow {
  const files = [0, 1, 2].map((cell) => ({
    id: `${index}/${cell}`,
    name: 'Photo',
    mimeType: 'image/jpeg',
    mimeTypes: cell === liveAt ? ['image/jpeg', 'video/mp4'] : ['image/jpeg'],
  }));
  return { key: `${index}`, month: '2026-03', files, type, isShort: false };
}

test('only a big cell that has come into view moves, and not right after its neighbour', () => {
  vi.useFakeTimers();
  // Rows 0 and 1 have their live photo outside a big cell.
  const rows = [row(4, 0, 0), row(5, 1, 1), row(6, 1, 2), row(2, 0, 3), row(5, 0, 4), row(1, 0, 5)];
  const { result } = renderHook(() => useLivePhoto(rows, () => 100));
  const movingAt = (offset: number) => {
    result.current.followLivePhotos({ offset, height: 100, contentHeight: 600, firstRow: 0, lastRow: 5 });
    act(() => void vi.advanceTimersByTime(150));
    return result.current.movingId ?? 'none';
  };
  // At 180 row 2 shows only 80 of its 100, at 195 enough. Row 3 is next to row 2, which has just
  // moved, and stays still; row 4 is two further on. Row 5 moves although it is a neighbour,
  // because its type is 1. Back at 0 nothing qualifies.
  expect([0, 100, 180, 195, 300, 400, 500, 0].map(movingAt).join(' ')).toBe('none none none 2/1 none 4/0 5/0 none');
});
