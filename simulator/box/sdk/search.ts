import { json } from '../../http/reply';
import { type Item, typeOf } from '../../library/items';
import { type Ask, badParameter, isDescending, pageOf, readInnerLimit, readList } from './ask';
import { listGroups } from './groups';
import { filesPage, itemRecord } from './records';

const holds = (text: string, part: string | null) => text.toLowerCase().includes((part ?? '').toLowerCase());

function matches(ask: Ask, fits: (item: Item) => boolean) {
  const finds = ask.library.rights.finder(ask.caller);
  const all = [...ask.library.tree.all()].filter((item) => fits(item) && finds(item));
  const { page, pageToken } = pageOf(ask, all);
  return json({ matches: page.map((item) => ({ file: itemRecord(ask, item) })), pageToken });
}

/** Looks in names, captions, tags and cities. */
export function searchText(ask: Ask) {
  const part = ask.query.get('q');
  return matches(ask, ({ name, description = '', place, body }) =>
    [name, description, place?.city ?? '', ...(body?.tags ?? [])].some((text) => holds(text, part)),
  );
}

/** A star in the name stands for anything. */
export function searchWithFilter(ask: Ask) {
  const pieces = (ask.query.get('q.name') ?? '*').split('*').map((piece) => piece.replace(/[^\w ]/g, '\\$&'));
  const name = new RegExp(`^${pieces.join('.*')}$`, 'i');
  const types = readList(ask, 'filter.mimeTypes');
  return matches(ask, (item) => (!types || types.includes(typeOf(item))) && name.test(item.name));
}

/** A way to group photos. Its groups are named by a label, which a query gives under a name. */
interface Grouping {
  readonly list: 'tagGroups' | 'locationGroups';
  readonly parameter: 'name' | 'city';
  readonly labelsOf: (item: Item) => readonly string[];
}

export const byTag: Grouping = { list: 'tagGroups', parameter: 'name', labelsOf: ({ body }) => body?.tags ?? [] };
export const byCity: Grouping = {
  list: 'locationGroups',
  parameter: 'city',
  labelsOf: ({ place }) => (place ? [place.city] : []),
};

const seenPhotos = ({ library, caller }: Ask) => library.tree.timeline.filter(library.rights.finder(caller));

function inAskedGroup({ query }: Ask, { parameter, labelsOf }: Grouping) {
  const label = query.get(parameter);
  if (!label) throw badParameter(parameter);
  return (item: Item) => labelsOf(item).includes(label);
}

/** The groups whose label holds a text, or all; the largest first unless the order is turned. */
export const listSearchGroups = (grouping: Grouping) => (ask: Ask) => {
  const groups = new Map<string, Item[]>();
  for (const item of seenPhotos(ask))
    for (const label of grouping.labelsOf(item)) groups.get(label)?.push(item) ?? groups.set(label, [item]);
  const all = [...groups]
    .filter(([label]) => holds(label, ask.query.get('q')))
    .sort(([, a], [, b]) => a.length - b.length);
  const { page, pageToken } = pageOf(ask, isDescending(ask, 'desc') ? all.reverse() : all);
  const records = page.map(([name, files]) => ({
    ...(grouping === byTag ? { name } : files[0]?.place),
    fileCount: files.length,
    files: files.slice(0, readInnerLimit(ask)).map((file) => itemRecord(ask, file)),
  }));
  return json({ [grouping.list]: records, pageToken });
};

export const listFilesOf = (grouping: Grouping) => (ask: Ask) => {
  const all = seenPhotos(ask).filter(inAskedGroup(ask, grouping));
  const { page, pageToken } = pageOf(ask, isDescending(ask, 'desc') ? all : all.reverse());
  return json(filesPage(ask, page, { pageToken }));
};

export const listAlbumsOf = (grouping: Grouping) => (ask: Ask) => {
  const isInGroup = inAskedGroup(ask, grouping);
  return listGroups(ask, ({ files }) => [...files.keys()].some(isInGroup));
};
