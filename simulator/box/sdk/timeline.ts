import { json } from '../../http/reply';
import { typeOf } from '../../library/items';
import { type Cursor, type Filter, readMonths, readPage } from '../../library/timeline';
import { type Ask, readChoice, readLimit, readList, readTime, readToken, writeToken } from './ask';
import { fieldsOf, filesPage, pick, timeText } from './records';

function filterOf(ask: Ask): Filter {
  const kinds = (readList(ask, 'mimeGroups') ?? ['image', 'video']).map((group) => `${group}/`);
  const isOwnOnly = readChoice(ask, 'createdBy', ['all', 'me'], 'all') === 'me';
  const finds = ask.library.rights.finder(ask.caller);
  return (item) =>
    (!isOwnOnly || item.ownerId === ask.caller.id) &&
    kinds.some((kind) => typeOf(item).startsWith(kind)) &&
    finds(item);
}

/** The months of the timeline; `unit` knows no other. */
export function readTimeGroups(ask: Ask) {
  readChoice(ask, 'unit', ['month'], 'month');
  const endTime = readTime(ask, 'endTime', Number.POSITIVE_INFINITY);
  const months = readMonths(ask.library.tree.timeline, filterOf(ask), endTime, readLimit(ask, 100));
  const records = months.map(({ count, minTime, maxTime }) =>
    pick({ count, minTime: timeText(minTime), maxTime: timeText(maxTime) }, fieldsOf(ask)),
  );
  return json({ mediaTimeGroups: records });
}

export function readMediaPage(ask: Ask) {
  const { photos, older, newer } = readPage(ask.library.tree.timeline, {
    fits: filterOf(ask),
    startTime: readTime(ask, 'startTime', 0),
    endTime: readTime(ask, 'endTime', Number.POSITIVE_INFINITY),
    limit: readLimit(ask, 100),
    cursor: readToken<Cursor>(ask),
  });
  return json(filesPage(ask, photos, { pageToken: writeToken(older), prevToken: writeToken(newer) }));
}
