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
  /** The last day on show was selected by its button, and the rest of it is still to be read. */
  readonly isSelecting: boolean;
  /** Undefined before the first page, and while what is on show is read anew. */
  readonly after?: string;
  readonly hasMore: boolean;
  /** The list has come near its end. */
  readonly isNearEnd: boolean;
  readonly error?: string;
}

export const startPicker = (album?: Partial<LibraryAlbum>): Picker => ({
  album,
  rows: [],
  isSelecting: false,
  hasMore: true,
  isNearEnd: true,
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

/**
 * What is selected stays so, also where it is read anew. Of a day that is still being selected, all that lies below its
 * last photo follows. Nothing else ever comes in selected: nobody would have seen it.
 */
function withPage({ rows: before, after, isSelecting }: Picker, assets: readonly PickerAsset[]) {
  const chosen = new Set(selectedItems(before).map(({ id }) => id));
  const end = before.at(-1);
  const endTime = end?.files.at(-1)?.timeStamp ?? 0;
  const rows = after === undefined ? [] : [...before];
  const days = newByDay(rows, assets);
  for (const [day, ofDay] of days) {
    const isFollowing = isSelecting && day === end?.day;
    for (const asset of ofDay) {
      const file = { ...asset, selected: chosen.has(asset.id) || (isFollowing && asset.timeStamp <= endTime) };
      const last = rows.at(-1);
      if (last?.day === day && last.files.length < IMAGES_PER_ROW) {
        rows[rows.length - 1] = { ...last, files: [...last.files, file] };
      } else {
        rows.push({ rowId: asset.id, day, files: [file], renderTitle: last?.day !== day, selectedAll: false });
      }
    }
  }
  const marks = new Set(rows.flatMap(({ day, files }) => (files.some(({ selected }) => selected) ? [day] : [])));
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

export const wantsPage = ({ after, hasMore, isNearEnd, isSelecting, error }: Picker) =>
  !error && (after === undefined || (hasMore && (isNearEnd || isSelecting)));

export function advance(picker: Picker, step: Step): Picker {
  const { rows, isSelecting } = picker;
  const lastDay = rows.at(-1)?.day;
  switch (step.type) {
    case 'album':
      // A record of its own, so that the same album is read anew as well.
      return startPicker({ ...step.album });
    case 'reload':
      return startPicker();
    case 'change':
      return { ...picker, album: { ...picker.album }, after: undefined, error: undefined };
    case 'nearEnd':
      return { ...picker, isNearEnd: true };
    case 'page': {
      const { assets, after, hasMore } = step.page;
      const grown = withPage(picker, assets);
      return {
        ...picker,
        rows: grown,
        after,
        hasMore,
        // The list tells of its end only when it has got other rows.
        isNearEnd: picker.isNearEnd && grown.length === rows.length,
        isSelecting: isSelecting && hasMore && grown.at(-1)?.day === lastDay,
      };
    }
    case 'failure':
      // Else "Upload" would send only what has been read of the day.
      return {
        ...picker,
        rows: isSelecting && lastDay !== undefined ? marked(rows, lastDay, () => false) : rows,
        isSelecting: false,
        error: step.error,
      };
    case 'photo': {
      const marks = marked(rows, step.day, ({ id, selected }) => selected !== (id === step.id));
      return { ...picker, rows: marks, isSelecting: isSelecting && step.day !== lastDay };
    }
    case 'day': {
      const isOn = !rows.find(({ day }) => day === step.day)?.selectedAll;
      const marks = marked(rows, step.day, () => isOn);
      if (step.day !== lastDay) return { ...picker, rows: marks };
      const goesOn = isOn && picker.hasMore;
      return { ...picker, rows: marks, isSelecting: goesOn, error: goesOn ? undefined : picker.error };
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
