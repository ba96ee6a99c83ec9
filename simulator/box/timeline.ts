import type { Call } from '../http/call';
import { json } from '../http/reply';
import type { Claims } from '../identity/tokens';
import { type Cursor, type Filter, readMonths, readPage } from '../library/timeline';
import type { Box } from './box';
import { readChoice, readLimit, readList, readTime, readToken, writeToken } from './query';
import { itemRecord, pick, timeText } from './records';

const filterOf = (call: Call, user: Pick<Claims, 'sub'>): Filter => ({
  mimeGroups: readList(call, 'mimeGroups') ?? ['image', 'video'],
  addedBy: readChoice(call, 'createdBy', ['all', 'me'], 'all') === 'me' ? user.sub : undefined,
});

/** The months of the timeline; `unit` knows no other. */
export const readTimeGroups = (box: Box) => (call: Call, user: Pick<Claims, 'sub'>) => {
  readChoice(call, 'unit', ['month'], 'month');
  const endTime = readTime(call, 'endTime', Number.POSITIVE_INFINITY);
  const months = readMonths(box.content.library.timeline, filterOf(call, user), endTime, readLimit(call, 100));
  const fields = readList(call, 'fields');
  const records = months.map(({ count, minTime, maxTime }) =>
    pick({ count, minTime: timeText(minTime), maxTime: timeText(maxTime) }, fields),
  );
  return json({ mediaTimeGroups: records });
};

export const readMediaPage = (box: Box) => (call: Call, user: Pick<Claims, 'sub'>) => {
  const fields = readList(call, 'fields');
  const { photos, older, newer } = readPage(box.content.library.timeline, {
    ...filterOf(call, user),
    startTime: readTime(call, 'startTime', 0),
    endTime: readTime(call, 'endTime', Number.POSITIVE_INFINITY),
    limit: readLimit(call, 100),
    cursor: readToken<Cursor>(call),
  });
  const tokens = pick({ pageToken: writeToken(older), prevToken: writeToken(newer) }, fields);
  return json({ files: photos.map((photo) => itemRecord(photo, fields)), ...tokens });
};
