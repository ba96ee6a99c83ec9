/** So many characters fit in a row. */
const ROOM = 24;
const CUT = '...';

const literally = (text: string) => new RegExp(text.replace(/[-[\]/{}()*+?.\\^$|]/g, '\\$&'), 'i');

/** A name around the first place where a search text stands in it, shortened so that this place stays in view. */
export function splitLine(fullName: string, searched: string): readonly [before: string, match: string, after: string] {
  const name = fullName.replaceAll(',', '');
  const found = literally(searched).exec(name);
  const match = found?.[0] ?? '';
  const before = name.slice(0, found?.index);
  const after = name.slice(before.length + match.length);
  if (name.length <= ROOM) return [before, match, after];

  const kept = Math.max(0, Math.trunc((ROOM - match.length) / 2));
  return [
    before.length > kept ? CUT + before.slice(before.length - kept) : before,
    match,
    after.length > kept ? after.slice(0, kept) + CUT : after,
  ];
}
