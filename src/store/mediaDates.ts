// Where a photo or video stands in time. Dates are texts in the box's form, 2024-03-05T10:00:00Z, and compare as texts.
import { allPlaced, type Item, type Open } from './lists/rules';
import type { FileRecord } from './state/content/records';
import type { MediaTimeGroupRecord } from './state/content/timeline';

type Dated = Pick<Partial<FileRecord>, 'image' | 'video' | 'cTime'>;

const BOX_FORM = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\dZ$/;
const MINUTE = 60_000;

const textOf = (time: number) => `${new Date(time).toISOString().slice(0, 19)}Z`;

function inBoxForm(date: string | undefined): string | undefined {
  if (!date) return undefined;
  const time = Date.parse(date);
  if (Number.isNaN(time)) return undefined;
  return BOX_FORM.test(date) ? date : textOf(time);
}

/** When a photo or video was taken, else when the box got it. */
export const getValidDate = ({ image, video, cTime }: Dated): string | undefined =>
  inBoxForm(image?.date) ?? inBoxForm(video?.date) ?? inBoxForm(cTime);

function minutesOf(offset: string): number {
  const [, sign, hours, minutes] = /^([+-])(\d\d):(\d\d)$/.exec(offset) ?? [];
  return sign ? Number(`${sign}1`) * (Number(hours) * 60 + Number(minutes)) : 0;
}

/** The month of a file for someone at this offset ("+02:00" or "Z"), written as the box lists months. */
export function getMTGForFile(file: Dated, offset: string): MediaTimeGroupRecord | undefined {
  const date = getValidDate(file);
  if (!date) return undefined;
  const local = new Date(Date.parse(date) + minutesOf(offset) * MINUTE);
  const startOfMonth = (later: number) => Date.UTC(local.getUTCFullYear(), local.getUTCMonth() + later);
  return { count: 1, minTime: textOf(startOfMonth(0)), maxTime: textOf(startOfMonth(1) - 1000) };
}

/** The box's order: newest first, by id within one moment, and files without a date last. */
function isBefore(a: Dated & Item, b: Dated & Item) {
  const [dateOfA, dateOfB] = [getValidDate(a) ?? '', getValidDate(b) ?? ''];
  return dateOfA === dateOfB ? a.id < b.id : dateOfA > dateOfB;
}

/** A new list with one or more files in their places. Each takes the place of a file with the same id. */
export const insertToArray = <File extends Dated & Item>(
  list: readonly File[] | null | undefined,
  files: File | readonly File[],
  open?: Open,
): readonly File[] => allPlaced(list ?? [], ([] as readonly File[]).concat(files), isBefore, open);
