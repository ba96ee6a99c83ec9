// @vitest-environment node
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startForTest, type TestSimulator } from '../../testKit';

interface File {
  readonly id: string;
  readonly name: string;
  readonly parentID: string;
  readonly mimeType: string;
  readonly size?: number;
}

let simulator: TestSimulator;
beforeAll(async () => {
  simulator = await startForTest({ photos: 120 });
});
afterAll(() => simulator.close());

/**
 * Collects every page until a reply has no further token. The query may replace the limit of 5 but
 * not the token, which is spread in last.
 */
async function list(ids: string, query: Readonly<Record<string, string>> = {}): Promise<File[]> {
  const files: File[] = [];
  let pageToken = '';
  do {
    const page = await simulator.ask('/sdk/v2/filesSearch/parents', { ids, limit: 5, ...query, pageToken });
    files.push(...page.files);
    pageToken = page.pageToken;
  } while (pageToken);
  return files;
}

test('the folders below the root hold each of a person’s photos once', async () => {
  const root = await simulator.ask('/sdk/v2/files/root', { fields: 'id' });
  const walk = async (folder: string): Promise<File[]> => {
    const children = await list(folder);
    // Folders are walked in turn and files stand for themselves, so flattening gives one list for
    // the whole tree.
    const inner = children.map((file) => (file.mimeType === 'application/x.hv.dir' ? walk(file.id) : [file]));
    return (await Promise.all(inner)).flat();
  };
  const files = (await walk('root')).filter(({ mimeType }) => /^(image|video)/.test(mimeType));
  // The limit equals the number of photos the simulator starts with, so a single page can hold
  // them all.
  const own = await simulator.ask('/sdk/v2/filesSearch/mediaTime', { limit: 120, createdBy: 'me' });
  // Sorted lists are compared rather than sets, so a photo that lies in two folders makes the test
  // fail.
  const ids = (list: File[]) => list.map(({ id }) => id).sort();
  expect(ids(files)).toEqual(ids(own.files));
  // 'root' is only an alias; the children name the real id as their parent.
  expect((await list('root'))[0]?.parentID).toBe(root.id);
});

test.each(['name', 'mTime', 'size'])('pages sorted by %s turn over with the order', async (orderBy) => {
  const { files } = await simulator.ask('/sdk/v2/filesSearch/mediaTime', { limit: 120 });
  const parents: string[] = files.map(({ parentID }: File) => parentID);
  const photosIn = (folder: string) => parents.filter((id) => id === folder).length;
  // Takes the folder with the most photos. It must hold more than the 5 of one page, or the order
  // across a page break would go untested.
  const folder = parents.reduce((fullest, id) => (photosIn(id) > photosIn(fullest) ? id : fullest));
  const sorted = async (order: string) =>
    (await list(folder, { orderBy, order })).map((file) => file[orderBy as 'name']);
  const up = await sorted('asc');
  expect(up.length).toBeGreaterThan(5);
  expect(up).toEqual([...up].sort((a, b) => (a < b ? -1 : 1)));
  expect(await sorted('desc')).toEqual([...up].reverse());
});
