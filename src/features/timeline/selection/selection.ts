// A selection of photos, made item by item or month by month.
import type { FileRecord } from '@/store/state/content/records';
import { filesByMonth, monthOf } from '../grid/rows';

/** By month, as "2026-12", the loaded files that can be selected. */
export type Months = ReadonlyMap<string, readonly FileRecord[]>;

export interface Selection {
  /** In the order of selecting. A file stays here when a jump takes it out of the list. */
  readonly files: ReadonlyMap<string, FileRecord>;
  /** Selected by their own links, also what later pages bring. */
  readonly wholeMonths: ReadonlySet<string>;
}

export const NO_SELECTION: Selection = { files: new Map(), wholeMonths: new Set() };

export function monthsOf(data: readonly FileRecord[], removed: ReadonlySet<string>): Months {
  const months = filesByMonth(data);
  if (removed.size === 0) return months;
  return new Map([...months].map(([month, files]) => [month, files.filter(({ id }) => !removed.has(id))]));
}

/** Goes by what is loaded of the month. */
export const isMonthSelected = ({ files }: Selection, months: Months, month: string) =>
  !!months.get(month)?.length && !!months.get(month)?.every(({ id }) => files.has(id));

/** The ends of the list at which a whole month stands. The next page there may hold more of it. */
export function cutAt({ wholeMonths }: Selection, months: Months) {
  const loaded = [...months.keys()];
  const isCut = (month?: string) => month !== undefined && wholeMonths.has(month);
  return { newer: isCut(loaded[0]), older: isCut(loaded.at(-1)) };
}

function withFiles({ files: before, wholeMonths }: Selection, changed: readonly FileRecord[], isOn: boolean) {
  const files = new Map(before);
  for (const file of changed) {
    if (isOn) files.set(file.id, file);
    else files.delete(file.id);
  }
  return { files, wholeMonths: new Set(wholeMonths) };
}

/** A press ends what the month's own link has begun: from now on the ticks on show are the choice. */
export function toggleItem(selection: Selection, months: Months, file: FileRecord): Selection {
  const month = [...months].find(([, files]) => files.some(({ id }) => id === file.id))?.[0];
  if (month === undefined) return selection;
  const toggled = withFiles(selection, [file], !selection.files.has(file.id));
  toggled.wholeMonths.delete(month);
  return toggled;
}

/** A month of which all is selected is deselected, and any other selected. */
export function toggleMonth(selection: Selection, months: Months, month: string): Selection {
  const files = months.get(month);
  if (!files?.length) return selection;
  const isOn = !isMonthSelected(selection, months, month);
  // After a jump the list may hold only a part of what was selected of the month.
  const others = isOn ? [] : [...selection.files.values()].filter((file) => monthOf(file) === month);
  const toggled = withFiles(selection, [...files, ...others], isOn);
  if (isOn) toggled.wholeMonths.add(month);
  else toggled.wholeMonths.delete(month);
  return toggled;
}

/** After the list has changed: new files of a whole month join, deleted ones leave, and all records are the newest. */
export function followList(selection: Selection, months: Months, removed: ReadonlySet<string>): Selection {
  if (selection.files.size === 0) return selection;
  const files = new Map(selection.files);
  const wholeMonths = new Set(selection.wholeMonths);
  for (const id of removed) files.delete(id);
  for (const [month, loaded] of months) {
    for (const file of loaded) if (wholeMonths.has(month) || files.has(file.id)) files.set(file.id, file);
    if (loaded.length === 0) wholeMonths.delete(month);
  }
  return files.size > 0 ? { files, wholeMonths } : NO_SELECTION;
}
