// People's own pictures lie in the store as texts of some 50 KB, each in half a dozen places of a slice. The stored record
// is written whole for every letter that somebody types, and would be hardly anything else.

const START = '"data:image/';
/** A shorter one is worth no entry. */
const SHORTEST = 1000;
// JSON escapes these characters, so no slice has them by itself.
/** Stands before the number of a picture, where that was. */
const NUMBER = '\u0001';
/** Stands before each picture, behind the slice. */
const PICTURE = '\u0002';

/** Changes what follows each mark, up to the next quotation mark. Where that begins another mark, it leaves all as it is. */
function replaceAfter(mark: string, text: string, replace: (found: string) => string) {
  const [before = '', ...pieces] = text.split(mark);
  const changed = pieces.map((piece) => {
    const end = piece.indexOf('"');
    if (end < 0) return mark + piece;
    return replace(piece.slice(0, end)) + piece.slice(end);
  });
  return before + changed.join('');
}

/** The JSON of a slice with each picture in it once. */
export function withPicturesOnce(json: string): string {
  const numbers = new Map<string, number>();
  const slice = replaceAfter(START, json, (picture) => {
    if (picture.length < SHORTEST) return START + picture;
    const number = numbers.get(picture) ?? numbers.size;
    numbers.set(picture, number);
    return NUMBER + number;
  });
  return [slice, ...numbers.keys()].join(PICTURE);
}

/** The JSON as it was. What an earlier version has stored is that already. */
export function withPicturesBack(stored: string): string {
  const [slice = '', ...pictures] = stored.split(PICTURE);
  return replaceAfter(NUMBER, slice, (number) => START + pictures[Number(number)]);
}
