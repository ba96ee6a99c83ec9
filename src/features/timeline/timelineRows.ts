import { getValidDate } from '@/store/mediaDates';
import type { FileRecord } from '@/store/state/content/records';

export type TimelineRow =
  | { readonly kind: 'month'; readonly key: string; readonly month: string }
  | { readonly kind: 'files'; readonly key: string; readonly files: readonly FileRecord[] };

/** The month a file belongs to, as "2026-12"; files without a date come last, under "". */
const monthOf = (file: FileRecord) => getValidDate(file)?.slice(0, 7) ?? '';

const isSame = (row: TimelineRow, other: TimelineRow) =>
  row.kind === 'month'
    ? other.key === row.key
    : other.kind === 'files' &&
      other.files.length === row.files.length &&
      row.files.every((file, index) => file === other.files[index]);

/** `rows`, with the records of the rows before where nothing changed, so that a list need not draw those again. */
export const keepRows = (rows: readonly TimelineRow[], before: readonly TimelineRow[]) =>
  rows.map((row, index) => {
    const former = before[index];
    return former && isSame(row, former) ? former : row;
  });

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
