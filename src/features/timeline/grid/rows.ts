import { getValidDate } from '@/store/mediaDates';
import type { FileRecord } from '@/store/state/content/records';
import { getRowType, type RowType } from './shapes';
import { FILES_IN_SHAPE, typeInStrip } from './strips';

interface RowOfMonth {
  readonly key: string;
  /** As "2026-12"; empty for files without a date that stand before all others. */
  readonly month: string;
}

interface TitleRow extends RowOfMonth {
  readonly files?: undefined;
  readonly type?: undefined;
}

export interface FilesRow extends RowOfMonth {
  readonly files: readonly FileRecord[];
  /** Its shape in the mosaic; in a strip, that of the first. */
  readonly type?: RowType;
  /** It has room for more files. */
  readonly isShort: boolean;
  /** Short in the middle of its month, where a page came in above rows that had to stay as they were. */
  readonly isSeam?: boolean;
}

export type TimelineRow = TitleRow | FilesRow;

export interface Arrangement {
  readonly isMosaicGrid: boolean;
  /** The squares in a row of the grid. */
  readonly density: number;
  /** The shapes that a row of the mosaic has side by side: one, unless told. */
  readonly across?: number;
}

export interface Build extends Arrangement {
  readonly data: readonly FileRecord[];
  readonly fileRows: readonly FilesRow[];
  /** With a title before each month but the first, which the sticky header names. */
  readonly rows: readonly TimelineRow[];
}

/** In the mosaic, how many files a row takes after one of so many. A month begins with one. */
const NEXT_LENGTH: Readonly<Record<number, number>> = { 1: 3, 3: 2, 2: 1 };

const MINUTE = 60_000;

const months = new WeakMap<FileRecord, string>();

/** The month of a moment where the phone is, as the viewer tells the date. */
function monthAt(date: string) {
  const time = new Date(date);
  return new Date(time.getTime() - time.getTimezoneOffset() * MINUTE).toISOString().slice(0, 7);
}

export function monthOf(file: FileRecord) {
  let month = months.get(file);
  if (month === undefined) {
    const date = getValidDate(file);
    month = date ? monthAt(date) : '';
    months.set(file, month);
  }
  return month;
}

/** A file without a date stays in the month of the one before it. */
const isIn = (month: string, file: FileRecord) => (monthOf(file) || month) === month;

/** The files under each title of the list, in its order. */
export function filesByMonth(data: readonly FileRecord[]) {
  const sections = new Map<string, FileRecord[]>();
  let month = '';
  for (const file of data) {
    month = monthOf(file) || month;
    const files = sections.get(month);
    if (files) files.push(file);
    else sections.set(month, [file]);
  }
  return sections;
}

/** How many files a row takes below the one `above`. */
function lengthOf(month: string, above: FilesRow | undefined, { isMosaicGrid, density, across = 1 }: Arrangement) {
  if (across > 1) return across * FILES_IN_SHAPE;
  if (!isMosaicGrid) return density;
  return month === above?.month ? (NEXT_LENGTH[above.files.length] ?? 1) : 1;
}

function typeOf(files: readonly FileRecord[], above: FilesRow | undefined, { isMosaicGrid, across = 1 }: Arrangement) {
  if (across > 1) return typeInStrip(files, 0);
  return isMosaicGrid ? getRowType(files.length, above?.type, files[0]?.id ?? '') : undefined;
}

/** Adds rows for `files` to those that stand above them. */
function layRows(rows: FilesRow[], files: readonly FileRecord[], arrangement: Arrangement) {
  for (let at = 0; at < files.length; ) {
    const first = files[at] as FileRecord;
    const above = rows.at(-1);
    const month = monthOf(first) || above?.month || '';
    const length = lengthOf(month, above, arrangement);
    let end = at + 1;
    while (end < Math.min(at + length, files.length) && isIn(month, files[end] as FileRecord)) end++;
    const held = files.slice(at, end);
    rows.push({
      key: first.id,
      month,
      files: held,
      type: typeOf(held, above, arrangement),
      isShort: end - at < length,
    });
    at = end;
  }
}

