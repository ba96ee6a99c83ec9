import type { Call } from '../http/call';
import { json } from '../http/reply';
import type { Entry } from '../library/library';
import type { Box } from './box';
import { readChoice, readLimit, readList, readToken, refusal, writeToken } from './query';
import { itemRecord, pick } from './records';

export const readFolder = (box: Box) => (call: Call) => {
  const fields = readList(call, 'fields');
  const listing = box.content.library.list(call.query.get('ids') ?? '', {
    orderBy: readChoice(call, 'orderBy', ['name', 'mTime', 'size'], 'name'),
    isDescending: readChoice(call, 'order', ['asc', 'desc'], 'asc') === 'desc',
    limit: readLimit(call, 100),
    after: readToken<Entry>(call),
  });
  if (!listing) throw refusal(404, 'notFound', 'There is no such folder');
  const files = listing.items.map((item) => itemRecord(item, fields));
  return json({ files, ...pick({ pageToken: writeToken(listing.next) }, fields) });
};

/** One file or folder; `root` stands for the folder that holds all others. */
export const readFile = (box: Box) => (call: Call) => {
  const item = box.content.library.find(call.params.id as string);
  if (!item) throw refusal(404, 'notFound', 'There is no such file');
  return json(itemRecord(item, readList(call, 'fields')));
};
