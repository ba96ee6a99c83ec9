// What the picker has read of one album, laid out by day, and what of it is selected.
import { dayjs, getFormattedDate } from '@/i18n/dates';
import { t } from '@/i18n/t';
import type { AssetPage, LibraryAlbum, PickerAsset } from '@/platform/photo-library/types';
import type { LibraryItem } from '@/store/state/content/uploads';

const IMAGES_PER_ROW = 4;
export const GAP = 2;
const MINUTE = 60_000;
const DAY = 86_400_000;

/** Up to four photos of one day. A row whose marks change is a new record, so that only it is drawn again. */
export interface PickerRow {
  readonly rowId: string;
  /** Counted from the first day of 1970, in the calendar of the place where the phone is. */
  readonly day: number;
  readonly files: readonly (PickerAsset & { readonly selected: boolean })[];
  /** It stands under the title of its day. */
  readonly renderTitle: boolean;
  /** All that is loaded of its day is selected. */
  readonly selectedAll: boolean;
}

export interface Picker {
  /** Without one, all photos of the phone. */
  readonly album?: Partial<LibraryAlbum>;
  readonly rows: readonly PickerRow[];
  /** Selected by their own buttons, also what later pages bring. */
  readonly wholeDays: readonly number[];
  /** Undefined before the first page, and while what is on show is read anew. */
  readonly after?: string;
  readonly hasMore: boolean;
  /** A page is wanted and has not come yet. */
  readonly fetching: boolean;
  readonly error?: string;
}

export const startPicker = (album?: Partial<LibraryAlbum>): Picker => ({
  album,
  rows: [],
  wholeDays: [],
  hasMore: true,
  fetching: true,
});

export type Step =
  | { readonly type: 'album'; readonly album: LibraryAlbum }
  | { readonly type: 'nearEnd' | 'reload' | 'change' }
  | { readonly type: 'page'; readonly page: AssetPage }
  | { readonly type: 'failure'; readonly error: string }
  | { readonly type: 'photo'; readonly id: string; readonly day: number }
  | { readonly type: 'day'; readonly day: number };

const dayAt = (time: number) => Math.floor((time - new Date(time).getTimezoneOffset() * MINUTE) / DAY);

/** The photos that are not placed yet, by day. The day that the last row has begun goes first, then the newest. */
function newByDay(rows: readonly PickerRow[], assets: readonly PickerAsset[]) {
  const placed = new Set(rows.flatMap(({ files }) => files.map(({ id }) => id)));
  const days = new Map<number, PickerAsset[]>();
  for (const asset of assets) {
    if (placed.has(asset.id)) continue;
    placed.add(asset.id);
    const day = dayAt(asset.timeStamp);
    const ofDay = days.get(day) ?? [];
    days.set(day, ofDay);
    ofDay.push(asset);
  }
  const begun = rows.at(-1)?.day;
  return [...days].sort(([one], [other]) => Number(other === begun) - Number(one === begun) || other - one);
}

function withPage({ rows: before, wholeDays }: Picker, assets: readonly PickerAsset[]) {
  const rows = [...before];
  const days = newByDay(before, assets);
  for (const [day, ofDay] of days) {
    const selectedAll = wholeDays.includes(day);
    for (const asset of ofDay) {
      const file = { ...asset, selected: selectedAll };
      const last = rows.at(-1);
      if (last?.day === day && last.files.length < IMAGES_PER_ROW) {
        rows[rows.length - 1] = { ...last, files: [...last.files, file] };
      } else {
        rows.push({ rowId: asset.id, day, files: [file], renderTitle: last?.day !== day, selectedAll });
      }
    }
  }
  const marks = new Set(before.flatMap(({ day, selectedAll }) => (selectedAll ? [day] : [])));
  return days.reduce((all, [day]) => (marks.has(day) ? marked(all, day, ({ selected }) => selected) : all), rows);
}

type File = PickerRow['files'][number];

/** Sets the marks of one day, which is then selected as a whole if all of them are on. */
function marked(rows: readonly PickerRow[], day: number, isSelected: (file: File) => boolean) {
  const selectedAll = rows.every((row) => row.day !== day || row.files.every((file) => isSelected(file)));
  return rows.map((row) => {
    if (row.day !== day) return row;
    const files = row.files.map((file) => ({ ...file, selected: isSelected(file) }));
    const isSame =
      row.selectedAll === selectedAll && files.every((file, at) => file.selected === row.files[at]?.selected);
    return isSame ? row : { ...row, files, selectedAll };
  });
}