/** The row with the records that `data` has from `at` on, if they are still its files in its month. */
function renewed(row: FilesRow, data: readonly FileRecord[], at: number) {
  let isSame = true;
  for (let index = 0; index < row.files.length; index++) {
    const [file, former] = [data[at + index], row.files[index] as FileRecord];
    if (file === former) continue;
    if (file?.id !== former.id || monthOf(file) !== monthOf(former)) return undefined;
    isSame = false;
  }
  return isSame ? row : { ...row, files: data.slice(at, at + row.files.length) };
}

/** The rows at the start that still hold, and how many files they take. */
function keptAbove(former: readonly FilesRow[], data: readonly FileRecord[]) {
  const rows: FilesRow[] = [];
  let count = 0;
  for (const row of former) {
    const kept = renewed(row, data, count);
    const next = data[count + row.files.length];
    const takesMore = row.isShort && !row.isSeam && next && isIn(row.month, next);
    if (!kept || takesMore) break;
    rows.push(kept);
    count += kept.files.length;
  }
  return { rows, count };
}

/** The rows at the end that still hold. A month that has changed above them is left out, unless it must stay. */
function keptBelow(former: readonly FilesRow[], data: readonly FileRecord[], mustStay: (month: string) => boolean) {
  const rows: FilesRow[] = [];
  let start = data.length;
  for (let index = former.length - 1; index >= 0; index--) {
    const row = former[index] as FilesRow;
    const kept = renewed(row, data, start - row.files.length);
    if (!kept) break;
    rows.push(kept);
    start -= kept.files.length;
  }
  const month = rows.at(-1)?.month;
  if (month === undefined || mustStay(month)) return { rows: rows.reverse(), start };
  while (rows.at(-1)?.month === month) start += rows.pop()?.files.length ?? 0;
  return { rows: rows.reverse(), start };
}

const titles = new WeakMap<FilesRow, TitleRow>();

function withTitles(fileRows: readonly FilesRow[]) {
  const rows: TimelineRow[] = [];
  let month = fileRows[0]?.month;
  for (const row of fileRows) {
    if (row.month !== month) {
      month = row.month;
      const title = titles.get(row) ?? { key: `above ${row.key}`, month };
      titles.set(row, title);
      rows.push(title);
    }
    rows.push(row);
  }
  return rows;
}

const isSame = (one: Arrangement, other: Arrangement) =>
  one.isMosaicGrid === other.isMosaicGrid && one.density === other.density && one.across === other.across;

/**
 * The rows of a list of files, newest first. Only what lies between the unchanged start and end of the build before is laid
 * out again; every other row stays the same record and is not drawn again. `mustStay` names the months whose rows keep
 * their files even when others come in above them.
 */
export function buildRows(
  data: readonly FileRecord[],
  arrangement: Arrangement,
  before?: Build,
  mustStay: (month: string) => boolean = () => false,
): Build {
  const former = before && isSame(before, arrangement) ? before.fileRows : [];
  const { rows, count } = keptAbove(former, data);
  const rest = data.slice(count);
  const below = keptBelow(former.slice(rows.length), rest, mustStay);
  layRows(rows, rest.slice(0, below.start), arrangement);

  const last = rows.at(-1);
  if (last?.isShort && last.month === below.rows[0]?.month) rows[rows.length - 1] = { ...last, isSeam: true };
  const fileRows = rows.concat(below.rows);
  return { ...arrangement, data, fileRows, rows: withTitles(fileRows) };
}

/** The row at which a month begins, or the next older one when it has no files any more. */
export function firstRowOf(rows: readonly TimelineRow[], month: string) {
  const index = rows.findIndex((row) => row.files && row.month <= month);
  return index < 0 ? rows.length - 1 : index;
}
