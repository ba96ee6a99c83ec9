const EXIF_FIELDS = 0x8769;
const TAKEN = 0x9003;
const CHANGED = 0x0132;

/** The date that a camera wrote into a picture, by the clock on its wall; nothing when there is none to be read. */
export function readExifDate(exif: Buffer): number | undefined {
  const start = exif.subarray(0, 4).toString('latin1') === 'Exif' ? 6 : 0;
  const data = exif.subarray(start);
  const isLittle = data.subarray(0, 2).toString('latin1') === 'II';
  const short = (at: number) => (isLittle ? data.readUInt16LE(at) : data.readUInt16BE(at));
  const long = (at: number) => (isLittle ? data.readUInt32LE(at) : data.readUInt32BE(at));

  /** Where the value of a field stands, in a directory of entries of twelve bytes each. */
  const valueAt = (directory: number, field: number) => {
    for (let entry = 0; entry < short(directory); entry++)
      if (short(directory + 2 + entry * 12) === field) return long(directory + 10 + entry * 12);
    return undefined;
  };

  try {
    const main = long(4);
    const details = valueAt(main, EXIF_FIELDS);
    const at = (details && valueAt(details, TAKEN)) ?? valueAt(main, CHANGED);
    return at === undefined ? undefined : toTime(data.subarray(at, at + 19).toString('latin1'));
  } catch {
    return undefined;
  }
}

function toTime(text: string): number | undefined {
  const [, date, clock] = /^(\d{4}:\d\d:\d\d) (\d\d:\d\d:\d\d)$/.exec(text) ?? [];
  const time = Date.parse(`${date?.replaceAll(':', '-')}T${clock}Z`);
  // The very start of 1970 is what a camera writes whose clock was never set.
  return time || undefined;
}