/** From the top, with the marks that were set. Nobody has chosen what has come into a selected day only meanwhile. */
function readAnew({ rows: before, wholeDays }: Picker, assets: readonly PickerAsset[]) {
  const known = new Set(before.flatMap(({ files }) => files.map(({ id }) => id)));
  const chosen = new Set(selectedItems(before).map(({ id }) => id));
  const days = new Set(before.filter(({ files }) => files.some(({ selected }) => selected)).map(({ day }) => day));
  // What follows is of the next page, and a selected day takes it in.
  const end = assets.findLastIndex(({ id }) => known.has(id)) + 1;
  const marks = new Map(assets.slice(0, end).map(({ id }) => [id, chosen.has(id)]));
  return [...days].reduce(
    (rows, day) => marked(rows, day, ({ id, selected }) => marks.get(id) ?? selected),
    withPage({ ...startPicker(), wholeDays }, assets),
  );
}

const daysBeside = ({ wholeDays }: Picker, step: { readonly day: number }) =>
  wholeDays.filter((day) => day !== step.day);

/** The next page may hold more of a day that is selected as a whole. */
export const isCutShort = ({ rows, wholeDays, hasMore }: Picker) =>
  hasMore && wholeDays.some((day) => day === rows.at(-1)?.day);

/** Else "Upload" would send only what has been read of a day that is selected as a whole. */
function withoutDayCutShort(picker: Picker): Picker {
  const day = picker.rows.at(-1)?.day;
  if (day === undefined || !isCutShort(picker)) return picker;
  return { ...picker, rows: marked(picker.rows, day, () => false), wholeDays: daysBeside(picker, { day }) };
}

export function advance(picker: Picker, step: Step): Picker {
  const next = follow(picker, step);
  return isCutShort(next) ? { ...next, fetching: true } : next;
}

function follow(picker: Picker, step: Step): Picker {
  const { rows } = picker;
  switch (step.type) {
    case 'album':
      // A record of its own, so that the same album is read anew as well.
      return startPicker({ ...step.album });
    case 'reload':
      return startPicker();
    case 'change':
      return { ...picker, album: { ...picker.album }, after: undefined, fetching: true };
    case 'nearEnd':
      return picker.hasMore && !picker.fetching && !picker.error ? { ...picker, fetching: true } : picker;
    case 'page': {
      const { assets, after, hasMore } = step.page;
      const grown = picker.after === undefined ? readAnew(picker, assets) : withPage(picker, assets);
      // The list asks for more only when it has got more rows.
      return {
        ...picker,
        rows: grown,
        after,
        hasMore,
        fetching: hasMore && grown.length === rows.length,
        error: undefined,
      };
    }
    case 'failure':
      return { ...withoutDayCutShort(picker), error: step.error, fetching: false };
    case 'photo': {
      const marks = marked(rows, step.day, ({ id, selected }) => selected !== (id === step.id));
      return { ...picker, rows: marks, wholeDays: daysBeside(picker, step) };
    }
    case 'day': {
      const isOn = !rows.find(({ day }) => day === step.day)?.selectedAll;
      const others = daysBeside(picker, step);
      return { ...picker, rows: marked(rows, step.day, () => isOn), wholeDays: isOn ? [...others, step.day] : others };
    }
  }
}

export function countsOf(rows: readonly PickerRow[]) {
  const counts = { photosCount: 0, videosCount: 0, selectedCount: 0 };
  for (const { isVideo, selected } of rows.flatMap(({ files }) => files)) {
    counts[isVideo ? 'videosCount' : 'photosCount']++;
    if (selected) counts.selectedCount++;
  }
  return counts;
}

export const selectedItems = (rows: readonly PickerRow[]): LibraryItem[] =>
  rows
    .flatMap(({ files }) => files.filter(({ selected }) => selected))
    .map(({ id, fileName, isVideo, timeStamp, uri }) => ({ id, fileName, isVideo, timeStamp, uri }));

/** The side of a cell. */
export const getImageDimensions = (width: number) =>
  Math.max(0, Math.floor((width - GAP * (IMAGES_PER_ROW - 1)) / IMAGES_PER_ROW));

const LAST_DAY_BY_NAME = 8;

export function getSectionHeader(day: number, now = Date.now()): string {
  const daysAgo = dayAt(now) - day;
  if (daysAgo === 0) return t('picker.today');
  if (daysAgo === 1) return t('picker.yesterday');
  const date = dayjs.utc(day * DAY);
  return daysAgo <= LAST_DAY_BY_NAME ? date.format('dddd') : getFormattedDate('mediaDateFormat', date);
}
