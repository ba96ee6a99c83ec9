// The form in which a ledger is stored.
import type { PickerAsset } from '../../photo-library/types';

/**
 * How an item was when the box was seen to hold it, and its id there, which earlier versions have not kept. One that is too
 * large for the box has no hash.
 */
export type Entry = readonly [modified: number, size: number, hash: string, remoteId?: string];
export type Sheet = Record<string, Entry>;

/** A ledger is spread over sheets, so that neither a new entry nor the reading of one sheet takes long. */
export const SHEETS = 256;

export function sheetOf(id: string) {
  let sum = 0;
  for (let at = 0; at < id.length; at++) sum = (sum * 31 + id.charCodeAt(at)) % 65_521;
  return sum % SHEETS;
}

/** A phone tells no size without opening the file, so there the time of the last change decides alone. */
export const covers = (entry: Entry | undefined, { modified, size }: PickerAsset) =>
  !!entry?.[2] && entry[0] === modified && (size ?? entry[1]) === entry[1];
