// @vitest-environment node
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startForTest, type TestSimulator } from '../../testKit';

const PHOTOS = 700;
const PAGE = '/sdk/v2/filesSearch/mediaTime';
const FIELDS = 'id,image,video,pageToken,prevToken';

interface File {
  readonly id: string;
  readonly image?: { readonly date: string };
  readonly video?: { readonly date: string; readonly duration: number };
}

let simulator: TestSimulator;
beforeAll(async () => {
  simulator = await startForTest({ photos: PHOTOS });
});
afterAll(() => simulator.close());

async function readAll(query: Readonly<Record<string, string | number>>): Promise<File[]> {
  const files: File[] = [];
  let pageToken = '';
  do {
    const page = await simulator.ask(PAGE, { fields: FIELDS, ...query, pageToken });
    files.push(...page.files);
    pageToken = page.pageToken;
  } while (pageToken);
  return files;
}

test('pages hold every photo once, newest first', async () => {
  const files = await readAll({ limit: 102 });
  const dates = files.map(({ image, video }) => (image ?? video)?.date);
  expect(new Set(files.map(({ id }) => id)).size).toBe(PHOTOS);
  expect(dates).toEqual([...dates].sort().reverse());
});

test('the months cover the timeline, also when they are read a few at a time', async () => {
  const months: { count: number; minTime: string }[] = [];
  for (let endTime = '2100-01-01T00:00:00Z'; ; endTime = months.at(-1)?.minTime as string) {
    const { mediaTimeGroups } = await simulator.ask('/sdk/v1/mediaTimeGroups', { endTime, limit: 7 });
    if (mediaTimeGroups.length === 0) break;
    months.push(...mediaTimeGroups);
  }
  expect(months.reduce((sum, { count }) => sum + count, 0)).toBe(PHOTOS);
  expect(new Set(months.map(({ minTime }) => minTime)).size).toBe(months.length);
});

test('a jump into the middle can be read in both directions without a gap', async () => {
  const all = await readAll({ limit: 1000 });
  const { mediaTimeGroups } = await simulator.ask('/sdk/v1/mediaTimeGroups');
  const { maxTime } = mediaTimeGroups[5];
  const jump = await simulator.ask(PAGE, { endTime: maxTime, limit: 20, fields: FIELDS });

  let files: File[] = jump.files;
  let { prevToken } = jump;
  while (prevToken) {
    const page = await simulator.ask(PAGE, { startTime: maxTime, limit: 9, fields: FIELDS, pageToken: prevToken });
    files = [...page.files, ...files];
    prevToken = page.prevToken;
  }
  const deepest = all.findIndex(({ id }) => id === jump.files.at(-1).id);
  expect(files).toEqual(all.slice(0, deepest + 1));
  expect(files.length).toBeGreaterThan(jump.files.length);
});

test('filters leave out what they should', async () => {
  const mine = await readAll({ createdBy: 'me', limit: 500 });
  expect(mine.length).toBeGreaterThan(PHOTOS / 2);
  expect(mine.length).toBeLessThan(PHOTOS);
  const videos = await readAll({ mimeGroups: 'video' });
  expect(videos.length).toBeGreaterThan(0);
  expect(videos.every(({ image, video }) => image && video && video.duration > 0)).toBe(true);
  expect(await readAll({ mimeGroups: 'image' })).toHaveLength(PHOTOS - videos.length);
  const { files } = await simulator.ask(PAGE, { fields: 'id,name', limit: 1 });
  expect(files).toEqual([{ id: expect.any(String), name: expect.stringMatching(/^IMG_.*\.jpg$/) }]);
});

test('what cannot be read is refused', async () => {
  for (const query of ['limit=none', 'endTime=soon', 'pageToken=!', 'createdBy=you'])
    expect((await fetch(`${simulator.box}${PAGE}?${query}`, { headers: simulator.headers })).status).toBe(400);
});
