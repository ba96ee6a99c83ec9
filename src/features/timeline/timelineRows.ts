import type { FileRecord } from '@/store/state/content/records';
import { getValidDate } from './getValidDate';

export type TimelineRow =
  | { readonly kind: 'month'; readonly key: string; readonly month: string }
  | { readonly kind: 'files'; readonly key: string; readonly files: readonly FileRecord[] };

/** The month a file belongs to, as "2026-12"; files without a date come last, under "". */
const monthOf = (file: FileRecord) => getValidDate(file)?.slice(0, 7) ?? '';

/** The rows of the timeline: a title for each month, then its files in rows of as many columns. */
export function timelineRows(files: readonly FileRecord[], columns: number): TimelineRow[] {
  const rows: TimelineRow[] = [];
  let month: string | undefined;
  let row: FileRecord[] = [];
  for (const file of files) {
    const fileMonth = monthOf(file);
    if (fileMonth !== month) {
      month = fileMonth;
      row = [];
      rows.push({ kind: 'month', key: `month-${month}`, month });
    }
    if (row.length % columns === 0) {
      row = [];
      rows.push({ kind: 'files', key: file.id, files: row });
    }
    row.push(file);
  }
  return rows;
}
