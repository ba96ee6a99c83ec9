/** How many characters fit in a row. */
const ROOM = 24;
const CUT = '...';

const literally = (text: string) => new RegExp(text.replace(/[-[\]/{}()*+?.\\^$|]/g, '\\$&'), 'i');

/**
 * A name around the first place where a search text stands in it, shortened so that this place stays in view. Nothing where
 * it does not: a box also finds files by their tags and descriptions.
 */
export function splitLine(name: string, searched: string): [before: string, match: string, after: string] | undefined {
  const found = literally(searched).exec(name);
  if (!found) return undefined;
  const [match] = found;
  const before = name.slice(0, found.index);
  const after = name.slice(before.length + match.length);
  if (name.length <= ROOM) return [before, match, after];

  const kept = Math.max(0, Math.trunc((ROOM - match.length) / 2));
  return [
    before.length > kept ? CUT + before.slice(before.length - kept) : before,
    match,
    after.length > kept ? after.slice(0, kept) + CUT : after,
  ];
}
